#pragma once

#include "UserData/RZDrawoffUserData.h"

#include <vector>

namespace RZ {

/// The pools with new cards, and the cards that the player has ever had. Owned by RZUserData.
struct Recruiting {
    Records<RZDrawoffUserData> drawoffDatas;  // the pools from which cards are drawn

    std::vector<int> cardImages;  // row ids of all cards that the player has ever had
    bool containsOfCardImagesDataWithCardId(int cardId) const;
};

Recruiting& recruiting();

}  // namespace RZ
