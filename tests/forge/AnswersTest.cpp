/*
 * Checks that work in the forge is paid for once and its result shown, whatever happens to the
 * server's answer. The parameterised tests run the same steps for seven modes: open the page,
 * choose cards, set a fault for the request, begin and compare what the player owns in the game
 * with what the server has recorded. The faults refuse, repeat, delay or drop the answer. Two
 * further tests leave the page while an answer is still due.
 */
#include "UserData/Bag.h"
#include "UserData/RZItemUserData.h"
#include "sample/server/answers/Records.h"
#include "sample/server/answers/Session.h"
#include "sample/server/net/Choices.h"
#include "tests/forge/ForgeTest.h"

#include <algorithm>
#include <set>

namespace {

using practice::Fault;

constexpr int kPaladin = 12011017, kDruid = 12011055, kVampire = 12011076, kRogue = 12011109, kAssassin = 12011110,
              kElf = 12011001, kMaster = 12030001, kWolf = 12012002;
constexpr int kGems = 30011101;
// Beginning of the message that appears when a request is refused or its answer takes too long.
constexpr auto kNoAnswer = "没有回";

/// What the player has, and could lose in the forge.
struct Wealth {
    // Holds the guids and not the card numbers, so two copies of the same card count separately.
    // The sorted order is also what std::ranges::includes needs.
    std::multiset<std::string> cards;
    int coins = 0, allianceCoins = 0, gems = 0;
    bool operator==(const Wealth&) const = default;
};

// Lets a failed comparison print readable amounts. Only the number of cards is shown, so two
// unequal values can look alike if just the guids differ.
std::ostream& operator<<(std::ostream& out, const Wealth& wealth) {
    return out << wealth.cards.size() << " cards, " << wealth.coins << " coins, " << wealth.allianceCoins
               << " alliance coins, " << wealth.gems << " gems";
}

/// A piece of work in the forge: its mode, its request, and the cards that are chosen for it.
struct Work {
    CardMakeTypeEnum mode;
    const char* request;
    // Chosen one after the other in this order. Joining fragments needs no cards, so its list is
    // empty.
    std::vector<int> cards;

    friend void PrintTo(const Work& work, std::ostream* out) { *out << work.request; }
};

class ForgeAnswers : public ForgeTest, public testing::WithParamInterface<Work> {
protected:
    // Reads what the game believes the player has. Its counterpart wealthOnServer() reads the
    // server's records, and equal results mean that both sides agree.
    static Wealth wealth() {
        Wealth own{.coins = RZ::player().coin,
                   .allianceCoins = RZ::player().unionDoller,
                   .gems = RZ::bag().getItemUserDataById(kGems)->count};
        for (const auto& card : RZ::player().cardUserDatas) own.cards.insert(card->guid);
        return own;
    }
    static Wealth wealthOnServer() {
        Wealth own;
        onServer([&](practice::Player& player) {
            namespace item = practice::item;
            own.coins = player.stack(item::coin).count;
            own.allianceCoins = player.stack(item::allianceCoin).count;
            own.gems = player.stack(kGems).count;
            for (const practice::Card& card : player.cards) own.cards.insert(card.guid);
        });
        return own;
    }

