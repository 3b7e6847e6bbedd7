#pragma once

#include "UserData/RZWareUserData.h"

#include <string>
#include <vector>

namespace RZ {
struct AwardUnit;
struct ItemUnit;
}  // namespace RZ

/// Creates the record of a reward: a card with the tag 1, or an item with the tag 2 and its counts. Null for anything
/// else.
engine::Ref<RZBaseUserData> makeReward(const RZ::AwardUnit& unit);

/// Reads a text "KIND,ID,COUNT;KIND,ID,COUNT". Skips rewards that lack one of the three.
RZ::Records<RZWareUserData> readRewards(const std::string& text);
RZ::Records<RZWareUserData> makeWares(const std::vector<RZ::ItemUnit>& units);
