/*
 * Feeds computed signals to StudioRenderer and checks the samples and reports that come out.
 * supply() queues blocks marked with a schedule, rendered() draws stereo output as a sound card
 * would, and report() empties the queue of reports down to the newest. Supplying and rendering
 * happen one after the other on the same thread, so a case has to queue enough frames before it
 * renders them, and results do not depend on timing.
 */
#include "studio/studiorenderer.h"

#include <QTest>

#include <numbers>

using namespace Orvane;
using namespace Qt::StringLiterals;

// What the renderer makes of samples, measured where the sound card would take them.
class TestStudioSound : public QObject
{
    Q_OBJECT

private:
    static constexpr int sampleRate = 44100;

    using Signal = std::function<float(qint64 frame)>;

    // Computed from the absolute frame number, so the wave runs on unbroken from block to block.
    // The rate is fixed at 44100: a renderer set to another rate plays the sine at a different
    // pitch but the same level.
    static Signal sine(double frequency)
    {
        return [frequency](qint64 frame) {
            return float(std::sin(2 * std::numbers::pi * frequency * double(frame) / sampleRate));
        };
    }

    // Cuts the frames into blocks of at most StudioSoundBlock::frameCount, with the same signal on
    // both channels. The queue needs a free place for each block. With no frames nothing is
    // queued, not even the mark for the end.
    void supply(quint32 schedule, qint64 firstFrame, qint64 frames, const Signal &signal, bool isLast = false)
    {
        for (qint64 frame = firstFrame; frame < firstFrame + frames;) {
            // The block is filled in its place in the queue; push() hands it over, so it has to
            // come last.
            StudioSoundBlock *const block = m_renderer->blocks().free();
            QVERIFY(block);
            block->schedule = schedule;
            block->firstFrame = frame;
            block->frames
                = size_t(std::min<qint64>(firstFrame + frames - frame, StudioSoundBlock::frameCount));
            for (size_t place = 0; place < block->frames; ++place, ++frame)
                block->samples[2 * place] = block->samples[2 * place + 1] = signal(frame);
            // The inner loop has moved frame past this block by now, so the comparison is true for
            // the final block alone.
            block->isLast = isLast && frame == firstFrame + frames;
            m_renderer->blocks().push();
        }
    }

    // Draws at most 1024 frames at a time, the last call taking the rest: 5000 frames are four
    // calls of 1024 and one of 904. The samples are interleaved, two per frame.
    std::vector<float> rendered(int frames)
    {
        std::vector<float> samples(size_t(frames) * 2);
        for (int frame = 0; frame < frames; frame += 1024)
            m_renderer->render(&samples[size_t(frame) * 2], std::min(1024, frames - frame));
        return samples;
    }

    // Decibels relative to a sine of full scale. Its mean square is 0.5, and the factor 2 makes
    // that 0 dB; a sine of height 0.1 has -20 dB.
    static double level(std::span<const float> samples)
    {
        double sum = 0;
        for (const float sample : samples)
            sum += sample * sample;
        return 10 * std::log10(2 * sum / double(samples.size()));
    }

    StudioOutputReport report()
    {
        StudioOutputReport last;
        while (const StudioOutputReport *const report = m_renderer->reports().front()) {
            // Copied before pop() gives the place back to the queue. With no report waiting, the
            // caller gets a default one.
            last = *report;
            m_renderer->reports().pop();
        }
        return last;
    }

    // How much louder a sine becomes, once the filters have settled.
    double gain(const StudioDSPConfiguration &configuration, double frequency)
    {
        // A new renderer, so that no filter carries over what it has heard.
        init();
        m_renderer->setConfiguration(configuration);
        supply(1, 0, 2 * sampleRate, [=](qint64 frame) { return 0.1f * sine(frequency)(frame); });
        rendered(sampleRate);
        // The first of the two seconds lets the filters settle and is thrown away. The sine goes
        // in at -20 dB, so adding 20 leaves the change alone, with room for boosts.
        return level(rendered(sampleRate)) + 20;
    }

    std::unique_ptr<StudioRenderer> m_renderer;

private slots:
    void init()
    {
        m_renderer = std::make_unique<StudioRenderer>();
        m_renderer->setSampleRate(sampleRate);
        m_renderer->setSchedule(1);
        m_renderer->setPlaying(true);
    }

