#pragma once

#include <QObject>
#include <QString>

namespace Orvane {

// How far a long operation is. A store holds it in one bindable property and begins anew by assigning a fresh
// one; a store whose operation has stages derives a type that names them.
struct OperationProgress
{
    Q_GADGET
    Q_PROPERTY(QString text MEMBER text CONSTANT)
    Q_PROPERTY(double fraction MEMBER fraction CONSTANT)
    Q_PROPERTY(QString item MEMBER item CONSTANT)
    Q_PROPERTY(int itemNumber MEMBER itemNumber CONSTANT)
    Q_PROPERTY(int itemCount MEMBER itemCount CONSTANT)
    Q_PROPERTY(double itemFraction MEMBER itemFraction CONSTANT)

public:
    QString text;
    // Of the whole, 0 to 1; negative while it can't be known.
    double fraction = -1;
    // What is being worked on: its name, its number from 1, and how far it is.
    QString item;
    int itemNumber = 0;
    int itemCount = 0;
    double itemFraction = -1;

    bool operator==(const OperationProgress &) const = default;
};

} // namespace Orvane
