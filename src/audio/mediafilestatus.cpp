/*
 * Asks the system for a file's kind, size and time of change without opening it; a symbolic link
 * is followed or looked at itself, as the caller chooses.
 */
#include "mediafilestatus.h"

#include "audioerror.h"

#include <QFile>

#include <cerrno>
#include <sys/stat.h>

extern "C" {
#include <libavutil/error.h>
}

namespace Orvane {

MediaFileStatus mediaFileStatus(const QString &path, SymbolicLinks links)
{
    struct stat status;
    const QByteArray name = QFile::encodeName(path);
    const int result = links == SymbolicLinks::Follow ? ::stat(name.constData(), &status)
                                                      : ::lstat(name.constData(), &status);
    if (result != 0)
        throw AudioError::fromCode(AVERROR(errno));
    // 2 seconds and 5 nanoseconds become 2000000005, counted in 64 bits.
    return { .isRegularFile = S_ISREG(status.st_mode),
        .signature = { .fileSize = status.st_size,
            .modifiedAt = status.st_mtim.tv_sec * qint64(1'000'000'000) + status.st_mtim.tv_nsec } };
}

} // namespace Orvane
