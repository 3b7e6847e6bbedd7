#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Feeds cards to a card's skill.
struct SkillUpgradeRequest {
    static constexpr std::int32_t code = 11153;
    std::string baseCard;
    List8<std::string> cardGuids;  // the cards fed

    void fields(FieldWriter& out) const { out(baseCard, cardGuids); }
};

}  // namespace RZ
