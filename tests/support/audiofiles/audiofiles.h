#pragma once

#include <QByteArray>
#include <QMap>
#include <QString>

#include <functional>
#include <span>

namespace Orvane {

struct AudioFileContent
{
    double seconds = 1;
    int sampleRate = 44100;
    int channels = 2;
    // FFmpeg's names, "title" for example.
    QMap<QByteArray, QString> tags;
    // JPEG or PNG
    QByteArray cover;
    // Stands before the other one.
    QByteArray backCover;
    // FFmpeg's name of the encoder; empty for the usual one of the file's extension.
    QByteArray encoder;
    // Bits per second; 0 for the encoder's own choice.
    int bitrate = 0;
    // Its length is only known when its header is written already.
    bool isPiped = false;
    // From -1 to 1 for each frame and channel; a quiet tone when there is none.
    std::function<double(qint64 frame, int channel)> signal;
};

// The extension decides the format. Ends the program when
// it can't be written: a test has nothing to go on with.
void writeAudioFile(const QString &path, const AudioFileContent &content = {});

// Gives the frames of an LP2 or LP4 recording a header, so that they can be played; the name must end in ".wav".
void writeLongPlayFile(const QString &path, std::span<const std::uint8_t> frames, bool isLp4);

} // namespace Orvane
