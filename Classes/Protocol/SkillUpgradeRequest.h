#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Uses up cards to raise the skill of another card.
struct SkillUpgradeRequest {
    static constexpr std::int32_t code = 11153;
    std::string baseCard;
    List8<std::string> cardGuids;  // the cards that are used up

    void fields(FieldWriter& out) const { out(baseCard, cardGuids); }
};

}  // namespace RZ
