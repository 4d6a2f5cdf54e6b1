#pragma once

#include <QByteArray>
#include <QObject>
#include <QProperty>
#include <QtQmlIntegration>

namespace Orvane {

// Gives a cover that stands in no database yet, such as a draft's,
// an address for as long as this object lives.
class UnsavedArtwork : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QByteArray bytes READ bytes WRITE setBytes NOTIFY changed)
    Q_PROPERTY(QString url READ url NOTIFY changed)

public:
    using QObject::QObject;
    ~UnsavedArtwork() override;

    QByteArray bytes() const { return m_bytes; }
    void setBytes(const QByteArray &bytes);

    // Empty without bytes.
    QString url() const { return m_url; }

signals:
    void changed();

private:
    void withdraw();

    QByteArray m_bytes;
    QString m_id;
    QString m_url;
};

} // namespace Orvane
