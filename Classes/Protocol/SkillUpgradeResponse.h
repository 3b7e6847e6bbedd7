#pragma once

#include "Protocol/SkillUnit.h"
#include "Socket/ResultResponse.h"

namespace RZ {

/// The skill after it was fed.
struct SkillUpgradeResponse : Registered<SkillUpgradeResponse, ResultResponse> {
    std::string baseCard;
    SkillUnit skillUnit;

    void successFields(FieldReader& in) override { in(baseCard, skillUnit); }
};

}  // namespace RZ
