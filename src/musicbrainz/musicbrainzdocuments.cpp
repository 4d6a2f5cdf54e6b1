/*
 * Turns the bytes of a JSON answer into the records of the header. decode() parses the bytes to an
 * object and hands it to the asked-for record's fill(), which reads its members through read() or
 * readIfAny(). The type of the target picks the read() overload, and the one for records calls
 * fill() again, so nesting follows the structs. A failed conversion at any depth throws
 * invalidResponse(), so the caller gets a whole document or none.
 */
#include "musicbrainzdocuments.h"

#include "musicbrainzerror.h"

#include "base/strictvalues.h"

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The one place where an absent conversion result becomes an exception; the target is untouched in
// that case.
template <class Value>
void take(const std::optional<Value> &found, Value &value)
{
    if (!found)
        throw MusicBrainzError::invalidResponse();
    value = *found;
}

void read(const QJsonValue &json, QString &value) { take(jsonText(json), value); }

void read(const QJsonValue &json, qint64 &value) { take(jsonInteger(json), value); }

void read(const QJsonValue &json, bool &value) { take(jsonFlag(json), value); }

// Catches every type without an overload of its own, so such a type must have a fill(). Overloads
// for plain values and the more specialised templates for vector and optional win over it.
template <class Record>
void read(const QJsonValue &json, Record &record)
{
    QJsonObject object;
    take(jsonObject(json), object);
    record.fill(object);
}

// Each element is added with its defaults and then read in place. Elements go through read(), not
// readIfAny(), so a null inside an array is not skipped as a null member would be.
template <class List>
void readList(const QJsonValue &json, List &list)
{
    QJsonArray array;
    take(jsonArray(json), array);
    list.reserve(array.size());
    for (const QJsonValue &element : array)
        read(element, list.emplace_back());
}

template <class Record>
void read(const QJsonValue &json, std::vector<Record> &list)
{
    readList(json, list);
}

void read(const QJsonValue &json, QStringList &list) { readList(json, list); }

// Engages the optional before the value is read. If that read throws, the half-filled record is
// dropped with the document.
template <class Value>
void read(const QJsonValue &json, std::optional<Value> &value)
{
    read(json, value.emplace());
}

// For members that may be missing or null.
template <class Value>
void readIfAny(const QJsonValue &json, Value &value)
{
    // A key that the object lacks gives an undefined value. The target then keeps its default: an
    // optional stays absent, a list or string empty, a flag false.
    if (!json.isUndefined() && !json.isNull())
        read(json, value);
}

} // namespace

void MBArtist::fill(const QJsonObject &json)
{
    readIfAny(json["id"_L1], id);
    readIfAny(json["name"_L1], name);
}

void MBArtistCredit::fill(const QJsonObject &json)
{
    readIfAny(json["name"_L1], name);
    readIfAny(json["joinphrase"_L1], joinphrase);
    readIfAny(json["artist"_L1], artist);
}

void MBLabel::fill(const QJsonObject &json) { readIfAny(json["name"_L1], name); }

void MBLabelInfo::fill(const QJsonObject &json)
{
    readIfAny(json["catalog-number"_L1], catalogNumber);
    readIfAny(json["label"_L1], label);
}

void MBReleaseGroup::fill(const QJsonObject &json)
{
    readIfAny(json["primary-type"_L1], primaryType);
    readIfAny(json["secondary-types"_L1], secondaryTypes);
}

void MBRecording::fill(const QJsonObject &json)
{
    readIfAny(json["title"_L1], title);
    readIfAny(json["artist-credit"_L1], artistCredit);
}

// A track such as {"number": "A1", "length": null} gets a number but neither position nor length;
// tracksOf() supplies the substitutes.
void MBTrack::fill(const QJsonObject &json)
{
    readIfAny(json["position"_L1], position);
    readIfAny(json["number"_L1], number);
    readIfAny(json["title"_L1], title);
    readIfAny(json["length"_L1], length);
    readIfAny(json["recording"_L1], recording);
    readIfAny(json["artist-credit"_L1], artistCredit);
}

