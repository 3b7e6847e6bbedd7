/*
 * Drives the popups about cards and items as a player would, by taps on captions and pictures,
 * against a practice server whose answers can be refused, delayed or withheld. What a popup
 * reports through its callbacks is gathered as text and compared with the expected sequence. The
 * tests also read and change the shared records of the player and his teams, on which the pages
 * work too.
 */
#include "Data/Tips.h"
#include "Protocol/LoadCardImagesRequest.h"
#include "Protocol/ServantAddOrUpdateRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "UserData/RZCardServantUserData.h"
#include "UserData/RZCardUnitedUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Views/cards/RZCardLayer.h"
#include "Views/forge/Openers.h"
#include "Views/framework/Questions.h"
#include "Views/shop/Openers.h"
#include "sample/server/answers/Records.h"
#include "tests/support/Nodes.h"
#include "tests/support/PlayerTest.h"

namespace {

/// Tests the popups with the details of a card or an item. They open over the hub.
class CardDetail : public PlayerTest {
protected:
    // Sets the callback before the popup opens, so that the result with which it closes is noted.
    // Notes pile up over several popups until a test takes them out with std::exchange.
    void show(LoadingData* opener) {
        opener->closeFunc = [this](int result) { told += "closed " + std::to_string(result); };
        LoadingLayer::showLayer(opener);
        settle();
    }
    void press(const std::string& button) {
        play("tap \"" + button + "\"\nwait 0.6");
        settle();
    }
    // Only waits a fixed time, and doesn't settle as press does.
    void pressClose() { play("tap \"btn_close.png\"\nwait 0.6"); }
    static engine::Ref<RZCardUserData> cardOf(int id) { return RZ::findByIDC(RZ::player().cardUserDatas, id); }

