#pragma once

#include "Data/RZBaseData.h"

#include <algorithm>

// Items, shop offers and currencies, and the game's texts. A reward is a text "KIND,ID,COUNT", where kind 1 is a card
// and 2 an item.

class RZItemInfoData : public TableRow<RZItemInfoData> {
public:
    COLUMN(std::string, IconName)
    COLUMN(std::string, ResName)  // picture on the adventure map
    COLUMN(std::string, Name)
    COLUMN(int, ItemType)  // Data/ItemType.h lists the values of this column and the next
    COLUMN(int, ItemSubType)
    COLUMN(std::string, ItemDesc)
    COLUMN(bool, InShop)
    COLUMN(int, ItemPrice)
    // for a fragment: id of the card that it belongs to; for a locked box: id of the item that opens it
    COLUMN(int, ShardCardID)
    COLUMN(int, ShardNum)  // fragments that make one card
    COLUMN(std::string, UsedTips)
};

/// An item's description for a label in one colour. "#" starts a remark, which gets a line of its own.
inline std::string withRemarkBelow(std::string description) {
    std::ranges::replace(description, '#', '\n');
    return description;
}

/// An offer of the shop.
class RZShopInfoData : public TableRow<RZShopInfoData> {
public:
    COLUMN(int, Showoder)
    COLUMN(int, ItemID)
    COLUMN(int, ItemPrice)
    COLUMN(bool, IsLimitNum)
    COLUMN(bool, IsDisplayOwed)  // shows how many of DisplayItemID the player has, unless it is a key
    COLUMN(int, DisplayItemID)
};

/// An offer to buy the paid currency with real money.
class RZPayInfoData : public TableRow<RZPayInfoData> {
public:
    COLUMN(int, Money)
    COLUMN(int, Point)
};

/// A gift that comes with the first recharge.
class RZPayFirstData : public TableRow<RZPayFirstData> {
public:
    COLUMN(std::string, AwardItem)  // one reward as KIND,ID; a COUNT may follow, but the game ignores it
};

/// A VIP level; the ids run from 1 without gaps.
class RZVIPInfoData : public TableRow<RZVIPInfoData> {
public:
    COLUMN(int, VIP)
    COLUMN(std::string, Description)
};

class RZTipsInfoData : public TableRow<RZTipsInfoData> {
public:
    COLUMN(std::string, Word)
};

/// Row 1 contains the parts for random nicknames, separated by commas.
class RZLibNameData : public TableRow<RZLibNameData> {
public:
    COLUMN(std::string, Modifier)
    COLUMN(std::string, Name)
};
