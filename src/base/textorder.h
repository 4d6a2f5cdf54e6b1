#pragma once

#include <QByteArray>
#include <QString>

// How texts are sorted, searched and compared, the same in every locale and in every list.
// All functions may be called from any thread.
namespace Orvane::TextOrder {

// The order of a file browser: case ignored, runs of digits by their value.
// Below 0, 0 or above 0; 0 only for identical texts.
int compare(const QString &left, const QString &right);

inline bool isLess(const QString &left, const QString &right) { return compare(left, right) < 0; }

// Bytes that sort as compare() does, to be stored beside a text.
// Keys made under another keyVersion() are void.
QByteArray sortKey(const QString &text);
QString keyVersion();

// For searches and for equality: without case, or without case and accents.
QString withoutCase(const QString &text);
QString withoutCaseAndAccents(const QString &text);

} // namespace Orvane::TextOrder
