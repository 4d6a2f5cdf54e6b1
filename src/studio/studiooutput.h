#pragma once

#include "base/error.h"

#include <QCoreApplication>

namespace Orvane {

class StudioRenderer;

class StudioOutputError : public ErrorType<StudioOutputError>
{
    Q_DECLARE_TR_FUNCTIONS(StudioOutputError)

public:
    using ErrorType::ErrorType;

    static StudioOutputError cannotOpen(const QString &reason);
    static StudioOutputError lost();
};

// The sound card, which asks the renderer for music from a thread of its own. Its functions may take some
// time.
class StudioOutput
{
public:
    explicit StudioOutput(StudioRenderer &renderer);
    ~StudioOutput();
    Q_DISABLE_COPY_MOVE(StudioOutput)

    // Keeps one that is open and works; begins at rest. Throws a StudioOutputError.
    void open(int sampleRate);
    void close();
    // At rest it asks for nothing.
    void setResting(bool isResting);
    bool isOpen() const { return m_device != 0; }
    // It was open, but the sound server is gone or the card was pulled out.
    bool isLost() const;

private:
    StudioRenderer &m_renderer;
    unsigned m_device = 0;
    int m_sampleRate = 0;
};

} // namespace Orvane
