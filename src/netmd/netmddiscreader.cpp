#include "netmddiscreader.h"

#include "hextrace.h"
#include "netmdreplyparser.h"

#include "base/formats.h"
#include "logging/betadiagnosticsrecorder.h"
#include "logging/betalogsanitizer.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;
using Descriptor = NetMDDescriptor;
using Parser = NetMDReplyParser;
namespace Command = NetMDReadCommand;

NetMDDiscInfo NetMDDiscReader::read(const Progress &progress, const std::stop_token &stop)
{
    return m_transport.bracketed(
        Command::acquire(), Command::release(), stop, [&] { return readAcquired(progress, stop); });
}

template <class Parse>
auto NetMDDiscReader::query(
    Descriptor descriptor, const NetMDCommand &command, const std::stop_token &stop, const Parse &parse)
{
    return m_transport.bracketed(Command::openRead(descriptor), Command::close(descriptor), stop,
        [&] { return parse(m_transport.execute(command, stop)); });
}

NetMDDiscInfo NetMDDiscReader::readAcquired(const Progress &progress, const std::stop_token &stop)
{
    const auto report = [&](int completed, int total, const QString &detail) {
        if (progress)
            progress({ completed, total, detail });
    };

    report(0, 1, tr("Disc-Status wird geprüft …"));
    if (!isDiscPresent(stop))
        throw NetMDError::noDisc();

    const int count = readTrackCount(stop);
    NetMDDiscInfo disc;
    disc.rawTitle = Parser::decodeTitle(readRawDiscTitle(stop));
    Parser::Groups groups = Parser::parseGroups(disc.rawTitle, count);
    disc.title = groups.title;
    disc.groups = std::move(groups.groups);

    // Not every recorder answers these two, and a disc is readable without them.
    try {
        const Parser::DiscFlags flags
            = query(Descriptor::Root, Command::discFlags(), stop, &Parser::discFlags);
        disc.isWritable = flags.isWritable;
        disc.isWriteProtected = flags.isWriteProtected;
    } catch (const NetMDError &error) {
        qCInfo(AppLogger::netMDProtocol, "Optionale Disc-Flags nicht verfügbar: %s", error.what());
    }
    try {
        disc.capacity = readCapacity(stop);
    } catch (const NetMDError &error) {
        qCInfo(AppLogger::netMDProtocol, "Optionale Disc-Kapazität nicht verfügbar: %s", error.what());
        BetaDiagnosticsRecorder::shared().log(u"MiniDisc-Kapazität · Abfrage fehlgeschlagen · "_s
                + BetaLogSanitizer::sanitize(error.description()),
            BetaLogCategory::NetMD);
    }

    const int total = std::max(3 * count, 1);
    disc.tracks.reserve(size_t(count));
    for (int index = 0; index < count; ++index) {
        throwIfStopped(stop);
        const quint16 place = quint16(index);
        NetMDTrackInfo track { .number = index + 1 };
        report(3 * index, total, tr("Titel %1 von %2: Name").arg(track.number).arg(count));
        track.title = Parser::decodeTitle(readTrackTitle(place, stop));
        report(3 * index + 1, total, tr("Titel %1 von %2: Dauer").arg(track.number).arg(count));
        track.durationSeconds
            = query(Descriptor::AudioContents, Command::trackLength(place), stop, &Parser::trackDuration);
        report(3 * index + 2, total, tr("Titel %1 von %2: Aufnahmeformat").arg(track.number).arg(count));
        track.encoding
            = query(Descriptor::AudioContents, Command::trackEncoding(place), stop, &Parser::trackEncoding);
        if (const auto name = groups.names.find(track.number); name != groups.names.end())
            track.groupName = name->second;
        disc.tracks.push_back(std::move(track));
    }
    report(total, total, tr("MiniDisc vollständig eingelesen"));

    qCInfo(AppLogger::netMD, "TOC gelesen: %d Titel, %zu Gruppen", count, disc.groups.size());
    if (disc.capacity) {
        const auto text = [](double seconds) { return DurationFormatter::string(seconds).toUtf8(); };
        qCInfo(AppLogger::netMD, "MiniDisc-Kapazität · belegt %s · gesamt %s · frei %s",
            text(disc.capacity->recordedSeconds).constData(), text(disc.capacity->totalSeconds).constData(),
            text(disc.capacity->availableSeconds).constData());
    } else {
        qCInfo(AppLogger::netMD, "MiniDisc-Kapazität · vom Gerät nicht verfügbar");
    }
    return disc;
}

