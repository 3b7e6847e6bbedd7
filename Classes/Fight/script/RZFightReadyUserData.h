#pragma once

#include "Fight/script/RZFightUnitData.h"
#include "Protocol/ReadyToFightResponse.h"
#include "UserData/RZFormationUserData.h"

#include <map>
#include <string>

/// A battle that is about to start: its stage and both teams. Owns the fighters.
class RZFightReadyUserData : public RowUserData<RZFightReadyUserData, RZBaseData> {
public:
    int fightMapId = 0;  // id of the stage; 0 or less: the stage that the player has entered last
    engine::Ref<RZFormationUserData> enemyFormation;  // null if there is none
    engine::Ref<RZFormationUserData> allyFormation;   // null if there is none
    RZ::Records<RZFightUnitData> allyFightUnits;
    RZ::Records<RZFightUnitData> enemyFightUnits;
    std::string enemyName;
    int ownFightPower = 0;
    int enemyFightPower = 0;

    void putDataWithMessage(const RZ::ReadyToFightResponse& response);

    /// Finds a fighter by his number in the script. Null if there is none; if several have the same number, the first.
    RZFightUnitData* getFightUnitDataByFid(int fid) const;
    RZFightUnitData* getFightUnitDataByGuid(std::string_view guid) const;

protected:
    /// Stores what the announcement of a battle and its script have in common.
    template <class Response>
    void putBattle(const Response& response) {
        fightMapId = response.fightMapId;
        enemyFormation = makeFormation(response.enemyFormationID);
        allyFormation = makeFormation(response.myFormationID);
        putFightUnits(response.unitDatas);
    }

private:
    static engine::Ref<RZFormationUserData> makeFormation(int id);
    void putFightUnits(const std::vector<RZ::FightUnit>& units);
    void findPartners();

    std::map<int, RZFightUnitData*> fightUnitsByFid_;
};
