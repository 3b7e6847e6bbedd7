#pragma once

#include <string>
#include "UserData/RZCardUserData.h"

namespace RZ {
struct FightAgainstUnit;
}

/// Another player, as a rival in a fight.
class RZRivalUserData : public RowUserData<RZRivalUserData, RZBaseData> {
public:
    engine::Ref<RZCardUserData> cardData;  // the card that is shown as the player's portrait
    std::string name;
    int level = 0;
    int rank = 0;  // 0 for none
    int score = 0;
    int combatPower = 0;
    // identifies a revenge; the game sends it back to the server when the player chooses this rival
    std::string avengeId;
    RZ::Records<RZCardUserData> cardUserDatas;

    /// An invented rival, to show a page without a server. Each number gives another one. No screen uses it yet, only
    /// the developers' gallery in `tests/gallery/`.
    static engine::Ref<RZRivalUserData> createSample(int number);

    int getResourceID() const { return cardData ? cardData->resIDC : 0; }

    void putDataWithUnit(const RZ::FightAgainstUnit& unit);
};
