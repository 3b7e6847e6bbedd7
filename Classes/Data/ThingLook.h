#pragma once

#include <string>

class RZCardPropInfoData;
class RZItemInfoData;

/// How a card or item is displayed, for places that can show both: mail, warehouse, lists of rewards.
struct ThingLook {
    std::string name;
    std::string resName;    // its icon: a file if icoType is 1, otherwise a sprite frame
    int icoType = 0;        // 1: a card or a fragment of one; 2: any other item
    bool isChip = false;    // a fragment of a card
    std::string raritypng;  // this and the next two fields describe the card, also for a fragment
    int rank = 0;
    int rankMax = 0;

    void setCard(const RZCardPropInfoData& card);
    /// If `showsChip` is false, fragments of cards are displayed like any other item.
    void setItem(const RZItemInfoData& item, bool showsChip = true);

private:
    void takeRarity(const RZCardPropInfoData& card);
};