    void measuresWhatIsHeard()
    {
        supply(1, 0, 12 * 1024, sine(1000));
        QList<int> withSpectrum;
        StudioOutputReport heard;
        for (int buffer = 1; buffer <= 12; ++buffer) {
            rendered(1024);
            const StudioOutputReport now = report();
            if (now.hasSpectrum) {
                withSpectrum << buffer;
                heard = now;
            }
        }
        // The first spectrum takes four buffers, or 4096 frames; after that there is one every
        // second buffer.
        QCOMPARE(withSpectrum, QList<int>({ 4, 6, 8, 10, 12 }));
        QCOMPARE(heard.frame, 12 * 1024);
        // An RMS of 1 reads 54/57, as the next case shows. A full sine is 3 dB lower and reads
        // 51/57, about 0.895.
        QVERIFY(std::abs(heard.leftLevel - 0.895) < 0.001);
        QVERIFY(std::abs(heard.rightLevel - 0.895) < 0.001);
        const auto &bands = heard.spectrum;
        QCOMPARE(std::ranges::max_element(bands) - bands.begin(), 36);
        QVERIFY(bands[36] > 0.98);
        QVERIFY(bands[10] < 0.1);

        m_renderer->setPlaying(false);
        rendered(8 * 1024);
        const StudioOutputReport silent = report();
        QVERIFY(silent.hasSpectrum);
        QCOMPARE(silent.leftLevel, 0);
        QCOMPARE(std::ranges::max(silent.spectrum), 0);
        // The renderer went on producing silence while paused, but the position stands still.
        QCOMPARE(silent.frame, 12 * 1024);
    }

    void measuresTheChannelsApart()
    {
        // Interleaved: the left channel is 0 throughout, the right one alternates between 1 and -1
        // and so has an RMS of 1.
        const std::vector<float> samples { 0, 1, 0, -1, 0, 1, 0, -1 };
        QCOMPARE(StudioRenderer::normalizedLevel(samples, 0), 0);
        QVERIFY(std::abs(StudioRenderer::normalizedLevel(samples, 1) - 54.0 / 57) < 0.0001);
        QCOMPARE(StudioRenderer::normalizedLevel({}, 0), 0);
    }

    void equalizes_data()
    {
        QTest::addColumn<StudioDSPConfiguration>("configuration");
        QTest::addColumn<double>("frequency");
        QTest::addColumn<double>("gain");

        // isActive is left off, so neither the boost nor the high pass may touch the 30 Hz tone.
        StudioDSPConfiguration off;
        off.graphicGains[5] = 12;
        off.highPass = StudioHighPass::Hz80;
        QTest::newRow("off") << off << 30.0 << 0.0;

        StudioDSPConfiguration band;
        band.isActive = true;
        band.graphicGains[5] = 12;
        // The headroom takes off the 12 dB the band adds, so its centre comes out at 0 and distant
        // frequencies at -12. Bypassing removes both.
        QTest::newRow("boost, lowered by as much") << band << 1000.0 << 0.0;
        QTest::newRow("far from the boost") << band << 62.0 << -12.0;
        band.graphicBypassed = true;
        QTest::newRow("bypassed") << band << 1000.0 << 0.0;

        StudioDSPConfiguration parametric;
        parametric.isActive = true;
        parametric.parametricBands[1] = { true, 400, -6, 10 };
        // A cut needs no headroom, so the tone beside it keeps its level.
        QTest::newRow("narrow cut") << parametric << 400.0 << -6.0;
        QTest::newRow("beside it") << parametric << 600.0 << -0.12;

        StudioDSPConfiguration tone;
        tone.isActive = true;
        tone.bass = -10;
        tone.treble = -8;
        QTest::newRow("bass") << tone << 25.0 << -9.9;
        QTest::newRow("half-way up the shelf") << tone << 120.0 << -5.0;
        QTest::newRow("between the shelves") << tone << 1000.0 << -0.0;
        QTest::newRow("treble") << tone << 18000.0 << -8.0;

        StudioDSPConfiguration passes;
        passes.isActive = true;
        passes.highPass = StudioHighPass::Hz80;
        passes.lowPass = StudioLowPass::KHz12;
        QTest::newRow("cut-off") << passes << 80.0 << -3.0;
        // A second-order filter: an octave below the cut-off, 10 * log10(1 + 2^4) gives 12.3 dB.
        QTest::newRow("an octave below") << passes << 40.0 << -12.3;
        QTest::newRow("passed") << passes << 1000.0 << 0.0;
        QTest::newRow("upper cut-off") << passes << 12000.0 << -3.0;
    }
    void equalizes()
    {
        QFETCH(StudioDSPConfiguration, configuration);
        QFETCH(double, frequency);
        QFETCH(double, gain);
        // The fetched value hides the method of the same name, hence this->.
        const double heard = this->gain(configuration, frequency);
        QVERIFY2(std::abs(heard - gain) < 0.1, qPrintable(u"%1 dB"_s.arg(heard)));
    }

