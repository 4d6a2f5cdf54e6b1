/*
 * Answers a painter at once where it can and collects the requests that have to be decoded, which
 * one worker run then puts into the shared cache before loaded() calls for another painting.
 */
#include "labelpictureloader.h"

#include <QtConcurrentRun>

#include <algorithm>

namespace Orvane {

std::optional<QImage> LabelPictureLoader::picture(const LabelPictureRequest &request)
{
    if (std::optional<QImage> kept = keptLabelPicture(request))
        return kept;
    // Without this, a picture that the cache has dropped already would be loaded and painted in an
    // endless round.
    if (std::ranges::find(m_decoded, request) != m_decoded.end())
        return labelPicture(request);
    // Only the first missing picture queues a load. It runs from the event loop, so it also finds
    // the requests added after it.
    if (m_missing.empty())
        QMetaObject::invokeMethod(this, &LabelPictureLoader::load, Qt::QueuedConnection);
    m_missing.push_back(request);
    return similarLabelPicture(request.bytes);
}

void LabelPictureLoader::load()
{
    if (m_isLoading)
        return;
    m_isLoading = true;
    m_decoded = std::exchange(m_missing, {});
    const auto decode = [requests = m_decoded] { std::ranges::for_each(requests, labelPicture); };
    // What was missing meanwhile is found missing again when all is painted.
    const auto finish = [this] {
        m_isLoading = false;
        // Has to be emptied before loaded(), since picture() queues a new load only when the list
        // is empty.
        m_missing.clear();
        emit loaded();
    };
    QtConcurrent::run(decode).then(this, finish);
}

} // namespace Orvane
