#pragma once

#include "UserData/RZDrawoffUserData.h"

#include <vector>

namespace RZ {

/// Where new cards come from, and which the player has had. The hub owns it.
struct Recruiting {
    Records<RZDrawoffUserData> drawoffDatas;  // the pools from which cards are drawn

    std::vector<int> cardImages;  // the rows of all cards that the player has ever had
    bool containsOfCardImagesDataWithCardId(int cardId) const;
};

Recruiting& recruiting();

}  // namespace RZ
