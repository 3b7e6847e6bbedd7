#pragma once

#include "Data/CardTables.h"
#include "Protocol/RaidsViewRequest.h"
#include "Socket/SentRequests.h"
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

/// The player's role with all his cards. Owned by RZUserData. Its table row is the one for the role's level.
class RZRoleUserData : public RowUserData<RZRoleUserData, RZUserUpgradeData> {
public:
    ~RZRoleUserData() override;

    std::string name;
    int level = 0;
    int exp = 0;  // `exp` and `expMax` are those of the hero
    int expMax = 0;
    int VIP = 0;

    int coin = 0;
    int unionDoller = 0;  // the paid currency
    int quantity = 0;     // training pills

    // Stamina for adventures and energy for fights against players. `actTime` and `energyTime` are the times until the
    // next point is restored.
    int act = 0;
    int actMax = 0;
    SecondsLeft actTime;
    int energy = 0;
    int energyMax = 0;
    SecondsLeft energyTime;

    int newCardCount = 0;  // cards that the player hasn't looked at yet

    int bag1 = 0;
    int bag2 = 0;
    int cardCapacity = 0;

    // the page that opens after the login: 1 the adventure map, 2 the areas, otherwise the main hub
    int mainSceneType = 0;
    /// Whether the player has a main hub. A new player first travels through the adventure, and gets the hub later.
    bool hasHome() const { return mainSceneType < 1; }
    int mapInfoID = 0;  // the adventure map that the player is on
    SecondsLeft PVPLootingTime;
    SecondsLeft PVPPatrolingTime;
    // For how many hours the team loots or patrols: 3, 6 or 9. Meaningless while the team is at home.
    int PVPLootTableTndex = 1;
    int PVPPatrolTableIndex = 1;
    SecondsLeft sweepRemainTime;  // until the next sweep is possible
    RZ::SentRequests sweepRequests{{RZ::RaidsViewRequest::code}};
    bool hasAskedForSweep = false;  // whether the game had asked for the last `sweepRemainTime`

    // How many steps of the current reincarnation are done, and how many free steps the player has left.
    int reincarnate = 0;
    int freeReincarnate = 0;

    /// Pages sort this list, and it stays sorted like that. The main hub shows the first cards of the list.
    RZ::Records<RZCardUserData> cardUserDatas;
    void sortCardsByPower() { RZ::sortInVector(cardUserDatas, &RZCardUserData::sortPowerComp); }
    void sortCardsByWounds() { RZ::sortInVector(cardUserDatas, &RZCardUserData::sortCurrentHPComp); }
    /// The cards that count towards `cardCapacity`: all but those that are only material.
    int countCards() const;

    void init() override;
    /// Stores the server's data, also in a role that already has cards. Cards that the player keeps stay the same
    /// objects.
    void putDataWithMessage(const RZ::LoadGameRoleDataResponse& response);
    /// Adds or removes cards.
    void updateDataWithMessage(const RZ::UpdateCardsResponse& response);
    /// Removes the cards with these ids.
    void loseCards(const std::vector<std::string>& guids);
    /// Replaces the card with the same id.
    void putEvolvedCard(const RZ::CardUnit& unit);
    /// Copies the hero's level and experience.
    void updateDataWithMainCard(const RZCardUserData* card);

    /// Returns false and changes nothing if the role already has a card with this id.
    bool addCardUserData(RZCardUserData* card);
    /// Null if the role has no card with this id.
    RZCardUserData* getCardUserData(std::string_view cardGuid) const { return RZ::findByGUID(cardUserDatas, cardGuid); }

    /// The hero; null before the role is loaded.
    RZCardUserData* getMainCard() const { return mainCard_.get(); }
    /// Which of the initial heroes it is, from 0.
    int getMainCardIndex() const;
    /// Ends the reincarnation for all cards.
    void clearReincarnateData();

    bool getIsAtWar() const { return isAtWar_; }
    /// `false` also resets `mapInfoID` and the counts of the stage's boxes.
    void setIsAtWar(bool isAtWar);

private:
    void updateCards(const std::vector<RZ::CardUnit>& units);
    void gainCard(const RZ::CardUnit& unit);
    void loseCard(const std::string& cardGuid);
    /// Creates a card; null if the role already has it.
    RZCardUserData* takeCard(const RZ::CardUnit& unit);

    bool isAtWar_ = false;  // on an adventure map
    engine::Ref<RZCardUserData> mainCard_;
};

namespace RZ {

/// The role of the current player. Before it has been loaded, an empty one.
RZRoleUserData& player();

}  // namespace RZ
