#pragma once

#include "Protocol/FightScriptResponse.h"
#include "Socket/RZServerResponse.h"

#include <optional>

namespace RZ {

/// An earlier battle that the player wants to watch.
struct ZLoadFightScriptResponse : Registered<ZLoadFightScriptResponse, RZServerResponse> {
    std::optional<FightScriptResponse> fightScript;  // empty if the data is damaged

    void fields(FieldReader& in) override {
        // The block contains a whole frame: the FightScriptResponse that was sent when the battle was fought.
        RZSocketBuffer block;
        in(block);
        const std::int16_t frameLength = block.readShort();
        if (frameLength < 6) return block.refuse("a frame has at least its length and its code");
        const RZSocketBuffer body = block.readBytes(frameLength - 2);
        if (!block.hasFailed()) fightScript.emplace().readMessage(body.bodyData(), body.size());
    }
};

}  // namespace RZ
