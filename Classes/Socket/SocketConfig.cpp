#include "Socket/SocketConfig.h"

#include "engine/files/PropertyList.h"

namespace RZ {

engine::Value readSocketConfig() {
    return engine::readPropertyList("socket/socketConfig.plist",
                                    [](const engine::Value& config) { return !config["webServer"].asText().empty(); });
}

}  // namespace RZ
