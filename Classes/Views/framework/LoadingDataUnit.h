#pragma once

#include "Data/RZResourceManager.h"
#include "Socket/MessageHandler.h"
#include "Socket/RZClientRequest.h"

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

/// One thing that has to be there before a screen can show.
struct LoadingDataUnit {
    LoadingDataUnitEnum dataType = kUnitSpriteSheet;
    std::string description;  ///< for the log
    /// Within the resource directory; of a table its alias and ".data", of a download the file's name.
    std::string path;
    std::string strUrl;  ///< of a download: all of the address before the file's name
    std::optional<RZ::RZClientRequest> request;
    RZ::MessageHandler reply;     ///< takes what ends the request
    RZ::MessageHandler isUsable;  ///< doesn't take it when the opener has to give up
    /// Takes a message that comes before the reply, and without which the opener has to give up at once.
    RZ::MessageHandler isMissing;
    /// Take the messages that come before the reply and belong to it: each gives the rest its whole time anew.
    std::vector<RZ::MessageHandler> parts;

    /// What it has loaded stays loaded as long as this does.
    std::shared_ptr<const RZResourceObject> resource;
};

/// The sheet "ui/NAME" of the resource directory.
inline LoadingDataUnit spriteSheet(const std::string& name) {
    return {.dataType = kUnitSpriteSheet, .description = name + "贴图", .path = "ui/" + name + ".pvr.ccz"};
}

/// A request, and the class of the reply that ends it.
template <class Reply>
LoadingDataUnit serverRequest(RZ::RZClientRequest request) {
    return {.dataType = kUnitRequest,
            .description = "request " + std::to_string(request.code()),
            .request = std::move(request),
            .reply = [](const Reply&) {}};
}
/// The same for a reply that may be a refusal, or be useless: `isUsable` says whether the screen can open.
template <class Reply, class Check>
LoadingDataUnit serverRequest(RZ::RZClientRequest request, Check isUsable) {
    LoadingDataUnit unit = serverRequest<Reply>(std::move(request));
    unit.isUsable = [isUsable](const Reply& reply) { return isUsable(reply); };
    return unit;
}
