#pragma once

#include "Data/WorldTables.h"
#include "Protocol/AwardUnit.h"
#include "Protocol/ClearZoneSceneResponse.h"
#include "Views/framework/LoadingData.h"

#include <vector>

/// The popups for awards that the player gets on an adventure map: openers in display order.
std::vector<LoadingData*> showAwards(const std::vector<RZ::AwardUnit>& awards);
/// The popups after a cleared stage: its awards, then the boxes found on the road and their content, then the story.
std::vector<LoadingData*> showStageEnd(const RZ::ClearZoneSceneResponse& end, const RZZoneMapInfoData& stage);
