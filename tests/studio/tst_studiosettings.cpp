/*
 * Checks how the DSP and analyzer settings are read from Settings, brought into range and written
 * back, and how StudioLevels turns measured levels into needles, bars and peak marks according to
 * the analyzer settings. init() gives a case an empty settings file in a folder of its own.
 * Several cases change values through one object and read them through a newly built one, so that
 * the stored form is tested and not just the memory of the first object.
 */
#include "base/settings.h"
#include "studio/studiodspsettings.h"
#include "studio/studiolevels.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

using DSP = StudioDSPSettings;
using Analyzer = StudioAnalyzerSettings;

// What the user sets on the rack, what is stored of it, and how the levels are shown accordingly.
class TestStudioSettings : public QObject
{
    Q_OBJECT

private:
    // The whole DSP configuration is one JSON text under this single key, so it is stored and
    // rejected as a unit.
    const QString dspKey = u"studio.dsp.configuration"_s;
    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<Settings> m_settings;

    static QList<qreal> spectrum(qreal level) { return QList<qreal>(64, level); }

    // Wide enough for expected values rounded to three places, such as 0.978 for 0.978048.
    static bool isNear(double value, double expected) { return std::abs(value - expected) < 0.0005; }

private slots:
    void init()
    {
        // The old Settings goes first, since replacing the folder deletes the directory its file
        // lies in.
        m_settings.reset();
        m_folder = std::make_unique<QTemporaryDir>();
        m_settings = std::make_unique<Settings>(m_folder->filePath(u"settings"_s));
    }

    void readsOnlyWholeConfigurations_data()
    {
        QTest::addColumn<QString>("key");
        QTest::addColumn<QJsonValue>("value");
        QTest::newRow("unknown cut-off") << u"highPass"_s << QJsonValue(50);
        // Assigning Undefined takes the key out of the JSON object, so this row tests a missing
        // member.
        QTest::newRow("missing") << u"lowPass"_s << QJsonValue(QJsonValue::Undefined);
        QTest::newRow("text for a number") << u"bass"_s << QJsonValue(u"3"_s);
        QTest::newRow("number for a flag") << u"isActive"_s << QJsonValue(1);
        QTest::newRow("text among the gains") << u"graphicGains"_s << QJsonValue(QJsonArray { 1, u"2"_s });
        QTest::newRow("band without a quality")
            << u"parametricBands"_s
            << QJsonValue(QJsonArray {
                   QJsonObject { { u"isEnabled"_s, true }, { u"frequency"_s, 80 }, { u"gain"_s, 1 } } });
    }
    void readsOnlyWholeConfigurations()
    {
        QFETCH(QString, key);
        QFETCH(QJsonValue, value);
        const auto rock = StudioDSPConfiguration::factoryPreset(StudioDSPPreset::Rock);
        m_settings->set(dspKey, rock->toJson());
        // The untouched document has to be read in full first. Only then does the fallback below
        // prove that the one changed member was the cause.
        QCOMPARE(DSP(*m_settings).configuration(), *rock);

        QJsonObject document = QJsonDocument::fromJson(rock->toJson()).object();
        document[key] = value;
        m_settings->set(dspKey, QJsonDocument(document).toJson());
        // One wrong member discards the whole document: the result is the default configuration,
        // not Rock with a gap.
        QCOMPARE(DSP(*m_settings).configuration(), StudioDSPConfiguration());
    }

    // Unlike a value of the wrong type, a number out of range does not discard the configuration.
    // It is moved to the nearest limit, and lists are brought to their fixed length.
    void bringsStoredValuesIntoTheirRanges()
    {
        StudioDSPConfiguration stored;
        stored.graphicGains = { 1, 2, 3, 4, 5, 6, 7, -50 };
        stored.parametricBands = { { true, 5, 40, 0.1f }, { true, 400, 3, 2 } };
        stored.treble = 1e30f;
        m_settings->set(dspKey, stored.toJson());
        const StudioDSPConfiguration read = DSP(*m_settings).configuration();
        // -50 becomes -12, and the two missing gains are filled up with 0 to make ten.
        QCOMPARE(read.graphicGains, std::vector<float>({ 1, 2, 3, 4, 5, 6, 7, -12, 0, 0 }));
        // The first band's 5 Hz, 40 dB and quality 0.1 become 20, 12 and 0.3. The second is within
        // the limits and stays. Two bands were stored, so the third and fourth come from the
        // defaults, switched off.
        const std::vector<StudioParametricBand> bands { { true, 20, 12, 0.3f }, { true, 400, 3, 2 },
            { false, 2000, 0, 1 }, { false, 8000, 0, 1 } };
        QCOMPARE(read.parametricBands, bands);
        QCOMPARE(read.treble, 10);

        // Too long a list is cut: of twelve gains ten remain.
        stored.graphicGains.assign(12, 2);
        stored.sanitize();
        QCOMPARE(stored.graphicGains, std::vector<float>(10, 2));
    }

