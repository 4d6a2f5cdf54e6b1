#pragma once

#include <QUuid>

namespace Orvane {

// 36 characters in upper case, as ids are stored and shown.
inline QString idText(const QUuid &id) { return id.toString(QUuid::WithoutBraces).toUpper(); }

inline QString newID() { return idText(QUuid::createUuid()); }

} // namespace Orvane
