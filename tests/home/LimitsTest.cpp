/*
 * Sends the game messages full of INT32_MAX and then of INT32_MIN, and opens page after page on
 * the resulting data. The player, the cards and the bag are changed first, so that the pages have
 * to cope with the extreme numbers as they load. Some answers are delivered only after their page
 * has opened, to reach the code that updates a visible page. Besides the explicit checks, the test
 * shows that the pages open at all.
 */
#include "Data/Ids.h"
#include "Protocol/LoadGameNoticeDataResponse.h"
#include "Protocol/ServantViewResponse.h"
#include "Protocol/UpdateCardPropResponse.h"
#include "Protocol/UpdateCardsResponse.h"
#include "Protocol/UpdateContainerItemResponse.h"
#include "Protocol/UpdateNoticeItemResponse.h"
#include "Protocol/UpdateRolePropResponse.h"
#include "Protocol/UpdateWarehouseItemResponse.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Utils/Numbers.h"
#include "Views/arena/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/forge/Openers.h"
#include "Views/home/Openers.h"
#include "Views/map/Openers.h"
#include "Views/shop/Openers.h"
#include "tests/support/Hear.h"
#include "tests/support/PlayerTest.h"

namespace {

// Works for each list whose units have a name and a value. It appends, so repeated calls add to
// the same message.
template <class Units>
void setAll(Units& units, std::initializer_list<const char*> names, int value) {
    for (const char* name : names) units.push_back({.name = name, .value = value});
}

/// Tests messages with the largest and smallest numbers that the game accepts, and a card whose kind isn't in the
/// tables.
class Limits : public PlayerTest {};

TEST_F(Limits, ExtremeNumbersBreakNoPage) {
    // Both limits run in one test, so the second pass also meets the cards that the first has
    // added.
    for (const int limit : {INT32_MAX, INT32_MIN}) {
        SCOPED_TRACE(limit);
        RZ::UpdateRolePropResponse role;
        setAll(role.propUnits, {"level", "vip", "coin", "unionDoller", "exp", "act", "acttime", "energy", "energytime"},
               limit);
        setAll(role.propUnits, {"noticeNumber", "itemNumber"}, limit);
        // ~ turns INT32_MAX into INT32_MIN and back, so a value and its maximum lie at opposite
        // ends: exp 2147483647 meets expmax -2147483648. A minus sign would overflow for
        // INT32_MIN.
        setAll(role.propUnits, {"expmax", "actmax", "energymax", "cardcapacity"}, ~limit);
        hear(role);
        RZ::UpdateNoticeItemResponse letter;
        // Adds one unit that holds nothing but default values.
        letter.addNoticeUnits.resize(1);
        hear(letter);
        RZ::UpdateWarehouseItemResponse ware;
        ware.addItemUnits.resize(1);
        hear(ware);

        RZ::UpdateCardsResponse cards;
        cards.updateType = 1;
        for (const int kind : {7, 12011017}) {
            // The limit is part of the guid, so the passes don't share cards: kind 7 gives
            // "72147483647" and then "7-2147483648".
            cards.addCardUnits.push_back({.guid = std::to_string(kind) + std::to_string(limit), .resID = kind});
            setAll(cards.addCardUnits.back().propUnits,
                   {"rank", "rankmax", "level", "quality", "exp", "hp", "attack", "attackpy", "combatpower"}, limit);
            setAll(cards.addCardUnits.back().propUnits, {"levelmax", "expmax", "hpmax", "cost"}, ~limit);
        }
        // A gem whose kind isn't in the tables.
        cards.addCardUnits.back().gemUnits.push_back({.gemID = limit, .count = 1});
        hear(cards);
        // The cards that the player had before get the limits too.
        for (const auto& card : RZ::player().cardUserDatas) {
            RZ::UpdateCardPropResponse change;
            change.guid = card->guid;
            setAll(change.propUnits, {"hp", "attack", "combatpower"}, limit);
            hear(change);
        }

        for (const auto& item : RZ::bag().getItemDatas()) {
            RZ::UpdateContainerItemResponse change;
            change.addItemUnit = {.guid = item->guid, .cfgID = item->resIDC, .count = limit};
            hear(change);
        }
        // These functions share one signature, so their addresses fit into one list.
        for (const auto create : {LoadingMainData::create, LoadingShopData::create, LoadingVipShowData::create,
                                  LoadingImageData::create, LoadingRecruitData::create, LoadingPatrolData::create,
                                  LoadingRankListData::create, LoadingItemData::create}) {
            open(create());
        }
        // The team's power must end at kLargestNumber, with the sign of the limit.
        EXPECT_EQ(RZ::teams().getQueue(1)->getCombatPower(), limit > 0 ? kLargestNumber : -kLargestNumber);
        RZ::LoadGameNoticeDataResponse mail;
        mail.noticeUnits.push_back({.guid = "letter", .noticetype = limit, .itemType = 2, .itemCount = limit});
        open(LoadingNoticeData::create());
        // The letter arrives while the mail page is already open.
        RZ::deliver(mail);
        open(LoadingPrepareData::create(PrepareTypeEnum::Loot));
        open(LoadingFriendData::create());
        open(LoadingTeamData::create());
        for (const auto mode : {kCardMakeEat, kCardMakeEvolve, kCardMakeSell}) open(LoadingCardMakeData::create(mode));
        for (const auto& unit : cards.addCardUnits) {
            const engine::Ref<RZCardUserData> card = RZ::player().getCardUserData(unit.guid);
            ASSERT_TRUE(card);
            openAlone(LoadingCardData::create(card));
            // The first slot must exist on both cards, though only the second card got a gem in
            // the message.
            EXPECT_TRUE(card->getGemUnitByIndex(0));
        }
        const engine::Ref<RZCardUserData> hero = RZ::player().getMainCard();
        openAlone(LoadingRetinueLayerData::create(hero));
        RZ::ServantViewResponse servants;
        // The answer has to name the hero whose page is open.
        servants.cardId = hero->guid;
        servants.servantUnits.push_back({.resId = limit, .isOpen = true});
        RZ::deliver(servants);
        run(5);
        openAlone(LoadingUseItemData::create(RZ::bag().getItemUserDataById(Item::Beer)));
    }
}

}  // namespace
