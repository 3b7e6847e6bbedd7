/*
 * Runs the practice server inside the test process and checks what it answers to the game's
 * requests. A request object becomes a frame, the session answers it at once, and each frame that
 * comes back is parsed, added by name to a shared text and compared with the expected list; many
 * tests also read or change the player's state directly. Each test gets a fresh world and session,
 * so nothing carries over between tests, but the steps within a test build on each other. The
 * tests about times of day use a second fixture whose clock moves only when the test says so.
 */
#include "Protocol/ActivityStatusRequest.h"
#include "Protocol/ArrivedAtTheLocationRequest.h"
#include "Protocol/AutoSortCardsRequest.h"
#include "Protocol/AwardUnit.h"
#include "Protocol/CaptureCardsRequest.h"
#include "Protocol/ChangeCardPositionRequest.h"
#include "Protocol/ChangeFightCardPositionRequest.h"
#include "Protocol/CheckQueueRequest.h"
#include "Protocol/ChoosePVPTargetRequest.h"
#include "Protocol/ContinueLoginAwardRecRequest.h"
#include "Protocol/CreateRoleRequest.h"
#include "Protocol/DrawCardRequest.h"
#include "Protocol/DrawableCardListRequest.h"
#include "Protocol/EatChickenRequest.h"
#include "Protocol/EatChickenViewRequest.h"
#include "Protocol/EatExpRequest.h"
#include "Protocol/EmpowerRequest.h"
#include "Protocol/EndFightRequest.h"
#include "Protocol/EvolveRequest.h"
#include "Protocol/ExchangeItemRequest.h"
#include "Protocol/GiftExchangeRequest.h"
#include "Protocol/GollumAwardRecRequest.h"
#include "Protocol/ItemFragmentsRequest.h"
#include "Protocol/LeaveZoneSceneRequest.h"
#include "Protocol/LevelAwardRecieveRequest.h"
#include "Protocol/LevelAwardViewRequest.h"
#include "Protocol/LoadAllianceRankRequest.h"
#include "Protocol/LoadCardImagesRequest.h"
#include "Protocol/LoadGameFragmentsDataRequest.h"
#include "Protocol/LoadGameNoticeDataRequest.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameWarehouseDataRequest.h"
#include "Protocol/LoadPayListRequest.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/LockBoxAwardRecRequest.h"
#include "Protocol/LoginAwardRecieveRequest.h"
#include "Protocol/LoginAwardViewRequest.h"
#include "Protocol/LoginServerRequest.h"
#include "Protocol/MysteryShopBuyRequest.h"
#include "Protocol/MysteryShopReflashRequest.h"
#include "Protocol/MysteryShopRemainTimeRequest.h"
#include "Protocol/MysteryShopViewRequest.h"
#include "Protocol/OnlineAwardRecieveRequest.h"
#include "Protocol/OnlineAwardViewRequest.h"
#include "Protocol/PVPAvengeRequest.h"
#include "Protocol/PVPReplayRequest.h"
#include "Protocol/PurchaseItemRequest.h"
#include "Protocol/ReadGameNoticeDataRequest.h"
#include "Protocol/ReadMissionDataRequest.h"
#include "Protocol/ReadyAllianceRankRequest.h"
#include "Protocol/ReciveAwardRequest.h"
#include "Protocol/ReincarnateRequest.h"
#include "Protocol/ResultResponse.h"
#include "Protocol/SellCardsRequest.h"
#include "Protocol/ServantAddOrUpdateRequest.h"
#include "Protocol/SetUpViewRequest.h"
#include "Protocol/StartLootRequest.h"
#include "Protocol/StartToFightRequest.h"
#include "Protocol/StartToPVERequest.h"
#include "Protocol/SwitchDefaultQueueRequest.h"
#include "Protocol/SwitchFormationRequest.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "Protocol/SynchroGameRoleRequest.h"
#include "Protocol/TakeOutNoticeItemRequest.h"
#include "Protocol/TakeOutWarehouseItemRequest.h"
#include "Protocol/UseItemRequest.h"
#include "Protocol/WatchTeamRequest.h"
#include "Protocol/WorldBossAwardRecRequest.h"
#include "Socket/RZClientRequest.h"
#include "engine/files/PropertyList.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Supplies.h"
#include "sample/server/world/Cards.h"
#include "tests/support/RecordedLogin.h"

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <utility>

namespace {

using practice::Player;

/// Passes the game's requests directly to the practice server and reads its answers, without a connection.
class PracticeAnswers : public testing::Test {
protected:
    PracticeAnswers() {
        // The login has to be set before the next line, which dereferences it to find the player.
        // Tests that log in again later take their pass from this same login.
        session.login = practice::Login{practice::World::readyAccount, world.realms.front().id};
        session.enter(*world.findPlayer(*session.login));
    }

    /// Sends a request. Returns the class names of the answers without "Response". A "!" behind a name means that the
    /// server has refused the request.
    std::string ask(const RZ::RZClientRequest& request) { return ask(session, request); }
    // The text is cleared first, so the result holds only what was sent during this call. The
    // frames arrive through the session's own callback while `answer` runs. A session whose
    // callback doesn't call `hear` therefore yields an empty text. `reason` isn't cleared: after a
    // request without an answer it still has the value of an earlier message.
    std::string ask(practice::Session& phone, const RZ::RZClientRequest& request) {
        heard.clear();
        const RZ::RZSocketBuffer frame = request.toMessage();
        // The session expects the message without the first two bytes of the frame, as does `hear`
        // in the other direction. The view points into `frame`, so the frame must outlive this
        // call.
        phone.answer(std::string_view(frame.bodyData(), frame.size()).substr(2));
        // The text after `<<` is evaluated only if the check fails, so `back()` isn't called on an
        // empty list. Complaints are not cleared here, so one complaint also fails each later
        // `ask` of the same test.
        EXPECT_TRUE(world.complaints.empty()) << world.complaints.back();
        return heard;
    }

    /// Reads an answer as the game does, and checks that no byte is left.
    void hear(const std::string& frame) {
        // The table is read once, at the first message, and then shared by all tests of the
        // process. It leads from a message's number to its class name.
        static const engine::Value names = engine::readPropertyList(SAMPLE_WORLD "/socket/message.plist");
        RZ::RZSocketBuffer buffer(std::string_view(frame).substr(2));
        // Reading the number also moves the buffer to the first field, which is where the response
        // has to start.
        std::string name = names[std::to_string(buffer.readInt())].asText();
        const std::unique_ptr<UObject> made(UObject::CreateObject(name));
        auto* response = dynamic_cast<RZ::RZServerResponse*>(made.get());
        // ASSERT leaves only this function, which is why `hear` returns void. The test itself runs
        // on, and the message is missing from `heard`.
        ASSERT_TRUE(response) << name;
        RZ::FieldReader in(buffer);
        response->fields(in);
        // Both checks are needed: a response that reads too much fails in the first, and one that
        // stops too early fails in the second.
        EXPECT_FALSE(buffer.hasFailed()) << name;
        EXPECT_EQ(buffer.position(), buffer.size()) << name;

        // Cuts the last eight characters without looking at them, so "LoadGameZoneDataResponse"
        // becomes "LoadGameZoneData". The class names in the table must end in "Response" for this
        // to give a sensible name.
        name.resize(name.size() - std::string_view("Response").size());
        const auto* result = dynamic_cast<RZ::ResultResponse*>(response);
        // Only answers derived from ResultResponse can carry the "!"; other messages have no
        // notion of success and are listed plainly.
        heard += (heard.empty() ? "" : " ") + name + (result && !result->isSuccess ? "!" : "");
        // Each message overwrites the last reason. If a refusal is followed by further messages,
        // its "!" stays in `heard`, but its id is gone.
        reason = result ? result->errorUnit.errorID : 0;
    }

    Player& player() { return session.player(); }
    // The tests know items by number, but requests name them by guid, so the guid is looked up in
    // the player's stock. `stack` returns a reference to the live entry; tests also write to its
    // count to make the player rich or poor.
    std::string guidOf(int item) { return player().stack(item).guid; }
    int count(int item) { return player().stack(item).count; }

