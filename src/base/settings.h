#pragma once

#include <QObject>
#include <QSettings>

namespace Orvane {

// The user's settings, written the moment that they change. Every reader checks the stored value's kind: what
// is absent or of another kind gives the fallback. An empty text is a value.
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

signals:
    void changed(const QString &key);

private:
    QSettings m_file;
};

} // namespace Orvane
