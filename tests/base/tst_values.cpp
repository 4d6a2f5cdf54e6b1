/*
 * Tests small value helpers: bindings between properties, texts made from numbers and numbers read
 * from texts, the order of names, and settings kept in a file. Qt Test runs the private slots one
 * by one, and a slot that ends in _data fills the table of rows for the test it is named after.
 * The default locale, the shared notice and the limit on file sizes belong to the whole process,
 * so slots that touch them clear the notice first and put locale and limit back at the end.
 */
#include "base/bindingroom.h"
#include "base/bindings.h"
#include "base/formats.h"
#include "base/language.h"
#include "base/notice.h"
#include "base/settings.h"
#include "base/strictvalues.h"
#include "base/textorder.h"

#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

#include <csignal>
#include <limits>

#include <sys/resource.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestValues : public QObject
{
    Q_OBJECT

private slots:
    // Qt keeps an object's binding data in one table that is reallocated as it grows, which would
    // leave pointers into it stale. With a BindingRoom made first, fifty entries must leave the
    // first one where it was.
    void watchingMorePropertiesMovesNothing()
    {
        QObject object;
        const BindingRoom room(&object);
        std::array<QUntypedPropertyData, 50> properties;
        // Passing true makes the entry if the property has none yet, so the same call fills the
        // table and looks entries up.
        const auto place = [&object](QUntypedPropertyData &property) {
            return qGetBindingStorage(&object)->bindingData(&property, true);
        };
        const auto *first = place(properties.front());
        for (QUntypedPropertyData &property : properties)
            place(property);
        QCOMPARE(place(properties.front()), first);
    }

    void aBindingComesToReadMore()
    {
        std::array<QProperty<int>, 50> numbers;
        QProperty<int> count(5);
        QProperty<int> sum;
        {
            Bindings bindings;
            // The first run reads count and five numbers, a later one count and all fifty, so the
            // dependencies have to be gathered anew with each run.
            bindings.bind(sum, [&] {
                int result = 0;
                // The one that changes must be among the later readings.
                for (int place = 0; place < count; ++place)
                    result += numbers[size_t(place)];
                return result;
            });
            for (QProperty<int> &number : numbers)
                number = 1;
            QCOMPARE(sum.value(), 5);
            count = 50;
            QCOMPARE(sum.value(), 50);
            numbers.back() = 5;
            QCOMPARE(sum.value(), 54);
        }
        // The Bindings object is gone, so sum keeps its 54 (49 ones and a 5); a binding still at
        // work would give 50.
        numbers.back() = 1;
        QCOMPARE(sum.value(), 54);
    }

    void durations_data()
    {
        QTest::addColumn<double>("seconds");
        QTest::addColumn<QString>("text");
        // Seconds are rounded before they are split: 59.5 becomes 60 and carries into the minute,
        // where cutting off would leave 0:59.
        QTest::newRow("half a second up") << 59.5 << u"1:00"_s;
        QTest::newRow("just below") << 59.4999 << u"0:59"_s;
        QTest::newRow("last without hours") << 3599.4 << u"59:59"_s;
        QTest::newRow("first with hours") << 3599.5 << u"1:00:00"_s;
        // 27 hours are 97,200 seconds, 46 minutes are 2,760, and 40 remain.
        QTest::newRow("days stay hours") << 100'000.0 << u"27:46:40"_s;
        QTest::newRow("negative") << -5.0 << u"0:00"_s;
        // Converting NaN or infinity to an integer is undefined in C++, so both must be caught
        // before that.
        QTest::newRow("no number") << std::numeric_limits<double>::quiet_NaN() << u"0:00"_s;
        QTest::newRow("endless") << std::numeric_limits<double>::infinity() << u"0:00"_s;
    }

    void durations()
    {
        QFETCH(double, seconds);
        QTEST(DurationFormatter::string(seconds), "text");
    }

    void countsFollowTheLocale()
    {
        // The default locale holds for the whole process, so the slot ends by setting the system's
        // again for the tests that follow.
        QLocale::setDefault(QLocale(QLocale::German, QLocale::Germany));
        QCOMPARE(LocalizedCountFormatter::tracks(12345), u"12.345 Tracks"_s);
        QCOMPARE(LocalizedCountFormatter::albums(1), u"1 Album"_s);
        QCOMPARE(LocalizedCountFormatter::albums(0), u"0 Alben"_s);
        QCOMPARE(LocalizedCountFormatter::artists(-1), u"-1 Künstler"_s);
        QCOMPARE(byteCountText(1'234'567), u"1,2 MB"_s);
        QLocale::setDefault(QLocale::system());
    }

    void decimalsAsPeopleWriteThem()
    {
        QLocale::setDefault(QLocale(QLocale::German, QLocale::Germany));
        QCOMPARE(decimalText(12.5, 2), u"12,5"_s);
        // 0.125 is exact in binary, so this is a true tie; it goes up and not to the even 0,12.
        QCOMPARE(decimalText(0.125, 2), u"0,13"_s);
        QCOMPARE(decimalText(1234, 2), u"1234"_s);
        // The second argument is the most decimals to show, the third the fewest.
        QCOMPARE(decimalText(68, 2, 1), u"68,0"_s);
        QCOMPARE(decimalText(-0.001, 2), u"0"_s);

        QCOMPARE(typedDecimal(u" 12,5 "_s), 12.5);
        // A dot is a decimal sign even in German, where it usually groups thousands.
        QCOMPARE(typedDecimal(u"1.234"_s), 1.234);
        // Among the refused are words for numbers that aren't finite, a unit behind the number,
        // both signs in one text, and 1e999, which is beyond the range of a double.
        for (const QString &wrong :
            { u""_s, u"nan"_s, u"inf"_s, u"-inf"_s, u"12 mm"_s, u"1.234,5"_s, u"1e999"_s })
            QVERIFY2(!typedDecimal(wrong), qPrintable(wrong));
        QLocale::setDefault(QLocale(QLocale::English));
        QCOMPARE(typedDecimal(u"12,5"_s), 12.5);
        QLocale::setDefault(QLocale::system());
    }

    void integersFromText_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<bool>("isValid");
        QTest::newRow("plain") << u"1987"_s << true;
        QTest::newRow("negative") << u"-5"_s << true;
        // 9223372036854775808 is 2^63, one more than a signed 64-bit integer holds.
        for (const QString &wrong : { u""_s, u"-"_s, u" 5"_s, u"5 "_s, u"+5"_s, u"0x1F"_s, u"1.0"_s, u"٣"_s,
                 u"9223372036854775808"_s })
            QTest::newRow(qPrintable(u"refused: "_s + wrong)) << wrong << false;
    }

    void integersFromText()
    {
        QFETCH(QString, text);
        QTEST(parseInteger(text).has_value(), "isValid");
    }

    void jsonOfAnotherKindIsAbsent()
    {
        const QJsonObject object
            = *parseJsonObject(R"({"whole": 5, "half": 0.5, "text": "5", "zero": 0, "huge": 1e300})");
        QCOMPARE(jsonInteger(object["whole"_L1]), 5);
        // A stored 0 must come back as a value and not look like an absent one.
        QCOMPARE(jsonInteger(object["zero"_L1]), 0);
        // 1e300 is a whole number but far beyond 64 bits.
        for (const QLatin1StringView key : { "half"_L1, "text"_L1, "huge"_L1, "missing"_L1 })
            QVERIFY2(!jsonInteger(object[key]), key.data());
        QVERIFY(!jsonText(object["whole"_L1]));
        QVERIFY(!parseJsonObject("[1]"));
    }

    void textsSortAsInAFileBrowser()
    {
        QStringList names { u"MD-0010"_s, u"track 10"_s, u"Track 2"_s, u"MD-0002"_s, u"ärger"_s, u"Zebra"_s,
            u"Arger"_s, u"track 2"_s };
        // Digits compare as numbers, so 2 comes before 10, and ärger stands beside Arger instead
        // of after Zebra. Case decides only between names that are otherwise equal, such as the
        // two with track 2.
        const QStringList sorted { u"Arger"_s, u"ärger"_s, u"MD-0002"_s, u"MD-0010"_s, u"Track 2"_s,
            u"track 2"_s, u"track 10"_s, u"Zebra"_s };
        std::sort(names.begin(), names.end(), TextOrder::isLess);
        QCOMPARE(names, sorted);
        // The list is in order by now, so a key that disagreed with isLess would pull it apart.
        std::sort(names.begin(), names.end(), [](const QString &left, const QString &right) {
            return TextOrder::sortKey(left) < TextOrder::sortKey(right);
        });
        QCOMPARE(names, sorted);
    }

    void searchedTextsAreFolded()
    {
        QCOMPARE(TextOrder::withoutCase(u"ÄRGER Straße"_s), u"ärger strasse"_s);
        QCOMPARE(TextOrder::withoutCaseAndAccents(u"Éire Björk"_s), u"eire bjork"_s);
        // The same letter, written as one sign and as two.
        QCOMPARE(TextOrder::withoutCase(u"e\u0301"_s), TextOrder::withoutCase(u"\u00e9"_s));
    }

    void settingsKeepTheirKind()
    {
        const QTemporaryDir folder;
        const QString file = folder.filePath(u"settings.conf"_s);
        {
            Settings settings(file);
            const QSignalSpy changes(&settings, &Settings::changed);
            settings.set(u"music.sourcesOnlyInMusic"_s, false);
            // Setting the same value again is no change, hence three signals from four calls.
            settings.set(u"music.sourcesOnlyInMusic"_s, false);
            settings.set(u"labelStudio.enabledManufacturers"_s, u""_s);
            settings.set(u"music.sidebarSourceHeight"_s, 140.5);
            QCOMPARE(changes.size(), 3);
        }
        // A second object on the same file sees only what was stored. The fallbacks differ from
        // the stored values, so a lost value would show.
        const Settings settings(file);
        QCOMPARE(settings.flag(u"music.sourcesOnlyInMusic"_s, true), false);
        QCOMPARE(settings.text(u"labelStudio.enabledManufacturers"_s, u"all"_s), u""_s);
        QCOMPARE(settings.number(u"music.sidebarSourceHeight"_s, 132), 140.5);
        // 140.5 is no whole number, so the fallback is returned and not a rounded value.
        QCOMPARE(settings.integer(u"music.sidebarSourceHeight"_s, 7), 7);
        QCOMPARE(settings.flag(u"absent"_s, true), true);
    }

    void settingsOutliveAFullDisk()
    {
        const QTemporaryDir folder;
        const QString file = folder.filePath(u"settings.conf"_s);
        Settings settings(file);
        // A thousand characters make the stored file larger than the 500 bytes allowed below.
        settings.set(u"ripper.destination"_s, QString(1000, u'x'));
        Notice::shared().dismiss();

        // No file can grow beyond it, and writing fails as on a full disk.
        std::signal(SIGXFSZ, SIG_IGN);
        // Writing past the limit also raises SIGXFSZ, which would end the process if it weren't
        // ignored.
        rlimit usual {};
        QCOMPARE(::getrlimit(RLIMIT_FSIZE, &usual), 0);
        // Only the soft limit is lowered. With the hard one unchanged, the process may raise it
        // again without privileges.
        const rlimit full { 500, usual.rlim_max };
        QCOMPARE(::setrlimit(RLIMIT_FSIZE, &full), 0);
        settings.set(u"music.sourcesOnlyInMusic"_s, false);
        settings.remove(u"ripper.destination"_s);
        QCOMPARE(::setrlimit(RLIMIT_FSIZE, &usual), 0);

        QVERIFY(Notice::shared().text().contains(file));
        // The object in memory has both changes, while the file still holds the old text in full.
        QVERIFY(!settings.flag(u"music.sourcesOnlyInMusic"_s, true));
        QVERIFY(!settings.contains(u"ripper.destination"_s));
        QCOMPARE(Settings(file).text(u"ripper.destination"_s).size(), 1000);

        // The next change that can be written takes along the two that couldn't.
        settings.set(u"music.sidebarSourceHeight"_s, 140.5);
        const Settings stored(file);
        QCOMPARE(stored.number(u"music.sidebarSourceHeight"_s, 132), 140.5);
        QVERIFY(!stored.flag(u"music.sourcesOnlyInMusic"_s, true));
        QVERIFY(!stored.contains(u"ripper.destination"_s));
    }

    void settingsTellThatTheyCantBeStored()
    {
        const QTemporaryDir folder;
        Notice::shared().dismiss();
        // Nobody can write a folder's bytes, root neither.
        Settings settings(folder.path());
        settings.set(u"music.sidebarSourceHeight"_s, 140.5);
        QVERIFY(Notice::shared().text().contains(folder.path()));
        QCOMPARE(settings.number(u"music.sidebarSourceHeight"_s, 132), 140.5);
    }

    void unknownLanguageCountsAsSystem()
    {
        const QTemporaryDir folder;
        Settings settings(folder.filePath(u"settings.conf"_s));
        // A stored code that isn't known reads as System and not as an error.
        settings.set(AppLanguagePreference::key, u"fr"_s);
        QCOMPARE(AppLanguagePreference::stored(settings), AppLanguage::System);
        settings.set(AppLanguagePreference::key, u"en"_s);
        QCOMPARE(AppLanguagePreference::effective(settings), AppLanguage::English);
    }
};

QTEST_MAIN(TestValues)
#include "tst_values.moc"
