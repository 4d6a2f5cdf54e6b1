#pragma once

#include "netmddevice.h"

#include <optional>

namespace Orvane {

struct NetMDConnectionState
{
    enum Kind { NoDevice, Connecting, Connected, MultipleDevices };

    Kind kind = NoDevice;
    // While connecting and connected.
    std::optional<NetMDDeviceDescriptor> device;
    // How many there are; Orvane connects to none of several.
    int deviceCount = 0;

    // The recorder to work with, null in every state but Connected.
    const NetMDDeviceDescriptor *connectedDevice() const { return kind == Connected ? &*device : nullptr; }
    bool operator==(const NetMDConnectionState &) const = default;
};

struct NetMDStatusSnapshot
{
    NetMDDiscoverySnapshot discovery;
    NetMDConnectionState connectionState;

    bool operator==(const NetMDStatusSnapshot &) const = default;
};

} // namespace Orvane
