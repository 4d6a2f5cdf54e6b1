#pragma once

#include <QString>

namespace Orvane {

// Keeps a file that can't be read, before another one takes its place: "templates-unreadable.json" beside it,
// or the first free name like it. Throws a FileError when that fails.
void moveUnreadableAside(const QString &path);

} // namespace Orvane