    // Callbacks append to this text, so a comparison checks their order as well as their results.
    std::string told;
};

constexpr int kElf = 12011003, kPaladin = 12011017, kWolf = 12012002;

/// Finds the first label that contains the text, whether it is visible or not.
engine::Label* labelOf(engine::Node* node, const std::string& text) {
    // Searches depth first. A label that doesn't contain the text still has its children searched.
    auto* label = dynamic_cast<engine::Label*>(node);
    if (label && label->getString().find(text) != text.npos) return label;
    for (const auto& child : node->getChildren()) {
        if (auto* found = labelOf(child.get(), text)) return found;
    }
    return nullptr;
}

/// Tests in which sequence the player's cards are listed. The hub shows the first cards of this list, one of each kind.
using CardOrder = PlayerTest;

TEST_F(CardOrder, CardsKeepTheOrderOfTheLastSortedPage) {
    constexpr int kSoup = 30013101;
    // Cards that compare as equal may stand in either order.
    const auto isSorted = [](auto isBefore) {
        return std::ranges::is_sorted(RZ::player().cardUserDatas,
                                      [&](const auto& a, const auto& b) { return isBefore(a.get(), b.get()); });
    };
    // The list must not be sorted by power at the start, or the next check would prove nothing.
    EXPECT_FALSE(isSorted(&RZCardUserData::sortPowerComp));
    open(LoadingFriendData::create());
    EXPECT_TRUE(isSorted(&RZCardUserData::sortPowerComp));
    // This page opens over the other one and sorts the same shared list by hit points. The page
    // after it has to bring the order by power back.
    openOver(LoadingUseItemData::create(RZ::bag().getItemUserDataById(kSoup)));
    EXPECT_TRUE(isSorted(&RZCardUserData::sortCurrentHPComp));
    EXPECT_FALSE(isSorted(&RZCardUserData::sortPowerComp));
    open(LoadingCardMakeData::create(kCardMakeEat));
    EXPECT_TRUE(isSorted(&RZCardUserData::sortPowerComp));
}

TEST_F(CardDetail, TheSelectionMarkOfAServantFadesIn) {
    const auto sees = [](const char* picture) { return host::findTarget(picture).has_value(); };
    LoadingLayer::showLayer(LoadingRetinueLayerData::create(cardOf(kPaladin)));
    // The stars tell that the popup is there, so the mark isn't missing merely because the page is
    // still loading.
    ASSERT_TRUE(comes([&] { return sees("6star.png"); }));
    EXPECT_FALSE(sees("red_box.png")) << "the selection mark was visible at once";
    EXPECT_TRUE(comes([&] { return sees("red_box.png"); }, 1));
}

TEST_F(CardDetail, ACardCanBeTrained) {
    const auto card = cardOf(kElf);
    // Returns copies, so the values taken before a training don't change with the card.
    const auto values = [&] {
        return std::array{card->HP, card->attack, card->defense, card->intelligence, card->agile};
    };
    show(LoadingCardData::create(card, kCardViewOwn));
    shoot("card-own");
    press("训练");
    const int pills = RZ::player().quantity;
    press("闭关：出来时可能不认识自己");
    shoot("card-training");
    const_cast<RZCardLayer*>(findNode<RZCardLayer>())->removePotentialityPanel();
    EXPECT_TRUE(shows("发动几率"));
    press("训练");
    EXPECT_FALSE(shows("发动几率"));

    // A refused training must bring a message, and no choice between keeping and discarding a
    // result.
    server().setFault("CardExtr", practice::Fault::Refuse);
    press("训练");
    EXPECT_TRUE(comes([] { return shows("灯塔那边没有回音"); }));
    EXPECT_FALSE(shows("保留"));
    server().clearFaults();

    const auto before = values();
    // With no hit points left, the page can pass the check below only if it shows the maximum and
    // not the current value.
    card->currentHP = 0;
    press("训练");
    ASSERT_TRUE(comes([] { return shows("保留"); }));
    EXPECT_TRUE(shows("生命: " + std::to_string(card->HP)))
        << "the page doesn't show the most hit points that the card can have";
    shoot("card-trained");
    // The pills were counted before the refused attempt, so a single pill less also shows that the
    // refusal cost nothing.
    EXPECT_EQ(RZ::player().quantity, pills - 1);
    press("放弃");
    // The PY fields hold the result of a training until the player has decided. A PYPotentiality
    // of 0 means that no result is waiting.
    EXPECT_TRUE(comes([&] { return card->PYPotentiality == 0; }));
    EXPECT_EQ(values(), before);

    press("训练");
    ASSERT_TRUE(comes([] { return shows("保留"); }));
    // These are copied before the decision, because PYPotentiality is cleared once the result is
    // kept.
    const std::array changes{card->PYHP, card->PYAttack, card->PYDefense, card->PYIntelligence, card->PYAgile};
    const int potential = card->PYPotentiality;
    press("保留");
    EXPECT_TRUE(comes([&] { return card->PYPotentiality == 0; }));
    for (std::size_t i = 0; i < before.size(); ++i) EXPECT_EQ(values()[i], before[i] + changes[i]);
    // The other values grow by their changes, whereas this one has to equal the value from the
    // result itself.
    EXPECT_EQ(card->potentiality, potential);
    EXPECT_TRUE(shows(std::to_string(card->agile))) << "the panel of values is out of date";
    pressClose();
    EXPECT_EQ(told, "closed 1");
}

/// The buttons that keep or discard the result appear at the place of the button with which he paid for the training.
TEST_F(CardDetail, FurtherTapsDontDiscardTheResultOfAPaidTraining) {
    const auto card = cardOf(kElf);
    show(LoadingCardData::create(card, kCardViewOwn));
    press("训练");
    int pills = RZ::player().quantity;
    // The cases differ in the delay of the answer and in the rhythm of the taps. Six taps 16
    // frames apart cover 96 frames, and two taps 70 frames apart cover 140.
    const struct {
        bool isSlow;
        int taps, framesBetween;
    } cases[] = {{true, 6, 16}, {false, 6, 16}, {true, 2, 70}};
    for (const auto& [isSlow, mostTaps, framesBetween] : cases) {
        if (isSlow) server().setFault("CardExtr", practice::Fault::Slow, std::chrono::seconds(1));
        // The place is found once and then tapped blindly, since the caption may be gone after the
        // first tap. It lies a tenth of the stage's width to the left of the caption's point.
        const engine::Point there = host::findTarget("训练").value() - engine::Point{stage.size().width * 0.1f, 0};
        for (int taps = 0; taps < mostTaps; ++taps) {
            poke(there, framesBetween);
        }
        server().clearFaults();
        ASSERT_TRUE(comes("保留"));
        // A round costs one pill, however many taps it had.
        EXPECT_EQ(RZ::player().quantity, --pills);
        run(60);
        press("保留");
        EXPECT_TRUE(comes([&] { return card->PYPotentiality == 0; }));
    }
}

TEST_F(CardDetail, ATrainingsResultCanBeKeptAfterTheServerFirstRefusedIt) {
    const auto card = cardOf(kElf);
    show(LoadingCardData::create(card, kCardViewOwn));
    // The first tap opens the panel for training. The second hits a button with the same caption
    // there, and asks for the training.
    press("训练");
    press("训练");
    ASSERT_TRUE(comes([] { return shows("保留"); }));
    const int potential = card->PYPotentiality;
    server().setFault("CardExtrSave", practice::Fault::Refuse);
    press("保留");
    EXPECT_TRUE(comes([] { return shows("灯塔那边没有回音"); }));
    EXPECT_FALSE(shows("保留"));
    // The choice is gone from the page, but the card still has the result, so the next tap on the
    // training button can show it again.
    EXPECT_EQ(card->PYPotentiality, potential);
    server().clearFaults();
    press("训练");
    EXPECT_TRUE(comes([] { return shows("保留"); }));
}

/// The player pays for a training before he sees its result. So the server keeps the result until he decides, even if
/// he has left the page or the answer was lost.
TEST_F(CardDetail, ATrainingsResultIsShownAgainUntilThePlayerDecides) {
    // Opens the panel without paying for a training, so a result that is seen right afterwards
    // comes from an earlier one.
    const auto openTraining = [&] {
        show(LoadingCardData::create(cardOf(kElf), kCardViewOwn));
        press("训练");
    };
    openTraining();
    const int pills = RZ::player().quantity;
    // Both taps are in one script with no wait between them, so he leaves the page without waiting
    // for the answer.
    play("tap \"训练\"\ntap \"btn_close.png\"\nwait 1");
    openTraining();
    EXPECT_TRUE(shows("保留")) << "the result was lost because he had left the page before it came";
    pressClose();
    play("logout\nuntil \"请选择服务器\"");
    ASSERT_TRUE(enters());
    settle();
    openTraining();
    EXPECT_TRUE(shows("保留")) << "the result was lost at the next login";
    // The panel has been opened three times by now, but only one training was paid for.
    EXPECT_EQ(RZ::player().quantity, pills - 1);

    play("tap \"保留\"\ntap \"btn_close.png\"\nwait 1");
    openTraining();
    EXPECT_FALSE(shows("保留")) << "a result that he has accepted was shown again";
    // The answer to this decision gets lost.
    press("训练");
    server().setFault("CardExtrSave", practice::Fault::Silent);
    press("保留");
    server().clearFaults();
    connectAgain();
    openTraining();
    press("训练");
    ASSERT_TRUE(comes("保留"));
    // Paid for were the first training, the one whose decision went unanswered, and a new one. The
    // third payment shows that the server did carry out that decision, as the old result would
    // otherwise have come back for free.
    EXPECT_EQ(RZ::player().quantity, pills - 3);
}

TEST_F(CardDetail, ALateAnswerAboutAnotherCardIsIgnored) {
    const auto other = cardOf(kPaladin);
    show(LoadingCardData::create(cardOf(kElf), kCardViewOwn));
    press("训练");
    // The real answer is held back, so that the test itself can send one when the other card's
    // panel is open.
    server().setFault("CardExtr", practice::Fault::Silent);
    press("训练");
    pressClose();
    server().clearFaults();
    show(LoadingCardData::create(other, kCardViewOwn));
    press("训练");
    // The nines differ from the 0 that the other card's PYHP must keep.
    server().push("player", message::CardExtr,
                  practice::Fields().flag(true).text("").int32(9).int32(9).int32(9).int32(9).int32(9).int32(9));
    // That nothing happens can't be waited for, so a fixed number of frames gives the message time
    // to take effect.
    run(60);
    EXPECT_FALSE(shows("保留"));
    EXPECT_EQ(other->PYHP, 0);
}

TEST_F(CardDetail, TheColourOfAUnionTellsWhetherItsCardsAreOwned) {
    const auto hero = RZ::player().getMainCard();
    const engine::Ref<RZQueueUserData> withFriend(RZ::teams().getQueue(1)), without(RZ::teams().getQueue(2));
    ASSERT_EQ(hero->cardUniteds.size(), 1);
    // Opens the hero's popup for a team, reads the colour of the union's label and closes the
    // popup again, so that calls can follow one another.
    const auto colour = [&](const engine::Ref<RZQueueUserData>& team) {
        show(LoadingCardData::create(hero, kCardViewInfo, team));
        const engine::Color shown = labelOf(engine::Director::shared().getRunningScene(), "旧友")->getColor();
        press("确定");
        return shown;
    };
    const engine::Color complete = colour(withFriend), owned = colour(without);
    // A union that is complete in the team is more red than green, and one whose cards are merely
    // owned is more green than red.
    EXPECT_TRUE(complete.r > complete.g && owned.g > owned.r);
    // Without a team, the colour depends on ownership alone.
    EXPECT_EQ(colour(nullptr), owned);
    // The card leaves the player's list, but the same team is passed again. So a card that isn't
    // owned counts as missing even then.
    RZ::eraseInVector(RZ::player().cardUserDatas, cardOf(kPaladin)->guid);
    const engine::Color missing = colour(withFriend);
    EXPECT_EQ(missing.r, missing.g);
}

TEST_F(CardDetail, ACardInATeamCanBeRemovedOrReplaced) {
    const LoadingCardData::PlaceActions actions{
        .remove = [this](RZCardUserData* card) { told += "remove " + card->getName() + ", "; },
        .replace = [this](RZCardUserData* card) { told += "replace " + card->getName() + ", "; }};
    show(LoadingCardData::create(cardOf(kPaladin), actions));
    shoot("card-place");
    press("下场");
    // Removal is reported before the popup closes, with result 24. Replacement is reported only
    // after it has closed, with result 25.
    EXPECT_EQ(std::exchange(told, ""), "remove 塞缪尔, closed 24");
    show(LoadingCardData::create(cardOf(kPaladin), actions));
    press("更换");
    EXPECT_EQ(std::exchange(told, ""), "closed 25replace 塞缪尔, ");
    show(LoadingCardData::create(RZ::player().getMainCard(), actions));
    press("更换");
    // The popup of the hero must neither call the action nor close, as either would leave a note.
    EXPECT_EQ(told, "") << "the hero was replaced";
}

TEST_F(CardDetail, ArrowsLeadFromOneNewCardToTheNext) {
    const auto confirm = [this](RZCardUserData* card) { told += card->getName() + ", "; };
    show(LoadingCardData::create({cardOf(kPaladin), cardOf(kWolf)}, confirm));
    shoot("card-list");
    EXPECT_TRUE(shows("塞缪尔"));
    // The first card has no arrow that leads back. A tap on the place where this arrow would be does nothing.
    const engine::Point next = host::findTarget("arrow_r.png").value();
    // Mirrors the arrow's place across the middle of the stage. On a stage 640 wide, an x of 600
    // becomes 40.
    tap(engine::Point{stage.size().width - next.x, next.y});
    play("wait 0.6");
    EXPECT_TRUE(shows("塞缪尔"));
    play("tap \"arrow_r.png\"\nwait 0.6");
    EXPECT_TRUE(shows("灰背狼"));
    press("查看");
    EXPECT_TRUE(shows("发动几率"));
    // Five seconds of 60 frames each, and one second to spare.
    run(5 * 60 + 60);
    EXPECT_FALSE(shows("发动几率")) << "the popup about the card's progress didn't close by itself";
    press("确定");
    // The callback gets the card that is shown at the end, not the first of the list, and it runs
    // before the popup closes.
    EXPECT_EQ(std::exchange(told, ""), "灰背狼, closed 21");
    // An empty list must still give a popup that can be closed.
    show(LoadingCardData::create(RZ::Records<RZCardUserData>()));
    pressClose();
    EXPECT_EQ(told, "closed 1");
}

TEST_F(CardDetail, AServantStrengthensItsCard) {
    const auto wolf = cardOf(kWolf);
    wolf->quality = 2;
    show(LoadingCardData::create(wolf, kCardViewOwn));
    play("tap \"servant.png\"\nwait 0.2");
    EXPECT_TRUE(shows("卡牌达到20级")) << "he isn't told which level the card needs";
    press("确定");

    const auto elf = cardOf(kElf);
    show(LoadingCardData::create(elf, kCardViewOwn));
    play("tap \"servant.png\"");
    ASSERT_TRUE(comes([] { return shows("开启席位"); }));
    settle();
    // The place is still locked, so the tap may only bring a message.
    press("选择随从");
    EXPECT_TRUE(shows("还没有开启"));
    play("tap \"ico_sborder3_bg.png\" 1\nwait 1");
    EXPECT_FALSE(shows("选择卡牌")) << "he can choose a servant for a locked place";
    // Compares whole labels, so that a 15% or 25% elsewhere on the page doesn't count.
    EXPECT_TRUE(host::findLabel([](const std::string& label) { return label == "5%"; }))
        << "the servant's bonus isn't shown";
    press("开启席位");
    EXPECT_TRUE(comes([] { return shows("提升席位"); }));

    const int attack = elf->attack;
    // The request goes out directly instead of through the page where a card is chosen. The open
    // popup has to follow the server's answer by itself.
    RZ::sendMsg(RZ::ServantAddOrUpdateRequest{.cardGuid = elf->guid, .positionID = 1, .servantCardGuid = wolf->guid});
    EXPECT_TRUE(comes([] { return shows("LV1"); }));
    settle();
    shoot("card-servants");
    // The relation is noted on both cards, and both notes must agree.
    EXPECT_TRUE(wolf->isServant && elf->isHasServant);
    EXPECT_GT(elf->attack, attack);

    play("tap \"ico_sborder3_bg.png\" 1\nwait 0.6");
    settle();
    press("下场");
    EXPECT_TRUE(comes([&] { return !shows("LV1") && !wolf->isServant; }));
    // The bonus must be taken off in full, without a remainder in the card's own value.
    EXPECT_EQ(elf->attack, attack);
}

TEST_F(CardDetail, ThePlacesForServantsMatchTheServersData) {
    const auto elf = cardOf(kElf);
    show(LoadingRetinueLayerData::create(elf));
    // Pushes a list of the card's places as the server would, with one entry for each step. The
    // entries have no properties.
    const auto tell = [&](const std::vector<int>& steps) {
        const auto place = [](practice::Fields& out, int step) {
            out.int32(step).flag(false).byte(0).blocks8(practice::Properties{}, practice::property);
        };
        server().push("player", message::ServantView, practice::Fields().text(elf->guid).blocks8(steps, place));
        run(60);
    };
    constexpr int kFirst = 15010101, kSecond = 15010201, kUnknown = 15019999;
    // An entry with an unknown id comes first, and must not keep the place after it from being
    // shown.
    tell({kUnknown, kSecond});
    press("选择随从");
    EXPECT_TRUE(shows("还没有开启"));
    // An empty list must clear the places shown before. The list after it checks that they can
    // come back.
    tell({});
    EXPECT_FALSE(shows("选择随从"));
    tell({kFirst});
    press("选择随从");
    EXPECT_TRUE(shows("还没有开启"));
}

TEST_F(CardDetail, AnotherPlayersCardShowsOnlyKnownValues) {
    // A card made from a table row belongs to nobody, so the page has to leave out the values it
    // can't know instead of showing zeros.
    show(LoadingCardData::create(RZCardUserData::createFromRow(kPaladin)));
    shoot("card-of-nobody");
    EXPECT_FALSE(shows("战力") || shows("发动几率") || shows("0/0"));
    press("确定");
    show(LoadingCardData::create(cardOf(kPaladin)));
    EXPECT_TRUE(shows("战力") && shows("发动几率"));
}

TEST_F(CardDetail, CardsInUseCantBecomeServants) {
    const RZQueueUserData* looters = RZ::teams().getQueue(2);
    const auto& cards = RZ::player().cardUserDatas;
    // Cards that already serve can't be chosen, so only the members of this team are left as
    // candidates.
    for (const auto& card : cards) card->isServant = !looters->containOf(card.get());
    // Opens the page anew for each question, so that its list reflects the flags set just before.
    const auto canAnybodyServe = [&] {
        open(LoadingFriendData::create(cardOf(kElf), [](RZCardUserData*) {}));
        return !shows(getLanguageText(501511));
    };
    EXPECT_TRUE(canAnybodyServe());
    RZ::player().PVPLootingTime = 60;
    EXPECT_FALSE(canAnybodyServe()) << "cards of a team that is away are offered";
    // Ends the looting first, so that the reincarnation alone can rule the cards out in the next
    // check.
    RZ::player().PVPLootingTime = 0;
    for (const auto& card : cards) card->isReincarnate = true;
    EXPECT_FALSE(canAnybodyServe()) << "cards in a reincarnation are offered";
    // Now the hero is the only card that isn't marked as a servant. If the page offers anybody, it
    // is him.
    for (const auto& card : cards) card->isReincarnate = false, card->isServant = !card->isMainCard;
    RZ::teams().setDefaultQueueIndex(2);
    EXPECT_FALSE(canAnybodyServe()) << "the hero is offered";
}

TEST_F(CardDetail, TheGalleryShowsAllCardsThatThePlayerEverHad) {
    open(LoadingImageData::create());
    shoot("card-gallery");
    play("tap \"card_unknownbox.png\" 2\nwait 0.6");
    EXPECT_FALSE(LoadingLayer::getIsLoading()) << "a card opened that he never had";
    play("tap \"card_unknownbox.png\" 1\nwait 0.6");
    settle();
    EXPECT_TRUE(shows("守灯骑士"));
    shoot("card-kind");
    pressClose();
    const engine::Point card = host::findTarget("card_unknownbox.png", 1).value();
    // The drag begins on a card that a tap would open, so this checks that a drag doesn't count as
    // a tap.
    play("drag " + place(card) + " " + place(card + engine::Point{0, 50}) + " 0.3\nwait 1");
    EXPECT_FALSE(shows("守灯骑士"));
}

TEST_F(CardDetail, AFailureToLoadTheGalleryIsReported) {
    server().setFault("LoadCardImages", practice::Fault::Silent);
    LoadingLayer::replaceScene(LoadingImageData::create());
    ASSERT_TRUE(comes("继续"));
    run(30);
    tap("继续");
    settle();
    EXPECT_TRUE(shows("没有回音"));
    shoot("card-gallery-unknown");
    server().clearFaults();
    // The page stays open after the failure. When the answer to a new request comes, it has to
    // replace the message with the cards.
    RZ::sendMsg(RZ::LoadCardImagesRequest{});
    EXPECT_TRUE(comes([] { return !shows("没有回音"); }));
    play("tap \"card_unknownbox.png\" 1\nwait 0.6");
    settle();
    EXPECT_TRUE(shows("守灯骑士"));
}

TEST_F(CardDetail, AnItemsPopupShowsGainedCountsAndOpensTheCardOfAFragment) {
    const auto fragment = RZItemUserData::create();
    fragment->initWithIDC(30018001);
    show(LoadingItemInfoData::create(fragment));
    shoot("item-fragment");
    press("查看");
    EXPECT_TRUE(shows("誓言骑士"));
    // Closes the card's popup, which lay over that of the item. The item's popup is closed by the
    // next tap.
    pressClose();
    press("确定");
    // Only the item's popup was opened with the callback of this test, so the card's popup leaves
    // no note.
    EXPECT_EQ(std::exchange(told, ""), "closed 10");

    const auto coins = RZItemUserData::create();
    coins->initWithIDC(30014401);
    coins->firstCount = 300;
    coins->changedCount = 1200;
    show(LoadingItemInfoData::create(coins, kItemInfoItem));
    shoot("item-gained");
    // The count at first and the changed count must both be visible.
    EXPECT_TRUE(shows("300") && shows("1200"));
    press("确定");
    show(LoadingItemInfoData::create({fragment, coins}, "白桦坡"));
    shoot("item-boxes");
    EXPECT_TRUE(shows("木宝箱") && shows("金宝箱"));
    // A missing picture doesn't fail a test by itself, so the log is searched for it.
    EXPECT_FALSE(log.mention("No sprite frame"));
}

}  // namespace
