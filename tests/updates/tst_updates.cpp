/*
 * Drives the update check and the download against a local web server and compares the texts
 * shown, the requests received and the files left behind. init() gives each test a new server that
 * offers version 1.2.3 with build 11, and an empty downloads folder. makeStore() creates a store
 * that takes itself for 1.2.3 with build 10, so an update is on offer unless a test changes
 * something. The work goes on in the event loop, so tests wait for automaticQuestion() before they
 * start an automatic download, and for notice() or text() to learn its result.
 */
#include "webserver.h"

#include "updates/manualupdatecheck.h"
#include "updates/updatestore.h"

#include <QCryptographicHash>
#include <QDir>
#include <QElapsedTimer>
#include <QJsonDocument>
#include <QJsonObject>
#include <QRegularExpression>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// More than one block.
const QByteArray package = QByteArray("Orvane").repeated(500'000);

// A good one, with one field changed.
QByteArray manifest(const QString &field = u"ignored"_s, const QJsonValue &value = {})
{
    // The checksum is in capitals, so savesAVerifiedPackage() would fail if the comparison took
    // small letters alone.
    QJsonObject object { { u"version"_s, u"1.2.3"_s }, { u"build"_s, 11 }, { u"milestone"_s, u"Final"_s },
        { u"filename"_s, u"Orvane.zip"_s },
        { u"sha256"_s,
            QString::fromLatin1(
                QCryptographicHash::hash(package, QCryptographicHash::Sha256).toHex().toUpper()) } };
    // Replaces a field that exists and adds one that does not. manifest(u"build"_s, -1) swaps 11
    // for -1 and leaves the rest valid, so that field alone explains a failure. Without arguments
    // it adds "ignored" as null, so the good manifest also shows that an additional field does no
    // harm.
    object.insert(field, value);
    return QJsonDocument(object).toJson();
}

} // namespace

class TestUpdates : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void readsManifests_data();
    void readsManifests();
    void knowsWhatIsNewer_data();
    void knowsWhatIsNewer();
    void asksTheServerAnewEachTime();
    void findsThePackageBesideTheManifest();
    void savesAVerifiedPackage();
    void leavesNothingAfterAFailure_data();
    void leavesNothingAfterAFailure();
    void neverLeavesHTTPS();
    void refusesAnEndlessManifest();
    void isSilentWithoutServer();
    void endsAtOnceWhileDownloading();
    void tellsTheAsker();
    void asksForAFolder();

private:
    // The store belongs to m_store, and the returned pointer is valid until the next makeStore()
    // or init(). The new store is complete before the assignment destroys the old one.
    UpdateStore *makeStore(const QString &version = u"1.2.3"_s, qint64 build = 10)
    {
        m_store = std::make_unique<UpdateStore>(
            UpdateService(QUrl(m_server->address(u"/folder/latest.json?channel=a"_s))), version, build);
        return m_store.get();
    }

    // Includes hidden entries, so a partial file under a hidden name would be found too. Sorted by
    // name, because the tests compare whole lists.
    static QStringList downloads()
    {
        return m_downloads.entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot, QDir::Name);
    }

    static inline QDir m_downloads;
    // Declared before m_store and therefore destroyed after it, so a store never outlives the
    // server it talks to.
    std::unique_ptr<WebServer> m_server;
    std::unique_ptr<UpdateStore> m_store;
};

void TestUpdates::init()
{
    // The store goes first, for the same reason as in the order of the members: it may still have
    // a request open at the old server.
    m_store.reset();
    m_server = std::make_unique<WebServer>();
    m_server->answers["/folder/latest.json"] = { "200 OK", "", manifest() };
    m_server->answers["/folder/Orvane.zip"] = { "200 OK", "", package };
    // Must come before the removal. A QDir without a path stands for the current folder, and that
    // would be deleted instead.
    m_downloads.setPath(QStandardPaths::writableLocation(QStandardPaths::DownloadLocation));
    m_downloads.removeRecursively();
    QVERIFY(QDir().mkpath(m_downloads.path()));
}

