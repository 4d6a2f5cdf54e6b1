#pragma once

#include <QByteArray>
#include <QJsonObject>
#include <QString>
#include <QStringList>

#include <optional>
#include <vector>

// The services' answers as they come. Only what is never missing there is required; a value of the wrong type
// makes the whole document invalid.
namespace Orvane {

struct MBArtist
{
    std::optional<QString> id;
    std::optional<QString> name;

    void fill(const QJsonObject &json);
};

struct MBArtistCredit
{
    // As credited; the artist has a name too.
    std::optional<QString> name;
    // Joins this name to the next.
    QString joinphrase;
    MBArtist artist;

    void fill(const QJsonObject &json);
};

struct MBLabel
{
    std::optional<QString> name;

    void fill(const QJsonObject &json);
};

struct MBLabelInfo
{
    std::optional<QString> catalogNumber;
    MBLabel label;

    void fill(const QJsonObject &json);
};

struct MBReleaseGroup
{
    QString primaryType;
    QStringList secondaryTypes;

    void fill(const QJsonObject &json);
};

struct MBRecording
{
    std::optional<QString> title;
    std::vector<MBArtistCredit> artistCredit;

    void fill(const QJsonObject &json);
};

struct MBTrack
{
    std::optional<qint64> position;
    // As printed: "3", but "A1" too.
    std::optional<QString> number;
    std::optional<QString> title;
    // Milliseconds.
    std::optional<qint64> length;
    MBRecording recording;
    std::vector<MBArtistCredit> artistCredit;

    void fill(const QJsonObject &json);
};

struct MBDisc
{
    QString id;

    void fill(const QJsonObject &json);
};

struct MBMedium
{
    std::optional<qint64> position;
    QString title;
    QString format;
    std::vector<MBTrack> tracks;
    std::vector<MBDisc> discs;
    std::optional<qint64> trackCount;

    void fill(const QJsonObject &json);
};

struct MBCoverArtArchive
{
    bool artwork = false;

    void fill(const QJsonObject &json);
};

struct MBRelease
{
    QString id;
    QString title;
    QString status;
    std::optional<QString> date;
    std::optional<QString> country;
    std::optional<QString> barcode;
    std::optional<qint64> score;
    QString disambiguation;
    std::vector<MBMedium> media;
    std::vector<MBArtistCredit> artistCredit;
    std::vector<MBLabelInfo> labelInfo;
    MBReleaseGroup releaseGroup;
    MBCoverArtArchive coverArtArchive;

    void fill(const QJsonObject &json);
};

struct MBDiscResponse
{
    // Empty when all that is known of the disc is a list of its tracks.
    std::vector<MBRelease> releases;

    void fill(const QJsonObject &json);
};

struct MBErrorResponse
{
    QString error;

    void fill(const QJsonObject &json);
};

inline constexpr qint64 largestSearchPage = 100;

struct MBReleaseSearchResponse
{
    qint64 count = 0;
    qint64 offset = 0;
    std::vector<MBRelease> releases;

    void fill(const QJsonObject &json);
};

// Addresses of scaled copies.
struct CAAThumbnails
{
    std::optional<QString> fiveHundred;
    std::optional<QString> large;
    std::optional<QString> small;

    void fill(const QJsonObject &json);
};

struct CAACoverImage
{
    QString id;
    QStringList types;
    bool front = false;
    CAAThumbnails thumbnails;

    void fill(const QJsonObject &json);
};

struct CAACoverResponse
{
    std::vector<CAACoverImage> images;

    void fill(const QJsonObject &json);
};

// Throws MusicBrainzError unless the bytes are exactly such a document. For MBRelease and the responses.
template <class Document>
Document decode(const QByteArray &bytes);

} // namespace Orvane
