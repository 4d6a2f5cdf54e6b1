#pragma once

#include <QCoroTask>
#include <QString>

#include <stop_token>

namespace Orvane {

struct MailMessage
{
    QString recipient;
    QString subject;
    QString body;
    QString attachment;
};

// Opens the message in the user's mail program, for the user
// to send. False when there is no such program or it fails.
QCoro::Task<bool> composeMail(MailMessage message, std::stop_token stop);

} // namespace Orvane
