/*
 * Turns C++ records into JSON objects and back, driven by one list of fields for each record type.
 * readRecord and writeRecord hand a JsonFieldReader or a JsonFieldWriter to
 * FieldsOf<Record>::list, which calls it with a key and a member pointer for each field. The
 * member's type picks the overload, and JsonForm converts the single value; nested records and
 * lists lead back into the same functions. A path such as labels[2].widthMM grows on the way down,
 * so that a LabelFileError can name the place. The first bad value ends the reading by an
 * exception, and no half-filled record gets out.
 */
#pragma once

#include "labelchoices.h"
#include "labelfileerror.h"

#include "base/newid.h"
#include "base/strictvalues.h"

#include <cmath>
#include <vector>

// Records and their JSON objects. What a record's fields are called is said once, for reading and writing:
//   template <>
//   struct FieldsOf<LabelDimensions>
//   {
//       static void list(auto &field)
//       {
//           field("widthMM", &LabelDimensions::widthMM);
// A field that is a std::optional or holds bytes may be missing; it is left out while there is no value.
// Other keys of the object are ignored.
namespace Orvane {

// Declared without a body on purpose: a type without its own specialization stays incomplete,
// which is what JsonRecord tests for.
template <class Record>
struct FieldsOf;

// Holds for types with a FieldsOf specialization, since sizeof of an incomplete type doesn't
// compile. The specialization has to stand before the first place that tests the concept for that
// type.
template <class Record>
concept JsonRecord = requires
{
    sizeof(FieldsOf<Record>);
};

// Declared ahead because the two sides need each other: JsonForm of a record calls readRecord,
// which reaches JsonForm again through its fields. An empty path stands for the outermost value.
template <class Record>
Record readRecord(const QJsonValue &value, const QString &path = {});

template <class Record>
QJsonObject writeRecord(const Record &record, const QString &path = {});

// The forms of single values; absent for a value of another form.
template <class Value>
struct JsonForm;

template <>
struct JsonForm<QString>
{
    static std::optional<QString> read(const QJsonValue &value, const QString &) { return jsonText(value); }
    static QJsonValue write(const QString &text, const QString &) { return text; }
};

template <>
struct JsonForm<bool>
{
    static std::optional<bool> read(const QJsonValue &value, const QString &) { return jsonFlag(value); }
    static QJsonValue write(bool flag, const QString &) { return flag; }
};

template <>
struct JsonForm<qint64>
{
    static std::optional<qint64> read(const QJsonValue &value, const QString &) { return jsonInteger(value); }
    static QJsonValue write(qint64 number, const QString &) { return number; }
};

template <>
struct JsonForm<double>
{
    static std::optional<double> read(const QJsonValue &value, const QString &) { return jsonNumber(value); }
    // Qt would write null, which nobody could read again.
    static QJsonValue write(double number, const QString &path)
    {
        if (!std::isfinite(number))
            throw LabelFileError::notFinite(path);
        return number;
    }
};

// Bytes are stored as Base64 text.
template <>
struct JsonForm<QByteArray>
{
    static std::optional<QByteArray> read(const QJsonValue &value, const QString &)
    {
        if (!value.isString())
            return {};
        // Without this option Qt would skip characters that aren't Base64 and return damaged bytes
        // as if they were whole.
        const auto bytes = QByteArray::fromBase64Encoding(
            value.toString().toLatin1(), QByteArray::AbortOnBase64DecodingErrors);
        return bytes ? std::optional(*bytes) : std::nullopt;
    }
    static QJsonValue write(const QByteArray &bytes, const QString &)
    {
        return QString::fromLatin1(bytes.toBase64());
    }
};

template <StoredChoice Value>
struct JsonForm<Value>
{
    static std::optional<Value> read(const QJsonValue &value, const QString &)
    {
        // Text that names no choice is absent, and so is a value that isn't text; the caller then
        // reports the field as invalid.
        return value.isString() ? choiceNamed<Value>(value.toString()) : std::nullopt;
    }
    static QJsonValue write(Value choice, const QString &) { return rawValue(choice); }
};

// Reading never returns an absent value here: readRecord throws by itself, with the path of the
// inner field that failed.
template <JsonRecord Record>
struct JsonForm<Record>
{
    static std::optional<Record> read(const QJsonValue &value, const QString &path)
    {
        return readRecord<Record>(value, path);
    }
    static QJsonValue write(const Record &record, const QString &path) { return writeRecord(record, path); }
};

// Limited to these two kinds of list, so that other types with a value_type, QByteArray among
// them, don't end up here.
template <class List>
requires std::same_as<List, QStringList> || std::same_as<List, std::vector<typename List::value_type>>
struct JsonForm<List>
{
    using Item = typename List::value_type;

