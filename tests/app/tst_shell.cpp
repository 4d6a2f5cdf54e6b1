/*
 * Runs the whole application on simulated USB and SCSI devices and checks how its windows, alerts
 * and closing questions behave under real key presses and clicks. main() starts the application,
 * and once its event loop turns, the test slots run one after another in declaration order. They
 * share that one application, so windows and unsaved changes left by one slot are still there in
 * the next. The last slot closes the main window for good, which ends the event loop, so it has to
 * stay last.
 */
#include "app/application.h"
#include "app/programstore.h"
#include "app/rootstore.h"
#include "labels/labeldesignerstore.h"
#include "labelstudio/labelstudioscreen.h"
#include "library/disclibrarystore.h"
#include "metadataeditor/metadataeditorstore.h"
#include "simulatedscsi.h"
#include "simulatedrecorder.h"
#include "simulatedusb.h"

#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

// The windows of the running program.
class TestShell : public QObject
{
    Q_OBJECT

public:
    explicit TestShell(Application &application)
        : m_application(application)
    {
    }

private slots:
    void alertsWaitForOneAnother();
    void aWindowOpensOnlyOnce();
    void aClosingWindowIsNoGarbage();
    void theTagEditorKeepsItsEdits();
    void theTemplateWindowKeepsItsTyping();
    void leavingTakesTheNumberBeingTyped();
    void asksBeforeItRuinsSomething();

private:
    QQuickWindow &window() { return m_application.window(); }

    // The texts of all labels that can be seen.
    QStringList texts() { return textsIn(*window().contentItem()); }

    // Walks the tree depth first, beginning with the item itself, and skips a hidden child
    // together with everything below it. The visibility of the starting item is not looked at.
    // Text items are recognized by class name and read through their property, so no private Qt
    // Quick header is needed.
    static QStringList textsIn(const QQuickItem &item)
    {
        QStringList texts;
        if (item.inherits("QQuickText"))
            texts << item.property("text").toString();
        for (const QQuickItem *child : item.childItems()) {
            if (child->isVisible())
                texts << textsIn(*child);
        }
        return texts;
    }

    // Searches depth first and returns the first match below the item, or null; the item itself is
    // not tested, nor is visibility. Types defined in QML carry a generated suffix in their class
    // name, so callers pass the beginning with its underscore, as in "DecimalField_".
    static QQuickItem *itemOfType(const QQuickItem &item, const char *type)
    {
        for (QQuickItem *child : item.childItems()) {
            if (QByteArray(child->metaObject()->className()).startsWith(type))
                return child;
            if (QQuickItem *found = itemOfType(*child, type))
                return found;
        }
        return nullptr;
    }

    // Goes from the main window to its menu bar, from there to the holder stored under the name,
    // opens it and reads the window it now holds. The name must be a property of the menu bar.
    QQuickWindow *openMenuWindow(const char *name)
    {
        QObject *menus = window().property("menuBar").value<QObject *>();
        QObject *holder = menus->property(name).value<QObject *>();
        QMetaObject::invokeMethod(holder, "open");
        return holder->property("window").value<QQuickWindow *>();
    }

    Application &m_application;
};

// Both messages are set before either is shown, and they come from different stores. Only one may
// be visible at a time, and Return has to bring up the next.
void TestShell::alertsWaitForOneAnother()
{
    m_application.root().collection()->setErrorMessage(u"first"_s);
    m_application.program().updates()->bindableNotice().setValue(u"second"_s);
    QTRY_VERIFY(texts().contains(u"first"_s));
    QVERIFY(!texts().contains(u"second"_s));
    QTest::keyClick(&window(), Qt::Key_Return);
    QTRY_VERIFY(texts().contains(u"second"_s));
    QVERIFY(!texts().contains(u"first"_s));
    QTest::keyClick(&window(), Qt::Key_Return);
    QTRY_VERIFY(!texts().contains(u"second"_s));
    // Dismissing the alert must also empty the notice in its store, not just hide the text.
    QCOMPARE(m_application.program().updates()->notice(), QString());
}

void TestShell::aWindowOpensOnlyOnce()
{
    // A QPointer turns null once the window is destroyed, which is how the test sees that Escape
    // deletes it rather than hiding it.
    QPointer about = openMenuWindow("about");
    QVERIFY(about);
    QCOMPARE(openMenuWindow("about"), about.get());
    QVERIFY(QTest::qWaitForWindowActive(about));
    QTest::keyClick(about, Qt::Key_Escape);
    QTRY_VERIFY(!about);
    // This new window stays open for all the tests that follow; the last one counts on it.
    QVERIFY(openMenuWindow("about"));
}

