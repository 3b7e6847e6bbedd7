#pragma once

#include "UserData/RZWareUserData.h"

#include <string>
#include <vector>

namespace RZ {
struct AwardUnit;
struct ItemUnit;
}  // namespace RZ

/// What a reward is, as its record: a card, tagged 1, or an item with its counts, tagged 2. Null for anything else.
engine::Ref<RZBaseUserData> makeReward(const RZ::AwardUnit& unit);

/// The rewards of a text "KIND,ID,COUNT;KIND,ID,COUNT"; what lacks one of the three is none.
RZ::Records<RZWareUserData> readRewards(const std::string& text);
RZ::Records<RZWareUserData> makeWares(const std::vector<RZ::ItemUnit>& units);
