/*
 * Reads and writes the list of saved designs, templates or label sets, in one JSON file. read()
 * cuts the file into its records, decodes each on worker threads to check it, and returns just
 * summaries with a reference to the bytes; openTemplate() and openLabelSet() decode them in full
 * later. save() copies those bytes into a new file without parsing them. The two share
 * m_isUnreadable, by which save() knows that the old file must be put aside.
 */
#include "labeltemplaterepository.h"

#include "jsonlistscanner.h"
#include "labelfields.h"
#include "unreadablefile.h"

#include "base/files.h"
#include "base/outcome.h"
#include "base/partialfile.h"
#include "base/program.h"
#include "base/textorder.h"

#include <QFileInfo>
#include <QJsonDocument>
#include <QtConcurrentMap>
#include <QtConcurrentRun>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

template <class Record>
Record decode(const QByteArray &bytes)
{
    QJsonParseError problem;
    const QJsonDocument document = QJsonDocument::fromJson(bytes, &problem);
    if (problem.error != QJsonParseError::NoError)
        throw LabelFileError::notAList();
    return readRecord<Record>(document.object());
}

template <class Record>
StoredBytes encoded(const Record &record)
{
    // The record is captured by value, as the worker may get to it after the caller's has gone.
    return StoredBytes(
        QtConcurrent::run([record] { return QJsonDocument(writeRecord(record)).toJson().trimmed(); }));
}

SavedLabelDesign summary(const LabelTemplate &design, StoredBytes bytes)
{
    return { design.id, design.name, design.profileID, design.createdAt, std::move(bytes) };
}

SavedLabelDesign summary(const MiniDiscLabelSetProject &design, StoredBytes bytes)
{
    return { design.id, design.name, design.metadata.sourceReference.value_or(QString()), design.createdAt,
        std::move(bytes) };
}

} // namespace

SavedLabelDesigns byName(SavedLabelDesigns designs)
{
    // Stable, so designs of the same name stay in the order they came in.
    std::ranges::stable_sort(designs, TextOrder::isLess, &SavedLabelDesign::name);
    return designs;
}

SavedLabelDesign savedDesign(const LabelTemplate &design) { return summary(design, encoded(design)); }

SavedLabelDesign savedDesign(const MiniDiscLabelSetProject &design)
{
    return summary(design, encoded(design));
}

LabelTemplate openTemplate(const SavedLabelDesign &saved)
{
    return decode<LabelTemplate>(saved.bytes.read());
}

MiniDiscLabelSetProject openLabelSet(const SavedLabelDesign &saved)
{
    return decode<MiniDiscLabelSetProject>(saved.bytes.read());
}

LabelTemplateRepository::LabelTemplateRepository(const QString &folder, Content content)
    : m_content(content)
    , m_path(folder + (content == Content::Templates ? u"/templates.json"_s : u"/label-sets.json"_s))
{
}

QString LabelTemplateRepository::userFolder() { return Program::dataFolder() + u"/Label Templates"_s; }

SavedLabelDesigns LabelTemplateRepository::read()
{
    if (!QFileInfo::exists(m_path))
        return {};
    // Until the last record is known to be whole.
    m_isUnreadable = true;

    constexpr qint64 pieceSize = 1 << 20;
    // Shared, because the bytes of each design refer to it and may be read long after this
    // function has returned.
    const auto file = std::make_shared<const ReadableFile>(m_path);
    JsonListScanner scanner;
    // Pieces are 1 MiB, the last one shorter: 2.5 MiB are fed as 1, 1 and 0.5.
    for (qint64 start = 0; start < file->size(); start += pieceSize)
        scanner.feed(file->read(start, std::min(pieceSize, file->size() - start)));

    const auto check = [this, &file](const JsonListScanner::Span &span) {
        // Turns an error into a value, so that one bad record doesn't break off the parallel run
        // and the loop below can report the first in the file's order.
        return attempt([&] {
            StoredBytes bytes(file, span.start, span.size);
            const QByteArray text = bytes.read();
            return m_content == Content::Templates ? summary(decode<LabelTemplate>(text), bytes)
                                                   : summary(decode<MiniDiscLabelSetProject>(text), bytes);
        });
    };
    const auto checked
        = QtConcurrent::blockingMapped<std::vector<Outcome<SavedLabelDesign>>>(scanner.finish(), check);

    SavedLabelDesigns designs;
    for (const Outcome<SavedLabelDesign> &design : checked) {
        // All earlier entries were added, so the number of designs is this one's index, from 0.
        if (!design.value)
            throw LabelFileError::inEntry(qsizetype(designs.size()), design.failure());
        designs.push_back(*design.value);
    }
    m_isUnreadable = false;
    return designs;
}

void LabelTemplateRepository::save(const SavedLabelDesigns &designs)
{
    createFolder(QFileInfo(m_path).path());
    PartialFile file(m_path);
    file.write("[");
    for (const SavedLabelDesign &design : designs) {
        // Comparing addresses tells the first design, which has no comma before it. With no
        // designs the file holds just the brackets.
        file.write(&design == &designs.front() ? "\n" : ",\n");
        file.write(design.bytes.read());
    }
    file.write("\n]\n");
    // Comes after all designs have been read and written, so an error up to here leaves the old
    // file in its place.
    if (m_isUnreadable)
        moveUnreadableAside(m_path);
    m_isUnreadable = false;
    file.replaceTarget();
}

} // namespace Orvane
