#pragma once

#include "Protocol/FightScriptResponse.h"
#include "Socket/RZServerResponse.h"

#include <optional>

namespace RZ {

/// A battle of the past, to be played again.
struct ZLoadFightScriptResponse : Registered<ZLoadFightScriptResponse, RZServerResponse> {
    std::optional<FightScriptResponse> fightScript;  // nothing when it arrived broken

    void fields(FieldReader& in) override {
        // The script comes as a whole frame: that of the FightScriptResponse which the fight had then.
        RZSocketBuffer block;
        in(block);
        const std::int16_t frameLength = block.readShort();
        if (frameLength < 6) return block.refuse("a frame has at least its length and its code");
        const RZSocketBuffer body = block.readBytes(frameLength - 2);
        if (!block.hasFailed()) fightScript.emplace().readMessage(body.bodyData(), body.size());
    }
};

}  // namespace RZ
