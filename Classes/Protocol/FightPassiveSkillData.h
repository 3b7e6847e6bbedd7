#pragma once

#include "Protocol/FightPassiveSkillReceiverData.h"

namespace RZ {

/// A passive skill, which takes effect before the first round.
struct FightPassiveSkillData {
    std::int32_t owner = 0;
    std::int32_t skillID = 0;
    List8<FightPassiveSkillReceiverData> receiverDatas;

    void fields(FieldReader& in) { in(owner, skillID, receiverDatas); }
};

}  // namespace RZ