    // Frames are appended whenever the session sends something, also outside `ask`, for example
    // when a test calls `practice::give` or `practice::change`. Such a test has to clear the text
    // itself if older messages would disturb the comparison.
    std::string heard;
    int reason = 0;  // id of the reason if the last message was a refusal; otherwise 0
    // Must stay above `session`, which is built from it. Members are destroyed in reverse order,
    // so the session also goes before the world that it refers to.
    practice::World world{SAMPLE_WORLD};
    practice::Session session{world, [this](const std::string& frame) { hear(frame); }};
};

TEST_F(PracticeAnswers, ALoginSendsThePlayersDataInOrder) {
    const std::vector<std::string> frames = recordLogin(SAMPLE_WORLD);
    // The recorded frames go straight to `hear`, and nothing clears the text before. The exact
    // comparison therefore also requires that the fixture's own `enter` has sent nothing.
    for (const std::string& frame : frames) hear(frame);
    EXPECT_EQ(heard,
              "LoginServer LoadGameZoneData LoadGameRoleData LoadGameContainerData LoadAllFormationSet LoadMissionData "
              "LoadEnbaledFunctions Announce ContinueLoginAwardView LoadGameQueueData");
    // A second recording must be equal byte for byte, so nothing in a recorded login may depend on
    // the current time or on chance.
    EXPECT_EQ(recordLogin(SAMPLE_WORLD), frames);
}

TEST_F(PracticeAnswers, EachRequestIsAnsweredWithTheRightMessages) {
    // These are copies, because the requests below rearrange the team that they are taken from.
    const std::string team = player().teams[0].guid, main = player().mainCard().guid, other = player().cards[18].guid;
    // The cases run from top to bottom on one player and depend on this order: item 30013401 works
    // the first time and is refused the second time. The item guids are looked up while the table
    // is built, before the first request is sent. An empty text means that the server stays
    // silent, which is different from a refusal with "!".
    const std::pair<RZ::RZClientRequest, std::string> cases[] = {
        {RZ::SwitchGameZoneDataRequest(), "LoadGameZoneData"},
        {RZ::SynchroGameRoleRequest{.tag = 14}, "UpdateNumbericValue"},
        {RZ::ReadMissionDataRequest(), ""},
        {RZ::LoginAwardViewRequest(), "LoginAwardView"},
        {RZ::OnlineAwardViewRequest(), "OnlineAwardView"},
        {RZ::LevelAwardViewRequest(), "LevelAwardView"},
        {RZ::ContinueLoginAwardRecRequest{.turnedCard = "3#"}, "ContinueLoginAwardRec UpdateCards"},
        {RZ::LoadGameWarehouseDataRequest(), "LoadGameWarehouseData"},
        {RZ::LoadGameFragmentsDataRequest(), "LoadGameFragmentsData"},
        {RZ::ItemFragmentsRequest{.itemGuid = guidOf(30018001)}, "UpdateContainerItem UpdateCards ItemFragmentsData"},
        {RZ::ItemFragmentsRequest{.itemGuid = guidOf(30018002)}, "ItemFragmentsData!"},
        {RZ::LockBoxAwardRecRequest{.itemGuid = guidOf(30015003)},
         "UpdateContainerItem LockBoxAwardRec UpdateRoleProp UpdateContainerItem"},
        {RZ::UseItemRequest{.itemGuid = guidOf(30013101), .targetGuids = {main}},
         "UpdateContainerItem UpdateCardProp UseItem"},
        {RZ::UseItemRequest{.itemGuid = guidOf(30015101)}, "UseItem!"},
        {RZ::UseItemRequest{.itemGuid = guidOf(30016001)}, "UseItem!"},
        {RZ::UseItemRequest{.itemGuid = guidOf(30013401)}, "UpdateContainerItem UpdateCardProp UpdateCardProp UseItem"},
        // The server refuses the next two requests: no fighter is defeated any more, and all challenges are still left.
        {RZ::UseItemRequest{.itemGuid = guidOf(30013401)}, "UseItem!"},
        {RZ::UseItemRequest{.itemGuid = guidOf(30013501)}, "UseItem!"},
        {RZ::LoadGameNoticeDataRequest(), "LoadGameNoticeData"},
        {RZ::ReadGameNoticeDataRequest{.noticetype = 1}, ""},
        {RZ::LoadShopListRequest(), "LoadShopList"},
        {RZ::MysteryShopViewRequest(), "MysteryShopView"},
        {RZ::MysteryShopReflashRequest(), "MysteryShopReflash"},
        {RZ::MysteryShopRemainTimeRequest(), "MysteryShopRemainTime"},
        {RZ::MysteryShopBuyRequest{.uid = 99}, "MysteryShopBuy!"},
        {RZ::LoadPayListRequest(), "LoadPayList"},
        {RZ::ChangeCardPositionRequest{.queueUID = team, .cardGuid = other, .toPositionIndex = 2}, "UpdateQueueData"},
        {RZ::ChangeCardPositionRequest{.queueUID = team, .cardGuid = main, .toPositionIndex = 2}, "UpdateQueueData!"},
        {RZ::AutoSortCardsRequest{.queueUID = team}, "UpdateQueueData"},
        {RZ::SwitchFormationRequest{.queueUID = team, .formationID = 14010003}, "SwitchFormation"},
        {RZ::SwitchFormationRequest{.queueUID = team, .formationID = 1}, "SwitchFormation!"},
        {RZ::SwitchDefaultQueueRequest{.queueUID = team}, "SwitchDefaultQueue"},
        {RZ::CheckQueueRequest{.fightType = 1}, "CheckQueueResult"},
        {RZ::DrawableCardListRequest(), "DrawableCardList"},
        {RZ::LoadCardImagesRequest(), "LoadCardImagesResult"},
        {RZ::SellCardsRequest{.cardGuids = {main}}, "SellCardsResult!"},
        {RZ::ActivityStatusRequest(), "ActivityStatus"},
        {RZ::EatChickenViewRequest(), "EatChickenView"},
        {RZ::SetUpViewRequest(), "SetUpView"},
        {RZ::GiftExchangeRequest{.giftCode = "open"}, "GiftExchange!"}};
    for (const auto& [request, answers] : cases) EXPECT_EQ(ask(request), answers);
}

TEST_F(PracticeAnswers, AnAwardIsGivenOnceAndNotBeforeItsTime) {
    const int before = count(practice::item::coin);
    EXPECT_EQ(ask(RZ::LoginAwardRecieveRequest{.loginDays = 4}),
              "LoginAwardRecieve UpdateContainerItem UpdateRoleProp");
    EXPECT_EQ(count(practice::item::coin), before + 5000);
    // The player is on his fourth login day. The award for day 4 is refused because it has just
    // been taken, the one for day 5 because that day hasn't come yet.
    EXPECT_EQ(ask(RZ::LoginAwardRecieveRequest{.loginDays = 4}), "LoginAwardRecieve!");
    EXPECT_EQ(ask(RZ::LoginAwardRecieveRequest{.loginDays = 5}), "LoginAwardRecieve!");
    EXPECT_EQ(ask(RZ::LevelAwardRecieveRequest{.type = 5}), "LevelAwardRecieve!");
    EXPECT_EQ(ask(RZ::OnlineAwardRecieveRequest{.onlineType = 1}),
              "OnlineAwardRecieve UpdateRoleProp UpdateContainerItem UpdateRoleProp");
    EXPECT_EQ(ask(RZ::OnlineAwardRecieveRequest{.onlineType = 2}), "OnlineAwardRecieve!");
    // Only the two accepted requests may have paid: 5000 coins for the login and 500 for the
    // online time. The refused ones in between add nothing.
    EXPECT_EQ(count(practice::item::coin), before + 5500);
}

TEST_F(PracticeAnswers, EachPurchaseIsPaidFor) {
    player().missions.clear();  // one of the missions counts purchases, so the server would send a further message
    const int price = 20, ale = 30013201, had = count(ale), rich = count(practice::item::allianceCoin);
    EXPECT_EQ(ask(RZ::PurchaseItemRequest{.shopId = 30020003, .count = 2}),
              "UpdateRoleProp UpdateContainerItem PurchaseItem");
    EXPECT_EQ(count(ale), had + 2);
    // Two pieces at 20 each cost 40 alliance coins.
    EXPECT_EQ(count(practice::item::allianceCoin), rich - 2 * price);
    EXPECT_EQ(ask(RZ::PurchaseItemRequest{.shopId = 30020003, .count = 9}), "PurchaseItem!");
    // Leaves 19 coins, one less than a single piece costs, to test the exact limit. The stock of
    // ale afterwards must still be two above the start, so neither refused purchase has delivered
    // anything.
    player().stack(practice::item::allianceCoin).count = price - 1;
    EXPECT_EQ(ask(RZ::PurchaseItemRequest{.shopId = 30020003, .count = 1}), "PurchaseItem!");
    EXPECT_EQ(count(ale), had + 2);
}

TEST_F(PracticeAnswers, RecruitedCardsAreAddedAndSoldCardsLeaveTheirTeam) {
    const std::size_t before = player().cards.size();
    EXPECT_EQ(ask(RZ::DrawCardRequest{.drawType = 1, .drawCount = 3}),
              "UpdateContainerItem UpdateCards DrawCardResult");
    EXPECT_EQ(player().cards.size(), before + 3);
    // The three draws before have used up what this kind of draw costs, so even a single further
    // one is refused for lack of items.
    EXPECT_EQ(ask(RZ::DrawCardRequest{.drawType = 1, .drawCount = 1}), "DrawCardResult!");
    EXPECT_EQ(reason, practice::tip::tooFewItems);
    // Sets the purse directly, so the result doesn't depend on how rich the account is. 99 coins
    // are too few for one draw of kind 3, which is paid with alliance coins and not with items.
    player().stack(practice::item::allianceCoin).count = 99;
    EXPECT_EQ(ask(RZ::DrawCardRequest{.drawType = 3, .drawCount = 1}), "DrawCardResult!");
    EXPECT_EQ(reason, practice::tip::tooFewAllianceCoins);

    // A copy is needed: the sale empties this place, and a reference would then read an empty
    // text.
    const std::string fighter = player().teams[0].cards[1];
    EXPECT_EQ(ask(RZ::SellCardsRequest{.cardGuids = {fighter}}), "UpdateCards UpdateRoleProp SellCardsResult");
    // Three cards were recruited and one was sold, which leaves two more than at the start. The
    // sold card's place in the team stays empty; the others don't move up.
    EXPECT_EQ(player().cards.size(), before + 2);
    EXPECT_EQ(player().teams[0].cards[1], "");
}

/// While a team is on a map, looting or on patrol, its cards can't leave it or be used up, and no card can join it.
TEST_F(PracticeAnswers, CardsCantLeaveATeamThatIsAway) {
    auto& teams = player().teams;
    // Gives the third team exactly two cards, so that `cards[1]` below is a real card in this team
    // too.
    teams[2].cards = {player().cards[3].guid, player().cards[5].guid};
    const practice::Errand out{1, practice::Clock::now() + std::chrono::hours(3)};
    // One way for each team, in the order of the teams: a journey takes the first team away,
    // looting the second and a patrol the third. A fourth team would need its own entry here,
    // because the loop runs over the teams and uses the same index.
    const std::function<void()> ways[] = {[&] { player().journey = practice::Journey{.stage = 22010101}; },
                                          [&] { player().loot = out; }, [&] { player().patrol = out; }};
    for (std::size_t i = 0; i < teams.size(); ++i) {
        SCOPED_TRACE(i);
        // Brings back the team of the previous round. Otherwise two teams would be away, and a
        // refusal could come from the wrong one.
        player().journey.reset();
        player().loot = player().patrol = {};
        ways[i]();
        // `other` is the next team in a circle (0 to 1, 1 to 2, 2 to 0), and it is at home in this
        // round. This tests that a card can't be moved from the absent team into one that is
        // present.
        const std::string team = teams[i].guid, other = teams[(i + 1) % 3].guid;
        const std::string card = teams[i].cards[1], idle = player().cards[1].guid;
        // Built anew in each round, because the guids depend on the team. The requests cover both
        // directions: the first ones use up or move a card of the absent team, and one puts the
        // idle card into it. The last two would rearrange the team as a whole. A rebirth always
        // names eight places, and "1000" fills those without a card.
        const RZ::RZClientRequest requests[] = {
            RZ::SellCardsRequest{.cardGuids = {card}},
            RZ::EatExpRequest{.baseCard = idle, .cardGuids = {card}},
            RZ::EvolveRequest{.baseCard = idle, .materialCard = card},
            RZ::ReincarnateRequest{.cardGuids = {card, idle, "1000", "1000", "1000", "1000", "1000", "1000"}},
            RZ::ServantAddOrUpdateRequest{.cardGuid = player().cards[2].guid, .positionID = 1, .servantCardGuid = card},
            RZ::ChangeCardPositionRequest{.queueUID = other, .cardGuid = card, .toPositionIndex = 5},
            RZ::ChangeCardPositionRequest{.queueUID = team, .fromPositionIndex = 2, .cardGuid = card},
            RZ::ChangeCardPositionRequest{.queueUID = team, .cardGuid = idle, .toPositionIndex = 5},
            RZ::AutoSortCardsRequest{.queueUID = team},
            RZ::SwitchFormationRequest{.queueUID = team, .formationID = 14010003}};
        player().cards[2].servants[0].level = 1;
        for (const RZ::RZClientRequest& request : requests) {
            ask(request);
            // The reason is checked as well as the refusal, since a request could also be refused
            // for a different cause and hide a missing rule. As all ten are refused, none of them
            // changes what the next one finds.
            EXPECT_TRUE(heard.ends_with("!") && reason == practice::tip::cardAway) << heard << ' ' << reason;
        }
    }
}

TEST_F(PracticeAnswers, AnAutomaticTeamHasEachHeroOnceAndThePlayersOwnHero) {
    const std::string main = player().mainCard().guid;
    practice::Team& patrol = player().teams[2];
    patrol.formation = 14010002;
    ask(RZ::AutoSortCardsRequest{.queueUID = patrol.guid});
    EXPECT_TRUE(patrol.contains(main));
    // Cards with the same "Feed" value count as the same hero here. The multiset counts cards and
    // the set made from it counts different heroes, so both must be six: six cards, and no hero
    // twice.
    std::multiset<int> lines;
    for (const practice::Card& card : player().cards) {
        if (patrol.contains(card.guid)) lines.insert(world.tables.number("CardPropInfo", card.id, "Feed"));
    }
    EXPECT_EQ(std::set(lines.begin(), lines.end()).size(), 6u) << "the team doesn't have six different heroes";
    EXPECT_EQ(lines.size(), 6u);

    // The player's own hero may belong to several teams. Now the first team sets out with him.
    // Sorting the patrol team must keep him because he is already in it, but once the team has
    // been emptied, he would have to join it anew, and that is refused while he is away.
    player().journey = practice::Journey{.stage = 22010101};
    ask(RZ::AutoSortCardsRequest{.queueUID = patrol.guid});
    EXPECT_TRUE(patrol.contains(main)) << "the hero lost his place while he was away with another team";
    patrol.cards = {};
    ask(RZ::AutoSortCardsRequest{.queueUID = patrol.guid});
    EXPECT_FALSE(patrol.contains(main));
}

TEST_F(PracticeAnswers, ASmallerFormationMovesCardsToOtherPlacesOrOutOfTheTeam) {
    practice::Team& team = player().teams[0];
    const practice::Places before = team.cards;
    // Makes a gap within the three places that the smaller formation keeps. The card from place 3
    // moves into this gap, and the card from place 4 finds no room and leaves the team.
    team.cards[1] = "";
    EXPECT_EQ(ask(RZ::SwitchFormationRequest{.queueUID = team.guid, .formationID = 14010001}),
              "SwitchFormation UpdateQueueData");
    EXPECT_EQ(team.cards, (practice::Places{before[0], before[3], before[2]}));
    // Kept in a variable because the same change is made twice: first the missing card may return,
    // later it may not.
    const RZ::RZClientRequest larger = RZ::SwitchFormationRequest{.queueUID = team.guid, .formationID = 14010002};
    EXPECT_EQ(ask(larger), "SwitchFormation UpdateQueueData");
    EXPECT_EQ(team.cards, (practice::Places{before[0], before[3], before[2], "", before[4]}))
        << "the card that had no place in the smaller formation didn't come back";

    ask(RZ::SwitchFormationRequest{.queueUID = team.guid, .formationID = 14010001});
    // While the card is out of the first team, it is put into the second one. The larger formation
    // then has nothing to bring back, so only "SwitchFormation" is answered and no new line-up is
    // sent.
    player().teams[1].cards[4] = before[4];
    EXPECT_EQ(ask(larger), "SwitchFormation");
    EXPECT_FALSE(team.contains(before[4])) << "a card came back that is now in another team";
}

TEST_F(PracticeAnswers, ALargerFormationBringsBackNoSecondCardOfAHero) {
    practice::Team& team = player().teams[0];
    const practice::Places before = team.cards;
    ask(RZ::SwitchFormationRequest{.queueUID = team.guid, .formationID = 14010001});
    // Copies the whole card before `push_back`, which may move the cards in memory. The search
    // result is used unchecked, so place 4 of the team must hold a card that the player owns.
    practice::Card twin = *std::ranges::find(player().cards, before[4], &practice::Card::guid);
    // The same text becomes the twin's guid and the entry in place 1. The team now holds the hero
    // of `before[4]` under another guid, so when the places grow again, `before[3]` returns and
    // `before[4]` doesn't.
    twin.guid = team.cards[1] = "twin";
    player().cards.push_back(twin);
    ask(RZ::SwitchFormationRequest{.queueUID = team.guid, .formationID = 14010002});
    EXPECT_EQ(team.cards, (practice::Places{before[0], "twin", before[2], before[3]}));
}

TEST_F(PracticeAnswers, TwoDevicesOfOneAccountShareOneRole) {
    const auto listen = [this](const std::string& frame) { hear(frame); };
    // Both sessions write to the same `heard`, so the list of answers doesn't tell which device
    // received which message.
    practice::Session first(world, listen), second(world, listen);
    first.login = second.login = practice::Login{"newcomer", world.realms.front().id};
    ask(first, RZ::CreateRoleRequest{.cardId = 12010002, .name = "怕黑的邮差"});
    // Neither session has entered a player yet. The second request asks for a different hero and
    // name, but the account has a role by then. The device is given that role, so the first choice
    // wins.
    EXPECT_EQ(ask(second, RZ::CreateRoleRequest{.cardId = 12010003, .name = "不怕黑的邮差"}),
              "LoginServer CreateRole LoginServer");
    EXPECT_EQ(second.player().name, "怕黑的邮差");
    EXPECT_EQ(second.player().mainCard().id, 12010002);
}

TEST_F(PracticeAnswers, CardsWithoutRoomGoToTheWarehouse) {
    constexpr int kWolf = 12012002, kDrillMaster = 12030001;
    const std::size_t stored = player().warehouse.size();
    const auto masters = [this] {
        return std::ranges::count_if(player().cards, [this](const practice::Card& card) {
            return practice::isDrillMaster(world.tables, card.id);
        });
    };
    const auto had = masters();
    // Hands out exactly as many wolves as there is room for, so none may reach the warehouse.
    // Drill masters are left out of the sum below because they have a limit of their own.
    practice::give(session, {{practice::Kind::Card, kWolf, practice::roomForCards(session)}});
    EXPECT_EQ(player().warehouse.size(), stored);
    EXPECT_EQ(std::ssize(player().cards) - had, practice::kCardCapacity)
        << "the limit of cards isn't the one that the page of the cards shows";

    // With the ordinary places full, the drill master still fits and the wolf goes to the
    // warehouse. The order in the list matters: the wolf comes last and is thus `warehouse.back()`
    // for the request below.
    practice::give(session, {{practice::Kind::Card, kDrillMaster, 1}, {practice::Kind::Card, kWolf, 1}});
    EXPECT_EQ(masters(), had + 1);
    EXPECT_EQ(player().warehouse.size(), stored + 1);
    EXPECT_EQ(ask(RZ::DrawCardRequest{.drawType = 1, .drawCount = 1}), "DrawCardResult!");
    EXPECT_EQ(ask(RZ::TakeOutWarehouseItemRequest{.guid = player().warehouse.back().guid}), "TakeOutWarhouseResult!");
    EXPECT_EQ(reason, practice::tip::tooManyCards);
    // Without a guid the request means everything in the warehouse. Items come out, while cards
    // without room stay behind, so a refusal stands in the middle of otherwise successful answers.
    EXPECT_EQ(ask(RZ::TakeOutWarehouseItemRequest()),
              "UpdateWarehouseItem TakeOutWarhouseResult! UpdateContainerItem UpdateRoleProp");
    EXPECT_EQ(player().warehouse.size(), 2u) << "the two cards without room didn't stay in the warehouse";

    practice::give(session, {{practice::Kind::Card, kDrillMaster, practice::kMasterCapacity}});
    EXPECT_EQ(masters(), practice::kMasterCapacity);
    // `had + 1` drill masters are already there, so of a full batch only the capacity minus `had +
    // 1` fit, and `had + 1` go to the warehouse. They join the two cards that were left. With
    // three masters at the start, for example, four would be added to those two.
    EXPECT_EQ(player().warehouse.size(), 2u + had + 1);
    EXPECT_EQ(ask(RZ::TakeOutWarehouseItemRequest{.guid = player().warehouse.back().guid}), "TakeOutWarhouseResult!");
    EXPECT_EQ(reason, practice::tip::tooManyMasters);
}

/// A login sends all cards in one message. If that message were too long, the player could never log in again.
TEST_F(PracticeAnswers, AFullCollectionFitsIntoItsMessage) {
    constexpr int kGem = 30011101, kColours = 5, kElf = 12011001, kDrillMaster = 12030001;
    // This and the next steps push up what makes the login message long: a high guid counter, more
    // cards than fit, gems of all colours on each card and a filled rebirth.
    player().lastGuid = 99'000;
    practice::give(session, {{practice::Kind::Card, kElf, 100}, {practice::Kind::Card, kDrillMaster, 100}});
    for (practice::Card& card : player().cards) {
        // The numbers of the colours are 100 apart: 30011101, 30011201 and so on up to 30011501.
        for (int colour = 0; colour < kColours; ++colour) card.gems[kGem + 100 * colour] = 9;
    }
    for (int i = 20; i < 28; ++i) player().reincarnation.cards.push_back(player().cards[i].guid);
    player().stack(kGem).count = 300;
    const RZ::RZClientRequest empower =
        RZ::EmpowerRequest{.baseCard = player().mainCard().guid, .items = {{guidOf(kGem), 8}}};
    // The condition does the work: each pass puts eight more gems into the main card until the
    // server refuses. 300 gems last for 37 passes. If they ran out first, the loop would end
    // without a refusal for lack of room, and the check of the reason below would fail.
    while (player().stack(kGem).count >= 8 && !ask(empower).ends_with("!")) {
    }
    EXPECT_EQ(reason, practice::tip::noRoomForGem);
    EXPECT_TRUE(ask(RZ::LoadGameRoleDataRequest()).ends_with("LoadGameQueueData")) << heard;
}

TEST_F(PracticeAnswers, LeavingAStageRefundsStaminaAndDoesntWeakenOtherFights) {
    player().journey = practice::Journey{.stage = 22010101, .location = 1, .goal = 3, .steps = 2};
    const int stamina = player().stamina;
    ask(RZ::LeaveZoneSceneRequest{.leaveType = 1});
    // The walk from location 1 to 3 had 2 steps left, and each gives back one point.
    EXPECT_EQ(player().stamina, stamina + 2) << "the stamina for the unfinished walk wasn't refunded";

    // The ranking has to be loaded before it can be searched. The opponent is the entry directly
    // above the player, so the player mustn't be in first place, or `std::prev` would leave the
    // list.
    ask(RZ::LoadAllianceRankRequest());
    const auto own = std::ranges::find(player().season.ranking, player().guid, &practice::Rival::id);
    const std::string rival = std::prev(own)->id;
    ask(RZ::ReadyAllianceRankRequest{rival});
    ask(RZ::ChoosePVPTargetRequest{.rivalGuid = rival, .queueGuid = player().defaultTeam, .fightKind = 1});
    // Covers both teams. Nobody may start the ranked fight with the hit points of the stage that
    // has just been left.
    for (const practice::Fighter& each : player().battle->fighters) EXPECT_EQ(each.card.hp, each.card.hpMax);
}

/// The game reports the end of the walk after the player has left the stage.
TEST_F(PracticeAnswers, AWalkReportedAfterLeavingTheStageDoesntCount) {
    for (const std::uint8_t leaveType : {1, 2}) {
        player().journey = practice::Journey{.stage = 22010101, .location = 1, .goal = 3, .steps = 2};
        ask(RZ::LeaveZoneSceneRequest{leaveType});
        EXPECT_EQ(ask(RZ::ArrivedAtTheLocationRequest{3}), "ArrivedAtTheLocation");
        // The journey may be over after leaving, or it may still exist. In the first case the
        // value 1 stands in for it; in the second the location must still be 1 and not the
        // reported 3.
        EXPECT_EQ(player().journey ? player().journey->location : 1, 1);
    }
}

TEST_F(PracticeAnswers, LeavingAStageEndsItsFights) {
    practice::setClock(world, 1930);
    const RZ::RZClientRequest ways[] = {RZ::LeaveZoneSceneRequest{2}, RZ::SwitchGameZoneDataRequest(),
                                        RZ::StartToPVERequest{RZ::StartToPVERequest::Enter, 22010102}};
    // Puts the player on a stage and announces a fight on the road there. The battle is moved into
    // the session's care, so tests look at `player().battle` afterwards.
    const auto meet = [this](int stage) {
        player().journey = practice::Journey{.stage = stage};
        practice::Battle battle = practice::meetMonsters(world, player(), stage);
        battle.isOnRoad = true;
        practice::announce(session, std::move(battle));
    };
    for (const RZ::RZClientRequest& leave : ways) {
        meet(22010101);
        ask(leave);
        meet(22010103);
        // A fight left over from the first stage would still be the current one here and show
        // 22010101. This must hold for each of the three ways to leave: going out, changing the
        // zone and entering another stage.
        EXPECT_EQ(player().battle->stage, 22010103);
        // Clears the second fight too, so the next way begins without any battle.
        practice::forgetBattles(player());
    }
}

/// The cards of an unfinished rebirth may belong to a team, and this team may set out for a stage.
TEST_F(PracticeAnswers, ARebirthUsesNoCardOfATeamThatIsAway) {
    const practice::Places team = player().mainTeam().cards;
    // The ring of a rebirth has eight places: three cards of the main team and five times "1000"
    // as filler.
    std::vector<std::string> ring{team[1], team[2], team[3]};
    ring.resize(8, "1000");
    const auto step = [&](int steps) { return RZ::ReincarnateRequest{.reqTimes = steps, .cardGuids = {ring}}; };
    ask(step(0));
    EXPECT_TRUE(heard.find("ReincarnateResult") != std::string::npos && !heard.ends_with("!")) << heard;
    // Marks one card as already used by the rebirth and then sends its team away. Going on with
    // the rebirth must now be refused, and the team must keep all its cards.
    player().reincarnation.used = {team[1]};
    player().journey = practice::Journey{.stage = 22010101};
    for (const int steps : {1, -100}) {
        EXPECT_EQ(ask(step(steps)), "ReincarnateResult!");
        EXPECT_EQ(reason, practice::tip::cardAway);
    }
    EXPECT_EQ(player().mainTeam().cards, team);

    player().journey.reset();
    // With the journey over and the team empty, the only thing that still ties `team[2]` down is
    // the unfinished rebirth. That alone must stop it from becoming a servant.
    player().mainTeam().cards = {};
    player().cards[5].servants[0].level = 1;
    const std::string master = player().cards[5].guid;
    EXPECT_EQ(ask(RZ::ServantAddOrUpdateRequest{.cardGuid = master, .positionID = 1, .servantCardGuid = team[2]}),
              "ServantAddOrUpdate!");

    // The messages of a login mark the three cards that are in the rebirth.
    std::string said;
    // This session collects the raw bytes instead of parsing them, because the mark is searched as
    // plain text.
    practice::Session next(world, [&](const std::string& frame) { said += frame; });
    next.login = session.login;
    next.enter(player());
    // 11001 is the number of LoadGameRoleData. The request has no fields, so an empty frame is
    // enough.
    next.answer(practice::Fields().frame(11001).substr(2));
    std::size_t cards = 0;
    for (auto at = said.find("reincarnate"); at != said.npos; at = said.find("reincarnate", at + 1)) ++cards;
    EXPECT_EQ(cards, 3u);
}

TEST_F(PracticeAnswers, TheReportedDamageEqualsTheHitPointsThatTheBossHasLost) {
    for (int fights = 0; fights < 10; ++fights) {
        // Set again for each fight, so every round starts from the same hit points. Ten rounds are
        // fought because one fight could agree by accident.
        world.boss.hp = 2'000'000;
        practice::Battle battle = practice::meetBoss(world, player());
        const practice::Fighter& boss = battle.fighters.back();
        const int left = practice::fight(world, battle).hpLeft.back();
        // The fight leaves the boss's card as it was and writes the remaining hit points into the
        // script. The difference between the two is therefore the true loss, which the reported
        // damage has to match.
        EXPECT_EQ(practice::damageOf(battle), boss.card.hp - left);
    }
}

TEST_F(PracticeAnswers, ACardGainsLevelsFromCardsThatAreUsedUp) {
    const std::size_t before = player().cards.size();
    const std::string pupil = player().cards[2].guid, teacher = player().cards[1].guid;
    EXPECT_EQ(ask(RZ::EatExpRequest{.baseCard = pupil, .cardGuids = {teacher}}),
              "UpdateRoleProp CardUpgrade UpdateCards EatExp");
    EXPECT_EQ(player().cards.size(), before - 1);
    // The pupil was at index 2. The teacher before him has been removed, so he has moved to index
    // 1.
    EXPECT_GT(player().cards[1].level, 3);
    EXPECT_EQ(ask(RZ::EatExpRequest{.baseCard = pupil, .cardGuids = {player().mainCard().guid}}), "EatExp!");
}

TEST_F(PracticeAnswers, SpentSeasonPointsStillCountForAwards) {
    player().season.score = 500;
    EXPECT_EQ(ask(RZ::ExchangeItemRequest{16, 1}), "UpdateContainerItem");
    // The exchange costs 120 of the 500 points. The award afterwards must be judged by the points
    // earned and not by the 380 that are left; the second award is still out of reach and brings
    // only a notice.
    EXPECT_EQ(player().season.score, 380);
    EXPECT_EQ(ask(RZ::ReciveAwardRequest{1}), "UpdateContainerItem");
    EXPECT_EQ(ask(RZ::ReciveAwardRequest{2}), "Notice");
}

/// Tests what the server does at certain times. `after` lets time pass and sends a heartbeat, and the server answers
/// with everything that is due.
class PracticeHours : public PracticeAnswers {
protected:
    // The base class has already logged the player in when this runs, so only what follows uses
    // the controlled clock. The clock must be given back in the destructor, which also runs after
    // a failed test, or later tests would inherit it.
    PracticeHours() { engine::Clock::takeOver(); }
    ~PracticeHours() override { engine::Clock::giveBack(); }

