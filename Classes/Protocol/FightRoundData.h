#pragma once

#include "Protocol/FightReplaceData.h"
#include "Protocol/FightRoundEndData.h"
#include "Protocol/FightUnitAttackData.h"

namespace RZ {

/// One round of a battle: first reserves replace fighters, then the fighters attack, then buffs end.
struct FightRoundData {
    List8<FightReplaceData> replaceDatas;
    List8<FightUnitAttackData> unitAttackDatas;
    FightRoundEndData roundEndData;

    void fields(FieldReader& in) { in(replaceDatas, unitAttackDatas, roundEndData); }
};

}  // namespace RZ
