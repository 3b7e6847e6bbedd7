/*
 * Reads the server settings, with `hasServiceAddress` as the test that a file has to pass.
 */
#include "Socket/SocketConfig.h"

#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"

#include <string>

namespace RZ {

namespace {

constexpr auto kFile = "socket/socketConfig.plist";

bool hasServiceAddress(const engine::Value& config) {
    return !config["webServer"].asText().empty();
}

}  // namespace

engine::Value readSocketConfig() {
    return engine::readPropertyList(kFile, hasServiceAddress);
}

engine::Value readPackagedSocketConfig() {
    const engine::Files& files = engine::Files::shared();
    for (const std::string& path : files.allPaths(kFile)) {
        // Takes the first copy outside the writable path, which passes over one that an update has
        // stored there.
        if (!path.starts_with(files.writablePath())) return engine::readPropertyList(path, hasServiceAddress);
    }
    return {};
}

}  // namespace RZ