// The inner item runs the JavaScript garbage collector from its destruction handler, so a
// collection takes place in the middle of the window's own teardown. The window must survive that
// without being claimed a second time.
void TestShell::aClosingWindowIsNoGarbage()
{
    QQmlComponent component(&m_application.engine());
    component.setData("import QtQuick; import Orvane.App;"
                      "SingleWindow { MenuWindow { Item { Component.onDestruction: gc() } } }",
        {});
    const std::unique_ptr<QObject> holder(component.create());
    QVERIFY2(holder, qPrintable(component.errorString()));
    QMetaObject::invokeMethod(holder.get(), "open");
    const QPointer opened = holder->property("window").value<QQuickWindow *>();
    QVERIFY(opened);
    opened->close();
    QTRY_VERIFY(!opened);
}

void TestShell::theTagEditorKeepsItsEdits()
{
    MetadataEditorStore &editor = *m_application.root().albumEditor();
    MetadataEditorDocument album;
    album.tracks.resize(1);
    // Saving fails and says so, since there is no such file.
    album.tracks[0].id = album.tracks[0].libraryTrackID = album.tracks[0].sourcePath = u"/missing.flac"_s;
    editor.open(album);
    const QPointer editorWindow
        = window().property("albumEditor").value<QObject *>()->property("window").value<QQuickWindow *>();
    QVERIFY(editorWindow);
    // Finds the visible field with this placeholder, types "a" and presses Return. Hidden fields
    // are skipped because findChildren() returns them as well.
    const auto pressReturnIn = [&](const QString &field) {
        for (auto *item : editorWindow->findChildren<QQuickItem *>()) {
            const bool isField = item->inherits("QQuickTextField") || item->inherits("QQuickTextArea");
            const QString name = item->property("placeholderText").toString();
            if (isField && item->isVisible() && name == field) {
                item->forceActiveFocus();
                QTest::keyClick(editorWindow, Qt::Key_A);
                QTest::keyClick(editorWindow, Qt::Key_Return);
                return;
            }
        }
        QFAIL(qPrintable(field));
    };

    // The field without a placeholder is the comment. It has several lines, so Return becomes a
    // line break in the text instead of triggering anything.
    pressReturnIn({});
    QCOMPARE(editor.albumFields().comment, u"a\n"_s);
    pressReturnIn(u"Albumtitel"_s);
    // A search, which misses the artist.
    QVERIFY(!editor.errorMessage().isEmpty());
    QVERIFY(!editor.isSaving());
    // Cleared so that the next message can only come from the attempt to save.
    editor.setErrorMessage({});
    pressReturnIn(u"Genre"_s);
    QTRY_VERIFY(editor.errorMessage().contains("/missing.flac"_L1));
    editor.setErrorMessage({});

    // With edits pending, close() is refused: the window stays and the store asks instead. Only
    // the answer to discard lets it go.
    editorWindow->close();
    QVERIFY(editorWindow->isVisible());
    QVERIFY(editor.asksToDiscard());
    editor.answerDiscard(true);
    QTRY_VERIFY(!editorWindow);
}

// A number still being typed counts as a change, although the field was never left. The steps
// alternate between Escape in the field, which reverts the number, and closing, which has to ask
// first.
void TestShell::theTemplateWindowKeepsItsTyping()
{
    const QPointer templates = openMenuWindow("miniDiscTemplates");
    // Dereferences the window, so it may only be called while the window exists.
    const auto isAsked = [&] { return textsIn(*templates->contentItem()).contains(u"Änderungen verwerfen?"_s); };
    QVERIFY(QTest::qWaitForWindowActive(templates));
    QQuickItem *field = itemOfType(*templates->contentItem(), "DecimalField_");
    QVERIFY(field);
    field->forceActiveFocus();
    QTest::keyClick(templates, Qt::Key_9);
    // The first takes the number back.
    QTest::keyClick(templates, Qt::Key_Escape);
    QVERIFY(templates->isVisible());
    QTest::keyClick(templates, Qt::Key_9);
    templates->close();
    QTRY_VERIFY(isAsked());
    QTest::keyClick(templates, Qt::Key_Escape);
    QTRY_VERIFY(!isAsked());

    // The field no longer swallows this Escape as it did the first one; it now tries to close the
    // window and so brings the question back.
    QTest::keyClick(templates, Qt::Key_Escape);
    QTRY_VERIFY(isAsked());
    // Quitting is asked about in the main window while the template window still shows its own
    // question. Dismissing the one must leave the other usable.
    window().close();
    QTRY_VERIFY(texts().contains(u"Trotzdem beenden?"_s));
    m_application.program().quitQuestion()->dismiss();
    // Tab moves the focus to the button that discards, and Space presses it.
    QTest::keyClick(templates, Qt::Key_Tab);
    QTest::keyClick(templates, Qt::Key_Space);
    QTRY_VERIFY(!templates);
}

