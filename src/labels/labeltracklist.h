#pragma once

#include <QStringList>

namespace Orvane {

// One line for each title, numbered by its place, unless it brings its own number: "1. Intro".
QString numberedTrackList(const QStringList &titles);

// "01. Intro" does, "1.Intro" and "1 Intro" do not.
bool hasTrackNumberPrefix(const QString &title);

} // namespace Orvane