    // The time moves first, then the text is cleared, so the result holds only the answers to the
    // heartbeat. The message goes directly to the session and not through `ask`, so complaints of
    // the server aren't checked here.
    std::string after(std::chrono::minutes passed) {
        constexpr int kHeartBeat = -1;
        engine::Clock::advance(passed);
        heard.clear();
        session.answer(practice::Fields().frame(kHeartBeat).substr(2));
        return heard;
    }
};

TEST_F(PracticeHours, EventsAreAnnouncedOnTime) {
    using std::chrono::minutes;
    // Fills both values, so that recovery over the following hours sends no "UpdateRoleProp"
    // between the announcements.
    practice::change(session, practice::kStamina, 100);
    practice::change(session, practice::kEnergy, 10);
    practice::setClock(world, 2020);
    EXPECT_EQ(after(minutes(5)), "");
    EXPECT_EQ(after(minutes(10)), "ActivityStart");
    world.boss.state = practice::BossVisit::Killed;
    ask(RZ::StartLootRequest{.timeIdx = 1});
    // The loot began right after the event did. After 179 minutes the events are over but the loot
    // isn't; one more minute makes three hours, and its report arrives. The next minute brings
    // nothing, so the report isn't repeated.
    EXPECT_EQ(after(minutes(179)), "ActivityEnd ActivityEnd");
    EXPECT_EQ(after(minutes(1)), "UpdateNoticeItem");
    EXPECT_EQ(after(minutes(1)), "");

    // The boss's next visit also begins if no heartbeat has come since the last visit.
    practice::setClock(world, 2040);
    world.boss.state = practice::BossVisit::Killed;
    after(std::chrono::hours(16));
    EXPECT_EQ(world.boss.state, practice::BossVisit::Here);
}

/// Awards that the player hasn't taken are mailed to him at the end of the week or the season, or after the boss's next
/// visit.
TEST_F(PracticeHours, AwardsThatWerentTakenArriveByMail) {
    // Empties the mailbox and adds up its contents by item, so each call returns only what has
    // come since the last one. The first call below only throws away the letters that the account
    // starts with.
    const auto mailed = [this] {
        std::map<int, int> things;
        for (const practice::Letter& each : std::exchange(player().letters, {})) {
            things[each.ware.id] += each.ware.count;
        }
        return things;
    };
    mailed();
    practice::setClock(world, 1220);
    player().loginDays = 7;
    // Only the award of the seventh day is still open, so the mail at the end of the week may
    // contain nothing else.
    player().takenLoginAwards = {1, 2, 3, 4, 5, 6};
    after(std::chrono::hours(24));
    EXPECT_EQ(mailed(), (std::map<int, int>{{12011065, 1}, {30013602, 1}}));

    // The boss comes and leaves. After that, the award arrives for the previous visit at which the player fought.
    after(std::chrono::minutes(11));
    EXPECT_EQ(mailed().size(), 0u);
    // The reward for the boss is divided by the place: 20000 / 2 = 10000 coins and 100 / 2 = 50
    // alliance coins.
    const int place = 2;
    after(std::chrono::minutes(30));
    EXPECT_EQ(mailed(), (std::map<int, int>{{practice::item::coin, 20000 / place},
                                            {practice::item::allianceCoin, 100 / place},
                                            {30013401, 1},
                                            {30013601, 3}}));
    EXPECT_EQ(ask(RZ::WorldBossAwardRecRequest()), "Notice") << "the award that was sent by mail could be taken again";

    ask(RZ::LoadAllianceRankRequest());
    player().season.score = 1260;
    // Rotating puts the player first and keeps the order of the others, apart from those who were
    // above him and now follow at the end.
    std::ranges::rotate(player().season.ranking,
                        std::ranges::find(player().season.ranking, player().guid, &practice::Rival::id));
    const int orders = count(30013501);
    EXPECT_EQ(after(std::chrono::hours(71)).find("AddItemNotice"), std::string::npos)
        << "the end of the season was announced before he opened the arena";
    EXPECT_EQ(ask(RZ::LoadAllianceRankRequest()), "LoadAllianceRank LoadAllianceRank");
    // Drops the letters of the past 71 hours, so the next check sees only the awards of the
    // season's end.
    mailed();
    EXPECT_EQ(after(std::chrono::minutes(1)), "UpdateNoticeItem UpdateNoticeItem UpdateContainerItem AddItemNotice");
    EXPECT_EQ(mailed(), (std::map<int, int>{{30013601, 5}, {30013602, 1}}));
    // These orders go straight into the player's stock, which is why they are missing from the
    // mailed things above.
    EXPECT_EQ(count(30013501), orders + 10) << "the first place didn't bring its knight's orders";
}

TEST_F(PracticeHours, NoLetterIsAnnouncedBeforeThePlayersDataAreLoaded) {
    const practice::Login login = *session.login;
    // The pass is issued while the player is still logged in. After the session has been
    // dismissed, a day passes without a heartbeat, so the award for the week becomes due at the
    // login itself. The letter must exist afterwards, but the only answer may be "LoginServer",
    // since the game hasn't loaded the player yet.
    const std::string pass = world.issuePass(login);
    player().loginDays = 7;
    const std::size_t letters = player().letters.size();
    session.dismiss();
    engine::Clock::advance(std::chrono::hours(24));
    EXPECT_EQ(ask(RZ::LoginServerRequest{pass, pass, 1, ""}), "LoginServer");
    EXPECT_GT(player().letters.size(), letters);
}

TEST_F(PracticeAnswers, ItemsCanBeTakenFromTheMailAndTheWarehouseOnlyOnce) {
    // A copy, because taking the item removes the letter that holds this guid.
    const std::string letter = player().letters[0].guid;
    EXPECT_EQ(ask(RZ::TakeOutNoticeItemRequest{.guid = letter}), "TakeOutWarhouseResult UpdateContainerItem");
    EXPECT_EQ(ask(RZ::TakeOutNoticeItemRequest{.guid = letter}), "TakeOutWarhouseResult!");
    EXPECT_EQ(ask(RZ::TakeOutWarehouseItemRequest()),
              "TakeOutWarhouseResult UpdateContainerItem UpdateRoleProp "
              "UpdateCards");
    // Asking for everything in an empty warehouse isn't a refusal: the answer comes without "!"
    // and without any item.
    EXPECT_EQ(ask(RZ::TakeOutWarehouseItemRequest()), "TakeOutWarhouseResult")
        << "the empty warehouse still gave something";
}

TEST_F(PracticeAnswers, FightersCanBeSwappedBeforeAFightAndCapturedAfterIt) {
    practice::announce(session, practice::meetMonsters(world, player(), 22010101));
    EXPECT_EQ(heard, "ReadyToFight");
    // On a journey a swap also changes the team itself, hence the additional "UpdateQueueData".
    // Index 1 exchanges place 0 of the team with the first substitute.
    player().journey = practice::Journey{.stage = 22010101, .location = 1};
    const practice::Places team = player().mainTeam().cards;
    EXPECT_EQ(ask(RZ::ChangeFightCardPositionRequest{.index = 1}), "ChangeFightCardPosition UpdateQueueData");
    EXPECT_EQ(player().mainTeam().substitutes[0], team[0]) << "the swap doesn't last until the next fight on the road";
    player().journey.reset();
    EXPECT_EQ(ask(RZ::ChangeFightCardPositionRequest{.index = 2}), "ChangeFightCardPosition!");
    EXPECT_TRUE(ask(RZ::StartToFightRequest()).starts_with("FightScript UpdateCardProp"));
    EXPECT_TRUE(heard.ends_with("CapturableCards"));
    // Once the fight has been fought, its fighters can no longer be changed.
    EXPECT_EQ(ask(RZ::ChangeFightCardPositionRequest{.index = 1}), "ChangeFightCardPosition!");

    const std::size_t before = player().cards.size();
    const std::string enemy = player().battle->fighters.back().card.guid;
    // Overwrites the server's own selection, so the test knows which enemy can be captured.
    player().captures = {enemy};
    // Despite its name, `cardUID` carries the guid of the item that is used for the capture, not
    // that of a card.
    EXPECT_EQ(ask(RZ::CaptureCardsRequest{.cardUID = guidOf(30012201)}),
              "UpdateContainerItem UpdateCards CaptureResult");
    EXPECT_EQ(player().cards.size(), before + 1);
    EXPECT_EQ(ask(RZ::CaptureCardsRequest{.cardUID = guidOf(30013101)}), "CaptureResult!");
    EXPECT_EQ(ask(RZ::EndFightRequest()), "UpdateMissionData");
}

/// He has spent everything on recruits, so one of them waits in reserve.
TEST_F(PracticeAnswers, ANewPlayersRecruitsWinTheirFirstFights) {
    constexpr int kStage = 22010101, kFightsOnIt = 6;
    for (const int hero : {12010001, 12010002, 12010003, 12010004}) {
        const std::string account = std::to_string(hero);
        Player& newcomer = world.createPlayer({account, world.realms.back().id}, account, hero);
        // This callback ignores all frames, so `ask` returns nothing for this session and the test
        // looks only at the player.
        practice::Session phone{world, [](const std::string&) {}};
        phone.enter(newcomer);
        ask(phone, RZ::DrawCardRequest{.drawType = 1, .drawCount = 3});
        ask(phone, RZ::DrawCardRequest{.drawType = 3, .drawCount = 1});
        ask(phone, RZ::AutoSortCardsRequest{newcomer.defaultTeam});
        // The journey makes the six fights one stage: wounds from one fight are carried into the
        // next, as they are on a real map.
        newcomer.journey = practice::Journey{.stage = kStage};
        for (int i = 0; i < kFightsOnIt; ++i) {
            practice::announce(phone, practice::meetMonsters(world, newcomer, kStage));
            ask(phone, RZ::StartToFightRequest());
            // Has to be read before the end of the fight is reported, while the battle still
            // exists.
            EXPECT_TRUE(newcomer.battle->isWon()) << "hero " << hero << ", fight " << i;
            ask(phone, RZ::EndFightRequest());
        }
    }
}

TEST_F(PracticeAnswers, TheFightersNewValuesAreSentAfterAFightOnAMap) {
    player().journey = practice::Journey{.stage = 22010101};
    practice::announce(session, practice::meetMonsters(world, player(), 22010101));
    ask(RZ::StartToFightRequest());
    // Without a journey the same request is answered with "UpdateMissionData" alone; on a map the
    // new values come first.
    EXPECT_TRUE(ask(RZ::EndFightRequest()).starts_with("UpdateFightUnitProps")) << heard;
}

TEST_F(PracticeAnswers, WoundsFromAStageLastUntilTheyAreHealed) {
    player().journey = practice::Journey{.stage = 22010101};
    const auto countHurt = [&] {
        return std::ranges::count_if(player().cards, [&](const practice::Card& card) {
            return player().mainTeam().contains(card.guid) && card.hp < card.hpMax;
        });
    };
    ASSERT_EQ(countHurt(), 0);
    // The journey is already under way, so this tests that the kind of fight decides and not the
    // place where the player is.
    practice::announce(session, practice::meetRival(world, player(), world.rivals.back()));
    ask(RZ::StartToFightRequest());
    EXPECT_EQ(countHurt(), 0) << "a match against another player wounded the cards";

    practice::Battle battle = practice::meetMonsters(world, player(), 22010403);
    // The condition is evaluated first: enemies strike with a hundred times their attack and the
    // own cards with their normal one. This makes the defeat certain.
    for (practice::Fighter& each : battle.fighters) each.card.attack *= each.team == 2 ? 100 : 1;
    practice::announce(session, std::move(battle));
    ask(RZ::StartToFightRequest());
    EXPECT_EQ(countHurt(), 6) << "the lost fight didn't wound all six cards";

    practice::Card& hero = player().mainCard();
    ASSERT_EQ(hero.hp, 0);
    // Soup heals only cards that still have hit points. The hero has 0 and first needs the other
    // item; with 1 point, further below, the soup works.
    ask(RZ::UseItemRequest{.itemGuid = guidOf(30013101), .targetGuids = {hero.guid}});
    EXPECT_EQ(hero.hp, 0) << "soup has revived a card";
    ask(RZ::UseItemRequest{.itemGuid = guidOf(30013401), .targetGuids = {hero.guid}});
    EXPECT_EQ(hero.hp, hero.hpMax);
    hero.hp = 1;
    practice::grow(world.tables, hero);
    EXPECT_EQ(hero.hp, 1) << "a card was healed because its values were computed anew";
    ask(RZ::UseItemRequest{.itemGuid = guidOf(30013101), .targetGuids = {hero.guid}});
    EXPECT_EQ(hero.hp, hero.hpMax);
}

/// The substitute stands behind the last fighter who can still fight, or behind an empty place.
TEST_F(PracticeAnswers, ASubstituteCanWinAfterTheLastFighterIsDefeated) {
    practice::Team& team = player().teams[0];
    // Copies, because the loop overwrites the team's places and substitutes.
    const std::string last = team.cards[0], carried = team.cards[2], substitute = team.substitutes[0];
    for (const int column : {0, 1}) {
        SCOPED_TRACE(column);
        team.cards = {last, "", carried};
        team.substitutes = {};
        // In the first pass the substitute stands behind the only fighter, in the second behind
        // the empty place.
        team.substitutes[column] = substitute;
        practice::Battle battle = practice::meetMonsters(world, player(), 22010101);
        for (practice::Fighter& each : battle.fighters) {
            // The enemies and the last fighter are reduced to 1 everywhere, and the carried card
            // can't fight at all. Only the substitute is left to win the fight.
            if (each.team == 2 || each.card.guid == last) {
                each.card.hp = each.card.attack = each.card.intelligence = 1;
            }
            if (each.card.guid == carried) each.card.hp = 0;
        }
        const practice::Script& script = practice::fight(world, battle);
        EXPECT_EQ(script.winner, 1);
        std::vector<std::string> taught;
        // Fighters are numbered from 1, so the index is one lower. The substitute must have
        // learned exactly once, and the defeated card that was only carried along not at all.
        for (const auto& [number, exp] : script.expGains) taught.push_back(battle.fighters[number - 1].card.guid);
        EXPECT_EQ(std::ranges::count(taught, substitute), 1);
        EXPECT_EQ(std::ranges::count(taught, carried), 0);
    }
}

TEST_F(PracticeAnswers, StaminaAndEnergyRecoverWithTime) {
    player().stamina = 100;
    player().energy = 12;
    practice::addRestTime(session, 299);
    EXPECT_EQ(player().stamina, 100);
    // A point of stamina takes 300 seconds. The 299 from before are remembered, so one more second
    // completes it.
    practice::addRestTime(session, 1);
    EXPECT_EQ(player().stamina, 101);
    EXPECT_EQ(heard, "UpdateRoleProp");
    practice::change(session, practice::kEnergy, -1);
    // Eight hours are worth 96 points. From 101 this would lead to 197, but recovery stops at 120.
    practice::addRestTime(session, 8 * 3600);
    EXPECT_EQ(player().stamina, 120);
    EXPECT_EQ(player().energy, 12) << "the energy rose above its maximum";
    // Points that are given may exceed the maximum: 120 + 50 = 170. Recovery then adds nothing,
    // but it mustn't cut the value back to 120 either.
    practice::change(session, practice::kStamina, 50);
    practice::addRestTime(session, 8 * 3600);
    EXPECT_EQ(player().stamina, 170) << "the stamina above the maximum was lost";
}

TEST_F(PracticeAnswers, AnAwardContainsTheItemsCountBeforeAndAfterIt) {
    const int before = count(practice::item::coin);
    const practice::Awards given = practice::give(session, {{practice::Kind::Item, practice::item::coin, 500}});
    practice::Fields fields;
    practice::award(fields, given.front());
    // Skips the two leading bytes of the frame and the four bytes of the message number, so the
    // award's fields begin at the start.
    const std::string body = fields.frame(0).substr(6);
    RZ::RZSocketBuffer buffer(body);
    RZ::FieldReader in(buffer);
    RZ::AwardUnit award;
    award.fields(in);
    EXPECT_EQ(award.firstCount, before);
    EXPECT_EQ(award.count, before + 500);
}

TEST_F(PracticeAnswers, FiveWinsInARowAreRewarded) {
    const std::string rival = world.rivals.back().id;
    // `weak` is the team that is bound to lose: 2 makes the player win, 1 makes him lose. The
    // opponent is offered anew each time, before he is chosen.
    const auto fight = [&](int weak) {
        practice::offer(session, {.rivals = {world.rivals.back()}});
        ask(RZ::ChoosePVPTargetRequest{.rivalGuid = rival, .queueGuid = player().defaultTeam, .fightKind = 1});
        for (practice::Fighter& each : player().battle->fighters) {
            if (each.team == weak) each.card.hp = each.card.attack = each.card.intelligence = 1;
        }
        ask(RZ::StartToFightRequest());
        ask(RZ::EndFightRequest());
    };
    const auto countPills = [&] {
        return std::ranges::count(player().letters, 30016001,
                                  [](const practice::Letter& each) { return each.ware.id; });
    };
    for (int wins = 1; wins <= 5; ++wins) fight(2);
    EXPECT_EQ(countPills(), 1) << "five wins in a row didn't bring one reward";
    // The defeat breaks the series. The four wins after it are one short of a new five, so the
    // number of pills stays at one.
    fight(1);
    for (int wins = 1; wins <= 4; ++wins) fight(2);
    EXPECT_EQ(countPills(), 1) << "wins before the defeat counted for the next reward";
}

TEST_F(PracticeAnswers, ATeamThatIsAwayCantFightOtherPlayers) {
    const practice::Player& other = world.createPlayer({"somebody", "1"}, "提灯的人", 12010002);
    EXPECT_EQ(ask(RZ::WatchTeamRequest{other.guid}), "WatchTeam");
    std::set<int> leaders;
    for (const practice::Rival& each : world.rivals) leaders.insert(each.card);
    EXPECT_GT(leaders.size(), 6u);

    // Looting takes the second team away. The opponent is then properly offered, so the only
    // obstacle left is the absent team, and `reason` confirms it.
    ask(RZ::StartLootRequest{.timeIdx = 1});
    practice::offer(session, {.rivals = {world.rivals.back()}});
    EXPECT_EQ(ask(RZ::ChoosePVPTargetRequest{
                  .rivalGuid = world.rivals.back().id, .queueGuid = player().teams[1].guid, .fightKind = 1}),
              "ChoosePVPTarget!");
    EXPECT_EQ(reason, practice::tip::cardAway);
}

TEST_F(PracticeAnswers, AFightsReportOffersAReplayAndARevenge) {
    EXPECT_EQ(ask(RZ::PVPReplayRequest{.avengeId = "fight-1"}), "ZLoadFightScript");
    EXPECT_EQ(ask(RZ::PVPAvengeRequest{.avengeId = "fight-1"}), "ReadyToPVP");
    // For a revenge, the id of the report takes the place of the opponent's guid.
    EXPECT_EQ(ask(RZ::ChoosePVPTargetRequest{.rivalGuid = "fight-1", .queueGuid = player().defaultTeam}),
              "ChoosePVPTarget ReadyToFight");
    EXPECT_EQ(ask(RZ::StartToFightRequest()), "FightScript");
    ask(RZ::EndFightRequest());
    player().energy = 3;
    ask(RZ::ChoosePVPTargetRequest{
        .pvpType = 3, .rivalGuid = "fight-1", .queueGuid = player().defaultTeam, .fightKind = 2});
    EXPECT_EQ(player().energy, 0) << "another try didn't cost 3 energy";
}

TEST_F(PracticeHours, DailyLimitsAreResetOnANewDay) {
    using std::chrono::hours;
    constexpr int kLimited = 30020002;
    practice::setClock(world, 1230);
    // Gathers all daily values in one tuple: meal, strikes, purchases of the limited item, login
    // days and cards to turn. One comparison can then show that they all change together.
    const auto done = [&] {
        return std::tuple(player().hasEaten, player().strikes[0], player().boughtToday[kLimited], player().loginDays,
                          player().turnableCards);
    };
    // Recognises the daily mission just after it has begun again. Before the new day it already
    // has progress, so the count is 0.
    const auto isTaken = [](const practice::Mission& each) { return each.id == 60050001 && each.reached == 0; };
    player().turnableCards = 0;
    ask(RZ::EatChickenRequest());
    ask(RZ::GollumAwardRecRequest());
    ask(RZ::PurchaseItemRequest{.shopId = kLimited, .count = 1});
    EXPECT_EQ(done(), std::tuple(true, 2, 1, 4, 0));
    EXPECT_EQ(std::ranges::count_if(player().missions, isTaken), 0);
    EXPECT_EQ(ask(RZ::EatChickenRequest()), "EatChicken!");

    // Twelve hours after 1230 a new day has begun. The strikes go from 2 back to 3, the purchases
    // from 1 to 0, and the login days from 4 to 5.
    EXPECT_NE(after(hours(12)).find("LoadMissionData"), std::string::npos);
    EXPECT_EQ(done(), std::tuple(false, 3, 0, 5, 3));
    EXPECT_EQ(std::ranges::count_if(player().missions, isTaken), 1);
    after(hours(12));
    EXPECT_EQ(ask(RZ::EatChickenRequest()), "EatChicken UpdateRoleProp");
    // An earlier time on the day of the meal mustn't look like a new day.
    practice::setClock(world, 900);
    after(std::chrono::minutes(1));
    EXPECT_TRUE(player().hasEaten) << "the meal was offered again on the same day";
}

TEST_F(PracticeAnswers, AMissionEndsWithTheTenthWinAndGivesItsReward) {
    // This iterator is used throughout the test, so no mission may be added or removed before the
    // end.
    const auto mission = std::ranges::find(player().missions, 60050001, &practice::Mission::id);
    ASSERT_EQ(mission->reached, 4);
    const int coins = count(practice::item::coin);
    // Four wins are already counted, so six fights lead to the tenth. The status is checked before
    // each one, which would reveal a mission that ends too early.
    for (int win = 5; win <= 10; ++win) {
        ASSERT_EQ(mission->status, practice::MissionStatus::Accepted);
        ASSERT_TRUE(practice::meet(session, 22010101));
        for (practice::Fighter& each : player().battle->fighters) each.card.hp = each.team == 2 ? 1 : each.card.hp;
        ask(RZ::StartToFightRequest());
        ask(RZ::EndFightRequest());
    }
    EXPECT_EQ(mission->status, practice::MissionStatus::Finished);
    EXPECT_EQ(count(practice::item::coin), coins + 2031) << "the reward isn't the one for level 25";
}

TEST_F(PracticeAnswers, APairInAnyTeamEndsTheMissionForTwo) {
    constexpr int kTwo = 60010005;
    // The first two teams hold only the main card, so neither has a pair.
    player().teams[0].cards = player().teams[1].cards = {player().mainCard().guid};
    practice::begin(session, kTwo);
    ask(RZ::EndFightRequest());
    EXPECT_EQ(player().missions.back().status, practice::MissionStatus::Accepted);
    const std::string companion = player().cards[1].guid;
    ask(RZ::ChangeCardPositionRequest{.queueUID = player().teams[2].guid,
                                      .fromPositionIndex = RZ::ChangeCardPositionRequest::outside,
                                      .cardGuid = player().mainCard().guid,
                                      .toPositionIndex = 1});
    ask(RZ::ChangeCardPositionRequest{.queueUID = player().teams[2].guid,
                                      .fromPositionIndex = RZ::ChangeCardPositionRequest::outside,
                                      .cardGuid = companion,
                                      .toPositionIndex = 2});
    // Searched again by its number: finishing a mission can begin others, so it needn't be the
    // last one any more.
    const auto mission = std::ranges::find(player().missions, kTwo, &practice::Mission::id);
    EXPECT_EQ(mission->status, practice::MissionStatus::Finished);
}

/// Somebody who recruits late isn't sent back to the stages that he has cleared meanwhile.
TEST_F(PracticeAnswers, AStageClearedBeforeItsMissionBeginsCountsForTheMission) {
    constexpr int kCompanion = 60010002, kCamp = 60010003, kWolf = 60010004, kSoup = 30013101;
    const int soup = count(kSoup);
    // `addMission` and `noteDeed` are found without `practice::` because their arguments have
    // types from that namespace.
    addMission(world, player(), kCompanion);
    // Recruiting ends the first mission. The two that follow it ask for stages that the player has
    // already cleared, so they begin and end within this one call.
    noteDeed(session, practice::Deed::Recruit);
    for (const int mission : {kCamp, kWolf}) {
        const auto found = std::ranges::find(player().missions, mission, &practice::Mission::id);
        ASSERT_NE(found, player().missions.end());
        EXPECT_EQ(found->status, practice::MissionStatus::Finished);
    }
    EXPECT_EQ(count(kSoup), soup + 3) << "the camp's award is missing";
}

/// The player closed the game during the fight, so the game never reported the fight's end.
TEST_F(PracticeAnswers, AnInterruptedFightCountsAtTheNextLogin) {
    const auto standing = [this] {
        const auto& ranking = player().season.ranking;
        return std::tuple(std::ranges::find(ranking, player().guid, &practice::Rival::id) - ranking.begin(),
                          player().season.score, count(practice::item::coin));
    };
    const std::string pass = world.issuePass(*session.login);
    // A login without a report of the fight's end, as after a closed game. The pass is used
    // several times.
    const auto comesBack = [&] { ask(RZ::LoginServerRequest{pass, pass, 1, ""}); };
    ask(RZ::LoadAllianceRankRequest());
    const auto [place, score, coins] = standing();
    // The opponent is fixed when the lambda is created: the entry directly above the player. It
    // stays the same after the places have changed.
    const auto challenge = [&, rival = player().season.ranking[place - 1].id] {
        ask(RZ::ReadyAllianceRankRequest{rival});
        ask(RZ::ChoosePVPTargetRequest{.rivalGuid = rival, .queueGuid = player().defaultTeam, .fightKind = 1});
    };
    challenge();
    comesBack();
    EXPECT_EQ(standing(), std::tuple(place, score, coins)) << "a fight that nobody had begun has counted";

    challenge();
    for (practice::Fighter& each : player().battle->fighters) each.card.hp = each.team == 2 ? 1 : each.card.hp;
    ask(RZ::StartToFightRequest());
    comesBack();
    // The win moves the player up by one place and brings 40 points and 300 coins, although the
    // game never reported the end.
    EXPECT_EQ(standing(), std::tuple(place - 1, score + 40, coins + 300));
    EXPECT_EQ(player().season.challenges, 9);
    comesBack();
    EXPECT_EQ(standing(), std::tuple(place - 1, score + 40, coins + 300)) << "the interrupted fight counted twice";
}

TEST_F(PracticeAnswers, TheAreasOfAnEventCloseAfterTheEvent) {
    practice::setClock(world, 1930);
    ask(RZ::SwitchGameZoneDataRequest());
    EXPECT_TRUE(player().isOnEventMap);
    player().journey = practice::Journey{.stage = 22020101};
    practice::setClock(world, 2100);
    // The event is over, but the journey on its stage isn't, so the map stays open. It closes only
    // at the next change of the clock without a journey, and the server then sends the zone's data
    // unasked.
    EXPECT_TRUE(player().isOnEventMap) << "he lost the event map before he could finish his stage";
    player().journey.reset();
    heard.clear();
    practice::setClock(world, 2101);
    EXPECT_EQ(heard, "LoadGameZoneData");
    EXPECT_FALSE(player().isOnEventMap);
    EXPECT_EQ(ask(RZ::StartToPVERequest{.enterType = 1, .mapInfoID = 22020101}), "LoadMapInfo!");
    ask(RZ::SwitchGameZoneDataRequest());
    EXPECT_FALSE(player().isOnEventMap);
}

TEST_F(PracticeAnswers, FightScriptsUseEveryFeatureAndArentTooLong) {
    std::set<std::string> seen;
    int rounds = 0, wins = 0;
    constexpr int kFights = 200;
    for (int i = 0; i < kFights; ++i) {
        const std::vector<int> stages = world.tables.ids("ZoneMapInfo");
        // The stages take turns by the remainder, so 200 fights reach each of them as long as
        // there are no more than 200.
        practice::Battle battle = practice::meetMonsters(world, player(), stages[i % stages.size()]);
        const practice::Script& script = practice::fight(world, battle);
        EXPECT_LT(practice::wholeScript(battle).bytes().size(), 32000u);
        constexpr std::size_t kLongest = 12;
        for (const practice::Fighter& each : battle.fighters) {
            // A fight can end at the limit of 12 rounds with survivors on both sides. If it ended
            // sooner, the losing team must have nobody left with hit points, reserves included.
            const bool isBeaten = each.team != script.winner && script.rounds.size() < kLongest;
            EXPECT_FALSE(isBeaten && script.hpLeft[each.number - 1] > 0) << "a reserve stayed away from fight " << i;
        }
        rounds += static_cast<int>(script.rounds.size());
        wins += script.winner == 1;
        for (const practice::Round& round : script.rounds) {
            if (!round.replacements.empty()) seen.insert("reserves");
            if (!round.wornOff.empty()) seen.insert("worn off");
            for (const practice::Turn& turn : round.turns) {
                if (turn.diesAtOnce) seen.insert("burnt");
                if (turn.attacks.size() > 1) seen.insert("twice");
                for (const practice::Attack& attack : turn.attacks) {
                    if (attack.skill > 0) seen.insert("skill");
                    for (const practice::Hit& hit : attack.hits) {
                        if (hit.guard) seen.insert("guard");
                        if (hit.misses) seen.insert("miss");
                        if (hit.isCritical) seen.insert("critical");
                        if (!hit.buffs.empty()) seen.insert("buff");
                        if (hit.hp > 0) seen.insert("healed");
                        // A counter-attack has two forms, and both must occur: one that costs hit
                        // points or heals, and one that leaves them unchanged.
                        if (hit.strikeBack) seen.insert(hit.strikeBack->hp != 0 ? "struck back" : "answered");
                    }
                }
            }
        }
    }
    // Twelve is the number of different labels inserted above; a new label has to raise it.
    EXPECT_EQ(seen.size(), 12u) << testing::PrintToString(seen);
    // A good fight is neither very short nor endless, and the player usually wins.
    EXPECT_GT(rounds, 2 * kFights);
    EXPECT_LT(rounds, 8 * kFights);
    // For 200 fights this means more than 400 and fewer than 1600 rounds, and more than 100 wins
    // but at least one defeat.
    EXPECT_GT(wins, kFights / 2);
    EXPECT_LT(wins, kFights);
}

TEST_F(PracticeAnswers, AWrongRequestIsReported) {
    // Adds one byte to a request that has no fields. It bypasses `ask`, which would treat the
    // expected complaint as a failure. The server must name the request and the surplus, and end
    // the session.
    session.answer(practice::Fields().byte(1).frame(11001).substr(2));
    ASSERT_EQ(world.complaints.size(), 1u);
    EXPECT_EQ(world.complaints[0], "Request LoadGameRoleData: 1 bytes are left over.");
    EXPECT_TRUE(session.hasEnded());
}

}  // namespace
