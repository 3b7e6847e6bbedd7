#pragma once

#include "Protocol/FightUnderBuffAttackData.h"

namespace RZ {

/// A fighter who is affected by a passive skill.
struct FightPassiveSkillReceiverData {
    std::int32_t receiver = 0;
    List8<FightUnderBuffAttackData> buffDatas;

    void fields(FieldReader& in) { in(receiver, buffDatas); }
};

}  // namespace RZ
