#pragma once

#include "Protocol/FightReplaceData.h"
#include "Protocol/FightRoundEndData.h"
#include "Protocol/FightUnitAttackData.h"

namespace RZ {

/// One round: who comes in, who attacks, what wears off.
struct FightRoundData {
    List8<FightReplaceData> replaceDatas;
    List8<FightUnitAttackData> unitAttackDatas;
    FightRoundEndData roundEndData;

    void fields(FieldReader& in) { in(replaceDatas, unitAttackDatas, roundEndData); }
};

}  // namespace RZ
