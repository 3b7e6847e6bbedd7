#pragma once

#include "Data/WorldTables.h"
#include "Protocol/AwardUnit.h"
#include "Protocol/ClearZoneSceneResponse.h"
#include "Views/framework/LoadingData.h"

#include <vector>

/// What an adventure map shows of the things that the player has won there: the openers, in the order in which they
/// show.
std::vector<LoadingData*> showAwards(const std::vector<RZ::AwardUnit>& awards);
/// The stage is cleared: its rewards, then the boxes from the road and what was in them, then the story.
std::vector<LoadingData*> showStageEnd(const RZ::ClearZoneSceneResponse& end, const RZZoneMapInfoData& stage);

LoadingData* showStory(int gutId);
