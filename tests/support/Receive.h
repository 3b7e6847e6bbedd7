#pragma once

#include "Socket/RZServerResponse.h"
#include "UserData/RZUserData.h"
#include "Utils/UObject.h"
#include "engine/files/PropertyList.h"

#include <algorithm>
#include <memory>
#include <string_view>

/// Reads the message in a frame that the server sends. Null when the game doesn't know its code.
inline std::unique_ptr<RZ::RZServerResponse> read(std::string_view frame) {
    static const engine::Value classes = engine::readPropertyList("socket/message.plist");
    constexpr std::size_t kLength = 2;
    std::int32_t code = 0;
    const std::string_view body = frame.substr(std::min(kLength, frame.size()));
    body.copy(reinterpret_cast<char*>(&code), sizeof code);
    std::unique_ptr<UObject> object(UObject::CreateObject(classes[std::to_string(code)].asText()));
    std::unique_ptr<RZ::RZServerResponse> response(dynamic_cast<RZ::RZServerResponse*>(object.get()));
    if (!response) return nullptr;
    object.release();
    response->readMessage(body.data(), static_cast<std::uint32_t>(body.size()));
    return response;
}

/// Reads the message from the bytes that a server would send, and hands it to the player's state.
inline void receive(std::string_view frame) {
    const auto response = read(frame);
    if (response) RZ::RZUserData::sharedInstance()->process(response.get());
}
