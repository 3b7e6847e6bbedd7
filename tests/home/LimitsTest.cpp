#include "Protocol/UpdateCardsResponse.h"
#include "Protocol/UpdateRolePropResponse.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Numbers.h"
#include "Views/arena/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/forge/Openers.h"
#include "Views/home/Openers.h"
#include "Views/shop/Openers.h"
#include "tests/start/PlayerTest.h"
#include "tests/support/Hear.h"

namespace {

template <class Units>
void setAll(Units& units, std::initializer_list<const char*> names, int value) {
    for (const char* name : names) units.push_back({.name = name, .value = value});
}

/// A player of whom the server says the worst that gets through, with a card of a kind that the tables don't know.
class Limits : public PlayerTest {};

TEST_F(Limits, LeaveEachPageStanding) {
    for (const int limit : {kLargestNumber, -kLargestNumber}) {
        SCOPED_TRACE(limit);
        RZ::UpdateRolePropResponse role;
        setAll(role.propUnits, {"level", "vip", "coin", "unionDoller", "exp", "act", "acttime", "energy", "energytime"},
               limit);
        setAll(role.propUnits, {"expmax", "actmax", "energymax", "cardcapacity"}, -limit);
        hear(role);

        RZ::UpdateCardsResponse cards;
        cards.updateType = 1;
        for (const int kind : {7, 12011017}) {
            cards.addCardUnits.push_back({.guid = std::to_string(kind) + std::to_string(limit), .resID = kind});
            setAll(cards.addCardUnits.back().propUnits,
                   {"rank", "rankmax", "level", "quality", "exp", "hp", "attack", "attackpy", "combatpower"}, limit);
            setAll(cards.addCardUnits.back().propUnits, {"levelmax", "expmax", "hpmax", "cost"}, -limit);
        }
        hear(cards);

        for (const auto create :
             {LoadingMainData::create, LoadingShopData::create, LoadingVipShowData::create, LoadingImageData::create,
              LoadingRecruitData::create, LoadingPatrolData::create, LoadingRankListData::create}) {
            open(create());
        }
        open(LoadingFriendData::create());
        open(LoadingTeamData::create());
        for (const auto mode : {kCardMakeEat, kCardMakeEvolve, kCardMakeSell}) open(LoadingCardMakeData::create(mode));
        for (const auto& unit : cards.addCardUnits) {
            const engine::Ref<RZCardUserData> card = RZ::player().getCardUserData(unit.guid);
            ASSERT_TRUE(card);
            openAlone(LoadingCardData::create(card));
        }
    }
}

}  // namespace
