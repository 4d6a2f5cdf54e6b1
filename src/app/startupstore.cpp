/*
 * Opens the database through a queue and reports the result by opened() or by a failure text.
 */
#include "startupstore.h"

#include "library/minidiscrepository.h"
#include "logging/logging.h"

#include <QCoroFuture>

namespace Orvane {

using namespace Qt::StringLiterals;

void StartupStore::open()
{
    m_job.start([this](std::stop_token stop) { return openDatabase(stop); });
}

QCoro::Task<void> StartupStore::openDatabase(std::stop_token stop)
{
    const auto make = [this] {
        auto database = OrvaneDatabase::makeContainer();
        // A damaged collection must not look like an empty one, into which new discs would be saved.
        MiniDiscRepository(*database).fetch();
        // Reached only if nothing above threw, so a set m_database means that the collection could
        // also be read.
        m_database = std::move(database);
    };
    const auto made = co_await m_queue.attempt(make);
    // A job that is no longer current after the wait ends without signal or failure text.
    if (!m_job.isCurrent(stop))
        co_return;
    if (m_database) {
        qCInfo(AppLogger::app).noquote() << u"Orvane gestartet"_s;
        emit opened();
    } else {
        m_failure = tr("Die Orvane-Datenbank konnte nicht geöffnet werden: %1").arg(made.failure()) + u'\n'
            + OrvaneDatabase::userFile();
        qCCritical(AppLogger::database).noquote() << m_failure.value();
    }
}

} // namespace Orvane
