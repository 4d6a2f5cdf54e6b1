#pragma once

#include <QQuickItem>
#include <QtQmlIntegration>

namespace Orvane {

// The Tab key visits the rows of a list in the order in which the list made them. Rows that hold fields say
// when theirs may have changed, so that it follows what the user sees:
//   onIndexChanged: TabOrder.follow(row)
//   Component.onCompleted: TabOrder.follow(row)
class TabOrder : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON

public:
    Q_INVOKABLE static void follow(QQuickItem *row);
};

} // namespace Orvane
