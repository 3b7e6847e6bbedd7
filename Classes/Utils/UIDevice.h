#pragma once

#include <string>

namespace RZ {

/// Tells one handset from another, for the account service.
class UIDevice {
public:
    /// "00:1A:2B:3C:4D:5E" of the first network interface but the loopback; `address` stays as it is without one.
    static void macaddress(std::string& address);
    /// The MD5 digest of the MAC address; `identifier` stays as it is without one.
    static void uniqueGlobalDeviceIdentifier(std::string& identifier);
};

}  // namespace RZ
