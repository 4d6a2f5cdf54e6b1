/*
 * Checks the texts and step results of a workflow's state as plain values, without stores, devices
 * or an event loop. A state is made for the selected steps, moved on with begin and complete, and
 * then cancelled or failed; a helper turns the steps' results into short words that a table can
 * hold. The last test covers the order in which a CD's titles are taken from edited metadata.
 */
#include "workflow/audiocdworkflowalbum.h"
#include "workflow/audiocdworkflowstate.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;
using Step = AudioCDWorkflowStep;
using State = AudioCDWorkflowState;

// What a run says of its steps, whichever moment it ends in.
class TestWorkflowState : public QObject
{
    Q_OBJECT

private slots:
    void followsTheSelection()
    {
        const State none = State::forSteps({});
        QCOMPARE(none.statusText, u"Wähle mindestens einen Workflow-Schritt aus."_s);
        // With nothing selected the state hasn't ended either, although no step is left to do.
        QVERIFY(none.selectedSteps().empty() && !none.hasTerminalWorkflowState());

        State all = State::forSteps({ Step::Backup, Step::Rip, Step::Transfer });
        QCOMPARE(all.statusText, u"Bereit zum Starten"_s);
        all.begin(Step::Backup);
        all.complete(Step::Backup, u"CD-Backup erstellt"_s);
        all.begin(Step::Rip);
        QCOMPARE(all.statusText, u"2 von 3 · CD wird gerippt"_s);
        State transfer = State::forSteps({ Step::Transfer });
        // The count covers selected steps only, so the transfer is 1 of 1 here and would be 3 of 3
        // above. The second argument changes the text from recording to preparing.
        transfer.begin(Step::Transfer, true);
        QCOMPARE(transfer.statusText, u"1 von 1 · Audio wird für MiniDisc vorbereitet"_s);
        transfer.appendWarning(u"a"_s);
        // The same warning twice is kept once.
        transfer.appendWarning(u"a"_s);
        QCOMPARE(transfer.warningMessages.size(), 1);
    }

    void endsInEveryPhase_data()
    {
        // The index of the step that is running, with all before it completed: 1 means that the
        // backup is done and the rip runs, and -1 that none has begun.
        QTest::addColumn<int>("finishedSteps");
        QTest::addColumn<int>("subsystem");
        QTest::addColumn<QString>("cancelled");
        QTest::addColumn<QString>("failed");
        const auto row = [](const char *name, int finishedSteps, State::ActiveSubsystem subsystem,
                             const char *cancelled, const char *failed) {
            QTest::newRow(name) << finishedSteps << int(subsystem) << QString::fromLatin1(cancelled)
                                << QString::fromLatin1(failed);
        };
        // Backup, rip, transfer: completed, cancelled, skipped, failed or pending.
        row("disc is read", -1, State::MiniDiscRead, "skip skip cancel", "skip skip fail");
        row("question", -1, State::MiniDiscConfirmation, "skip skip cancel", "skip skip fail");
        row("erasing", -1, State::MiniDiscErase, "skip skip cancel", "skip skip fail");
        // Nobody is at work, so cancelling finds nothing to cancel and skips all three. A failure
        // still needs a step to show it, and that is the transfer.
        row("before the first step", -1, State::None, "skip skip skip", "skip skip fail");
        // From here on a step is running. Cancelling skips those after it, while a failure leaves
        // them pending.
        row("backup", 0, State::Backup, "cancel skip skip", "fail pend pend");
        row("rip", 1, State::Rip, "done cancel skip", "done fail pend");
        row("transfer", 2, State::Transfer, "done done cancel", "done done fail");
        // The MiniDisc is read once more after recording, while the transfer is still the current
        // step, so the result falls to it.
        row("last reading", 2, State::MiniDiscRead, "done done cancel", "done done fail");
    }

    void endsInEveryPhase()
    {
        QFETCH(int, finishedSteps);
        QFETCH(int, subsystem);
        QFETCH(QString, cancelled);
        QFETCH(QString, failed);
        State state = State::forSteps({ Step::Backup, Step::Rip, Step::Transfer });
        // For 1 this begins and completes the backup, then begins the rip and leaves it running.
        // For -1 the loop does nothing.
        for (int step = 0; step <= finishedSteps; ++step) {
            state.begin(Step(step));
            if (step < finishedSteps)
                state.complete(Step(step), u"done"_s);
        }
        // Set after the loop, since the rows also need moments that don't belong to the step begun
        // last.
        state.activeSubsystem = State::ActiveSubsystem(subsystem);

        // A copy, so that cancelling and failing both start from the same moment.
        State other = state;
        other.cancel();
        QCOMPARE(texts(other), cancelled);
        QCOMPARE(other.statusText, u"Workflow abgebrochen"_s);
        QVERIFY(other.errorMessage.isEmpty());
        state.fail(Error(u"broken"_s));
        QCOMPARE(texts(state), failed);
        QCOMPARE(state.statusText + u' ' + state.errorMessage, u"Workflow fehlgeschlagen broken"_s);
        // The MiniDisc's own state fails before the first step and whenever the disc is being
        // read. So "last reading" marks it as failed despite its 2, but "transfer" doesn't.
        QCOMPARE(state.miniDisc.kind == AudioCDWorkflowMiniDiscState::Failed,
            finishedSteps < 0 || subsystem == State::MiniDiscRead);
    }

    void aReasonMayNameItsStep()
    {
        State state = State::forSteps({ Step::Backup, Step::Transfer });
        state.activeSubsystem = State::MiniDiscRead;
        // Reading the MiniDisc would put the blame on the transfer and the disc. The step named in
        // the failure goes first, so the transfer stays pending.
        state.fail(WorkflowFailure(u"no room"_s, Step::Backup));
        QCOMPARE(texts(state), u"fail - pend"_s);
        QVERIFY(state.miniDisc.kind != AudioCDWorkflowMiniDiscState::Failed);
    }

    void titlesFollowTheCDsNumbers()
    {
        MetadataEditorCommit metadata;
        const auto add = [&](const QString &title, std::optional<int> cdNumber, const QString &number) {
            MetadataEditorTrack &track = metadata.tracks.emplace_back();
            track.title = title;
            track.cdTrackNumber = cdNumber;
            track.trackNumber = number;
        };
        // The CD's number goes before the written one: "c" stays third although its text says 1.
        // Of those without a CD number, "7" comes before "7/12" although it was added later, and a
        // track with no number at all goes last.
        add(u"last"_s, {}, u"7/12"_s);
        add(u"c"_s, 3, u"1"_s);
        add(u"a"_s, 1, {});
        add(u"d"_s, {}, u"7"_s);
        add(u"b"_s, 2, {});
        add(u"very last"_s, {}, {});
        QCOMPARE(titlesInDiscOrder(metadata).join(u'|'), u"a|b|c|d|last|very last"_s);
    }

private:
    static QString texts(const State &state)
    {
        // In the order of the enumeration.
        constexpr std::array names { "-", "pend", "run", "done", "fail", "cancel", "skip" };
        QStringList texts;
        // The kind serves as index, so a new one in the enumeration needs its word at the same
        // place. A step that isn't selected gives "-".
        for (const AudioCDWorkflowStepState &step : state.stepStates)
            texts << QString::fromLatin1(names[size_t(step.kind)]);
        return texts.join(u' ');
    }
};

QTEST_GUILESS_MAIN(TestWorkflowState)
#include "tst_workflowstate.moc"
