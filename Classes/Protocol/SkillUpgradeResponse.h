#pragma once

#include "Protocol/ResultResponse.h"
#include "Protocol/SkillUnit.h"

namespace RZ {

/// The skill after it was fed.
struct SkillUpgradeResponse : Registered<SkillUpgradeResponse, ResultResponse> {
    std::string baseCard;
    SkillUnit skillUnit;

    void successFields(FieldReader& in) override { in(baseCard, skillUnit); }
};

}  // namespace RZ
