#pragma once

#include <QFile>

namespace Orvane {

// A hidden file beside its target that becomes the target when it is complete. Until then nothing changes
// there, whatever happens; without one of the two last calls nothing is left of it.
class PartialFile
{
public:
    explicit PartialFile(QString target);
    ~PartialFile();
    Q_DISABLE_COPY_MOVE(PartialFile)

    // Everything here throws a FileError.
    void write(const char *bytes, qint64 size);
    void write(const QByteArray &bytes) { write(bytes.constData(), bytes.size()); }
    void seek(qint64 position);

    // Takes over the target's mode and owner.
    void replaceTarget();
    // False when something stands there already.
    bool moveToTarget();
    // Under the target's name or, when that is taken, the first free one with a number.
    void moveToFreeName();

private:
    void finish(uint mode);
    void settle();
    [[noreturn]] void fail(const QString &reason) const;

    const QString m_target;
    QFile m_file;
};

} // namespace Orvane
