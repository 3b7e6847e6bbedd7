#include "UserData/Reward.h"

#include "UserData/RZCardUserData.h"
#include "UserData/RZItemUserData.h"

engine::Ref<RZBaseUserData> makeReward(const RZ::AwardUnit& unit) {
    if (unit.type == 1) {
        const auto card = RZCardUserData::create();
        card->initWithIDC(unit.cardID);
        card->tag = 1;
        return card;
    }
    if (unit.type == 2) {
        const auto item = RZItemUserData::create();
        item->initWithIDC(unit.itemID);
        item->firstCount = unit.firstCount;
        item->changedCount = unit.count;
        item->tag = 2;
        return item;
    }
    return nullptr;
}
