#include "rootstore.h"

#include "base/settings.h"

namespace Orvane {

RootStore::RootStore()
    : m_diagnostics(Orvane::Settings::standard())
    , m_settings(Orvane::Settings::standard())
{
}

RootStore::~RootStore() = default;

} // namespace Orvane
