#pragma once

#include "Data/CardTables.h"
#include "UserData/RZBaseUserData.h"
#include "UserData/RZCardUserData.h"
#include "Utils/SecondsLeft.h"

#include <string>
#include <string_view>

namespace RZ {
struct CardUnit;
struct LoadGameRoleDataResponse;
struct UpdateCardsResponse;
}  // namespace RZ

/// The player's role, with all his cards. The player-state hub owns it. Its row is that of its level.
class RZRoleUserData : public RowUserData<RZRoleUserData, RZUserUpgradeData> {
public:
    ~RZRoleUserData() override;

    std::string name;
    int level = 0;
    int exp = 0;  // this and the next follow the hero's
    int expMax = 0;
    int VIP = 0;

    int coin = 0;
    int unionDoller = 0;  // the paid currency
    int quantity = 0;     // training pills

    // What adventures and fights against players use up. The times are those until some comes back.
    int act = 0;
    int actMax = 0;
    SecondsLeft actTime;
    int energy = 0;
    int energyMax = 0;
    SecondsLeft energyTime;

    int newCardCount = 0;  // those that the player hasn't looked at yet
    int timesLoaded = 0;   // how often his data have come on request

    int bag1 = 0;
    int bag2 = 0;
    int cardCapacity = 0;

    int mainSceneType = 0;  // what opens after the login: 1 the adventure map, 2 the area screen, else the main hub
    /// Somebody who is still on his way through the world has none.
    bool hasHome() const { return mainSceneType < 1; }
    int mapInfoID = 0;  // the adventure map it is on
    SecondsLeft PVPLootingTime;
    SecondsLeft PVPPatrolingTime;
    int PVPLootTableTndex = 1;  // this and the next: for how many hours
    int PVPPatrolTableIndex = 1;
    SecondsLeft sweepRemainTime;  // until the next sweep

    // How far the reincarnation of cards has come, and how often it still costs nothing.
    int reincarnate = 0;
    int freeReincarnate = 0;

    /// Pages sort them for good: home shows the first ones.
    RZ::Records<RZCardUserData> cardUserDatas;
    void sortCardsByPower() { RZ::sortInVector(cardUserDatas, &RZCardUserData::sortPowerComp); }
    void sortCardsByWounds() { RZ::sortInVector(cardUserDatas, &RZCardUserData::sortCurrentHPComp); }
    /// Those that need room. Drill masters have their own.
    int countCards() const;

    void init() override;
    /// Also brings up to date what the role has already. Cards that he keeps stay the same records.
    void putDataWithMessage(const RZ::LoadGameRoleDataResponse& response);
    /// Cards come or go.
    void updateDataWithMessage(const RZ::UpdateCardsResponse& response);
    /// Takes the place of the card that has its id.
    void putEvolvedCard(const RZ::CardUnit& unit);
    /// Takes over the hero's level and experience.
    void updateDataWithMainCard(const RZCardUserData* card);

    /// False, without a change, when the role has a card of this id already.
    bool addCardUserData(RZCardUserData* card);
    /// Null for none.
    RZCardUserData* getCardUserData(std::string_view cardGuid) const { return RZ::findByGUID(cardUserDatas, cardGuid); }

    /// The hero; null before there is one.
    RZCardUserData* getMainCard() const { return mainCard_.get(); }
    /// Which of the start heroes it is, from 0.
    int getMainCardIndex() const;
    /// No card takes part in a reincarnation any more.
    void clearReincarnateData();

    bool getIsAtWar() const { return isAtWar_; }
    /// Coming home also forgets the map.
    void setIsAtWar(bool isAtWar);

private:
    void updateCards(const std::vector<RZ::CardUnit>& units);
    void gainCard(const RZ::CardUnit& unit);
    void loseCard(const std::string& cardGuid);
    /// Makes a card of the record; null when the role has it already.
    RZCardUserData* takeCard(const RZ::CardUnit& unit);

    bool isAtWar_ = false;  // on an adventure map
    engine::Ref<RZCardUserData> mainCard_;
};

namespace RZ {

/// The role of the player who is logged in. Before it has come, one that reads as zero and empty.
RZRoleUserData& player();

}  // namespace RZ
