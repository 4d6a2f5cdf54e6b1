/*
 * Shows two report sheets on one store in a real window and works them like a user, with clicks
 * and keys. A test asks the store for a report in the name of one sheet, waits until it is ready
 * and then checks which sheet is open and what it does with the report. Packing, opening and
 * closing take time, so most steps wait for a state instead of expecting it at once. Every test
 * gets a new store and a new window, while the settings and the QML engine stay the same.
 */
#include "base/settings.h"
#include "diagnostics/betadiagnosticsstore.h"
#include "ui/look.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

// Two askers on one store, as the settings and the about window are.
const char *const screen = R"(
import QtQuick
import QtQuick.Controls
import Orvane.Diagnostics

ApplicationWindow {
    id: window
    required property BetaDiagnosticsStore store
    readonly property bool settingsShown: settings.opened
    readonly property bool aboutShown: about.opened
    width: 980
    height: 640
    visible: true
    BetaReportSheet { id: settings; store: window.store; requester: "settings" }
    BetaReportSheet { id: about; store: window.store; requester: "about" }
}
)";

class TestReportSheet : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void init();
    void cleanup();
    void servesTheWindowThatAsked();
    void beginsEachReportWithoutComment();
    void offersTheFileWithoutMailProgram();

private:
    QQuickItem *button(const QString &text) const;
    void click(const QString &text);
    void prepareReport(const QString &requester);

    // The order of the members matters: the settings file lies in this folder, and the window has
    // to go before the engine and the store that it uses, as members are destroyed from last to
    // first.
    QTemporaryDir m_folder;
    Settings m_settings { m_folder.filePath(u"settings.conf"_s) };
    std::unique_ptr<BetaDiagnosticsStore> m_store;
    QQmlEngine m_engine;
    std::unique_ptr<QQuickWindow> m_window;
};

void TestReportSheet::initTestCase()
{
    // No desktop to reach, and no mail program.
    qputenv("DBUS_SESSION_BUS_ADDRESS", "unix:path=/nowhere");
    // Only the test's own folder is searched for programs, so none of the system's mail helpers is
    // found.
    qputenv("PATH", m_folder.path().toUtf8());
    installLook(m_engine);
}

void TestReportSheet::init()
{
    // Qt Test forgets this pattern after each test, so it is set here and not in initTestCase().
    QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
    m_store = std::make_unique<BetaDiagnosticsStore>(m_settings);
    // Without consent there is no recording and so no report.
    m_store->chooseParticipation(true);
    BetaDiagnosticsRecorder::shared().recordDevice({ u"MZ-N710"_s, 0x054C, 0x00C8, 1, 7 }, u"Connect"_s);
    QQmlComponent component(&m_engine);
    // The made-up address ends in .qml, so warnings from this screen match the pattern above as
    // well.
    component.setData(screen, QUrl(u"qrc:/screen.qml"_s));
    QVERIFY2(component.isReady(), qPrintable(component.errorString()));
    // The store is a required property, so it has to be given while the window is created.
    m_window.reset(qobject_cast<QQuickWindow *>(
        component.createWithInitialProperties({ { u"store"_s, QVariant::fromValue(m_store.get()) } })));
    QVERIFY2(m_window, qPrintable(component.errorString()));
    // Key presses reach the text field only in an active window.
    QVERIFY(QTest::qWaitForWindowActive(m_window.get()));
}

void TestReportSheet::cleanup()
{
    // The window goes first, because its sheets are bound to the store.
    m_window.reset();
    m_store.reset();
}

QQuickItem *TestReportSheet::button(const QString &text) const
{
    for (QQuickItem *item : m_window->contentItem()->findChildren<QQuickItem *>()) {
        // Both sheets have buttons with the same texts; only those of the open one are visible.
        if (item->inherits("QQuickAbstractButton") && item->isVisible() && item->property("text") == text)
            return item;
    }
    return nullptr;
}

void TestReportSheet::click(const QString &text)
{
    // The sheet may still be opening, so the button is waited for and then looked up again for its
    // place.
    QTRY_VERIFY2(button(text), qPrintable(text));
    const QQuickItem *item = button(text);
    QTest::mouseClick(
        m_window.get(), Qt::LeftButton, {}, item->mapToScene(item->boundingRect().center()).toPoint());
}

void TestReportSheet::prepareReport(const QString &requester)
{
    m_store->prepareReport(requester);
    // The report is packed in the background and is there only some time after the call.
    QTRY_VERIFY(m_store->preparedReport().exists());
}

void TestReportSheet::servesTheWindowThatAsked()
{
    prepareReport(u"about"_s);
    QTRY_VERIFY(m_window->property("aboutShown").toBool());
    QVERIFY(!m_window->property("settingsShown").toBool());
    click(u"Abbrechen"_s);
    QTRY_VERIFY(!m_window->property("aboutShown").toBool());
    // Cancelling also discards the report, not just the sheet.
    QVERIFY(!m_store->preparedReport().exists());
}

void TestReportSheet::beginsEachReportWithoutComment()
{
    // The second round shows that the k typed in the first is gone.
    for (int report = 0; report < 2; ++report) {
        prepareReport(u"settings"_s);
        QTRY_VERIFY(m_window->property("settingsShown").toBool());
        // The sheet itself has to put the focus into the comment field; the test doesn't click
        // there.
        QTRY_VERIFY(m_window->activeFocusItem() && m_window->activeFocusItem()->inherits("QQuickTextArea"));
        QCOMPARE(m_window->activeFocusItem()->property("text").toString(), QString());
        QTest::keyClick(m_window.get(), Qt::Key_K);
        QCOMPARE(m_window->activeFocusItem()->property("text").toString(), u"k"_s);
        QTest::keyClick(m_window.get(), Qt::Key_Escape);
        QTRY_VERIFY(!m_window->property("settingsShown").toBool());
    }
}

void TestReportSheet::offersTheFileWithoutMailProgram()
{
    prepareReport(u"settings"_s);
    QTRY_VERIFY(m_window->property("settingsShown").toBool());
    click(u"E-Mail vorbereiten"_s);
    QTRY_VERIFY(button(u"OK"_s));
    // Copying the address leaves the message open, so OK can still be clicked afterwards.
    click(u"E-Mail-Adresse kopieren"_s);
    QCOMPARE(QGuiApplication::clipboard()->text(), u"support@orvane.example"_s);
    click(u"OK"_s);
    QTRY_VERIFY(!button(u"OK"_s));
    QVERIFY(m_store->fallbackMessage().isEmpty());
    // The sheet stays open behind the message, so the user can still do something else with the
    // report.
    QVERIFY(m_window->property("settingsShown").toBool());
}

QTEST_MAIN(TestReportSheet)
#include "tst_reportsheet.moc"
