#pragma once

#include "releaselistmodel.h"

#include "audio/audiocd.h"
#include "base/job.h"

namespace Orvane {

class MusicBrainzService;

// A search at MusicBrainz and its hits, page after page.
class ReleaseSearch : public QObject
{
    Q_OBJECT

public:
    explicit ReleaseSearch(MusicBrainzService &service);
    ~ReleaseSearch() override;

    // Hits that are known already, without a search.
    void setReleases(const std::vector<MusicBrainzRelease> &releases);

    // Ends a search under way. The disc is needed to search by its id.
    void start(const MusicBrainzSearchRequest &request, const std::optional<AudioCDInfo> &disc = {});
    // The next hits of the search that was started last, whatever is being typed.
    void loadMore();
    // Silently.
    void cancel();

    bool isSearching() const { return m_isSearching; }
    ReleaseListModel &results() { return m_results; }
    // As the service counts them: the list leaves out what comes twice.
    qint64 loadedCount() const { return m_loadedCount; }
    qint64 totalCount() const { return m_totalCount; }
    bool hasMore() const { return m_loadedCount < m_totalCount; }

signals:
    void loaded(qint64 count);
    void failed(const QString &reason);

private:
    QCoro::Task<void> load(std::stop_token stop);
    QCoro::Task<MusicBrainzSearchPage> fetchPage(std::stop_token stop);

    MusicBrainzService &m_service;
    MusicBrainzSearchRequest m_request;
    std::optional<AudioCDInfo> m_disc;
    ReleaseListModel m_results;
    qint64 m_loadedCount = 0;
    qint64 m_totalCount = 0;
    bool m_isSearching = false;
    Job m_job;
};

} // namespace Orvane
