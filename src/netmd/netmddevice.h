#pragma once

#include <QString>

#include <optional>
#include <span>
#include <vector>

// The recorders that are known, and those that were found.
namespace Orvane {

struct USBDeviceDescriptor
{
    quint16 vendorID = 0;
    quint16 productID = 0;
    quint8 busNumber = 0;
    quint8 deviceAddress = 0;
    // Only of recorders that could be opened while searching.
    std::optional<QString> manufacturer;
    std::optional<QString> product;
    std::optional<QString> serialNumber;

    // "04DD:7202:002:011": as texts, ids are in the order of vendor, product, bus and address.
    QString id() const;
    bool operator==(const USBDeviceDescriptor &) const = default;
};

struct NetMDDeviceCapabilities
{
    bool supportsSP;
    bool supportsLP2;
    bool supportsLP4;
    bool supportsNetMD;
    bool supportsHiMD;

    bool operator==(const NetMDDeviceCapabilities &) const = default;
};

enum class NetMDDeviceFeature { SP, LP2, LP4, NetMD, HiMD };
enum class NetMDDeviceCapabilityState { Supported, Unsupported, Unknown };

struct NetMDDeviceDescriptor
{
    USBDeviceDescriptor usb;
    QString modelName;
    QString catalogManufacturer;

    QString id() const { return usb.id(); }
    NetMDDeviceCapabilityState capabilityState(NetMDDeviceFeature feature) const;
    bool operator==(const NetMDDeviceDescriptor &) const = default;
};

// What one search found, each list in the order of the ids.
struct NetMDDiscoverySnapshot
{
    std::vector<USBDeviceDescriptor> usbDevices;
    std::vector<NetMDDeviceDescriptor> netMDDevices;

    bool operator==(const NetMDDiscoverySnapshot &) const = default;
};

struct NetMDDeviceCatalogEntry
{
    quint16 vendorID;
    quint16 productID;
    QStringView manufacturer;
    QStringView model;
};

// USB ids that are accepted as a recorder. scripts/70-orvane.rules names the same ones.
namespace NetMDDeviceCatalog {
std::span<const NetMDDeviceCatalogEntry> entries();
// Null for any other device.
const NetMDDeviceCatalogEntry *entry(quint16 vendorID, quint16 productID);
} // namespace NetMDDeviceCatalog

struct NetMDDeviceCapabilityProfile
{
    quint16 vendorID;
    quint16 productID;
    QStringView modelName;
    NetMDDeviceCapabilities capabilities;
};

namespace NetMDDeviceCapabilityCatalog {
// Null for a recorder of which nobody has tried what it can do.
const NetMDDeviceCapabilityProfile *profile(quint16 vendorID, quint16 productID);
} // namespace NetMDDeviceCapabilityCatalog

} // namespace Orvane