// Required, so one disc without an id makes the whole answer invalid.
void MBDisc::fill(const QJsonObject &json) { read(json["id"_L1], id); }

// The count and the track list are independent: a medium may state how many tracks it has without
// listing them.
void MBMedium::fill(const QJsonObject &json)
{
    readIfAny(json["position"_L1], position);
    readIfAny(json["title"_L1], title);
    readIfAny(json["format"_L1], format);
    readIfAny(json["tracks"_L1], tracks);
    readIfAny(json["discs"_L1], discs);
    readIfAny(json["track-count"_L1], trackCount);
}

void MBCoverArtArchive::fill(const QJsonObject &json) { readIfAny(json["artwork"_L1], artwork); }

// Only id and title are required. As releases are nested in other answers, one without them
// invalidates the whole search page or disc answer.
void MBRelease::fill(const QJsonObject &json)
{
    read(json["id"_L1], id);
    read(json["title"_L1], title);
    readIfAny(json["status"_L1], status);
    readIfAny(json["date"_L1], date);
    readIfAny(json["country"_L1], country);
    readIfAny(json["barcode"_L1], barcode);
    readIfAny(json["score"_L1], score);
    readIfAny(json["disambiguation"_L1], disambiguation);
    readIfAny(json["media"_L1], media);
    readIfAny(json["artist-credit"_L1], artistCredit);
    readIfAny(json["label-info"_L1], labelInfo);
    readIfAny(json["release-group"_L1], releaseGroup);
    readIfAny(json["cover-art-archive"_L1], coverArtArchive);
}

void MBDiscResponse::fill(const QJsonObject &json) { readIfAny(json["releases"_L1], releases); }

void MBErrorResponse::fill(const QJsonObject &json) { read(json["error"_L1], error); }

void MBReleaseSearchResponse::fill(const QJsonObject &json)
{
    read(json["count"_L1], count);
    read(json["offset"_L1], offset);
    // Checked on the raw array, so 101 releases are refused before one of them is decoded.
    // toArray() gives an empty array for a missing or mistyped value, which passes here and is
    // left to the read() below.
    if (json["releases"_L1].toArray().size() > largestSearchPage)
        throw MusicBrainzError::invalidResponse();
    read(json["releases"_L1], releases);
}

void CAAThumbnails::fill(const QJsonObject &json)
{
    readIfAny(json["500"_L1], fiveHundred);
    readIfAny(json["large"_L1], large);
    readIfAny(json["small"_L1], small);
}

void CAACoverImage::fill(const QJsonObject &json)
{
    // The archive writes some ids as numbers.
    const auto number = jsonInteger(json["id"_L1]);
    // An id of 1234 becomes the text "1234"; anything that is not an integer is read as text under
    // the usual rules.
    read(number ? QJsonValue(QString::number(*number)) : json["id"_L1], id);
    readIfAny(json["types"_L1], types);
    readIfAny(json["front"_L1], front);
    // The object itself is required, though each of its addresses may be absent.
    read(json["thumbnails"_L1], thumbnails);
}

void CAACoverResponse::fill(const QJsonObject &json) { read(json["images"_L1], images); }

template <class Document>
Document decode(const QByteArray &bytes)
{
    QJsonObject object;
    take(parseJsonObject(bytes), object);
    Document document;
    document.fill(object);
    return document;
}

// The template's body is visible only in this file, so other files can link to just the
// instantiations listed here. A new kind of document needs its own line.
template MBDiscResponse decode(const QByteArray &);
template MBErrorResponse decode(const QByteArray &);
template MBReleaseSearchResponse decode(const QByteArray &);
template MBRelease decode(const QByteArray &);
template CAACoverResponse decode(const QByteArray &);

} // namespace Orvane
