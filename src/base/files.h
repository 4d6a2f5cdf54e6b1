#pragma once

#include "error.h"

#include <limits>
#include <optional>

class QFileDevice;

namespace Orvane {

class FileError : public ErrorType<FileError>
{
public:
    using ErrorType::ErrorType;

    static FileError unreadable(const QString &path, const QString &reason);
    static FileError unwritable(const QString &path, const QString &reason);
};

enum class FileAccess { Everyone, OnlyUser };

// Writes beside the target and moves into place:
// a reader finds the old content or the new one, never half of it.
void writeAtomically(const QString &path, const QByteArray &bytes, FileAccess access = FileAccess::Everyone);

// Why something could not be written. Qt itself calls a full disk an unknown error.
QString writeError(const QFileDevice &file);

// What the user may still write there; none when the disk doesn't tell, as many network folders don't.
std::optional<qint64> freeSpace(const QString &folder);

// The whole file; a larger one than the limit is an error, so that no stray file fills the memory.
QByteArray readWhole(const QString &path, qint64 limit);

// Whether the file is there and the user's own. In a folder like /tmp anybody can put one, or a link.
bool isOwnFile(const QString &path);

// The longest name that a file or folder can have, in bytes.
inline constexpr qsizetype largestName = 255;

// As many whole characters, as a reader counts them, as both limits allow.
QString shortened(
    const QString &name, qsizetype largestSize, int mostCharacters = std::numeric_limits<int>::max());

// Creates the folder and what is missing above it.
void createFolder(const QString &path);

// After this, the names in the folder outlast a power cut.
void flushFolder(const QString &path);

// Moves within one filesystem. False, and nothing done, when something stands at the target.
bool moveWithoutReplacing(const QString &from, const QString &to);

// The same, under the first free name of "x.ext", "x (1).ext", "x (2).ext" …; returns the one taken.
QString moveToFreeName(const QString &from, const QString &wanted);

// "folder/x (2).ext" for "folder/x.ext" and 2; the path itself for 0.
QString numberedPath(const QString &path, int number);

} // namespace Orvane
