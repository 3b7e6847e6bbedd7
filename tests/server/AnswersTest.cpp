#include "Protocol/ActivityStatusRequest.h"
#include "Protocol/AutoSortCardsRequest.h"
#include "Protocol/ChangeCardPositionRequest.h"
#include "Protocol/CheckQueueRequest.h"
#include "Protocol/ContinueLoginAwardRecRequest.h"
#include "Protocol/DrawCardRequest.h"
#include "Protocol/DrawableCardListRequest.h"
#include "Protocol/EatChickenViewRequest.h"
#include "Protocol/EatExpRequest.h"
#include "Protocol/GiftExchangeRequest.h"
#include "Protocol/ItemFragmentsRequest.h"
#include "Protocol/LevelAwardRecieveRequest.h"
#include "Protocol/LevelAwardViewRequest.h"
#include "Protocol/LoadCardImagesRequest.h"
#include "Protocol/LoadGameFragmentsDataRequest.h"
#include "Protocol/LoadGameNoticeDataRequest.h"
#include "Protocol/LoadGameWarehouseDataRequest.h"
#include "Protocol/LoadPayListRequest.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/LockBoxAwardRecRequest.h"
#include "Protocol/LoginAwardRecieveRequest.h"
#include "Protocol/LoginAwardViewRequest.h"
#include "Protocol/MysteryShopBuyRequest.h"
#include "Protocol/MysteryShopReflashRequest.h"
#include "Protocol/MysteryShopRemainTimeRequest.h"
#include "Protocol/MysteryShopViewRequest.h"
#include "Protocol/OnlineAwardRecieveRequest.h"
#include "Protocol/OnlineAwardViewRequest.h"
#include "Protocol/PurchaseItemRequest.h"
#include "Protocol/ReadGameNoticeDataRequest.h"
#include "Protocol/ReadMissionDataRequest.h"
#include "Protocol/SellCardsRequest.h"
#include "Protocol/SetUpViewRequest.h"
#include "Protocol/SwitchDefaultQueueRequest.h"
#include "Protocol/SwitchFormationRequest.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "Protocol/SynchroGameRoleRequest.h"
#include "Protocol/TakeOutNoticeItemRequest.h"
#include "Protocol/TakeOutWarehouseItemRequest.h"
#include "Protocol/UseItemRequest.h"
#include "Socket/RZClientRequest.h"
#include "Socket/ResultResponse.h"
#include "engine/files/PropertyList.h"
#include "sample/server/RecordedLogin.h"
#include "sample/server/answers/Session.h"

#include <gtest/gtest.h>

#include <memory>

namespace {

using practice::Player;

/// The game's messages on one side, the server's answers on the other, and nothing between them.
class PracticeAnswers : public testing::Test {
protected:
    PracticeAnswers() {
        session.login = practice::Login{practice::World::readyAccount, world.realms.front().id};
        session.enter(*world.findPlayer(*session.login));
    }

    /// The names of the answers, without "Response", and a "!" behind a refusal.
    std::string ask(const RZ::RZClientRequest& request) {
        heard.clear();
        const RZ::RZSocketBuffer frame = request.toMessage();
        session.answer(std::string_view(frame.bodyData(), frame.size()).substr(2));
        EXPECT_TRUE(world.complaints.empty()) << world.complaints.back();
        return heard;
    }

    /// Reads an answer as the game does, and to its last byte.
    void hear(const std::string& frame) {
        static const engine::Value names = engine::readPropertyList(SAMPLE_WORLD "/socket/message.plist");
        RZ::RZSocketBuffer buffer(std::string_view(frame).substr(2));
        std::string name = names[std::to_string(buffer.readInt())].asText();
        const std::unique_ptr<UObject> made(UObject::CreateObject(name));
        auto* response = dynamic_cast<RZ::RZServerResponse*>(made.get());
        ASSERT_TRUE(response) << name;
        RZ::FieldReader in(buffer);
        response->fields(in);
        EXPECT_FALSE(buffer.hasFailed()) << name;
        EXPECT_EQ(buffer.position(), buffer.size()) << name;

        name.resize(name.size() - std::string_view("Response").size());
        const auto* result = dynamic_cast<RZ::ResultResponse*>(response);
        heard += (heard.empty() ? "" : " ") + name + (result && !result->isSuccess ? "!" : "");
    }