    static std::optional<List> read(const QJsonValue &value, const QString &path)
    {
        if (!value.isArray())
            return {};
        List list;
        const QJsonArray items = value.toArray();
        for (const QJsonValue &item : items) {
            // The count of items read so far is the index of this one: with two in the list, the
            // third is labels[2].
            const QString place = itemPath(path, qsizetype(list.size()));
            std::optional<Item> read = JsonForm<Item>::read(item, place);
            // Thrown here instead of returning an absent list, because the caller would then blame
            // the whole list and not the item.
            if (!read)
                throw LabelFileError::invalid(place);
            list.push_back(std::move(*read));
        }
        return list;
    }
    static QJsonValue write(const List &list, const QString &path)
    {
        QJsonArray items;
        // The size is taken before the item is appended, so it is the item's own index, as in
        // reading.
        for (const Item &item : list)
            items.append(JsonForm<Item>::write(item, itemPath(path, items.size())));
        return items;
    }

private:
    static QString itemPath(const QString &path, qsizetype index)
    {
        return path + QStringLiteral("[%1]").arg(index);
    }
};

// The outermost path is empty and adds no dot: widthMM at the top, labels[2].widthMM further down.
inline QString fieldPath(const QString &path, const char *key)
{
    return path.isEmpty() ? QString::fromLatin1(key) : path + u'.' + QLatin1StringView(key);
}

// Fills a record field by field. It keeps references to the object and the record, so both must
// outlive it; in readRecord they are locals declared before it.
template <class Record>
class JsonFieldReader
{
public:
    JsonFieldReader(const QJsonObject &object, QString path, Record &record)
        : m_object(object)
        , m_path(std::move(path))
        , m_record(record)
    {
    }

    // For fields that neither of the more special overloads below takes. The key must be there.
    template <class Value>
    void operator()(const char *key, Value Record::*field)
    {
        m_record.*field = required<Value>(key);
    }
    // Only a missing key or null gives no value. A value of the wrong form still throws, so that
    // damage isn't mistaken for absence.
    template <class Value>
    void operator()(const char *key, std::optional<Value> Record::*field)
    {
        m_record.*field = isAbsent(key) ? std::nullopt : std::optional(required<Value>(key));
    }
    // The constraint makes this win over the general overload. It also takes types derived from
    // QByteArray, for which JsonForm<QByteArray> would not be found by their own type.
    template <std::derived_from<QByteArray> Bytes>
    void operator()(const char *key, Bytes Record::*field)
    {
        m_record.*field = isAbsent(key) ? QByteArray() : required<QByteArray>(key);
    }
    // A UUID, in either case.
    void id(const char *key, QString Record::*field)
    {
        const QString text = required<QString>(key);
        const QUuid id = QUuid::fromString(text);
        // fromString returns the null id both for unreadable text and for the null id itself.
        // Comparing the texts tells them apart: the null id passes if it is spelled just as idText
        // spells it.
        if (id.isNull() && text != idText(id))
            throw LabelFileError::invalid(fieldPath(m_path, key));
        // Stored in the one spelling of idText, so that equal ids are equal strings whatever the
        // file's spelling was.
        m_record.*field = idText(id);
    }

private:
    // An undefined value means that the key is missing. An explicit null counts the same here,
    // while required treats only the missing key as missing and leaves null to JsonForm.
    bool isAbsent(const char *key) const
    {
        const QJsonValue value = m_object[QLatin1StringView(key)];
        return value.isUndefined() || value.isNull();
    }
    template <class Value>
    Value required(const char *key) const
    {
        const QJsonValue value = m_object[QLatin1StringView(key)];
        const QString path = fieldPath(m_path, key);
        if (value.isUndefined())
            throw LabelFileError::missing(path);
        std::optional<Value> read = JsonForm<Value>::read(value, path);
        if (!read)
            throw LabelFileError::invalid(path);
        return std::move(*read);
    }

    const QJsonObject &m_object;
    const QString m_path;
    Record &m_record;
};

// The counterpart of JsonFieldReader: it offers the same calls, so one list function serves both
// directions. The record is held by reference and must outlive the writer.
template <class Record>
class JsonFieldWriter
{
public:
    JsonFieldWriter(const Record &record, QString path)
        : m_record(record)
        , m_path(std::move(path))
    {
    }

    template <class Value>
    void operator()(const char *key, Value Record::*field)
    {
        write(key, m_record.*field);
    }
    template <class Value>
    void operator()(const char *key, std::optional<Value> Record::*field)
    {
        if (m_record.*field)
            write(key, *(m_record.*field));
    }
    // Empty bytes are left out, and reading a missing key gives empty bytes again, so the round
    // trip keeps the value.
    template <std::derived_from<QByteArray> Bytes>
    void operator()(const char *key, Bytes Record::*field)
    {
        if (!(m_record.*field).isEmpty())
            write<QByteArray>(key, m_record.*field);
    }
    // Written as the record holds it; only reading checks the id and unifies its spelling.
    void id(const char *key, QString Record::*field) { write(key, m_record.*field); }

    const QJsonObject &object() const { return m_object; }

private:
    template <class Value>
    void write(const char *key, const Value &value)
    {
        m_object.insert(QLatin1StringView(key), JsonForm<Value>::write(value, fieldPath(m_path, key)));
    }

    const Record &m_record;
    const QString m_path;
    QJsonObject m_object;
};

template <class Record>
Record readRecord(const QJsonValue &value, const QString &path)
{
    if (!value.isObject())
        throw LabelFileError::invalid(path);
    // Needs a default constructor. A member that the list doesn't name keeps what that constructor
    // gives it.
    Record record;
    const QJsonObject object = value.toObject();
    JsonFieldReader<Record> reader(object, path, record);
    FieldsOf<Record>::list(reader);
    return record;
}

template <class Record>
QJsonObject writeRecord(const Record &record, const QString &path)
{
    JsonFieldWriter<Record> writer(record, path);
    FieldsOf<Record>::list(writer);
    return writer.object();
}

} // namespace Orvane
