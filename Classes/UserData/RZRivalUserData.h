#pragma once

#include <string>
#include "UserData/RZCardUserData.h"

namespace RZ {
struct FightAgainstUnit;
}

/// Another player, to fight against.
class RZRivalUserData : public RowUserData<RZRivalUserData, RZBaseData> {
public:
    engine::Ref<RZCardUserData> cardData;  // the player's picture
    std::string name;
    int level = 0;
    int rank = 0;  // 0 for none
    int score = 0;
    int combatPower = 0;
    std::string avengeId;  // goes back to the server with the choice
    RZ::Records<RZCardUserData> cardUserDatas;

    int getResourceID() const { return cardData ? cardData->resIDC : 0; }

    void putDataWithUnit(const RZ::FightAgainstUnit& unit);
};
