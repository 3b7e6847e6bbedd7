#include "Utils/UIDevice.h"

#include "Utils/Digest.h"
#include "Utils/Text.h"
#include "engine/base/Log.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstring>
#include <memory>

namespace RZ {

void UIDevice::macaddress(std::string& address) {
    ifaddrs* list = nullptr;
    if (getifaddrs(&list) != 0) {
        engine::log("The network interfaces can't be listed: %s", std::strerror(errno));
        return;
    }
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> guard(list, &freeifaddrs);
    const int handle = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    if (handle < 0) {
        engine::log("The Socket initial failure...");
        return;
    }
    for (const ifaddrs* entry = list; entry; entry = entry->ifa_next) {
        if (!entry->ifa_addr || entry->ifa_addr->sa_family != AF_INET || !std::strcmp(entry->ifa_name, "lo")) continue;
        ifreq request{};
        std::strncpy(request.ifr_name, entry->ifa_name, sizeof request.ifr_name - 1);
        if (ioctl(handle, SIOCGIFHWADDR, &request) != 0) continue;
        unsigned char bytes[6];
        std::memcpy(bytes, request.ifr_hwaddr.sa_data, sizeof bytes);
        address =
            formatString("%02X:%02X:%02X:%02X:%02X:%02X", bytes[0], bytes[1], bytes[2], bytes[3], bytes[4], bytes[5]);
        break;
    }
    close(handle);
}

void UIDevice::uniqueGlobalDeviceIdentifier(std::string& identifier) {
    std::string address;
    macaddress(address);
    md5Hex(address, identifier);
}

void UIDevice::uniqueDeviceIdentifier(std::string& identifier) {
    constexpr auto kSalt = "ember";
    std::string address;
    macaddress(address);
    if (!address.empty()) md5Hex(address + kSalt, identifier);
}

}  // namespace RZ