    Player& player() { return session.player(); }
    std::string stack(int item) { return player().stack(item).guid; }
    int count(int item) { return player().stack(item).count; }

    std::string heard;
    practice::World world{SAMPLE_WORLD};
    practice::Session session{world, [this](const std::string& frame) { hear(frame); }};
};

TEST_F(PracticeAnswers, ALoginEndsWithTheTeams) {
    const std::vector<std::string> frames = practice::recordLogin(SAMPLE_WORLD);
    for (const std::string& frame : frames) hear(frame);
    EXPECT_EQ(heard,
              "LoginServer LoadGameZoneData LoadGameRoleData LoadGameContainerData LoadAllFormationSet LoadMissionData "
              "LoadEnbaledFunctions Announce ContinueLoginAwardView LoadGameQueueData");
    EXPECT_EQ(practice::recordLogin(SAMPLE_WORLD), frames);
}

TEST_F(PracticeAnswers, FitTheGamesMessages) {
    const std::string team = player().teams[0].guid, main = player().mainCard().guid, other = player().cards[18].guid;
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
        {RZ::ItemFragmentsRequest{.itemGuid = stack(30018001)}, "UpdateContainerItem UpdateCards ItemFragmentsData"},
        {RZ::ItemFragmentsRequest{.itemGuid = stack(30018002)}, "ItemFragmentsData!"},
        {RZ::LockBoxAwardRecRequest{.itemGuid = stack(30015003)},
         "UpdateContainerItem LockBoxAwardRec UpdateContainerItem UpdateRoleProp UpdateContainerItem"},
        {RZ::UseItemRequest{.itemGuid = stack(30013101), .targetGuids = {main}},
         "UpdateContainerItem UpdateCardProp UseItem"},
        {RZ::UseItemRequest{.itemGuid = stack(30015101)}, "UseItem!"},
        {RZ::LoadGameNoticeDataRequest(), "LoadGameNoticeData"},
        {RZ::ReadGameNoticeDataRequest{.noticetype = 1}, ""},
        {RZ::LoadShopListRequest(), "LoadShopList"},
        {RZ::MysteryShopViewRequest(), "MysteryShopView"},
        {RZ::MysteryShopReflashRequest(), "MysteryShopReflash MysteryShopView"},
        {RZ::MysteryShopRemainTimeRequest(), "MysteryShopRemainTime"},
        {RZ::MysteryShopBuyRequest{.uid = 99}, "MysteryShopBuy!"},
        {RZ::LoadPayListRequest(), "LoadPayList"},
        {RZ::ChangeCardPositionRequest{.queueUID = team, .cardGuid = other, .toPositionIndex = 2}, "UpdateQueueData"},
        {RZ::ChangeCardPositionRequest{.queueUID = team, .cardGuid = main, .toPositionIndex = 2}, "UpdateQueueData!"},
        {RZ::AutoSortCardsRequest{.queueUID = team}, "UpdateQueueData"},
        {RZ::SwitchFormationRequest{.queueUID = team, .formationID = 14010003}, "SwitchFormation UpdateQueueData"},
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
              "LoginAwardRecieve UpdateContainerItem UpdateContainerItem UpdateRoleProp");
    EXPECT_EQ(count(practice::item::coin), before + 5000);
    EXPECT_EQ(ask(RZ::LoginAwardRecieveRequest{.loginDays = 4}), "LoginAwardRecieve!");
    EXPECT_EQ(ask(RZ::LoginAwardRecieveRequest{.loginDays = 5}), "LoginAwardRecieve!");
    EXPECT_EQ(ask(RZ::LevelAwardRecieveRequest{.type = 5}), "LevelAwardRecieve!");
    EXPECT_EQ(ask(RZ::OnlineAwardRecieveRequest{.onlineType = 1}),
              "OnlineAwardRecieve UpdateContainerItem UpdateRoleProp OnlineAwardView");
    EXPECT_EQ(ask(RZ::OnlineAwardRecieveRequest{.onlineType = 2}), "OnlineAwardRecieve!");
    EXPECT_EQ(count(practice::item::coin), before + 5500);
}