void TestUpdates::readsManifests_data()
{
    QTest::addColumn<QByteArray>("json");
    // Empty for a manifest that is accepted, otherwise the exact text of the error.
    QTest::addColumn<QString>("failure");
    const QString invalid = u"Das Update-Manifest ist ungültig."_s;
    const QString version = u"Das Update-Manifest enthält keine gültige Version."_s;
    const QString filename = u"Das Update-Manifest enthält keinen gültigen Dateinamen."_s;
    const QString sha = u"Das Update-Manifest enthält keine gültige SHA-256-Prüfsumme."_s;
    QTest::newRow("good") << manifest() << QString();
    QTest::newRow("leading zeros") << manifest(u"version"_s, u"1.02.0"_s) << QString();
    QTest::newRow("capitals") << manifest(u"filename"_s, u"a b.ZIP"_s) << QString();
    QTest::newRow("no JSON") << QByteArray("<html>") << invalid;
    QTest::newRow("text as build") << manifest(u"build"_s, u"11"_s) << invalid;
    QTest::newRow("fraction as build") << manifest(u"build"_s, 11.5) << invalid;
    QTest::newRow("negative build") << manifest(u"build"_s, -1) << invalid;
    QTest::newRow("no milestone") << manifest(u"milestone"_s, u""_s) << invalid;
    QTest::newRow("null") << manifest(u"sha256"_s) << invalid;
    QTest::newRow("two numbers") << manifest(u"version"_s, u"1.2"_s) << version;
    QTest::newRow("suffix") << manifest(u"version"_s, u"1.2.3-beta"_s) << version;
    QTest::newRow("sign") << manifest(u"version"_s, u"1.-2.3"_s) << version;
    // The last character is an Arabic three. Unicode counts it as a digit, so a check that asks
    // just for digits would let it pass.
    QTest::newRow("other digits") << manifest(u"version"_s, u"1.2.٣"_s) << version;
    QTest::newRow("folder") << manifest(u"filename"_s, u"../x.zip"_s) << filename;
    QTest::newRow("backslash") << manifest(u"filename"_s, u"x\\y.zip"_s) << filename;
    // The literal keeps its full length, so the name does end in ".zip" for a QString, while a C
    // function would stop reading after "x.sh".
    QTest::newRow("NUL") << manifest(u"filename"_s, u"x.sh\0.zip"_s) << filename;
    QTest::newRow("other type") << manifest(u"filename"_s, u"x.zip.txt"_s) << filename;
    QTest::newRow("63 digits") << manifest(u"sha256"_s, QString(63, u'a')) << sha;
    // The length is right here, so the letter outside a to f must be what is refused.
    QTest::newRow("no digit") << manifest(u"sha256"_s, QString(64, u'g')) << sha;
    // The first fault in the order of the checks decides.
    QByteArray twoFaults = manifest(u"version"_s, u"1.2"_s).replace("Orvane.zip", "");
    QTest::newRow("version and file name") << twoFaults << version;
}

void TestUpdates::readsManifests()
{
    QFETCH(QByteArray, json);
    QFETCH(QString, failure);
    // Stays empty if nothing is thrown, which is what the good rows expect.
    QString found;
    try {
        ReleaseManifest::decodeValidated(json);
    } catch (const UpdateServiceError &error) {
        found = error.description();
    }
    QCOMPARE(found, failure);
}

void TestUpdates::knowsWhatIsNewer_data()
{
    QTest::addColumn<QString>("installed");
    QTest::addColumn<QString>("offered");
    QTest::addColumn<int>("build");
    QTest::addColumn<bool>("isNewer");
    // The installed build is the 10 that makeStore() uses by default, so 11 is newer and 10 is
    // not.
    QTest::newRow("next build") << u"1.2.3"_s << u"1.2.3"_s << 11 << true;
    QTest::newRow("same build") << u"1.2.3"_s << u"1.2.3"_s << 10 << false;
    // As text "1.10.0" would come before "1.2.3". As numbers 10 is more than 2, and the higher
    // version wins although its build 1 is below the installed 10.
    QTest::newRow("by number, not by text") << u"1.2.3"_s << u"1.10.0"_s << 1 << true;
    QTest::newRow("older with higher build") << u"1.2.4"_s << u"1.2.3"_s << 99 << false;
    // With nothing to compare against, no update is offered, however high the other version is.
    QTest::newRow("unreadable installed version") << u"1.2"_s << u"9.0.0"_s << 99 << false;
}

