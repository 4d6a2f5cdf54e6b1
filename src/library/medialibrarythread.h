#pragma once

#include "medialibraryrepository.h"

#include "base/serialqueue.h"

#include <memory>

namespace Orvane {

// A repository on a thread of its own, which does one piece of work after the other.
//   const auto read = [=](MediaLibraryRepository &library) { return library.fetchAlbums(search, {}, 300); };
//   const auto albums = co_await m_thread.attempt(read);
// Its destructor waits for the work that is under way.
class MediaLibraryThread
{
public:
    explicit MediaLibraryThread(const OrvaneDatabase &database)
        : m_database(database)
    {
    }

    ~MediaLibraryThread()
    {
        const auto close = [this] { m_repository.reset(); };
        m_queue.attempt(close);
        m_queue.finish();
    }

    Q_DISABLE_COPY_MOVE(MediaLibraryThread)

    // Gives an Outcome, whatever the work throws.
    template <class Work>
    auto attempt(Work work)
    {
        return m_queue.attempt([this, work = std::move(work)]() mutable {
            if (!m_repository)
                m_repository = std::make_unique<MediaLibraryRepository>(m_database);
            return work(*m_repository);
        });
    }

private:
    const OrvaneDatabase &m_database;
    std::unique_ptr<MediaLibraryRepository> m_repository;
    SerialQueue m_queue;
};

} // namespace Orvane
