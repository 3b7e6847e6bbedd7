/*
 * Keeps the player's values and his cards in step with the server. The first load simply takes all
 * cards; a later one clears each card's `roleData` and sets it again when the server lists the
 * card, so a null `roleData` means "not confirmed yet". New cards enter the list through
 * addCardUserData, which refuses a second card with the same id. `newCardCount` is adjusted when
 * cards are gained or lost.
 */
#include "UserData/RZRoleUserData.h"

#include "Data/Ids.h"
#include "Protocol/LoadGameRoleDataResponse.h"
#include "Protocol/UpdateCardsResponse.h"
#include "engine/base/Log.h"

#include <algorithm>

namespace {

constexpr int kGains = 1;

bool countsAsNew(const RZCardUserData& card) {
    return card.isNew && !card.isDrillMaster();
}

}  // namespace

// Others, such as a team, can hold references to the cards and keep them alive longer than the
// role, so their pointers back to it must be cleared.
RZRoleUserData::~RZRoleUserData() {
    for (const auto& card : cardUserDatas) card->roleData = nullptr;
}

void RZRoleUserData::init() {
    RZBaseUserData::init();
    bind("level", level);
    bind("vip", VIP);
    bind("quantity", quantity);
    bind("exp", exp);
    bind("expmax", expMax);
    bind("act", act);
    bind("actmax", actMax);
    bind("acttime", actTime);
    bind("energy", energy);
    bind("energymax", energyMax);
    bind("energytime", energyTime);
    bind("bag1", bag1);
    bind("bag2", bag2);
    bind("cardcapacity", cardCapacity);
    bind("mainSceneType", mainSceneType);
    bind("isatwar", isAtWar_);
    bind("mapinfoid", mapInfoID);
    bind("PVPLootingTime", PVPLootingTime);
    bind("PVPPatrolingTime", PVPPatrolingTime);
}

void RZRoleUserData::putDataWithMessage(const RZ::LoadGameRoleDataResponse& response) {
    guid = response.guid;
    name = response.name;
    // The properties come first, because they contain the level, which then selects the table row
    // and with it `expMax`.
    putProperties(response.propUnits);
    if (level < 1) engine::assertFailed("Invalid Role's level, Must >0.");
    changeCfgData(level);
    expMax = getCfgdata()->getExpHero();

    // Says where the player begins. If the data are loaded again later, he may be on a stage, and must not lose his
    // home.
    if (cardUserDatas.empty() || response.mainSceneType == 0) mainSceneType = response.mainSceneType;
    // Set directly, since setIsAtWar(false) would also reset the box counts that the properties
    // have just brought.
    isAtWar_ = response.isAtWar;
    mapInfoID = response.mapInfoID;
    PVPLootingTime = response.lootingTime;
    PVPPatrolingTime = response.patrolingTime;

    if (cardUserDatas.empty()) {
        // Goes past gainCard, which would mark every card of the first load as new.
        for (const auto& unit : response.cardUnits) takeCard(unit);
    } else {
        updateCards(response.cardUnits);
    }
}

void RZRoleUserData::updateCards(const std::vector<RZ::CardUnit>& units) {
    // A message has a limited length, so the server may list more cards in the next ones. Until it has listed a card,
    // the card has no `roleData`. The cards that it never lists are removed when it sends the teams (see Teams.cpp).
    for (const auto& card : cardUserDatas) card->roleData = nullptr;
    for (const auto& unit : units) gainCard(unit);
}

