#pragma once

#include <QObject>
#include <QProperty>

#include <array>

namespace Orvane {

// Qt 6.4 keeps what watches an object's properties in a table, and corrupts memory when that has to grow while one
// of them tells its change: when a binding such as "a ? b : c" comes to read another one for the first time. This
// makes the table large enough beforehand. Every object with bindable properties has one:
//   const BindingRoom m_bindingRoom { this };
class BindingRoom
{
public:
    explicit BindingRoom(QObject *object)
    {
        for (QUntypedPropertyData &place : places)
            qGetBindingStorage(object)->bindingData(&place, true);
    }

private:
    // The table doubles when it is half full; this leaves room for more than fifty properties.
    static inline std::array<QUntypedPropertyData, 72> places;
};

} // namespace Orvane
