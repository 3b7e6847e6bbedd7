#pragma once

#include "Fight/script/RZFightUnitData.h"
#include "Protocol/ReadyToFightResponse.h"
#include "UserData/RZFormationUserData.h"

#include <map>
#include <string>

/// A battle that is about to start: where it is, and who meets there. It owns the fighters.
class RZFightReadyUserData : public RowUserData<RZFightReadyUserData, RZBaseData> {
public:
    int fightMapId = 0;                               // 0 or less for the stage that the player has chosen last
    engine::Ref<RZFormationUserData> enemyFormation;  // null for none
    engine::Ref<RZFormationUserData> allyFormation;   // null for none
    RZ::Records<RZFightUnitData> allyFightUnits;
    RZ::Records<RZFightUnitData> enemyFightUnits;
    std::string enemyName;
    int ownFightPower = 0;
    int enemyFightPower = 0;
    bool isOver = false;  // and the server knows: it may announce the next one

    void putDataWithMessage(const RZ::ReadyToFightResponse& response);
    /// The server means this one. It may say so twice.
    bool isAnnouncedBy(const RZ::ReadyToFightResponse& response) const;

    /// By its number in the script. Null for a number that nobody has; of two with the same one, the first.
    RZFightUnitData* getFightUnitDataByFid(int fid) const;
    RZFightUnitData* getFightUnitDataByGuid(std::string_view guid) const;

protected:
    /// What the announcement of a battle and its script have in common.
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
