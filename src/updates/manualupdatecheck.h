#pragma once

#include "updatestore.h"

#include "base/bindingroom.h"

namespace Orvane {

// A check that the user asks for, from its button to its last message; each button has one of its own.
class ManualUpdateCheck : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Orvane::UpdateStore *store MEMBER m_store REQUIRED)
    Q_PROPERTY(QString title READ title BINDABLE bindableTitle)
    // Empty while there is nothing to say.
    Q_PROPERTY(QString text READ text BINDABLE bindableText)
    Q_PROPERTY(bool offersDownload READ offersDownload BINDABLE bindableOffersDownload)

public:
    ~ManualUpdateCheck() override;

    Q_INVOKABLE void check();
    Q_INVOKABLE void download();
    Q_INVOKABLE void dismiss();

    QString title() const { return m_title; }
    QBindable<QString> bindableTitle() { return &m_title; }
    QString text() const { return m_text; }
    QBindable<QString> bindableText() { return &m_text; }
    bool offersDownload() const { return m_offersDownload; }
    QBindable<bool> bindableOffersDownload() { return &m_offersDownload; }

private:
    void show(const QString &title, const QString &text, bool offersDownload = false);

    QPointer<UpdateStore> m_store;
    ReleaseManifest m_manifest;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(ManualUpdateCheck, QString, m_title)
    Q_OBJECT_BINDABLE_PROPERTY(ManualUpdateCheck, QString, m_text)
    Q_OBJECT_BINDABLE_PROPERTY(ManualUpdateCheck, bool, m_offersDownload)
};

} // namespace Orvane
