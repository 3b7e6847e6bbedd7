#pragma once

#include <string>

class RZCardPropInfoData;
class RZItemInfoData;

/// How a card or an item looks where either can stand: in the mail, the warehouse, a list of rewards.
struct ThingLook {
    std::string name;
    std::string resName;    // its icon: a file when icoType is 1, otherwise a sprite frame
    int icoType = 0;        // 1 a card or a part of one, 2 any other item
    bool isChip = false;    // some of these make a card
    std::string raritypng;  // this and the next of that card, or of the card itself
    int rank = 0;
    int rankMax = 0;

    void takeCard(const RZCardPropInfoData& card);
    /// Where parts of cards aren't shown as such, they look like any other item.
    void takeItem(const RZItemInfoData& item, bool showsChip = true);

private:
    void takeRarity(const RZCardPropInfoData& card);
};
