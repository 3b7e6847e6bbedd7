#pragma once

#include <string>

namespace RZ {

/// Reads ids of the phone, by which the account service recognises it.
class UIDevice {
public:
    /// Writes the MAC address of the first network interface that has an IPv4 address into `address`, such as
    /// "00:1A:2B:3C:4D:5E". The loopback interface doesn't count. If there is no other such interface, `address` isn't
    /// changed.
    static void macaddress(std::string& address);
    /// Writes the MD5 digest of the MAC address into `identifier`. If there is no MAC address, `identifier` isn't
    /// changed.
    static void uniqueGlobalDeviceIdentifier(std::string& identifier);
    /// The same, but for the MAC address followed by a salt. Nothing uses it yet: the account service knows phones by
    /// the digest without a salt.
    static void uniqueDeviceIdentifier(std::string& identifier);
};

}  // namespace RZ