TEST_F(PracticeAnswers, WhatIsBoughtIsPaid) {
    player().missions.clear();  // one waits for it
    const int price = 20, ale = 30013201, had = count(ale), rich = count(practice::item::allianceCoin);
    EXPECT_EQ(ask(RZ::PurchaseItemRequest{.shopId = 30020003, .count = 2}),
              "UpdateContainerItem UpdateRoleProp UpdateContainerItem PurchaseItem");
    EXPECT_EQ(count(ale), had + 2);
    EXPECT_EQ(count(practice::item::allianceCoin), rich - 2 * price);
    EXPECT_EQ(ask(RZ::PurchaseItemRequest{.shopId = 30020003, .count = 9}), "PurchaseItem!");
    player().stack(practice::item::allianceCoin).count = price - 1;
    EXPECT_EQ(ask(RZ::PurchaseItemRequest{.shopId = 30020003, .count = 1}), "PurchaseItem!");
    EXPECT_EQ(count(ale), had + 2);
}

TEST_F(PracticeAnswers, CardsComeAndGoWithTheirTeams) {
    const std::size_t before = player().cards.size();
    EXPECT_EQ(ask(RZ::DrawCardRequest{.drawType = 1, .drawCount = 3}),
              "UpdateContainerItem UpdateCards DrawCardResult");
    EXPECT_EQ(player().cards.size(), before + 3);
    EXPECT_EQ(ask(RZ::DrawCardRequest{.drawType = 1, .drawCount = 1}), "DrawCardResult!");

    const std::string fighter = player().teams[0].cards[1];
    EXPECT_EQ(ask(RZ::SellCardsRequest{.cardGuids = {fighter}}),
              "UpdateQueueData UpdateCards UpdateContainerItem UpdateRoleProp SellCardsResult");
    EXPECT_EQ(player().cards.size(), before + 2);
    EXPECT_EQ(player().teams[0].cards[1], "");
}

TEST_F(PracticeAnswers, ACardThatLearnsRisesAndItsTeachersLeave) {
    const std::size_t before = player().cards.size();
    const std::string pupil = player().cards[2].guid, teacher = player().cards[1].guid;
    EXPECT_EQ(ask(RZ::EatExpRequest{.baseCard = pupil, .cardGuids = {teacher}}),
              "UpdateContainerItem UpdateRoleProp CardUpgrade UpdateCards EatExp");
    EXPECT_EQ(player().cards.size(), before - 1);
    EXPECT_GT(player().cards[1].level, 3);
    EXPECT_EQ(ask(RZ::EatExpRequest{.baseCard = pupil, .cardGuids = {player().mainCard().guid}}), "EatExp!");
}

TEST_F(PracticeAnswers, WhatIsTakenOutIsGone) {
    const std::string letter = player().letters[0].guid;
    EXPECT_EQ(ask(RZ::TakeOutNoticeItemRequest{.guid = letter}),
              "TakeOutWarhouseResult UpdateNoticeItem UpdateContainerItem");
    EXPECT_EQ(ask(RZ::TakeOutNoticeItemRequest{.guid = letter}), "TakeOutWarhouseResult!");
    EXPECT_EQ(ask(RZ::TakeOutWarehouseItemRequest()),
              "TakeOutWarhouseResult UpdateWarehouseItem UpdateContainerItem UpdateContainerItem UpdateRoleProp "
              "UpdateCards");
    EXPECT_EQ(ask(RZ::TakeOutWarehouseItemRequest()), "TakeOutWarhouseResult!");
}

TEST_F(PracticeAnswers, AMistakeOfTheGamesIsNoted) {
    session.answer(practice::Fields().byte(1).frame(11001).substr(2));
    ASSERT_EQ(world.complaints.size(), 1u);
    EXPECT_EQ(world.complaints[0], "Request LoadGameRoleData: 1 bytes are left over.");
    EXPECT_TRUE(session.hasEnded());
}

}  // namespace
