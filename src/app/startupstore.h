#pragma once

#include "base/bindingroom.h"
#include "base/job.h"
#include "base/serialqueue.h"
#include "library/database.h"

#include <QObject>
#include <QProperty>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// Opens the database before anything else of the program begins.
class StartupStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(QString failure READ failure BINDABLE bindableFailure)

public:
    void open();

    // Once, after opened().
    std::unique_ptr<OrvaneDatabase> takeDatabase() { return std::move(m_database); }

    // Why the program can't begin; empty while all is well.
    QString failure() const { return m_failure; }
    QBindable<QString> bindableFailure() { return &m_failure; }

signals:
    void opened();

private:
    QCoro::Task<void> openDatabase(std::stop_token stop);

    std::unique_ptr<OrvaneDatabase> m_database;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(StartupStore, QString, m_failure)
    SerialQueue m_queue;
    Job m_job;
};

} // namespace Orvane
