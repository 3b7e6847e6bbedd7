#pragma once

#include "Data/WorldTables.h"
#include "UserData/RZBaseUserData.h"

/// A stage of an area, as far as the player has got with it.
class RZMapUserData : public RowUserData<RZMapUserData, RZZoneMapInfoData> {
public:
    bool isUnLock = false;  // a stage that is shown without its area, by its row alone, is open

    std::string getResName() const { return getCfgdata()->getResName(); }

    void init() override {
        RZBaseUserData::init();
        bind("isunlock", isUnLock);
    }
    void putData() override { isUnLock = true; }
};