    void changesAreStoredAndNamed_data()
    {
        QTest::addColumn<DSP::Setting>("setting");
        QTest::addColumn<double>("value");
        QTest::addColumn<int>("band");
        QTest::addColumn<QString>("line");
        QTest::addColumn<bool>("isStored");
        QTest::newRow("on") << DSP::Active << 1.0 << 0 << u"DSP ACTIVE"_s << true;
        QTest::newRow("bypass") << DSP::GraphicBypass << 1.0 << 0 << u"EQ BYPASS"_s << true;
        QTest::newRow("tone") << DSP::ToneBypass << 0.0 << 0 << u"Tone ACTIVE"_s << true;
        // Bands count from 0, so 9 is the tenth and last one and 10 is refused. A gain is stored
        // without a line to show, hence the empty text.
        QTest::newRow("gain") << DSP::GraphicGain << 3.0 << 9 << QString() << true;
        QTest::newRow("eleventh band") << DSP::GraphicGain << 3.0 << 10 << QString() << false;
        QTest::newRow("band before the first") << DSP::ParametricQ << 2.0 << -1 << QString() << false;
        QTest::newRow("second band") << DSP::ParametricEnabled << 1.0 << 1 << u"PEQ Band 2 aktiv"_s << true;
        // For filters the value is a place in the list of cut-offs, not a frequency: 5 is 80 Hz
        // here, and 0 switches a filter off.
        QTest::newRow("high pass") << DSP::HighPass << 5.0 << 0 << u"Filter HPF 80 Hz"_s << true;
        QTest::newRow("low pass") << DSP::LowPass << 0.0 << 0 << u"Filter LPF OFF"_s << true;
        QTest::newRow("no such filter") << DSP::LowPass << 6.0 << 0 << QString() << false;
        QTest::newRow("preset") << DSP::LoadPreset << 4.0 << 0 << u"Preset geladen · NIGHT"_s << true;
        // Places 5 and 6 are the user's presets. Loading an empty one yields a message but stores
        // nothing.
        QTest::newRow("never saved") << DSP::LoadPreset << 6.0 << 0 << u"Preset USER 2 nicht gespeichert"_s
                                     << false;
        QTest::newRow("factory preset") << DSP::SaveUserPreset << 2.0 << 0 << QString() << false;
        // The gains of a new configuration are flat already, yet the key is expected: an accepted
        // setting is stored even if it alters nothing.
        QTest::newRow("flat") << DSP::GraphicFlat << 0.0 << 0 << u"EQ Flat"_s << true;
    }
    void changesAreStoredAndNamed()
    {
        QFETCH(DSP::Setting, setting);
        QFETCH(double, value);
        QFETCH(int, band);
        QFETCH(QString, line);
        QFETCH(bool, isStored);
        DSP settings(*m_settings);
        QCOMPARE(settings.apply({ setting, value, band }), line);
        QCOMPARE(m_settings->contains(dspKey), isStored);
        // Holds for refused rows too: nothing was stored, and both objects have the defaults.
        QCOMPARE(DSP(*m_settings).configuration(), settings.configuration());
    }

    void keepsTheUsersPresets()
    {
        DSP settings(*m_settings);
        settings.apply({ DSP::Bass, -14 });
        QCOMPARE(settings.bass(), -10);
        const StudioDSPConfiguration saved = settings.configuration();
        QCOMPARE(settings.apply({ DSP::SaveUserPreset, 5 }), u"User Preset gespeichert · USER 1"_s);
        QSignalSpy changes(&settings, &DSP::changed);
        settings.apply({ DSP::LoadPreset, double(StudioDSPPreset::Rock) });
        settings.apply({ DSP::LoadPreset, double(StudioDSPPreset::Rock) });
        // The second loading of Rock changes nothing and so must not emit changed().
        QCOMPARE(changes.size(), 1);
        QVERIFY(settings.isActive());
        settings.apply({ DSP::LoadPreset, 5 });
        QCOMPARE(settings.configuration(), saved);
    }

