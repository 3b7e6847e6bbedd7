/*
 * Turns rewards from messages or table texts into records for display. Single awards become a card
 * or an item, while lists become wares with a kind, an id and a count.
 */
#include "UserData/Reward.h"

#include "Data/ThingKind.h"
#include "Protocol/AwardUnit.h"
#include "Protocol/ItemUnit.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZItemUserData.h"
#include "Utils/Text.h"

engine::Ref<RZBaseUserData> makeReward(const RZ::AwardUnit& unit) {
    if (unit.type == ThingKind::Card) {
        const auto card = RZCardUserData::createFromRow(unit.cardID);
        // The caller gets the base class, so the tag tells which kind of record it is.
        card->tag = ThingKind::Card;
        return card;
    }
    if (unit.type == ThingKind::Item) {
        const auto item = RZItemUserData::createWithIDC(unit.itemID);
        item->firstCount = unit.firstCount;
        item->changedCount = unit.count;
        item->tag = ThingKind::Item;
        return item;
    }
    return nullptr;
}

RZ::Records<RZWareUserData> readRewards(const std::string& text) {
    RZ::Records<RZWareUserData> rewards;
    for (const std::string& entry : splitToVector(text, ';')) {
        const auto numbers = splitToNumbers(entry, ',');
        // From "1,5,2;2,7" only the first reward is created, with kind 1, id 5 and count 2.
        // Numbers after the third are ignored.
        if (numbers.size() < 3) continue;
        rewards.push_back(RZWareUserData::createWithCount(numbers[0], numbers[1], numbers[2]));
    }
    return rewards;
}

RZ::Records<RZWareUserData> makeWares(const std::vector<RZ::ItemUnit>& units) {
    RZ::Records<RZWareUserData> wares;
    for (const RZ::ItemUnit& unit : units) {
        wares.push_back(RZWareUserData::createWithCount(unit.type, unit.itemID, unit.count));
    }
    return wares;
}
