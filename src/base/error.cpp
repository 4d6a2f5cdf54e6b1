/*
 * Keeps each error's text as UTF-8 too, because what() returns a bare pointer that must outlive
 * the call.
 */
#include "error.h"

namespace Orvane {

Error::Error(QString description)
    : m_description(std::move(description))
    , m_utf8(m_description.toUtf8())
{
}

QString describe(const std::exception &error)
{
    if (const auto *known = dynamic_cast<const Error *>(&error))
        return known->description();
    return QString::fromUtf8(error.what());
}

} // namespace Orvane
