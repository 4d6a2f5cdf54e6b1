/*
 * Checks the catalogue of known recorders, the id and capabilities derived from a device's USB
 * numbers, and that the udev rules name the same devices as the catalogue. No hardware is
 * involved: descriptors are filled in by hand, and the rules are read from the file that the build
 * passes in as UDEV_RULES.
 */
#include "netmd/netmddevice.h"

#include <QFile>
#include <QRegularExpression>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestNetMDDevice : public QObject
{
    Q_OBJECT

private slots:
    void knowsRecorders_data();
    void knowsRecorders();
    void namesDevices();
    void tellsWhatRecordersCan();
    void rulesAndCatalogueAgree();
};

void TestNetMDDevice::knowsRecorders_data()
{
    // The ids are int because newRow() checks what is streamed in against the column's type, and
    // the literals are int. The test narrows them to quint16.
    QTest::addColumn<int>("vendorID");
    QTest::addColumn<int>("productID");
    QTest::addColumn<QString>("manufacturer");
    QTest::addColumn<QString>("model");
    QTest::newRow("common") << 0x054C << 0x0086 << u"Sony"_s << u"Sony MZ-N707"_s;
    // The vendor id is the same as in the row above, so the manufacturer has to come from the
    // entry and not from the vendor id.
    QTest::newRow("another maker's id") << 0x054C << 0x0113 << u"Aiwa"_s << u"Aiwa AM-NX1"_s;
    QTest::newRow("last") << 0x04DA << 0x23B3 << u"Panasonic"_s << u"Panasonic SJ-MR250"_s;
    QTest::newRow("unknown product") << 0x054C << 0x0000 << QString() << QString();
    // 0x0086 is known under another vendor, so a product id alone must not match.
    QTest::newRow("unknown vendor") << 0x1234 << 0x0086 << QString() << QString();
}

void TestNetMDDevice::knowsRecorders()
{
    QFETCH(int, vendorID);
    QFETCH(int, productID);
    QFETCH(QString, manufacturer);
    QFETCH(QString, model);
    const auto *entry = NetMDDeviceCatalog::entry(quint16(vendorID), quint16(productID));
    // An empty model marks the rows for which entry() has to return a null pointer.
    QCOMPARE(entry != nullptr, !model.isEmpty());
    if (entry) {
        QCOMPARE(entry->manufacturer, manufacturer);
        QCOMPARE(entry->model, model);
    }
}

void TestNetMDDevice::namesDevices()
{
    const USBDeviceDescriptor usb {
        .vendorID = 0x04DD, .productID = 0x7202, .busNumber = 2, .deviceAddress = 5
    };
    // Bus 2 and address 5 are padded to three digits. They keep two recorders of the same model
    // apart.
    QCOMPARE(usb.id(), u"04DD:7202:002:005"_s);
}

void TestNetMDDevice::tellsWhatRecordersCan()
{
    using Feature = NetMDDeviceFeature;
    using State = NetMDDeviceCapabilityState;
    const NetMDDeviceDescriptor tried { .usb = { .vendorID = 0x054C, .productID = 0x0086 } };
    // Differs from the other descriptor in the product id alone, so the different states below
    // hang on that.
    const NetMDDeviceDescriptor untried { .usb = { .vendorID = 0x054C, .productID = 0x0286 } };
    const struct
    {
        Feature feature;
        State ofTried;
        State ofUntried;
    } cases[] {
        { Feature::SP, State::Supported, State::Supported },
        { Feature::LP2, State::Supported, State::Unknown },
        { Feature::LP4, State::Supported, State::Unknown },
        { Feature::NetMD, State::Supported, State::Supported },
        { Feature::HiMD, State::Unsupported, State::Unknown },
    };
    for (const auto &expected : cases) {
        QCOMPARE(tried.capabilityState(expected.feature), expected.ofTried);
        QCOMPARE(untried.capabilityState(expected.feature), expected.ofUntried);
    }
}

// A recorder that is in only one of the two would be found and then refuse to open.
void TestNetMDDevice::rulesAndCatalogueAgree()
{
    QFile file(QStringLiteral(UDEV_RULES));
    QVERIFY(file.open(QIODevice::ReadOnly));
    // Matches whole lines in exactly this form; a rule written differently is not collected and
    // then shows up as missing. The product part may hold several ids: 054c with "0086|0113" gives
    // 054c:0086 and 054c:0113. Ids are compared as text, so the rules need lower-case hex with
    // four digits, as asprintf() writes them below.
    static const QRegularExpression rule(
        u"^ATTR\\{idVendor\\}==\"(\\w+)\", ATTR\\{idProduct\\}==\"([\\w|]+)\", TAG\\+=\"uaccess\"$"_s,
        QRegularExpression::MultilineOption);
    QStringList inRules;
    for (auto rules = rule.globalMatch(QString::fromUtf8(file.readAll())); rules.hasNext();) {
        const QRegularExpressionMatch match = rules.next();
        for (const QString &product : match.captured(2).split(u'|'))
            inRules << match.captured(1) + u':' + product;
    }
    // The label printer, which needs no catalogue.
    QStringList inCatalogue { u"04f9:2027"_s };
    for (const NetMDDeviceCatalogEntry &entry : NetMDDeviceCatalog::entries())
        inCatalogue << QString::asprintf("%04x:%04x", entry.vendorID, entry.productID);
    // 44 recorders and the printer. A new catalogue entry needs a new number here as well as a
    // rule.
    QCOMPARE(inCatalogue.size(), 45);
    inRules.sort();
    inCatalogue.sort();
    QCOMPARE(inRules, inCatalogue);
}

QTEST_GUILESS_MAIN(TestNetMDDevice)
#include "tst_netmddevice.moc"