void TestUpdates::knowsWhatIsNewer()
{
    QFETCH(QString, installed);
    QFETCH(QString, offered);
    QFETCH(int, build);
    QTEST(makeStore(installed)->isNewer({ .version = offered, .build = build }), "isNewer");
}

void TestUpdates::asksTheServerAnewEachTime()
{
    const UpdateService service(QUrl(u"https://host/folder/latest.json?channel=a&flag"_s));
    const QNetworkRequest first = service.manifestRequest();
    // The query of the configured address stays as it is, even "flag" without a value, and a new
    // UUID in capitals follows it.
    const QRegularExpression address(
        u"^https://host/folder/latest\\.json\\?channel=a&flag&orvane_cache_bust=[0-9A-F]{8}(-[0-9A-F]{4}){3}-[0-9A-F]{12}$"_s);
    QVERIFY2(address.match(first.url().toString()).hasMatch(), qPrintable(first.url().toString()));
    QVERIFY(first.url() != service.manifestRequest().url());

    makeStore()->checkAutomatically();
    QTRY_COMPARE(m_store->remoteVersion(), u"1.2.3 (Build 11)"_s);
    // Header names may be written in either case, so the whole head is made lower case before the
    // search. The first request is surely there, since the version came from its answer.
    const QByteArray request = m_server->requests.constFirst().toLower();
    QVERIFY(request.contains("cache-control: no-cache, no-store\r\n"));
    QVERIFY(request.contains("pragma: no-cache\r\n"));
}

void TestUpdates::findsThePackageBesideTheManifest()
{
    // The folder is already encoded and its %2F must not turn into a slash. The file name is plain
    // text, so each special character in it is encoded: "%" becomes %25 and the "%2F" in it %252F.
    // The query of the manifest goes along.
    const UpdateService service(QUrl(u"http://host/a%2Fb/latest.json?channel=a"_s));
    QCOMPARE(service.packageURL(u"50% ä?#%2F.zip"_s).toEncoded(),
        "http://host/a%2Fb/50%25%20%C3%A4%3F%23%252F.zip?channel=a");
}

void TestUpdates::savesAVerifiedPackage()
{
    // The name from the manifest is taken already, so the download has to move to "Orvane (1).zip"
    // and leave this file alone.
    QFile taken(m_downloads.filePath(u"Orvane.zip"_s));
    QVERIFY(taken.open(QFile::WriteOnly));
    taken.write("mine");
    taken.close();

    makeStore()->checkAutomatically();
    QTRY_COMPARE(m_store->automaticQuestion(), u"Orvane 1.2.3 ist verfügbar.\nInstalliert ist 1.2.3."_s);
    m_store->downloadAutomaticUpdate();
    QCOMPARE(m_store->automaticQuestion(), QString());
    QTRY_COMPARE(m_store->notice(), u"Update wurde heruntergeladen und verifiziert."_s);
    QCOMPARE(downloads(), QStringList({ u"Orvane (1).zip"_s, u"Orvane.zip"_s }));
    QFile saved(m_downloads.filePath(u"Orvane (1).zip"_s));
    QVERIFY(saved.open(QFile::ReadOnly));
    QVERIFY(saved.readAll() == package);
    QVERIFY(taken.open(QFile::ReadOnly));
    QCOMPARE(taken.readAll(), "mine");

    // A further automatic check sends nothing. The two requests are those for the manifest and the
    // package, and the wait gives a third one time to arrive.
    m_store->checkAutomatically();
    QTest::qWait(50);
    QCOMPARE(m_server->requests.size(), 2);
}