    void choose() {
        // The qualified name is necessary, because this class's own choose() hides the one with a
        // parameter.
        for (const int card : GetParam().cards) ForgeTest::choose(card);
        // This mode uses up a gem as well as needing a card, so the first gem is picked too.
        if (GetParam().mode == kCardMakeEmpower) tapGem(0);
    }
    void begin() {
        // Fragments are joined directly, without the confirmation and the question that the other
        // modes ask.
        if (GetParam().mode == kCardMakeCompound) return joinFragments();
        confirm();
        agree();
    }
    /// Tries to start the same work a second time. Nothing may happen, because the first work hasn't ended.
    void orderAgain() {
        if (GetParam().mode == kCardMakeCompound) joinFragments();
        // While no card is chosen, the page for gems has no button that starts the work.
        if (GetParam().mode != kCardMakeCompound && shows("确定")) confirm();
        EXPECT_FALSE(shows("是")) << "the same work can be started twice";
    }
    /// Closes the popup with the result. After that, the page must show again.
    void closeResult() {
        // A sale has no popup to close, so waiting a while is enough.
        if (GetParam().mode == kCardMakeSell) return run(90);
        // Waits until the popup is there and loading has ended, so that the tap meets the result
        // and not the page on its way in.
        ASSERT_TRUE(comes([] { return LoadingLayer::getPopScene() && !LoadingLayer::getIsLoading(); }));
        run(40);
        tap("确定");
        run(60);
        EXPECT_FALSE(LoadingLayer::getPopScene());  // the result must not show a second time
    }
    /// Whether all cards that can be chosen still belong to the player.
    static bool showsOnlyHisCards(const engine::Node& node = *engine::Director::shared().getRunningScene()) {
        const auto* box = dynamic_cast<const RZCardBoxSprite*>(&node);
        if (box && !RZ::player().getCardUserData(box->getDataSource()->guid)) return false;
        return std::ranges::all_of(node.getChildren(), [](const auto& child) { return showsOnlyHisCards(*child); });
    }
    // Whether the page accepts new work. In most modes this chooses a card: the request to select
    // one must show before and be gone afterwards. The call therefore changes the page and belongs
    // at the end of a test.
    bool isUsable() {
        const CardMakeTypeEnum mode = GetParam().mode;
        if (mode == kCardMakeCompound) return shows("集齐碎片");
        if (mode == kCardMakeReincarnate) return shows("第2次轮回");
        const bool wasAsked = shows("选择要");
        ForgeTest::choose(mode == kCardMakeEvolve ? kElf : kPaladin);
        return wasAsked && !shows("选择要");
    }
};

TEST_P(ForgeAnswers, RepeatedAnswersCountOnce) {
    enter(GetParam().mode);
    choose();
    const Wealth before = wealth();
    server().setFault(GetParam().request, Fault::Refuse);
    begin();
    ASSERT_TRUE(comes(kNoAnswer));
    EXPECT_EQ(wealth(), before);
    tap("确定");
    run(30);

    // After the refusal, the cards are still chosen.
    server().setFault(GetParam().request, Fault::Twice);
    // Begins without choosing again, which works only if the refusal has kept the selection. This
    // time the answer comes twice, and closeResult() checks that no second popup follows.
    begin();
    closeResult();
    EXPECT_NE(wealth(), before);
    EXPECT_EQ(wealth(), wealthOnServer());
    server().clearFaults();
    EXPECT_TRUE(isUsable());
}

TEST_P(ForgeAnswers, UsedCardsDisappearEvenIfTheServerDoesntRemoveThem) {
    enter(GetParam().mode);
    choose();
    // Leaves out the message that updates the cards, so the game must remove the used ones by
    // itself.
    server().choose(GetParam().request, practice::without({message::UpdateCards}));
    begin();
    closeResult();
    // The game may own fewer cards than the server still lists, but none that the server doesn't
    // know.
    EXPECT_TRUE(std::ranges::includes(wealthOnServer().cards, wealth().cards));
    EXPECT_TRUE(showsOnlyHisCards());
}

TEST_P(ForgeAnswers, ALateAnswerStillCompletesTheWork) {
    enter(GetParam().mode);
    choose();
    const Wealth before = wealth();
    // Eight seconds is longer than the game waits, so the message about the missing answer appears
    // first and the real answer arrives afterwards.
    server().setFault(GetParam().request, Fault::Slow, std::chrono::seconds(8));
    begin();
    ASSERT_TRUE(comes(kNoAnswer));
    // The server has already done the work and only its answer is late. This is the state that the
    // game must reach, and a second order must not change it.
    const Wealth paid = wealthOnServer();
    EXPECT_NE(paid, before);
    run(60);
    orderAgain();
    server().clearFaults();
    EXPECT_TRUE(comes([&] { return wealth() == paid; }, 20));
    EXPECT_EQ(wealthOnServer(), paid);
    closeResult();
    EXPECT_TRUE(comes([] { return showsOnlyHisCards(); }, 20));
    EXPECT_TRUE(isUsable());
}

TEST_P(ForgeAnswers, ALateResultIsShown) {
    enter(GetParam().mode);
    choose();
    server().setFault(GetParam().request, Fault::Slow, std::chrono::seconds(8));
    begin();
    ASSERT_TRUE(comes(kNoAnswer));
    // Nobody dismisses the message first here: the late result must show anyway and be closable.
    closeResult();
}

TEST_P(ForgeAnswers, AfterAMissingAnswerTheNextLoginShowsWhatWasDone) {
    enter(GetParam().mode);
    choose();
    const Wealth before = wealth();
    // The server does the work but never answers, so the game can learn of it only from the next
    // login.
    server().setFault(GetParam().request, Fault::Silent);
    begin();
    run(20);
    // Tried both while the game is still waiting and after it has given up. Neither attempt may
    // start the work again.
    orderAgain();
    ASSERT_TRUE(comes(kNoAnswer));
    const Wealth paid = wealthOnServer();
    EXPECT_NE(paid, before);
    run(60);
    orderAgain();
    server().clearFaults();
    connectAgain();
    EXPECT_EQ(wealth(), paid);
    EXPECT_EQ(wealthOnServer(), paid);
    enter(GetParam().mode);
    EXPECT_TRUE(isUsable());
}

// The request's name becomes the ending of the test's name, so it must be unique and consist of
// letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Modes, ForgeAnswers,
                         testing::Values(Work{kCardMakeEat, "EatExp", {kPaladin, kDruid}},
                                         Work{kCardMakeSkill, "SkillUpgrade", {kPaladin, kMaster}},
                                         Work{kCardMakeEvolve, "Evolve", {kRogue, kRogue}},
                                         Work{kCardMakeSell, "SellCards", {kWolf}},
                                         Work{kCardMakeEmpower, "Empower", {kPaladin}},
                                         Work{kCardMakeReincarnate, "Reincarnate", {kVampire, kPaladin, kAssassin}},
                                         Work{kCardMakeCompound, "ItemFragments", {}}),
                         [](const auto& work) { return work.param.request; });

