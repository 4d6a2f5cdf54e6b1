#include "netmddevice.h"

#include <algorithm>
#include <array>

namespace Orvane {

namespace {

constexpr std::array catalogue = std::to_array<NetMDDeviceCatalogEntry>({
    { 0x054C, 0x0034, u"Sony", u"Sony PCLK-XX" },
    { 0x054C, 0x0036, u"Sony", u"Sony NetMD" },
    { 0x054C, 0x0075, u"Sony", u"Sony MZ-N1" },
    { 0x054C, 0x007C, u"Sony", u"Sony NetMD" },
    { 0x054C, 0x0080, u"Sony", u"Sony LAM-1" },
    { 0x054C, 0x0081, u"Sony", u"Sony MDS-JE780/JB980" },
    { 0x054C, 0x0084, u"Sony", u"Sony MZ-N505" },
    { 0x054C, 0x0085, u"Sony", u"Sony MZ-S1" },
    { 0x054C, 0x0086, u"Sony", u"Sony MZ-N707" },
    { 0x054C, 0x008E, u"Sony", u"Sony CMT-C7NT" },
    { 0x054C, 0x0097, u"Sony", u"Sony PCGA-MDN1" },
    { 0x054C, 0x00AD, u"Sony", u"Sony CMT-L7HD" },
    { 0x054C, 0x00C6, u"Sony", u"Sony MZ-N10" },
    { 0x054C, 0x00C7, u"Sony", u"Sony MZ-N910" },
    { 0x054C, 0x00C8, u"Sony", u"Sony MZ-N710/NE810/NF810" },
    { 0x054C, 0x00C9, u"Sony", u"Sony MZ-N510/NF610" },
    { 0x054C, 0x00CA, u"Sony", u"Sony MZ-NE410/DN430/NF520" },
    { 0x054C, 0x00E7, u"Sony", u"Sony CMT-M333NT/M373NT" },
    { 0x054C, 0x00EB, u"Sony", u"Sony MZ-NE810/NE910" },
    { 0x054C, 0x0101, u"Sony", u"Sony LAM-10" },
    { 0x054C, 0x0113, u"Aiwa", u"Aiwa AM-NX1" },
    { 0x054C, 0x011A, u"Sony", u"Sony CMT-SE7" },
    { 0x054C, 0x013F, u"Sony", u"Sony MDS-S500" },
    { 0x054C, 0x014C, u"Aiwa", u"Aiwa AM-NX9" },
    { 0x054C, 0x017E, u"Sony", u"Sony MZ-NH1" },
    { 0x054C, 0x0180, u"Sony", u"Sony MZ-NH3D" },
    { 0x054C, 0x0182, u"Sony", u"Sony MZ-NH900" },
    { 0x054C, 0x0184, u"Sony", u"Sony MZ-NH700/NH800" },
    { 0x054C, 0x0186, u"Sony", u"Sony MZ-NH600" },
    { 0x054C, 0x0187, u"Sony", u"Sony MZ-NH600D" },
    { 0x054C, 0x0188, u"Sony", u"Sony MZ-N920" },
    { 0x054C, 0x018A, u"Sony", u"Sony LAM-3" },
    { 0x054C, 0x01E9, u"Sony", u"Sony MZ-DH10P" },
    { 0x054C, 0x0219, u"Sony", u"Sony MZ-RH10" },
    { 0x054C, 0x021B, u"Sony", u"Sony MZ-RH710/RH910/M10" },
    { 0x054C, 0x021D, u"Sony", u"Sony CMT-AH10" },
    { 0x054C, 0x022C, u"Sony", u"Sony CMT-AH10" },
    { 0x054C, 0x023C, u"Sony", u"Sony DS-HMD1" },
    { 0x054C, 0x0286, u"Sony", u"Sony MZ-RH1" },
    { 0x04DD, 0x7202, u"Sharp", u"Sharp IM-MT880H/MT899H" },
    { 0x04DD, 0x9013, u"Sharp", u"Sharp IM-DR400/DR410" },
    { 0x04DD, 0x9014, u"Sharp", u"Sharp IM-DR80/DR420/DR580" },
    { 0x0B28, 0x1004, u"Kenwood", u"Kenwood MDX-J9" },
    { 0x04DA, 0x23B3, u"Panasonic", u"Panasonic SJ-MR250" },
});

constexpr std::array profiles = std::to_array<NetMDDeviceCapabilityProfile>({
    { 0x054C, 0x0086, u"Sony MZ-N707",
        { .supportsSP = true,
            .supportsLP2 = true,
            .supportsLP4 = true,
            .supportsNetMD = true,
            .supportsHiMD = false } },
});

template <class Rows>
auto find(const Rows &rows, quint16 vendorID, quint16 productID)
{
    const auto row = std::ranges::find_if(rows, [=](const auto &candidate) {
        return candidate.vendorID == vendorID && candidate.productID == productID;
    });
    return row == rows.end() ? nullptr : &*row;
}

bool flag(const NetMDDeviceCapabilities &capabilities, NetMDDeviceFeature feature)
{
    switch (feature) {
    case NetMDDeviceFeature::SP:
        return capabilities.supportsSP;
    case NetMDDeviceFeature::LP2:
        return capabilities.supportsLP2;
    case NetMDDeviceFeature::LP4:
        return capabilities.supportsLP4;
    case NetMDDeviceFeature::NetMD:
        return capabilities.supportsNetMD;
    case NetMDDeviceFeature::HiMD:
        return capabilities.supportsHiMD;
    }
    Q_UNREACHABLE();
}

} // namespace

QString USBDeviceDescriptor::id() const
{
    return QString::asprintf("%04X:%04X:%03d:%03d", vendorID, productID, busNumber, deviceAddress);
}

NetMDDeviceCapabilityState NetMDDeviceDescriptor::capabilityState(NetMDDeviceFeature feature) const
{
    using State = NetMDDeviceCapabilityState;
    if (const auto *profile = NetMDDeviceCapabilityCatalog::profile(usb.vendorID, usb.productID))
        return flag(profile->capabilities, feature) ? State::Supported : State::Unsupported;
    // Every recorder takes SP over USB.
    const bool isCommon = feature == NetMDDeviceFeature::SP || feature == NetMDDeviceFeature::NetMD;
    return isCommon ? State::Supported : State::Unknown;
}

std::span<const NetMDDeviceCatalogEntry> NetMDDeviceCatalog::entries() { return catalogue; }

const NetMDDeviceCatalogEntry *NetMDDeviceCatalog::entry(quint16 vendorID, quint16 productID)
{
    return find(catalogue, vendorID, productID);
}

const NetMDDeviceCapabilityProfile *NetMDDeviceCapabilityCatalog::profile(quint16 vendorID, quint16 productID)
{
    return find(profiles, vendorID, productID);
}

} // namespace Orvane
