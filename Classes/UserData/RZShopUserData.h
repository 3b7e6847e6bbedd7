#pragma once

#include "Data/ItemTables.h"
#include "Data/ThingLook.h"
#include "UserData/RZBaseUserData.h"

#include <string>

/// An offer of the shop, with the name and picture of the item that it sells.
class RZShopUserData : public RowUserData<RZShopUserData, RZShopInfoData>, public ThingLook {
public:
    std::string description;
    int allowTimes = 0;            // how many times the player can still buy it
    bool isUndercarriage = false;  // not for sale any more

    void putData() override {
        const auto* item = RZDataCache::sharedRZDataCache()->row<RZItemInfoData>(getCfgdata()->getItemID());
        if (!item) return;
        setItem(*item);
        description = item->getItemDesc();
    }

    static bool sortOrderComp(const RZShopUserData* a, const RZShopUserData* b) {
        return a->getCfgdata()->getShowoder() < b->getCfgdata()->getShowoder();
    }
};
