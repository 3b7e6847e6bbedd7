#pragma once

#include "Protocol/ResultResponse.h"
#include "Protocol/SkillUnit.h"

namespace RZ {

/// The card's skill with its new experience and level.
struct SkillUpgradeResponse : Registered<SkillUpgradeResponse, ResultResponse> {
    std::string baseCard;
    SkillUnit skillUnit;

    void successFields(FieldReader& in) override { in(baseCard, skillUnit); }
};

}  // namespace RZ
