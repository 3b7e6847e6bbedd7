#pragma once

#include "Data/WorldTables.h"
#include "UserData/RZBaseUserData.h"

/// A stage of an area, and how far the player has got with it.
class RZMapUserData : public RowUserData<RZMapUserData, RZZoneMapInfoData> {
public:
    bool isUnLock = false;  // set to true with the table row; RZZoneUserData then stores the real state
    bool isPassed = false;  // the player has cleared it; no screen uses this yet

    std::string getResName() const { return getCfgdata()->getResName(); }

    void init() override {
        RZBaseUserData::init();
        bind("isunlock", isUnLock);
    }
    void putData() override { isUnLock = true; }
};
