#pragma once

#include <QException>
#include <QString>

#include <stop_token>

namespace Orvane {

// A failure that the user is told of. Each module derives one type of its own:
//   class TransferError : public ErrorType<TransferError> { using ErrorType::ErrorType; };
class Error : public QException
{
public:
    explicit Error(QString description);

    // What the user reads.
    const QString &description() const { return m_description; }

    const char *what() const noexcept override { return m_utf8.constData(); }
    void raise() const override { throw *this; }
    Error *clone() const override { return new Error(*this); }

private:
    QString m_description;
    QByteArray m_utf8;
};

// Gives a derived error the two functions with which Qt carries it from one thread to another.
template <class Derived, class Base = Error>
class ErrorType : public Base
{
public:
    using Base::Base;

    void raise() const override { throw static_cast<const Derived &>(*this); }
    Error *clone() const override { return new Derived(static_cast<const Derived &>(*this)); }
};

// The user, or the end of the program, stopped the work: an outcome of its own, never an error text.
class Cancelled : public QException
{
public:
    const char *what() const noexcept override { return "cancelled"; }
    void raise() const override { throw *this; }
    Cancelled *clone() const override { return new Cancelled(*this); }
};

// For every loop over blocks, files or tracks, and before every wait.
inline void throwIfStopped(const std::stop_token &stop)
{
    if (stop.stop_requested())
        throw Cancelled();
}

// The text for any exception: an Error's description, else what the library says.
QString describe(const std::exception &error);

} // namespace Orvane