void TestUpdates::leavesNothingAfterAFailure_data()
{
    QTest::addColumn<QByteArray>("status");
    QTest::addColumn<QByteArray>("headers");
    QTest::addColumn<QByteArray>("body");
    QTest::addColumn<QString>("failure");
    QByteArray changed = package;
    // Flips the lowest bit of one byte. The length stays at 3,000,000, so only the checksum can
    // tell the difference. The copy detaches on writing, and package keeps its bytes.
    changed[4711] ^= 1;
    QTest::newRow("one changed bit") << QByteArray("200 OK") << QByteArray() << changed
                                     << u"Die heruntergeladene Datei konnte nicht verifiziert werden."_s;
    QTest::newRow("bad status") << QByteArray("503 Busy") << QByteArray() << package
                                << u"Der Update-Server antwortete mit HTTP-Status 503."_s;
    // A 302 without a Location header leads nowhere, so it has to be reported like any other bad
    // status.
    QTest::newRow("redirect to nowhere") << QByteArray("302 Found") << QByteArray() << QByteArray()
                                         << u"Der Update-Server antwortete mit HTTP-Status 302."_s;
}

void TestUpdates::leavesNothingAfterAFailure()
{
    QFETCH(QByteArray, status);
    QFETCH(QByteArray, headers);
    QFETCH(QByteArray, body);
    m_server->answers["/folder/Orvane.zip"] = { status, headers, body };
    makeStore()->checkAutomatically();
    QTRY_VERIFY(!m_store->automaticQuestion().isEmpty());
    m_store->downloadAutomaticUpdate();
    QTRY_VERIFY(!m_store->notice().isEmpty());
    QTEST(m_store->notice(), "failure");
    QCOMPARE(downloads(), QStringList());
}

void TestUpdates::neverLeavesHTTPS()
{
    // A second server beside the plain m_server, so that redirects can cross between the two
    // schemes in both directions.
    WebServer safe(u"https"_s);
    safe.answers["/safe.json"] = { "200 OK", {}, manifest() };
    const auto redirect = [](const WebServer &server, const QString &path) {
        return WebServer::Answer { "302 Found", "Location: " + server.address(path).toLatin1() + "\r\n", {} };
    };
    safe.answers["/away.json"] = redirect(*m_server, u"/folder/latest.json"_s);
    safe.answers["/within.json"] = redirect(safe, u"/safe.json"_s);
    m_server->answers["/up.json"] = redirect(safe, u"/safe.json"_s);

    // Runs a whole manual check and returns the version it learnt. check is declared after store
    // and so destroyed before it.
    const auto remoteVersion = [](const QString &address) {
        UpdateStore store { UpdateService(QUrl(address)) };
        ManualUpdateCheck check;
        check.setProperty("store", QVariant::fromValue(&store));
        check.check();
        // On failure QTRY_VERIFY executes a bare return, which a lambda that returns a string does
        // not allow. The inner lambda returns nothing, so the macro fits there.
        [&] { QTRY_VERIFY(!check.text().isEmpty()); }();
        return store.remoteVersion();
    };
    QCOMPARE(remoteVersion(safe.address(u"/within.json"_s)), u"1.2.3 (Build 11)"_s);
    QCOMPARE(remoteVersion(m_server->address(u"/up.json"_s)), u"1.2.3 (Build 11)"_s);
    const qsizetype requests = m_server->requests.size();
    QCOMPARE(remoteVersion(safe.address(u"/away.json"_s)), u"Noch nicht ermittelt"_s);
    // The redirect from HTTPS to HTTP must not even be tried, so the plain server may not have
    // seen another request.
    QCOMPARE(m_server->requests.size(), requests);
}

void TestUpdates::refusesAnEndlessManifest()
{
    // 2 << 20 is 2,097,152 spaces. JSON allows them before the object, so the manifest would be
    // valid if it were read to its end. Only a limit on its size explains the refusal.
    m_server->answers["/folder/latest.json"] = { "200 OK", {}, QByteArray(2 << 20, ' ') + manifest() };
    ManualUpdateCheck check;
    check.setProperty("store", QVariant::fromValue(makeStore()));
    check.check();
    QTRY_COMPARE(check.text(), u"Das Update-Manifest ist ungültig."_s);
}

