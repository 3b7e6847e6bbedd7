#pragma once

#include "Socket/RZClientRequest.h"
#include "Socket/RZServerResponse.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

struct RZResourceObject;

enum LoadingDataUnitEnum {
    kUnitRequest,       ///< a request to the game server, and its reply
    kUnitSpriteSheet,   ///< a texture with its sprite frames
    kUnitDataFile,      ///< a static table
    kUnitPlist,         ///< sprite frames by their list
    kUnitTexture,       ///< a picture
    kUnitTextureAsync,  ///< a picture that is read aside; nobody keeps it
    kUnitDownload,      ///< a file from the web, into the writable directory
};

/// What to do with one class of the server's messages: made of a function that takes that class and files it into the
/// player's state. One that answers with a bool tells by it whether the message was meant for it.
class LoadingReply {
public:
    LoadingReply() = default;
    template <class File>
    requires(!std::is_same_v<File, LoadingReply>) LoadingReply(File file)
        : LoadingReply(std::function(std::move(file))) {}
    template <class Result, class Response>
    LoadingReply(std::function<Result(Response&)> file)
        : file_([file = std::move(file)](RZ::RZServerResponse& message) {
              auto* response = dynamic_cast<Response*>(&message);
              if (!response) return false;
              if constexpr (std::is_same_v<Result, bool>) {
                  return file(*response);
              } else {
                  file(*response);
                  return true;
              }
          }) {}

    bool file(RZ::RZServerResponse& message) const { return file_ && file_(message); }

private:
    std::function<bool(RZ::RZServerResponse&)> file_;
};

/// One thing that has to be there before a screen can show.
struct LoadingDataUnit {
    LoadingDataUnitEnum dataType = kUnitSpriteSheet;
    std::string description;  ///< for the log
    /// Within the resource directory; of a table its alias and ".data", of a download the file's name.
    std::string path;
    std::string strUrl;  ///< of a download: all of the address before the file's name
    std::optional<RZ::RZClientRequest> request;
    LoadingReply reply;  ///< ends the request

    /// What it has loaded stays loaded as long as this does.
    std::shared_ptr<const RZResourceObject> resource;
};

/// The sheet "ui/NAME" of the resource directory.
inline LoadingDataUnit spriteSheet(const std::string& name) {
    return {.dataType = kUnitSpriteSheet, .description = name + "贴图", .path = "ui/" + name + ".pvr.ccz"};
}

/// A request, and what files the reply that ends it.
inline LoadingDataUnit serverRequest(RZ::RZClientRequest request, LoadingReply reply) {
    return {
        .dataType = kUnitRequest, .description = "request", .request = std::move(request), .reply = std::move(reply)};
}