// Both are closed whichever of them failed to open.
QByteArray NetMDDiscReader::readRawDiscTitle(const std::stop_token &stop)
{
    const NetMDCommand closeTitle = Command::close(Descriptor::DiscTitle);
    const NetMDCommand closeContents = Command::close(Descriptor::AudioContents);
    try {
        m_transport.execute(Command::openRead(Descriptor::AudioContents), stop);
        m_transport.execute(Command::openRead(Descriptor::DiscTitle), stop);
        QByteArray title;
        qsizetype total = 0;
        do {
            const NetMDCommand command
                = Command::discTitle(quint16(total - title.size()), quint16(title.size()));
            const Parser::TitleChunk chunk
                = Parser::discTitleChunk(m_transport.execute(command, stop), title.isEmpty());
            total = chunk.totalLength.value_or(total);
            title += chunk.bytes;
            if (chunk.bytes.isEmpty() && total > 0)
                throw NetMDError::malformedReply(tr("Leerer Disc-Titel-Chunk ohne Fortschritt"));
        } while (title.size() < total);
        m_transport.execute(closeTitle);
        m_transport.execute(closeContents);
        return title;
    } catch (...) {
        m_transport.executeQuietly(closeTitle);
        m_transport.executeQuietly(closeContents);
        throw;
    }
}

bool NetMDDiscReader::isDiscPresent(const std::stop_token &stop)
{
    return query(Descriptor::OperatingStatus, Command::discStatus(), stop, [](const QByteArray &reply) {
        traceReply(u"discStatus"_s, reply);
        return Parser::discPresent(reply);
    });
}

int NetMDDiscReader::readTrackCount(const std::stop_token &stop)
{
    return query(Descriptor::AudioContents, Command::trackCount(), stop, &Parser::trackCount);
}

NetMDDiscCapacity NetMDDiscReader::readCapacity(const std::stop_token &stop)
{
    return query(Descriptor::Root, Command::discCapacity(), stop, &Parser::discCapacity);
}

quint16 NetMDDiscReader::requireTitle(const QString &rawTitle, int trackCount)
{
    const QByteArray title = readRawDiscTitle({});
    if (readTrackCount() != trackCount || Parser::decodeTitle(title) != rawTitle)
        throw NetMDError::discChanged();
    return quint16(title.size());
}

quint16 NetMDDiscReader::requireUnchanged(const NetMDDiscInfo &disc)
{
    const quint16 titleLength = requireTitle(disc.rawTitle, int(disc.tracks.size()));
    // Two discs without titles still differ in the lengths of their tracks, to a fraction of a second.
    const auto hasSameLength = [this](const NetMDTrackInfo &track) {
        const NetMDCommand command = Command::trackLength(quint16(track.number - 1));
        return query(Descriptor::AudioContents, command, {}, &Parser::trackDuration) == track.durationSeconds;
    };
    if (!std::ranges::all_of(disc.tracks, hasSameLength))
        throw NetMDError::discChanged();
    return titleLength;
}

quint16 NetMDDiscReader::trackTitleLength(quint16 track) { return quint16(readTrackTitle(track, {}).size()); }

QByteArray NetMDDiscReader::readTrackTitle(quint16 track, const std::stop_token &stop)
{
    try {
        return query(Descriptor::AudioUTOC1, Command::trackTitle(track), stop, &Parser::trackTitle);
    } catch (const NetMDError &error) {
        // That is how some recorders say that there is none.
        if (error.kind() != NetMDError::CommandRejected)
            throw;
        return {};
    }
}

} // namespace Orvane
