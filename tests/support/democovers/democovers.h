#pragma once

#include <QByteArray>

namespace Orvane {

// A simple geometric picture as a PNG file. Each number gives another one, always the same.
QByteArray demoCover(int number);

} // namespace Orvane
