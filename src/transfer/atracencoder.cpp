/*
 * Runs the external atracdenc program as a child process that turns a WAV file into raw ATRAC3
 * frames. run() checks that the program is there, starts it with arguments chosen by the mode, and
 * polls it so that a stop request can end it. A failed start, a crash or a nonzero exit code
 * becomes an audio conversion error.
 */
#include "atracencoder.h"

#include "base/program.h"
#include "netmd/netmderror.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QProcess>

namespace Orvane::AtracEncoder {

using namespace Qt::StringLiterals;

namespace {

struct AtracEncoderTexts
{
    Q_DECLARE_TR_FUNCTIONS(AtracEncoder)
};

QString program() { return Program::helperFolder() + u"/atracdenc"_s; }

QStringList arguments(const QString &input, const QString &output, TransferTargetMode mode)
{
    const QStringList files { u"-i"_s, input, u"-o"_s, output, u"--container"_s, u"raw"_s };
    if (mode == TransferTargetMode::Lp4)
        return QStringList { u"-e"_s, u"atrac3_lp4"_s } + files + QStringList { u"--nostdout"_s };
    return QStringList { u"-e"_s, u"atrac3"_s } + files
        + QStringList { u"--bitrate"_s, u"128"_s, u"--nostdout"_s };
}

} // namespace

void requireProgram(TransferTargetMode mode)
{
    if (!QFileInfo(program()).isExecutable())
        throw NetMDError::audioConversion(
            AtracEncoderTexts::tr("Der eingebettete %1-Encoder fehlt.").arg(shortName(mode)));
}

void run(const QString &input, const QString &output, TransferTargetMode mode, const std::stop_token &stop)
{
    requireProgram(mode);
    // Its destructor ends a program that still runs.
    QProcess process;
    // The null devices leave the child no input to wait for and no standard output to be read;
    // standard error stays readable for the failure message.
    process.setStandardInputFile(QProcess::nullDevice());
    process.setStandardOutputFile(QProcess::nullDevice());
    process.start(program(), arguments(input, output, mode));
    if (!process.waitForStarted(-1)) {
        throw NetMDError::audioConversion(
            AtracEncoderTexts::tr("%1-Encoder konnte nicht gestartet werden: %2")
                .arg(shortName(mode), process.errorString()));
    }
    // Waiting in slices of 50 ms bounds how long a stop goes unnoticed. The state is asked first,
    // because waitForFinished() also returns false for a process that has already ended.
    while (process.state() != QProcess::NotRunning && !process.waitForFinished(50)) {
        if (stop.stop_requested()) {
            process.kill();
            // Waits until the killed child is gone, so that it no longer uses the files when the
            // caller removes them.
            process.waitForFinished(-1);
            throw Cancelled();
        }
    }
    if (process.exitStatus() == QProcess::NormalExit && process.exitCode() == 0)
        return;
    const QByteArray message = process.readAllStandardError().trimmed();
    throw NetMDError::audioConversion(message.isEmpty() || !message.isValidUtf8()
            ? AtracEncoderTexts::tr("Encoder-Status %1.").arg(process.exitCode())
            : QString::fromUtf8(message));
}

// Bytes per frame; every mode but Lp4 gets 192.
int frameSize(TransferTargetMode mode) { return mode == TransferTargetMode::Lp4 ? 96 : 192; }

} // namespace Orvane::AtracEncoder
