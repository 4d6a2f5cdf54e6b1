#pragma once

#include <QObject>
#include <QSet>
#include <QStringList>
#include <QVariantList>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

class Settings;

// Whose media the Label Studio offers. Makers that come from the user's own templates are always offered.
class LabelStudioManufacturerSelection : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    // The built-in catalogue's makers: "manufacturerID" and "name" of each.
    Q_PROPERTY(QVariantList manufacturers READ manufacturers CONSTANT)
    Q_PROPERTY(QStringList enabledIDs READ enabledIDs NOTIFY enabledIDsChanged)

public:
    explicit LabelStudioManufacturerSelection(Settings &settings);

    // The ids in the stored text: "sony|tdk".
    static QSet<QString> decode(const QString &text);

    QVariantList manufacturers() const;
    // Also those that the catalogue doesn't know.
    QStringList enabledIDs() const;
    bool isOffered(const QString &manufacturerID) const;
    Q_INVOKABLE void setEnabled(const QString &manufacturerID, bool isEnabled);

signals:
    void enabledIDsChanged();

private:
    Settings &m_settings;
};

} // namespace Orvane
