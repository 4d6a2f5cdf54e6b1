#include "rootstore.h"

#include "base/settings.h"
#include "ui/artworkprovider.h"

namespace Orvane {

using namespace Qt::StringLiterals;

RootStore::RootStore(std::unique_ptr<OrvaneDatabase> database)
    : m_diagnostics(Orvane::Settings::standard())
    , m_database(std::move(database))
    , m_settings(Orvane::Settings::standard())
{
    ArtworkProvider::addSource(
        u"disc"_s, [this](const QString &id) { return MiniDiscRepository(*m_database).artwork(id); });
    m_collection.configure(std::make_unique<MiniDiscRepository>(*m_database));
}

RootStore::~RootStore() = default;

} // namespace Orvane
