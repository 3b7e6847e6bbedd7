#pragma once

#include "Data/ItemTables.h"
#include "Data/ThingLook.h"
#include "UserData/RZBaseUserData.h"

#include <string>

/// An offer of the shop, which looks like the item that it sells.
class RZShopUserData : public RowUserData<RZShopUserData, RZShopInfoData>, public ThingLook {
public:
    std::string description;
    int allowTimes = 0;            // purchases still allowed
    bool isUndercarriage = false;  // no longer for sale

    void putData() override {
        const auto* item = RZDataCache::sharedRZDataCache()->row<RZItemInfoData>(getCfgdata()->getItemID());
        if (!item) return;
        takeItem(*item);
        description = item->getItemDesc();
    }

    static bool sortOrderComp(const RZShopUserData* a, const RZShopUserData* b) {
        return a->getCfgdata()->getShowoder() < b->getCfgdata()->getShowoder();
    }
};
