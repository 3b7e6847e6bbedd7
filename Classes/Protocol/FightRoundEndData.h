#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The buffs that end with a round.
struct FightRoundEndData {
    List8<std::int32_t> unitIDs;
    std::vector<std::int32_t> buffIDs;  // for each fighter in `unitIDs` the buff that he loses; sent without a count

    void fields(FieldReader& in) {
        in(unitIDs);
        buffIDs.resize(unitIDs.size());
        for (std::int32_t& buffID : buffIDs) in(buffID);
    }
};

}  // namespace RZ