// Handles three cases. An unconfirmed card with the same `resID` is updated in place, so
// references to it stay valid. One with another `resID` is replaced by a new object. A card that
// is already confirmed is left alone, because takeCard refuses its id.
void RZRoleUserData::gainCard(const RZ::CardUnit& unit) {
    RZCardUserData* known = getCardUserData(unit.guid);
    if (known && !known->roleData) {
        known->roleData = this;
        if (known->resIDC == unit.resID) return known->putDataWithUnit(unit);
        // The old object has to go first, or takeCard would refuse the new one as a duplicate.
        loseCard(unit.guid);
    }
    RZCardUserData* card = takeCard(unit);
    if (!card) return;
    card->isNew = true;
    // Counted after `isNew` is set, since countsAsNew reads that flag. Drill masters are marked as
    // new but not counted.
    if (countsAsNew(*card)) ++newCardCount;
    if (card->isMainCard) putProperties(unit.propUnits);
}

// An unknown id is ignored. `mainCard_` isn't touched, so it keeps a lost hero until takeCard
// stores the next one.
void RZRoleUserData::loseCard(const std::string& cardGuid) {
    const auto card = RZ::eraseInVector(cardUserDatas, cardGuid);
    if (!card) return;
    card->roleData = nullptr;
    if (countsAsNew(*card)) newCardCount = std::max(newCardCount - 1, 0);
}

RZCardUserData* RZRoleUserData::takeCard(const RZ::CardUnit& unit) {
    const auto card = RZCardUserData::createWithIDC(unit.resID);
    // Has to run before the card is added, because the check for duplicates needs its `guid`.
    card->putDataWithUnit(unit);
    if (!addCardUserData(card.get())) return nullptr;
    if (card->isMainCard) mainCard_ = card;
    // The pointer stays valid after the local reference is gone, since the list now holds the
    // card.
    return card.get();
}

void RZRoleUserData::updateDataWithMessage(const RZ::UpdateCardsResponse& response) {
    // Each type other than `kGains` is treated as a removal.
    if (response.updateType == kGains) {
        for (const auto& unit : response.addCardUnits) gainCard(unit);
    } else {
        loseCards(response.deleteCardUIDs);
    }
}

void RZRoleUserData::loseCards(const std::vector<std::string>& guids) {
    for (const std::string& guid : guids) loseCard(guid);
}

// Uses takeCard rather than gainCard, so the evolved card isn't marked as new here. If it is the
// hero, `mainCard_` moves to the new object, and the role's level and experience follow.
void RZRoleUserData::putEvolvedCard(const RZ::CardUnit& unit) {
    loseCard(unit.guid);
    const RZCardUserData* card = takeCard(unit);
    if (card && card->isMainCard) updateDataWithMainCard(card);
}

void RZRoleUserData::updateDataWithMainCard(const RZCardUserData* card) {
    if (!card) return;
    level = card->level;
    exp = card->exp;
    expMax = card->expMax;
}

bool RZRoleUserData::addCardUserData(RZCardUserData* card) {
    if (getCardUserData(card->guid)) {
        engine::log("添加一张重复卡牌 %s", card->guid.c_str());
        return false;
    }
    card->expMax = std::max(card->expMax, 1);  // progress bars divide by it
    card->roleData = this;
    cardUserDatas.push_back(card);
    return true;
}

int RZRoleUserData::countCards() const {
    return static_cast<int>(
        std::ranges::count_if(cardUserDatas, [](const auto& card) { return !card->isDrillMaster(); }));
}

// The hero with id `Card::FirstHero` + 2 gives 2. Lower ids give 0, and so does a role without a
// hero.
int RZRoleUserData::getMainCardIndex() const {
    return mainCard_ ? std::max(mainCard_->resIDC, Card::FirstHero) - Card::FirstHero : 0;
}

void RZRoleUserData::clearReincarnateData() {
    for (const auto& card : cardUserDatas) {
        card->isReincarnate = card->isReincarnateEnd = false;
        // If this count weren't reset, the next message about the card would set `isReincarnate` to true again.
        card->reincarnate = 0;
    }
}

// Going to war leaves `mapInfoID` and the box counts as they are.
void RZRoleUserData::setIsAtWar(bool isAtWar) {
    isAtWar_ = isAtWar;
    if (!isAtWar) mapInfoID = bag1 = bag2 = 0;
}
