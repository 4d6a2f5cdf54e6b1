#pragma once

#include <QCoroTask>
#include <QString>

#include <stop_token>

class QProcess;

// What the user's desktop does for the program.
namespace Orvane::Desktop {

// Opens the file manager with the file selected, or at least its folder.
void reveal(const QString &path);

// Tells the user when the desktop refuses.
void openFolder(const QString &path);
void copyText(const QString &text);

// Starts one of the desktop's programs, which may stay open longer than Orvane. False when it can't be started or
// fails within a few seconds.
QCoro::Task<bool> startProgram(QString program, QStringList arguments, std::stop_token stop = {});

// Until the program has ended or couldn't be started, but no longer than a few seconds.
QCoro::Task<void> waitForEnd(QProcess *process, std::stop_token stop);

} // namespace Orvane::Desktop
