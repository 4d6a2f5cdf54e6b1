#pragma once

#include "audio/audiometadatareading.h"
#include "library/mediascan.h"

#include <QHash>

#include <functional>
#include <memory>
#include <stop_token>

namespace Orvane {

// Finds new and changed audio files and hands over what
// their tags say; a file that is unchanged is not opened.
//   const auto summary = MediaLibraryScanner().scanBatched(root, 200, manifest, {}, persist, progress, stop);
// Both scans block and throw Cancelled when they are asked to stop. They call their callbacks on the calling
// thread, one at a time; what a callback throws ends the scan.
class MediaLibraryScanner
{
public:
    using Persist = std::function<void(const MediaScanBatch &)>;
    using Progress = std::function<void(const MediaScanProgress &)>;
    using SignatureLookup = std::function<std::optional<MediaFileSignature>(const QString &relativePath)>;

    MediaLibraryScanner();
    explicit MediaLibraryScanner(std::shared_ptr<const AudioMetadataReading> reader);

    // A whole folder, without the other sources in it. The manifest holds the known files, and the sources
    // are given, by their path below the root.
    MediaScanSummary scanBatched(const QString &root, int batchSize,
        const QHash<QString, MediaFileSignature> &manifest, const QStringList &otherSources,
        const Persist &persist, const Progress &progress, const std::stop_token &stop) const;

    // Single files, handed over in one batch at the end.
    MediaScanSummary scanFiles(const QStringList &files, const QString &root,
        const SignatureLookup &existingSignature, const Persist &persist, const Progress &progress,
        const std::stop_token &stop) const;

    // "Artist/Album/01.flac"; the bare name for a file that doesn't lie below the root.
    static QString relativePath(const QString &path, const QString &root);

private:
    std::shared_ptr<const AudioMetadataReading> m_reader;
};

} // namespace Orvane
