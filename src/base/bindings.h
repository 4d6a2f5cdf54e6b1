#pragma once

#include <QProperty>

#include <array>
#include <utility>
#include <vector>

namespace Orvane {

// An object's properties that follow others. It stands below them, so that they follow nothing any more when the
// first of them ends:
//   Bindings m_bindings;
//   m_bindings.bind(m_canRead, [this] { return m_isConnected && !m_isReading; });
// Qt 6.4 keeps a list of what a binding has read, and writes to freed memory when that grows later on. This makes
// room for some 130 readings. Each counts, also of the same property: read it once before a loop.
class Bindings
{
public:
    Bindings() = default;
    Q_DISABLE_COPY_MOVE(Bindings)
    ~Bindings()
    {
        for (QUntypedBindable &property : m_bound)
            property.takeBinding();
    }

    template <class Property, class Value>
    void bind(Property &property, Value value)
    {
        property.setBinding([value = std::move(value), isFirst = true]() mutable {
            // The list keeps the room that the first run takes.
            if (std::exchange(isFirst, false)) {
                for (const QProperty<bool> &place : places)
                    place.value();
            }
            return value();
        });
        m_bound.emplace_back(&property);
    }

private:
    static inline const std::array<QProperty<bool>, 128> places;

    std::vector<QUntypedBindable> m_bound;
};

} // namespace Orvane
