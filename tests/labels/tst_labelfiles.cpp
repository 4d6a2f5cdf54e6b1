/*
 * Saves label sets and templates through LabelTemplateRepository and checks what is in the folder
 * afterwards, byte for byte where it matters. savedDesign() turns a design into a record, save()
 * writes a list of records as one JSON file, read() gives the records back and openLabelSet() or
 * openTemplate() decodes one of them. The later tests disturb this path with damaged text, a
 * foreign write, a killed process and a file size limit. What they have in common is that a
 * failure must be reported and must not cost the user the designs already stored.
 */
#include "labels/labelfileerror.h"
#include "labels/labelset.h"
#include "labels/labeltemplaterepository.h"

#include "base/files.h"
#include "base/outcome.h"

#include <QDir>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QTemporaryDir>
#include <QTest>

#include <csignal>
#include <limits>
#include <sys/ptrace.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

using Content = LabelTemplateRepository::Content;

namespace {

// Holds a fraction, a corner radius and an orientation, so that a round trip which loses one of
// them is noticed.
const MiniDiscLabelProfile spine { u"spine"_s, u"Spine"_s, MiniDiscLabelArea::DiscSpine, { 60, 3.5, 1.5 },
    u"Notiz"_s, MiniDiscLabelOrientation::Vertical };

// A set with values that are easily lost on the way through JSON: binary data, quotes, brackets
// and braces inside a string, a backslash, an empty track title, fractions, and optional fields
// both filled and unset. The second layout has no profile, only the id of one. The 50,000 byte
// cover makes the file big enough for the size limits in aFullDiskLeavesTheOldFile().
MiniDiscLabelSetProject labelSet(const QString &id)
{
    LabelDesignElement picture = LabelDesignElement::make(LabelElementKind::Image, spine);
    picture.imageData = QByteArray::fromHex("00ff10efbfbd22");
    picture.imageName = u"Bild \"1\" [a] {b}.png"_s;
    picture.shapeStyle = LabelShapeStyle::DoubleFrame;
    picture.dataBinding = LabelDataBinding::TrackCount;
    LabelDesignElement old = LabelDesignElement::make(LabelElementKind::Text, spine);
    old.textOrientation = {};
    old.showsTextBorder = {};

    MiniDiscLabelSetMetadata metadata { .title = u"Über \\ uns"_s, .coverData = QByteArray(50'000, 'c') };
    metadata.trackTitles = QStringList { u"Eins"_s, u""_s };
    metadata.trackDurationsSeconds = std::vector<double> { 1.25, 200 };
    metadata.sourceReference = u"collection:7"_s;
    return { id, u"Set"_s, u"sony-74"_s, metadata,
        { { MiniDiscLabelComponent::DiscSpine, spine.id, spine, { picture, old }, true },
            { MiniDiscLabelComponent::Disc, u"gone"_s, {}, {}, {} } },
        true, 812345678.123 };
}

const QString firstID = u"0F8E2B1C-0000-4000-8000-000000000001"_s;
const QString secondID = u"0F8E2B1C-0000-4000-8000-000000000002"_s;

// A template's text; the field of the template, or of its only element, holds this value instead, or is
// missing.
QByteArray templateText(const QString &field = {}, const QJsonValue &value = QJsonValue::Undefined)
{
    const LabelTemplate design { firstID, u"Vorlage"_s, u"spine"_s, 0,
        { LabelDesignElement::make(LabelElementKind::Text, spine) }, {} };
    // Starting from what savedDesign() writes keeps this text in step with the real format; only
    // the one field under test differs from a valid template.
    QJsonObject object = QJsonDocument::fromJson(savedDesign(design).bytes.read()).object();
    QJsonObject element = object[u"elements"_s][0].toObject();
    // Inserting an undefined value takes the field away.
    if (field.startsWith(u"element."))
        element.insert(field.sliced(8), value);
    else if (!field.isEmpty())
        object.insert(field, value);
    // QJsonValue holds a copy of the element, so the changed one has to be put back into the
    // template.
    object.insert(u"elements"_s, QJsonArray { element });
    return QJsonDocument(object).toJson();
}

} // namespace

class TestLabelFiles : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls this before each test function and each of its data rows. Replacing the
    // QTemporaryDir also deletes the previous folder, so no row sees the files of another.
    void init() { m_folder.emplace(); }

    void everythingComesBack()
    {
        const MiniDiscLabelSetProject first = labelSet(firstID);
        const MiniDiscLabelSetProject second = labelSet(secondID);
        // Neither folder exists yet: read() must take that for an empty list, and save() must
        // create both.
        LabelTemplateRepository repository(path(u"new/folder"_s), Content::LabelSets);
        QVERIFY(repository.read().empty());
        repository.save({ savedDesign(first), savedDesign(second) });

        const SavedLabelDesigns read = repository.read();
        QCOMPARE(read.size(), 2U);
        QVERIFY(openLabelSet(read[0]) == first);
        QVERIFY(openLabelSet(read[1]) == second);
        QCOMPARE(read[0].reference, u"collection:7"_s);

        const QString file = path(u"new/folder/label-sets.json"_s);
        const QByteArray text = content(file);
        // From the file, and encoded anew.
        repository.save(read);
        QCOMPARE(content(file), text);
        repository.save({ savedDesign(openLabelSet(read[0])), savedDesign(openLabelSet(read[1])) });
        QCOMPARE(content(file), text);

        // Saving nothing must leave a valid empty list in the file, not the old entries.
        repository.save({});
        QVERIFY(repository.read().empty());
        QVERIFY(QJsonDocument::fromJson(content(file)).array().isEmpty());
    }

    void writesWhatOthersRead()
    {
        // One default layout and no optional values show which keys are written in any case.
        // QJsonObject::keys() is sorted, so the expected lists are in alphabetical order.
        MiniDiscLabelSetProject empty { .id = firstID, .layouts = { {} } };
        const QJsonObject object = QJsonDocument::fromJson(savedDesign(empty).bytes.read()).object();
        QCOMPARE(object[u"id"_s], firstID);
        QCOMPARE(object[u"createdAt"_s], 0);
        QCOMPARE(object[u"metadata"_s].toObject().keys(),
            QStringList({ u"artist"_s, u"discNumber"_s, u"mode"_s, u"notes"_s, u"title"_s, u"trackCount"_s,
                u"year"_s }));
        QCOMPARE(object[u"layouts"_s][0].toObject().keys(),
            QStringList({ u"component"_s, u"elements"_s, u"profileID"_s }));
    }

    void readsAFile_data()
    {
        QTest::addColumn<QByteArray>("text");
        QTest::addColumn<QString>("problem");
        const QByteArray whole = templateText();
        QTest::newRow("whole") << '[' + whole + ']' << u""_s;
        // The reader must find the entries by their JSON structure and not by the line breaks that
        // toJson() puts in by default.
        QTest::newRow("without line breaks")
            << '[' + QJsonDocument::fromJson(whole).toJson(QJsonDocument::Compact) + ']' << u""_s;
        const auto addChanged
            = [](const char *name, const QString &field, const QJsonValue &value, const QString &problem) {
                  QTest::newRow(name) << '[' + templateText(field, value) + ']' << problem;
              };
        const QJsonValue missing = QJsonValue::Undefined;
        addChanged("null for an optional field", u"element.shapeStyle"_s, QJsonValue::Null, {});
        addChanged("an unknown field", u"later"_s, 1, {});
        // The id must come back as firstID, so the reader has to bring it to upper case.
        addChanged("id in lower case", u"id"_s, firstID.toLower(), {});
        addChanged("field missing", u"element.isItalic"_s, missing, u"„elements[0].isItalic“ fehlt"_s);
        addChanged("null for a required field", u"name"_s, QJsonValue::Null, u"„name“"_s);
        addChanged("unknown choice", u"element.kind"_s, u"Text"_s, u"„elements[0].kind“"_s);
        addChanged("number as text", u"element.xMM"_s, u"1"_s, u"„elements[0].xMM“"_s);
        addChanged("no UUID", u"id"_s, u"7"_s, u"„id“"_s);
        addChanged("no Base64", u"element.imageData"_s, u"*"_s, u"„elements[0].imageData“"_s);
        // Entries are counted from 1 in the message, while the elements inside an entry are
        // counted from 0.
        QTest::newRow("second entry")
            << '[' + whole + ',' + templateText(u"name"_s, missing) + ']' << u"Eintrag 2"_s;
        // Damage to the list as a whole gets this one message, without naming an entry or a field.
        const QString damaged = LabelFileError::notAList().description();
        QTest::newRow("empty file") << QByteArray() << damaged;
        QTest::newRow("no list") << whole << damaged;
        QTest::newRow("cut short") << ('[' + whole + ']').chopped(20) << damaged;
        QTest::newRow("without a comma") << '[' + whole + whole + ']' << damaged;
        QTest::newRow("comma at the end") << '[' + whole + ",]" << damaged;
        QTest::newRow("more behind it") << '[' + whole + "]]" << damaged;
        QTest::newRow("numbers") << QByteArray("[1,2]") << damaged;
        QTest::newRow("damaged inside") << '[' + QByteArray(whole).replace(":", ";") + ']' << damaged;
    }

    void readsAFile()
    {
        QFETCH(QByteArray, text);
        QFETCH(QString, problem);
        writeAtomically(path(u"templates.json"_s), text);
        LabelTemplateRepository repository(m_folder->path(), Content::Templates);
        QString found;
        // Reading and opening share one try block, so it doesn't matter which of the two reports
        // the bad field.
        try {
            const SavedLabelDesigns designs = repository.read();
            QCOMPARE(designs.size(), 1U);
            QCOMPARE(designs.front().id, firstID);
            QCOMPARE(openTemplate(designs.front()).elements.size(), 1U);
        } catch (const Error &error) {
            found = error.description();
        }
        QVERIFY2(problem.isEmpty() ? found.isEmpty() : found.contains(problem), qPrintable(found));
        // Reading must not repair, move or rewrite the file, however damaged it is.
        QCOMPARE(content(path(u"templates.json"_s)), text);
    }

    void refusesNumbersThatNobodyCouldRead()
    {
        LabelTemplateRepository repository(m_folder->path(), Content::LabelSets);
        repository.save({ savedDesign(labelSet(firstID)) });
        const QByteArray before = content(path(u"label-sets.json"_s));
        MiniDiscLabelSetProject broken = labelSet(secondID);
        // JSON has no way to write NaN. The attempt has to fail before the stored file is touched,
        // or the readable set in it would be lost as well.
        broken.layouts[0].elements[0].fontSize = std::numeric_limits<double>::quiet_NaN();
        QVERIFY_EXCEPTION_THROWN(repository.save({ savedDesign(broken) }), LabelFileError);
        QCOMPARE(content(path(u"label-sets.json"_s)), before);
    }

    // Its records stand elsewhere by then.
    void noticesThatAnotherProgramWroteIntoTheFile()
    {
        LabelTemplateRepository repository(m_folder->path(), Content::LabelSets);
        repository.save({ savedDesign(labelSet(firstID)) });
        const SavedLabelDesigns read = repository.read();
        QFile file(path(u"label-sets.json"_s));
        // ReadWrite doesn't truncate, so the blanks cover the first 1000 bytes and the file keeps
        // its length. A check of the size alone wouldn't notice the change.
        QVERIFY(file.open(QIODevice::ReadWrite));
        file.write(QByteArray(1000, ' '));
        file.close();
        const QByteArray theirs = content(file.fileName());
        QVERIFY_EXCEPTION_THROWN(openLabelSet(read.front()), LabelFileError);
        // The records from read() no longer match the file. Saving them would put wrong bytes into
        // the new list and also wipe out what the other program wrote, so save() must refuse.
        QVERIFY_EXCEPTION_THROWN(repository.save(read), LabelFileError);
        QCOMPARE(content(file.fileName()), theirs);
    }

    // The kernel ends the process at each of its system calls in turn.
    void aKilledSaveLeavesAWholeFile_data()
    {
        QTest::addColumn<QByteArray>("old");
        QTest::newRow("readable") << '[' + templateText() + ']';
        QTest::newRow("unreadable") << '[' + templateText(u"element.kind"_s, u"cloud"_s) + ']';
    }

    // Repeats the same save in a forked child and kills it one stop later each round, until a
    // child gets to its end. After each round the folder must hold a complete old or new file. The
    // unreadable row adds that the old bytes must survive under one of two names, since save() may
    // move them aside.
    void aKilledSaveLeavesAWholeFile()
    {
        QFETCH(QByteArray, old);
        const QString file = path(u"templates.json"_s);
        const bool isReadable = !old.contains("cloud");
        const SavedLabelDesign added = savedDesign(LabelTemplate { .id = secondID });
        added.bytes.read();
        int steps = 0;
        bool isSaved = false;
        while (!isSaved) {
            // Each round starts from the old file alone; leftovers of the killed save before it
            // would blur the result.
            const auto entries = QDir(m_folder->path()).entryInfoList(QDir::Files | QDir::Hidden);
            for (const QFileInfo &entry : entries)
                QFile::remove(entry.filePath());
            // Not writeAtomically(), which waits for the disk.
            QFile fresh(file);
            QVERIFY(fresh.open(QIODevice::WriteOnly) && fresh.write(old) == old.size());
            fresh.close();
            LabelTemplateRepository repository(m_folder->path(), Content::Templates);
            (void)attempt([&] { repository.read(); });

            // In round 5 the child is let through five stops and then killed. PTRACE_SYSCALL stops
            // it on entering a call and again on leaving it, so a call is tried both before and
            // after its effect.
            const int killedAt = ++steps;
            const pid_t child = ::fork();
            if (child == 0) {
                ::ptrace(PTRACE_TRACEME, 0, nullptr, nullptr);
                ::raise(SIGSTOP);
                (void)attempt([&] { repository.save({ added }); });
                ::_exit(0);
            }
            // Waits for the child to stop itself with SIGSTOP, from where the parent can step it.
            int status = 0;
            ::waitpid(child, &status, 0);
            for (int step = 0; step < killedAt && WIFSTOPPED(status); ++step) {
                QVERIFY(::ptrace(PTRACE_SYSCALL, child, nullptr, nullptr) == 0);
                ::waitpid(child, &status, 0);
            }
            // The child ran out of calls before the round's last stop: the save went through
            // undisturbed, and the loop ends.
            isSaved = WIFEXITED(status);
            if (!isSaved) {
                ::kill(child, SIGKILL);
                ::waitpid(child, &status, 0);
            }

            // While a damaged file is being replaced, its place may be empty for a moment. In the
            // readable row an empty result fails the check below, since it is neither old nor new.
            const QByteArray now = QFile::exists(file) ? content(file) : QByteArray();
            // The id alone could also be found in a half-written file; the closing bracket and
            // line break show that the list got to its end.
            const bool isNew = now.contains(secondID.toUtf8()) && now.endsWith("]\n");
            // A damaged file may also wait beside its place.
            const QString aside = path(u"templates-unreadable.json"_s);
            const bool isOldKept = isReadable ? now == old : content(now == old ? file : aside) == old;
            QVERIFY2(isReadable ? isNew || isOldKept : isOldKept && (isNew || now == old || now.isEmpty()),
                qPrintable(u"step %1"_s.arg(killedAt)));
            QVERIFY(!isSaved || isNew);
        }
        // It did go through the calls one by one.
        QVERIFY(steps > 10);
    }

    void aFullDiskLeavesTheOldFile_data()
    {
        QTest::addColumn<qint64>("limit");
        // The limits stop the write at the very start, early on and far into the file. Even the
        // largest must be smaller than a file with two sets, or the save would succeed and problem
        // stay empty.
        for (const qint64 limit : { qint64(0), qint64(1), qint64(1000), qint64(60'000), qint64(130'000) })
            QTest::addRow("%lld", limit) << limit;
    }

    void aFullDiskLeavesTheOldFile()
    {
        QFETCH(qint64, limit);
        LabelTemplateRepository repository(m_folder->path(), Content::LabelSets);
        repository.save({ savedDesign(labelSet(firstID)) });
        const QByteArray old = content(path(u"label-sets.json"_s));
        SavedLabelDesigns both = repository.read();
        both.push_back(savedDesign(labelSet(secondID)));

        // Writing beyond RLIMIT_FSIZE raises SIGXFSZ, which ends the process by default. When it
        // is ignored, the write fails with an error instead, much as on a full disk.
        std::signal(SIGXFSZ, SIG_IGN);
        rlimit before;
        ::getrlimit(RLIMIT_FSIZE, &before);
        // Only the soft limit is lowered. An ordinary process can't raise its hard limit again, so
        // that one must stay as it was.
        const rlimit small { rlim_t(limit), before.rlim_max };
        ::setrlimit(RLIMIT_FSIZE, &small);
        QString problem;
        try {
            repository.save(both);
        } catch (const FileError &error) {
            problem = error.description();
        }
        ::setrlimit(RLIMIT_FSIZE, &before);
        // Checked only after the limit is lifted, because a failing QVERIFY returns at once and
        // would leave the tests that follow with the small limit.
        QVERIFY(!problem.isEmpty());
        QCOMPARE(content(path(u"label-sets.json"_s)), old);
        // Just the old file: a partly written temporary one must be gone, even if hidden.
        QCOMPARE(QDir(m_folder->path()).entryList(QDir::Files | QDir::Hidden).size(), 1);
        // The failed save must not have spoiled the repository or the records, so the same call
        // works once there is room.
        repository.save(both);
        QCOMPARE(repository.read().size(), 2U);
    }

private:
    QString path(const QString &name) const { return m_folder->filePath(name); }
    static QByteArray content(const QString &file) { return readWhole(file, 10'000'000); }

    std::optional<QTemporaryDir> m_folder;
};

QTEST_GUILESS_MAIN(TestLabelFiles)
#include "tst_labelfiles.moc"