// The player leaves before the delayed answer arrives. All three cards must still end up marked as
// taken.
TEST_F(ForgeTest, CardsInAReincarnationAreKnownEvenIfThePlayerHasLeftThePage) {
    enter(kCardMakeReincarnate);
    for (const int card : {kVampire, kPaladin, kAssassin}) choose(card);
    server().setFault("Reincarnate", Fault::Slow, std::chrono::seconds(2));
    confirm();
    agree();
    goHome();
    EXPECT_TRUE(comes(
        [] {
            return std::ranges::count_if(RZ::player().cardUserDatas,
                                         [](const auto& card) { return card->isReincarnate; }) == 3;
        },
        10))
        << "the cards could be used for other work";
}

TEST_F(ForgeTest, TheForgesResultShowsEvenIfThePlayerHasLeftThePage) {
    // Waits for the message about the missing answer, goes home and expects the result there. The
    // request must already be on its way with a delay, and the fault is cleared for the next part.
    const auto leave = [this](const char* request) {
        ASSERT_TRUE(comes(kNoAnswer));
        goHome();
        EXPECT_TRUE(comes([] { return LoadingLayer::getPopScene() && !LoadingLayer::getIsLoading(); })) << request;
        server().clearFaults();
    };
    enter(kCardMakeCompound);
    server().setFault("ItemFragments", Fault::Slow, std::chrono::seconds(8));
    joinFragments();
    leave("ItemFragments");

    enter(kCardMakeReincarnate);
    for (const int card : {kVampire, kPaladin, kAssassin}) choose(card);
    server().setFault("Reincarnate", Fault::Slow, std::chrono::seconds(8));
    confirm();
    agree();
    leave("Reincarnate");

    enter(kCardMakeSell);
    choose(kWolf);
    // Suppresses the server's own answer, so that the refusal pushed below is the only one the
    // game receives.
    server().setFault("SellCards", Fault::Silent);
    confirm();
    agree();
    goHome();
    server().clearFaults();
    // Sends a failed result together with its reason. The player is at home by then and must still
    // be shown that reason.
    server().push("player", message::SellCardsResult,
                  practice::Fields().flag(false).block(practice::tip::notYet, practice::reason));
    EXPECT_TRUE(comes("条件还不满足")) << "he isn't told why the sale was refused";
}

}  // namespace
