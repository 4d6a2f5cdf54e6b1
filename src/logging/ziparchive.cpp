/*
 * Packs byte arrays and open files into a ZIP archive with libzip. Entries are first only
 * registered as sources; zip_close then reads them and writes the file, and can be stopped
 * meanwhile. Failures end in fail(), which turns libzip's error into a DiagnosticsError.
 */
#include "ziparchive.h"

#include "betadiagnosticsrecorder.h"

#include <QFile>

#include <zip.h>

namespace Orvane {

namespace {

[[noreturn]] void fail(zip_error_t *error)
{
    // Copied before the next line frees the error, which may own the text.
    const QString reason = QString::fromUtf8(zip_error_strerror(error));
    zip_error_fini(error);
    throw DiagnosticsError(
        BetaDiagnosticsRecorder::tr("Das Diagnosepaket konnte nicht geschrieben werden: %1").arg(reason));
}

int isStopRequested(zip_t *, void *stop)
{
    return static_cast<const std::stop_token *>(stop)->stop_requested();
}

} // namespace

void writeZipArchive(const QString &path, std::vector<ArchiveEntry> entries, const std::stop_token &stop)
{
    int openError = 0;
    std::unique_ptr<zip_t, decltype(&zip_discard)> archive(
        zip_open(QFile::encodeName(path).constData(), ZIP_CREATE | ZIP_TRUNCATE, &openError), &zip_discard);
    if (!archive) {
        zip_error_t error;
        zip_error_init_with_code(&error, openError);
        fail(&error);
    }
    // Buffers aren't copied by libzip, so the entries must live until zip_close is done.
    for (ArchiveEntry &entry : entries) {
        // For libzip a length of 0 means "to the end", so an empty log counts as bytes.
        const bool isFromFile = entry.file && entry.length > 0;
        zip_source_t *source = isFromFile
            ? zip_source_filep(archive.get(), entry.file.get(), 0, entry.length)
            : zip_source_buffer(archive.get(), entry.bytes.constData(), zip_uint64_t(entry.bytes.size()), 0);
        // The source closes the file from here on; keeping it would close it twice.
        if (source && isFromFile)
            (void)entry.file.release();
        if (!source || zip_file_add(archive.get(), entry.name.constData(), source, ZIP_FL_ENC_UTF_8) < 0) {
            zip_source_free(source);
            fail(zip_get_error(archive.get()));
        }
    }
    zip_register_cancel_callback_with_state(
        archive.get(), &isStopRequested, nullptr, const_cast<std::stop_token *>(&stop));
    // A stop also makes zip_close fail, so it is looked at before an error is reported. The
    // archive is then still open and gets discarded.
    if (zip_close(archive.get()) < 0) {
        throwIfStopped(stop);
        fail(zip_get_error(archive.get()));
    }
    (void)archive.release();
}

} // namespace Orvane