void TestUpdates::isSilentWithoutServer()
{
    m_server->answers.clear();
    makeStore()->checkAutomatically();
    // The texts are empty from the start, so waiting for them would prove nothing. The test waits
    // for the request instead and then leaves time for its result to be handled.
    QTRY_COMPARE(m_server->requests.size(), 1);
    QTest::qWait(100);
    QCOMPARE(m_store->automaticQuestion(), QString());
    QCOMPARE(m_store->notice(), QString());
    QCOMPARE(m_store->remoteVersion(), u"Noch nicht ermittelt"_s);
}

void TestUpdates::endsAtOnceWhileDownloading()
{
    // Changes the prepared answer in place, so status and body stay those from init().
    m_server->answers["/folder/Orvane.zip"].stalls = true;
    makeStore()->checkAutomatically();
    QTRY_VERIFY(!m_store->automaticQuestion().isEmpty());
    m_store->downloadAutomaticUpdate();
    QTRY_COMPARE(m_server->requests.size(), 2);
    QTest::qWait(100);
    QElapsedTimer end;
    end.start();
    m_store.reset();
    // Without the stop it would wait for the silent server a minute long.
    QVERIFY(end.elapsed() < 10'000);
    // Ending the download must also take away what was written so far.
    QCOMPARE(downloads(), QStringList());
}

void TestUpdates::tellsTheAsker()
{
    makeStore();
    ManualUpdateCheck settings;
    ManualUpdateCheck about;
    for (ManualUpdateCheck *check : { &settings, &about })
        check->setProperty("store", QVariant::fromValue(m_store.get()));
    // The check counts as running as soon as this returns, so the second window is refused at
    // once, without a turn of the event loop.
    settings.check();
    QVERIFY(!m_store->canCheck());
    about.check();
    QCOMPARE(about.title(), u"Updateprüfung fehlgeschlagen"_s);
    QCOMPARE(about.text(), u"Eine Updateprüfung läuft bereits."_s);
    // Empties the second window, so the later look at its text shows whether the result of the
    // first one reached it by mistake.
    about.dismiss();
    QTRY_COMPARE(settings.title(), u"Neue Version verfügbar"_s);
    QVERIFY(settings.offersDownload());
    settings.download();
    // Dismissing the offer does not stop the download, and its result still reaches this window.
    settings.dismiss();
    QTRY_COMPARE(settings.text(), u"Update wurde heruntergeladen und verifiziert."_s);
    QCOMPARE(about.text(), QString());
    QVERIFY(m_store->canCheck());

    makeStore(u"1.2.3"_s, 11);
    // makeStore() has destroyed the store this window knew, so it needs the new one. With build 11
    // installed, the offered 11 is no longer newer.
    settings.setProperty("store", QVariant::fromValue(m_store.get()));
    settings.check();
    QTRY_COMPARE(settings.text(), u"Orvane ist aktuell."_s);
}

void TestUpdates::asksForAFolder()
{
    // Without a downloads folder the store cannot save by itself and has to ask where to.
    m_downloads.removeRecursively();
    const QTemporaryDir folder;
    makeStore()->checkAutomatically();
    QTRY_VERIFY(!m_store->automaticQuestion().isEmpty());
    m_store->downloadAutomaticUpdate();
    // For an automatic download the store itself is the asker, for a manual one it is the window's
    // check.
    QCOMPARE(m_store->folderAsker(), m_store.get());
    m_store->chooseFolder(QUrl::fromLocalFile(folder.path()));
    QTRY_COMPARE(m_store->notice(), u"Update wurde heruntergeladen und verifiziert."_s);
    QVERIFY(QFile::exists(folder.filePath(u"Orvane.zip"_s)));

    // The window that was to ask is closed instead.
    m_store->clearNotice();
    auto check = std::make_unique<ManualUpdateCheck>();
    check->setProperty("store", QVariant::fromValue(m_store.get()));
    check->check();
    QTRY_VERIFY(check->offersDownload());
    check->download();
    QTRY_COMPARE(m_store->folderAsker(), check.get());
    // Destroying the asker must clear folderAsker() and end the download that waits for a folder,
    // or the store would stay busy and refuse further checks.
    check.reset();
    QVERIFY(!m_store->folderAsker());
    QVERIFY(m_store->canCheck());
}

QTEST_MAIN(TestUpdates)
#include "tst_updates.moc"