    void leavesOutFiltersBeyondTheSampleRate()
    {
        StudioDSPConfiguration configuration;
        configuration.isActive = true;
        configuration.graphicGains[9] = 12;
        configuration.lowPass = StudioLowPass::KHz12;
        m_renderer->setConfiguration(configuration);
        // Half of 22050 is 11025 Hz, below the 12 kHz low pass and the top band. Both are left
        // out, but the headroom for the band's 12 dB still applies, which is the -12 expected.
        m_renderer->setSampleRate(22050);
        supply(1, 0, 4 * sampleRate, sine(1000));
        rendered(3 * sampleRate);
        const std::vector<float> late = rendered(sampleRate);
        QVERIFY(std::abs(level(late) + 12) < 0.1);
    }

    void aBandCloseToHalfTheSampleRateLeavesTheRestAlone()
    {
        StudioDSPConfiguration without;
        without.isActive = true;
        without.bass = 6;
        StudioDSPConfiguration high = without;
        // 1 Hz below half of the 32000 set next, where a filter can easily become unstable. Traces
        // of that would still be heard after the band is switched off.
        high.parametricBands[0] = { true, 15'999, 12, 0.3f };
        m_renderer->setConfiguration(high);
        m_renderer->setSampleRate(32000);
        supply(1, 0, 3 * sampleRate, [](qint64 frame) { return 0.1f * sine(1000)(frame); });
        rendered(sampleRate);
        m_renderer->setConfiguration(without);
        rendered(sampleRate);
        const double heard = level(rendered(sampleRate)) + 20;
        // The bass needs that much headroom.
        QVERIFY2(std::abs(heard + 6) < 0.1, qPrintable(u"%1 dB"_s.arg(heard)));
    }

    void onlyBoostsNeedHeadroom()
    {
        StudioDSPConfiguration configuration = *StudioDSPConfiguration::factoryPreset(StudioDSPPreset::Rock);
        QCOMPARE(StudioEqualizer::headroomGain(configuration), -2);
        configuration.parametricBands[0].gain = 5;
        // The band is still switched off, so its gain does not count. Enabled, its 5 dB add to the
        // 2 of the preset.
        QCOMPARE(StudioEqualizer::headroomGain(configuration), -2);
        configuration.parametricBands[0].isEnabled = true;
        QCOMPARE(StudioEqualizer::headroomGain(configuration), -7);
        configuration.bass = 6;
        QCOMPARE(StudioEqualizer::headroomGain(configuration), -12);
        configuration.isActive = false;
        QCOMPARE(StudioEqualizer::headroomGain(configuration), 0);

        // Octaves from quality: 2 / ln 2 * asinh(1 / (2q)), so 1.0 gives 1.389. Beyond 0.3 and 10
        // the quality is limited, hence the equal results at both ends.
        for (const auto &[q, octaves] : { std::pair { 0.1, 3.704 }, { 0.3, 3.704 }, { 1.0, 1.389 },
                 { 2.0, 0.714 }, { 10.0, 0.144 }, { 50.0, 0.144 } })
            QVERIFY(std::abs(StudioEqualizer::bandwidth(float(q)) - octaves) < 0.001);
    }

    void neverClicks()
    {
        // A slow sine: any jump stands out from its steps.
        const Signal quiet = [](qint64 frame) { return 0.5f * sine(50)(frame); };
        supply(1, 0, 100 * 1024, quiet);
        std::vector<float> heard = rendered(5000);
        const auto render = [&] {
            const std::vector<float> more = rendered(4000);
            heard.insert(heard.end(), more.begin(), more.end());
        };
        m_renderer->setPlaying(false);
        render();
        m_renderer->setPlaying(true);
        render();
        m_renderer->setVolume(0.2f);
        render();
        m_renderer->setConfiguration(*StudioDSPConfiguration::factoryPreset(StudioDSPPreset::Rock));
        render();
        // Half a wave further on
        supply(2, 441 + 200'000, 20 * 1024, quiet);
        m_renderer->setSchedule(2);
        render();
        render();
        // Samples of one channel lie two places apart, so each is compared with its predecessor
        // there. The sine itself moves by at most 0.5 * 2π * 50 / 44100, about 0.0036 per frame.
        for (size_t place = 2; place < heard.size(); ++place)
            QVERIFY2(
                std::abs(heard[place] - heard[place - 2]) < 0.025, qPrintable(QString::number(place / 2)));
    }

    void equaliserKeysDoNotTick()
    {
        StudioDSPConfiguration flat;
        flat.isActive = true;
        std::array<StudioDSPConfiguration, 4> settings { flat, flat, flat, flat };
        settings[0].graphicGains.assign(10, 12);
        settings[1].graphicGains[0] = 12;
        settings[2].bass = 12;
        settings[3].lowPass = StudioLowPass::KHz12;
        supply(1, 0, 100 * 1024, [](qint64 frame) { return 0.5f * sine(50)(frame); });
        std::vector<float> heard = rendered(4000);
        for (const StudioDSPConfiguration &setting : settings) {
            // Switched on and off again: eight changes of 8000 frames each and 4000 before them
            // make 68,000, well within the 102,400 supplied.
            for (const StudioDSPConfiguration &pressed : { setting, flat }) {
                m_renderer->setConfiguration(pressed);
                const std::vector<float> more = rendered(8000);
                heard.insert(heard.end(), more.begin(), more.end());
            }
        }
        float largest = 0;
        // Leaves out the first 1000 frames, in which playing starts.
        for (size_t place = 2002; place < heard.size(); ++place)
            largest = std::max(largest, std::abs(heard[place] - heard[place - 2]));
        // The sine's own steps reach 0.004.
        QVERIFY2(largest < 0.015, qPrintable(QString::number(largest)));
    }

    void aWrongSampleHarmsNothing()
    {
        StudioDSPConfiguration loud;
        loud.isActive = true;
        loud.graphicGains.assign(10, 12);
        loud.parametricBands[0] = { true, 1000, 12, 0.3f };
        m_renderer->setConfiguration(loud);
        // Filters feed their past output back in, so a single NaN could stay in them for good.
        const float wrong[] { NAN, INFINITY, 1e30f };
        supply(1, 0, 100'000, [&](qint64 frame) { return frame < 3 ? wrong[frame] : sine(1000)(frame); });
        rendered(50'000);
        const std::vector<float> samples = rendered(50'000);
        // NaN fails this comparison too. The level after it rules out that the renderer merely
        // fell silent.
        QVERIFY(std::ranges::all_of(samples, [](float sample) { return std::abs(sample) <= 1; }));
        QVERIFY(level(samples) > -1);
    }

    void playsOnlyTheNewestSchedule()
    {
        const auto constant = [](float value) { return [value](qint64) { return value; }; };
        supply(1, 0, 5 * 1024, constant(0.1f));
        rendered(1024);
        QCOMPARE(report().schedule, 1u);
        m_renderer->setSchedule(2);
        supply(2, 70'000, 1500, constant(0.2f), true);
        rendered(1024);
        // 70,000 + 1024: the four blocks left of schedule 1 were skipped without using up any of
        // the buffer.
        QCOMPARE(report().frame, 71'024);
        QVERIFY(!report().hasEnded);
        const std::vector<float> end = rendered(1024);
        // Of the 1500 frames 476 are left for this buffer. Frame 400 still has its full value, and
        // the rest is filled with silence.
        QCOMPARE(end[2 * 400], 0.2f);
        QCOMPARE(end.back(), 0);
        const StudioOutputReport last = report();
        QVERIFY(last.hasEnded);
        // The position stops at 70,000 + 1500; the silence is not counted.
        QCOMPARE(last.frame, 71'500);

        // An empty file has an end too.
        *m_renderer->blocks().free() = { .schedule = 3, .isLast = true };
        m_renderer->blocks().push();
        m_renderer->setSchedule(3);
        rendered(1024);
        QVERIFY(report().hasEnded);
    }
};

QTEST_GUILESS_MAIN(TestStudioSound)
#include "tst_studiosound.moc"
