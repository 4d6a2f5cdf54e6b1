#pragma once

#include <QHash>
#include <QObject>
#include <QSettings>

class QTemporaryFile;

namespace Orvane {

// The user's settings, written the moment that they change. Every reader checks the stored value's kind: what
// is absent or of another kind gives the fallback. An empty text is a value.
// What can't be written, as on a full disk, counts until the program ends, and the user is told.
class Settings : public QObject
{
    Q_OBJECT

public:
    // $XDG_CONFIG_HOME/Orvane/Orvane.conf
    Settings();
    // A file of its own, for tests.
    explicit Settings(const QString &file);

    // The one that the program uses.
    static Settings &standard();

    bool contains(const QString &key) const;
    QString text(const QString &key, const QString &fallback = {}) const;
    bool flag(const QString &key, bool fallback) const;
    qint64 integer(const QString &key, qint64 fallback) const;
    double number(const QString &key, double fallback) const;
    QByteArray bytes(const QString &key) const;

    // Text, flag, integer, number, list or bytes. Says nothing when the value stays what it was.
    void set(const QString &key, const QVariant &value);
    void remove(const QString &key);

    // Writes what could not be written before; returns why that fails.
    QString save();

signals:
    void changed(const QString &key);

private:
    QVariant value(const QString &key) const;
    void change(const QString &key, const QVariant &value);
    void prepareSaving(QTemporaryFile &before) const;
    bool isWhole() const;

    QSettings m_file;
    // Not yet in the file; an invalid value stands for a removed one.
    QHash<QString, QVariant> m_unsaved;
};

} // namespace Orvane
