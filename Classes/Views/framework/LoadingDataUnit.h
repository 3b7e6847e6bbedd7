#pragma once

#include "Data/RZResourceManager.h"
#include "Socket/MessageHandler.h"
#include "Socket/RZClientRequest.h"

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

/// One thing to load before a screen opens: a file, a download or the answer to a request.
struct LoadingDataUnit {
    LoadingDataUnitEnum dataType = kUnitSpriteSheet;
    std::string description;  ///< for the log
    /// Path in the resource directory. For a table, its alias and ".data"; for a download, the file's name.
    std::string path;
    std::string strUrl;  ///< for a download: the URL up to the file's name
    std::optional<RZ::RZClientRequest> request;
    RZ::MessageHandler reply;     ///< accepts the message that ends the request
    RZ::MessageHandler isUsable;  ///< returns whether the screen can open with the answer
    /// Returns true if a message that comes before the answer already shows that the screen can't open: the player's
    /// data without a role, for example. Loading then stops at once.
    RZ::MessageHandler isRefusal;
    /// Handlers for messages that come before the answer and belong to it. Each such message restarts the timeout.
    std::vector<RZ::MessageHandler> parts;

    /// Keeps the loaded resource from being unloaded.
    std::shared_ptr<const RZResourceObject> resource;
};

/// The sheet "ui/NAME" of the resource directory.
inline LoadingDataUnit spriteSheet(const std::string& name) {
    return {.dataType = kUnitSpriteSheet, .description = name + "贴图", .path = "ui/" + name + ".pvr.ccz"};
}

/// A request, and the class of the message that answers it.
template <class Reply>
LoadingDataUnit serverRequest(RZ::RZClientRequest request) {
    return {.dataType = kUnitRequest,
            .description = "request " + std::to_string(request.code()),
            .request = std::move(request),
            .reply = [](const Reply&) {}};
}
/// Loads the answer to a request that may be refused: `isUsable` says whether the screen can open with the answer.
template <class Reply, class Check>
LoadingDataUnit serverRequest(RZ::RZClientRequest request, Check isUsable) {
    LoadingDataUnit unit = serverRequest<Reply>(std::move(request));
    unit.isUsable = [isUsable](const Reply& reply) { return isUsable(reply); };
    return unit;
}