// The label set is saved first, so a later unsaved change can only stem from the typed number.
// Then the field is left in two ways, by closing the main window and by clicking elsewhere in the
// sidebar, and both must take over what was typed.
void TestShell::leavingTakesTheNumberBeingTyped()
{
    LabelDesignerStore &designer = *m_application.root().labelDesigner();
    m_application.root().setDestination(RootStore::SidebarDestination::LabelStudio);
    QTRY_VERIFY(itemOfType(*window().contentItem(), "LabelStudioView_"));
    designer.setLabelSetName(u"Set"_s);
    designer.add(LabelElementKind::Text);
    m_application.root().labelStudio()->saveLabelSetAsNew();
    QTRY_VERIFY(!designer.hasUnsavedChanges());
    designer.setStatusMessage({});

    QQuickItem *field = nullptr;
    // The search is repeated inside the macro until the field has been created, hence the
    // assignment in the condition.
    QTRY_VERIFY((field = itemOfType(*window().contentItem(), "DecimalField_")));
    window().requestActivate();
    QVERIFY(QTest::qWaitForWindowActive(&window()));
    field->forceActiveFocus();
    QTest::keyClick(&window(), Qt::Key_9);
    window().close();
    // Checked without waiting, since the number has to be taken over within close() itself;
    // otherwise the question would be decided on old data.
    QVERIFY(designer.hasUnsavedChanges());
    QTRY_VERIFY(texts().contains(u"Trotzdem beenden?"_s));
    QTest::keyClick(&window(), Qt::Key_Escape);
    QTRY_VERIFY(!texts().contains(u"Trotzdem beenden?"_s));

    QTRY_VERIFY(field->hasActiveFocus());
    // Selects the old number first, so that 7 replaces it instead of being appended to it.
    QTest::keyClick(&window(), Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(&window(), Qt::Key_7);
    const QQuickItem *collection = itemOfType(*window().contentItem(), "ItemDelegate_");
    // Mouse events take window coordinates, so a point slightly inside the entry is mapped to the
    // scene.
    QTest::mouseClick(&window(), Qt::LeftButton, {}, collection->mapToScene({ 20, 10 }).toPoint());
    QCOMPARE(m_application.root().destination(), RootStore::SidebarDestination::Collection);
    QCOMPARE(designer.elements().front().xMM, 7);
    // A changed label set would still hold up the final close in the next test.
    designer.newLabelSet();
}

void TestShell::asksBeforeItRuinsSomething()
{
    const QString name = u"a recording"_s;
    // A property instead of a plain string, because the question has to notice by itself when its
    // reason ends.
    QProperty<QString> running(name);
    m_application.program().quitQuestion()->addReason([&] { return running.value(); });
    window().close();
    QVERIFY(window().isVisible());
    QTRY_VERIFY(texts().contains(name));
    QTest::keyClick(&window(), Qt::Key_Escape);
    QTRY_VERIFY(!texts().contains(name));
    QVERIFY(window().isVisible());

    window().close();
    QTRY_VERIFY(texts().contains(name));
    // When the reason ends, the question goes away, but the program must not quit on its own.
    running = QString();
    QTRY_VERIFY(!texts().contains(name));
    QVERIFY(window().isVisible());
    // What begins later brings the question back no more.
    running = name;
    QCOMPARE(m_application.program().quitQuestion()->text(), QString());
    running = QString();

    DiscLibraryStore &collection = *m_application.root().collection();
    collection.newDisc();
    collection.setHasUnsavedChanges(true);
    window().close();
    QTRY_VERIFY(texts().contains(u"Trotzdem beenden?"_s));
    // The same rule for a built-in reason: once the edits are dropped, the question disappears
    // without an answer.
    collection.cancelEditing();
    QTRY_VERIFY(!texts().contains(u"Trotzdem beenden?"_s));

    // The about window is still open; the program has to end nevertheless, or this test never does.
    window().close();
}

int main(int argc, char **argv)
{
    // Declared before the application, which refers to both devices, so that they are destroyed
    // after it.
    SimulatedUsb usb;
    SimulatedScsi scsi;
    Application application(argc, argv, { usb, scsi });
    int failures = 0;
    // The timer of zero milliseconds delays the tests until the event loop runs, as they depend on
    // its events being delivered.
    const int result = application.run([&] {
        QTimer::singleShot(0, qApp, [&] {
            TestShell test(application);
            failures = QTest::qExec(&test, argc, argv);
            // A failed test may have left windows open or questions unanswered, so the loop is
            // ended by force. After success it has to end through the last test's close.
            if (failures > 0)
                QCoreApplication::exit();
        });
    });
    // The forced exit reports 0, so the number of failures takes precedence over the application's
    // own result.
    return failures > 0 ? failures : result;
}

#include "tst_shell.moc"