    void readsAnalyzerSettings()
    {
        const Analyzer fresh(*m_settings);
        QCOMPARE(fresh.peakHold(), StudioPeakHoldMode::Off);
        QCOMPARE(fresh.levelMode(), StudioAnalyzerLevelMode::LevelFollow);
        QCOMPARE(fresh.attack(), StudioAnalyzerResponse::Medium);
        QCOMPARE(fresh.bandCount(), 31);
        // Reading the defaults must not write them.
        QVERIFY(!m_settings->contains(u"studio.analyzer.bandCount"_s));

        m_settings->set(u"studio.analyzer.bandCount"_s, 28);
        m_settings->set(u"studio.analyzer.attack"_s, u"Fast"_s);
        m_settings->set(u"studio.analyzer.release"_s, u"slow"_s);
        const Analyzer old(*m_settings);
        // 28 is not a possible band count, so 31 takes its place, in the file as well. Names are
        // matched by case: "Fast" is unknown and gives Medium, "slow" is read.
        QCOMPARE(old.bandCount(), 31);
        QCOMPARE(m_settings->integer(u"studio.analyzer.bandCount"_s, 0), 31);
        QCOMPARE(old.attack(), StudioAnalyzerResponse::Medium);
        QCOMPARE(old.release(), StudioAnalyzerResponse::Slow);

        Analyzer settings(*m_settings);
        // The value is a place among the band counts: 0 gives 16, as used further below, and 2
        // gives 64. Attack has no place 3, so apply() returns false.
        QVERIFY(settings.apply(Analyzer::BandCount, 2));
        QVERIFY(settings.apply(Analyzer::PeakHold, 1));
        QVERIFY(!settings.apply(Analyzer::Attack, 3));
        QCOMPARE(m_settings->integer(u"studio.analyzer.bandCount"_s, 0), 64);
        QCOMPARE(m_settings->text(u"studio.analyzer.peakHold"_s), u"halfSecond"_s);
        QCOMPARE(Analyzer(*m_settings).bandCount(), 64);
    }

    void needlesRiseFastAndFallSlowly()
    {
        const Analyzer settings(*m_settings);
        StudioLevels levels(settings);
        // A rising needle covers 72 % of what is left: 0.72, then 0.72 + 0.72 * 0.28 = 0.9216,
        // then 0.978. Falling, it keeps 84 % of its height per update.
        for (const double expected : { 0.72, 0.9216, 0.978 }) {
            levels.updateMeters(1, 0);
            QVERIFY(isNear(levels.left(), expected));
        }
        QCOMPARE(levels.right(), 0);
        levels.updateMeters(0, 0);
        QVERIFY(isNear(levels.left(), 0.978 * 0.84));
    }

    void eachBarShowsItsLoudestBand()
    {
        Analyzer settings(*m_settings);
        settings.apply(Analyzer::Attack, int(StudioAnalyzerResponse::Fast));
        StudioLevels levels(settings);
        QList<qreal> measured = spectrum(0);
        measured[32] = 0.5;
        levels.updateSpectrum(measured);
        QCOMPARE(levels.bands().size(), 31);
        // 64 measured bands share 31 bars, and band 32 belongs to bar 15 alone. The fast attack
        // takes a bar from 0 to 82 % of its target in one update.
        QVERIFY(isNear(levels.bands()[15], 0.5 * 0.82));
        QCOMPARE(levels.bands()[16], 0);

        settings.apply(Analyzer::BandCount, 0);
        settings.apply(Analyzer::LevelMode, int(StudioAnalyzerLevelMode::FullScale));
        // Back to 0, or the bars would rise from their earlier height and 0.82 would not fit.
        levels.clearSpectrum();
        measured[35] = 0.25;
        measured[0] = 0.25;
        levels.updateSpectrum(measured);
        QCOMPARE(levels.bands().size(), 16);
        // With 16 bars, four bands share one: bar 8 covers 32 to 35 and shows 0.5, not the 0.25
        // beside it. Full scale raises the loudest bar to 0.96 and the others in proportion, so
        // 0.25 becomes 0.48.
        QVERIFY(isNear(levels.bands()[8], 0.96 * 0.82));
        QVERIFY(isNear(levels.bands()[0], 0.48 * 0.82));
        levels.clearSpectrum();
        // Near silence must not be blown up to full scale.
        levels.updateSpectrum(spectrum(0.00005));
        QVERIFY(levels.bands()[0] < 0.0001);
    }

    void peakMarksAreHeldAndFall()
    {
        Analyzer settings(*m_settings);
        StudioLevels levels(settings);
        const StudioLevels::Clock::time_point start = StudioLevels::Clock::now();
        levels.updateSpectrum(spectrum(0.8), start);
        QCOMPARE(levels.peaks()[3], 0);

        settings.apply(Analyzer::PeakHold, int(StudioPeakHoldMode::OneSecond));
        // The times are passed in, so a second of holding needs no waiting. A mark takes the
        // measured 0.8 in full, unlike the smoothed bars.
        levels.updateSpectrum(spectrum(0.8), start);
        levels.updateSpectrum(spectrum(0), start + 999ms);
        QCOMPARE(levels.peaks()[3], 0.8);
        levels.updateSpectrum(spectrum(0), start + 1000ms);
        QVERIFY(isNear(levels.peaks()[3], 0.7384));
        // 0.75 exceeds the mark, which has sunk to 0.7384, so it lifts the mark and starts a new
        // second: at 2099 ms only 999 have passed.
        levels.updateSpectrum(spectrum(0.75), start + 1100ms);
        levels.updateSpectrum(spectrum(0), start + 2099ms);
        QCOMPARE(levels.peaks()[3], 0.75);
    }
};

QTEST_GUILESS_MAIN(TestStudioSettings)
#include "tst_studiosettings.moc"
