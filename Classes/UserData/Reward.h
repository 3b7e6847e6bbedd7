#pragma once

#include "Protocol/AwardUnit.h"
#include "UserData/RZBaseUserData.h"

/// What a reward is, as its record: a card, tagged 1, or an item with its counts, tagged 2. Null for anything else.
engine::Ref<RZBaseUserData> makeReward(const RZ::AwardUnit& unit);
