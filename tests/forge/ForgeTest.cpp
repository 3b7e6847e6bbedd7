/*
 * Plays through the forge's pages as a player would, against a practice server, and checks both
 * what the pages show and what the client and the server hold afterwards. A typical test calls
 * enter() for a mode, choose() for its cards, then confirm() and agree(), which sends the request.
 * The answer arrives later, so comes() waits for a condition before anything that depends on it is
 * checked. onServer() reads or changes the server's own player, while RZ::player(), RZ::bag() and
 * RZ::teams() are the client's data. The two can differ, and several tests set up such a
 * difference on purpose.
 */
#include "tests/forge/ForgeTest.h"

#include "Component/RZControlButton.h"
#include "Component/cards/RZSelCard.h"
#include "Data/Ids.h"
#include "Protocol/UpdateCardsResponse.h"
#include "UserData/Bag.h"
#include "UserData/Missions.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZSkillUserData.h"
#include "UserData/Teams.h"
#include "Views/forge/ForgeChoice.h"
#include "Views/forge/ForgePlaces.h"
#include "Views/forge/RZCardMenuPanelBar.h"
#include "Views/news/NewsScreens.h"
#include "tests/support/Windows.h"

#include <map>
#include <ranges>

namespace {

// Counts the cards in the client's data, not on the server. A change of this number is how the
// tests notice that an answer has been handled.
std::size_t cards() {
    return RZ::player().cardUserDatas.size();
}
// Gives null if the player has no such card. With several cards of one id it can't tell which one
// is meant, so tests that need a certain card go by its guid.
RZCardUserData* findCard(int id) {
    return RZ::findByIDC(RZ::player().cardUserDatas, id);
}

// Searches the node itself and then its whole subtree, and stops at the first hit. A card without
// a data source doesn't count, but its children are still searched.
bool showsUsedUpCard(const engine::Node& node) {
    const auto* card = dynamic_cast<const RZSelCard*>(&node);
    return (card && card->getDataSource() && card->getDataSource()->isReincarnateEnd) ||
           std::ranges::any_of(node.getChildren(), [](const auto& child) { return showsUsedUpCard(*child); });
}

/// Runs once for each window size, since the animation of each mode must fit all of them.
class ForgeWork : public ForgeTest, public testing::WithParamInterface<engine::Size> {
protected:
    ForgeWork() : ForgeTest(GetParam()) {}
};

TEST_P(ForgeWork, EveryModeCompletesItsWork) {
    // All later counts start from here: eating uses up two cards (-2), the lessons two more (-4),
    // and the evolution turns two into one (-5). The modes build on each other, so their order
    // can't be changed without new numbers.
    const std::size_t atFirst = cards();
    enter(kCardMakeEat);
    choose(kPaladin);
    choose(kPyromancer);
    choose(kDruid);
    shoot("forge-eat-chosen");
    // The reference keeps this card's object alive through all the modes below, whatever the
    // answers do to the player's list. Its values are compared again after the lessons and the
    // gems.
    const engine::Ref<RZCardUserData> eater(findCard(kPaladin));
    const int exp = eater->exp, coins = RZ::player().coin;
    confirm();
    shoot("forge-eat-asked");
    EXPECT_TRUE(shows("冒险队: ")) << "he isn't told that they stand in his team";
    agree();
    film("eat");
    ASSERT_TRUE(comes([&] { return cards() == atFirst - 2; }));
    EXPECT_GT(eater->exp, exp);
    EXPECT_LT(RZ::player().coin, coins);
    ASSERT_TRUE(comes([] { return shows("誓言骑士"); }));
    run(60);
    shoot("forge-eat-done");

    const int skillExp = eater->skill->exp, skillLevel = eater->skill->level;
    enter(kCardMakeSkill);
    choose(kPaladin);
    choose(kMaster);
    choose(kMaster);
    shoot("forge-skill-chosen");
    confirm();
    agree();
    ASSERT_TRUE(comes([&] { return cards() == atFirst - 4; }));
    film("skill");
    // A new skill level may leave less experience than before, so a rise in either of the two is
    // enough.
    EXPECT_TRUE(eater->skill->exp > skillExp || eater->skill->level > skillLevel);

    enter(kCardMakeEvolve);
    choose(kRogue);
    choose(kRogue);
    shoot("forge-evolve-chosen");
    confirm();
    agree();
    // Both rogues are used up and the evolved card has another id, so none is left to be found.
    ASSERT_TRUE(comes([] { return !findCard(kRogue); }));
    film("evolve");
    EXPECT_EQ(cards(), atFirst - 5);
    ASSERT_TRUE(comes([] { return shows("无声刺客"); }));

    enter(kCardMakeSell);
    choose(12011065);
    shoot("forge-sell-chosen");
    const int beforeSale = RZ::player().coin;
    confirm();
    agree();
    ASSERT_TRUE(comes([] { return !findCard(12011065); }));
    film("sell");
    EXPECT_GT(RZ::player().coin, beforeSale);

    enter(kCardMakeEmpower);
    choose(kPaladin);
    // Both values are read before the gems are set. Two gems of colour 0 are taken from this item,
    // and the one of colour 1 doesn't change its count.
    const int life = eater->HP, gems = RZ::bag().getItemUserDataById(30011101)->count;
    tapGem(0);
    tapGem(0);
    tapGem(1);
    shoot("forge-empower-chosen");
    confirm();
    agree();
    ASSERT_TRUE(comes([&] { return eater->HP > life; }));
    film("empower");
    EXPECT_EQ(RZ::bag().getItemUserDataById(30011101)->count, gems - 2);
    EXPECT_EQ(eater->getGemUnitByIndex(0)->count, 2);

    enter(kCardMakeCompound);
    const std::size_t beforeCompound = cards();
    joinFragments();
    ASSERT_TRUE(comes([&] { return cards() == beforeCompound + 1; }));
    // The effect is visible for a short time only, so it has to be looked for before the film is
    // taken.
    EXPECT_TRUE(comes([] { return host::findTarget("flare_ruby.png").has_value(); }, 1)) << "the effect is hidden";
    film("compound");
    ASSERT_TRUE(comes([] { return shows("忘了会几招"); }));

    enter(kCardMakeReincarnate);
    choose(12011110);
    choose(kVampire);
    choose(kPaladin);
    shoot("forge-reincarnate-chosen");
    confirm();
    agree();
    // One card came from the fragments and one from the rebirth. The three chosen cards still
    // belong to the player at this point, which is why their guids can be looked up below.
    ASSERT_TRUE(comes([&] { return cards() == beforeCompound + 2; }));
    onServer([](const practice::Player& player) {
        std::vector<int> sent;
        for (const std::string& guid : player.reincarnation.cards)
            sent.push_back(RZ::player().getCardUserData(guid)->resIDC);
        EXPECT_EQ(sent, (std::vector{kVampire, kPaladin, 12011110}))
            << "the cards weren't sent in the order of the list";
    });
    film("reincarnate");
    // The loading layer must be gone as well, or the next steps would be played while the page is
    // still blocked.
    ASSERT_TRUE(comes([] { return RZ::player().reincarnate == 1 && !LoadingLayer::getIsLoading(); }));
    run(220);
    shoot("forge-reincarnate-done");

    // The rebirth isn't finished yet when the player comes back, and he can give it up.
    enter(kCardMakeReincarnate);
    EXPECT_TRUE(shows("第2次轮回"));
    shoot("forge-reincarnate-again");
    tap("放弃");
    run(20);
    shoot("forge-reincarnate-asked");
    // The slow answer leaves a second in which the request is under way. Only then can the test
    // see that the button to give up isn't enabled, so that the request can't be sent twice.
    server().setFault("Reincarnate", practice::Fault::Slow, std::chrono::seconds(1));
    agree();
    const auto isReady = [](const RZControlButton& button) {
        return button.isEnabled() && button.getTitleLabel()->getString() == "放弃";
    };
    EXPECT_FALSE(findNode<RZControlButton>(*engine::Director::shared().getRunningScene(), isReady));
    ASSERT_TRUE(comes([] { return RZ::player().reincarnate == 0 && !shows("第2次轮回"); }));
    run(2);
    // After giving up, the cards must no longer be drawn as used up, though the page was built
    // while they were.
    EXPECT_FALSE(showsUsedUpCard(*engine::Director::shared().getRunningScene()));
}

INSTANTIATE_TEST_SUITE_P(Windows, ForgeWork, testWindows());

TEST_F(ForgeTest, SoldCardsDisappearEvenIfTheServerDoesntRemoveThem) {
    constexpr int kGuard = 12011065;
    // The server confirms the sale but leaves out the message that updates the cards, so the
    // client has to remove the sold card by itself.
    server().choose("SellCards", practice::without({message::UpdateCards}));
    enter(kCardMakeSell);
    choose(kGuard);
    confirm();
    agree();
    EXPECT_TRUE(comes([] { return !findCard(kGuard); }, 3));
    // The data is already right here. This waits for the page, whose box for the card must vanish
    // too.
    run(90);
    EXPECT_FALSE(findBox(kGuard));
}

TEST_F(ForgeTest, ANewCardDuringAPressNeitherScrollsTheListNorIsChosen) {
    enter(kCardMakeEat);
    const auto& list = *findNode<GridList>();
    const engine::Point middle = middleOf(list);
    const float before = scrollList();
    // The list must have left its top, or a jump back to the top would go unnoticed.
    ASSERT_GT(before, 50);

    stage.press(middle);
    run(2);
    // Makes sure that the press has landed on a card. Otherwise nothing could be chosen anyway,
    // and the check below would prove nothing.
    ASSERT_GE(list.getPressedIndex(), 0);
    RZ::UpdateCardsResponse gained;
    gained.updateType = 1;
    gained.addCardUnits.emplace_back().guid = "new";
    gained.addCardUnits.back().resID = kVampire;
    // The message goes straight to the client while the finger is still down. The new card shifts
    // the places in the list, so the release may hit another card than the press did.
    RZ::deliver(gained);
    run(2);
    stage.release();
    run(35);
    // The first card chosen in this mode becomes the main card, so looking for a main card finds
    // any choice.
    const auto isChosen = [](const RZCardBoxSprite& box) { return box.getIsMain(); };
    EXPECT_FALSE(findNode<RZCardBoxSprite>(*engine::Director::shared().getRunningScene(), isChosen));
    EXPECT_NEAR(scrolledHeight(), before, 1);
}

TEST_F(ForgeTest, ANewOrderKeepsTheChosenCardsAndStaysInTheNextMode) {
    // The levels of the visible cards, row by row.
    const auto levels = [] {
        std::map<std::pair<int, int>, int> found;
        findNode<RZCardBoxSprite>(*engine::Director::shared().getRunningScene(), [&](const RZCardBoxSprite& box) {
            const engine::Point at = middleOf(box);
            // The map sorts by this key. The height is negated because y grows upwards, so the top
            // row comes first, and within a row the cards go from left to right.
            found[{-static_cast<int>(at.y), static_cast<int>(at.x)}] = box.getDataSource()->level;
            // Returning false makes the search go on, so it visits every box instead of stopping
            // at the first.
            return false;
        });
        const auto values = std::views::values(found);
        return std::vector(values.begin(), values.end());
    };
    enter(kCardMakeEat);
    choose(kPaladin);
    choose(kDruid);
    ASSERT_GT(scrollList(), 50);
    // If the levels were in order from the start, the check after the sorting would say nothing.
    ASSERT_FALSE(std::ranges::is_sorted(levels(), std::greater()));
    tap("品质（降序）");
    tap("等级（降序）");
    shoot("forge-orders");
    tap("确定");
    run(20);
    shoot("forge-sorted");
    EXPECT_TRUE(std::ranges::is_sorted(levels(), std::greater()));
    EXPECT_NEAR(scrolledHeight(), 0, 1);

    confirm();
    EXPECT_TRUE(shows("冒险队: ")) << "the cards are no longer chosen";
    enter(kCardMakeSell);
    EXPECT_TRUE(shows("等级（降序）"));
    EXPECT_TRUE(std::ranges::is_sorted(levels(), std::greater()));
}

TEST_F(ForgeTest, AddingGemsDoesntScrollTheList) {
    enter(kCardMakeEmpower);
    const float before = scrollList();
    ASSERT_GT(before, 50);
    tapAt(middleOf(*findNode<GridList>()));
    tapGem(0);
    confirm();
    agree();
    ASSERT_TRUE(comes("战力"));
    // The list is hidden while the result is shown, so its position can be compared only once it
    // is back.
    EXPECT_TRUE(comes([] { return findNode<GridList>()->isVisible(); }));
    run(30);
    EXPECT_NEAR(scrolledHeight(), before, 1);
}

TEST_F(ForgeTest, NewlyBoughtGemsAreCountedAtOnce) {
    enter(kCardMakeEmpower);
    choose(kPaladin);
    RZ::bag().getItemUserDataById(Item::gem(2))->count = 1234;
    // The count is changed without any message, so the page has to notice it by itself within the
    // next frames.
    run(2);
    EXPECT_TRUE(shows("1234"));
}

TEST_F(ForgeTest, ATouchOfThePalmDoesntBlockTheBarOfModes) {
    open(LoadingCardMakeData::create(kCardMakeEat));
    run(60);
    const engine::Point palm{636, 300}, mode = host::findTarget("menu_evolve.png").value();
    auto& touches = engine::Director::shared().touchDispatcher();
    // The palm goes down before the finger and comes up while the finger is still pressing.
    // Neither may swallow the finger's tap on the tab.
    touches.touchBegan(1, palm);
    run(2);
    stage.press(mode);
    run(2);
    touches.touchEnded(1, palm);
    run(3);
    stage.release();
    EXPECT_TRUE(comes(getLanguageText(500010 + kCardMakeEvolve)));
}

TEST_F(ForgeTest, ADisabledBarOfModesCanBeFoldedButNotOpened) {
    open(LoadingCardMakeData::create(kCardMakeEat));
    run(60);
    auto& bar = const_cast<RZCardMenuPanelBar&>(*findNode<RZCardMenuPanelBar>());
    ASSERT_TRUE(bar.isOpened());
    bar.setEnabled(false);
    // The first tap folds the open bar. The second would open it again if it were enabled, so the
    // bar is closed after both.
    for (int taps = 0; taps < 2; ++taps) {
        play("poke \"menu_open.png\"\nwait 1");
        EXPECT_FALSE(bar.isOpened());
    }
}

TEST_F(ForgeTest, ASwipeRemovesNoCardFromTheSaleAndASlowDoubleTapOnlyOne) {
    constexpr int kGuard = 12011065;
    enter(kCardMakeSell);
    for (const int id : {kRogue, kRogue, kGuard}) choose(id);
    run(60);
    const engine::Node& places = *findNode<ForgePlaces>();
    ASSERT_EQ(places.getChildrenCount(), 3);
    const engine::Point first = middleOf(*places.getChildren().front());
    play("drag " + place(first) + " " + place(first + engine::Point{30, 30}) + " 0.2\nwait 1");
    EXPECT_EQ(places.getChildrenCount(), 3);
    // Both taps go to the same point, yet only one card may leave: three become two.
    for (int taps = 0; taps < 2; ++taps) {
        poke(first, 20);
    }
    EXPECT_EQ(places.getChildrenCount(), 2);
}

TEST_F(ForgeTest, ThePriceAndTheGainStayVisibleAfterTheConfirmation) {
    const auto shownGain = [] {
        const auto isIt = [](const engine::Label& label) { return label.getString().starts_with("+"); };
        const auto* label = findNode<engine::Label>(*engine::Director::shared().getRunningScene(), isIt);
        return label ? label->getString() : "";
    };
    onServer([](practice::Player& player) {
        // One experience short of the next level, so whatever the paladin eats raises his level
        // and there is a gain to show.
        practice::Card& paladin = *std::ranges::find(player.cards, kPaladin, &practice::Card::id);
        paladin.exp = paladin.expMax - 1;
    });
    enter(kCardMakeEat);
    choose(kPaladin);
    choose(kPyromancer);
    choose(kDruid);
    const engine::Ref<RZCardUserData> eater(findCard(kPaladin));
    const int level = eater->level;
    // Calculated before the confirmation, because afterwards the eaten cards are gone and the
    // eater's new level would give another price.
    const std::string price =
        std::to_string(getEatPrice(*eater, {findCard(kPyromancer), findCard(kDruid)}, RZ::player().level));
    const std::string gain = shownGain();
    // Compared as texts. Both an empty text, when no label was found, and "+0" fail here, while
    // "+1" or "+12" pass.
    ASSERT_GT(gain, "+0");
    confirm();
    agree();
    ASSERT_TRUE(comes([&] { return eater->level > level; }));
    run(30);
    EXPECT_EQ(shownGain(), gain);
    EXPECT_TRUE(host::findLabel([&](const std::string& label) { return label == price; }));
}

TEST_F(ForgeTest, TheFreeRebirthIsKnownBeforeTheLessonAboutRebirth) {
    const auto mission = RZMissionUserData::create();
    mission->initWithIDC(60060006);
    RZ::missions().missionDatas.push_back(mission);
    enter(kCardMakeEat);
    // The player entered another mode than the one for rebirths, so the forge must fetch this
    // number while the lesson is open.
    EXPECT_GT(RZ::player().freeReincarnate, 0);
}

TEST_F(ForgeTest, ALessonOpensItsModeOnlyWhileThePlayerCanFollowIt) {
    const auto keepOnly = [](const auto& isKept) {
        std::erase_if(RZ::player().cardUserDatas, [&](const auto& card) { return !isKept(*card); });
    };
    // Each row holds a lesson, the mode it should open, and a step that takes away what the player
    // needs to follow it: gems, drill masters, coins or cards to be reborn.
    const struct {
        int mission;
        CardMakeTypeEnum mode;
        std::function<void()> takeWhatItNeeds;
    } lessons[] = {
        {MissionId::Gems, kCardMakeEmpower,
         [] {
             for (int i = 0; i < ForgeChoice::kGemColours; ++i) RZ::bag().getItemUserDataById(Item::gem(i))->count = 0;
         }},
        {MissionId::Skills, kCardMakeSkill,
         [&] { keepOnly([](const RZCardUserData& card) { return !card.isDrillMaster(); }); }},
        {60060012, kCardMakeEat, [] { RZ::player().coin = 0; }},
        {60060006, kCardMakeReincarnate, [&] { keepOnly([](const RZCardUserData& card) { return card.isMainCard; }); }},
    };
    // Always asks for the sale, which belongs to none of the lessons. If another mode's title
    // appears, the lesson has redirected the player.
    const auto opens = [this](CardMakeTypeEnum mode) {
        open(LoadingCardMakeData::create(kCardMakeSell));
        return shows(getLanguageText(500010 + mode));
    };
    // What is taken away isn't given back, so the losses add up. The rebirth lesson comes last: it
    // opens without coins, and its step leaves only main cards, which would spoil the rows before
    // it.
    for (const auto& [id, mode, takeWhatItNeeds] : lessons) {
        SCOPED_TRACE(id);
        const auto mission = RZMissionUserData::create();
        mission->initWithIDC(id);
        RZ::missions().missionDatas = {mission};
        EXPECT_TRUE(opens(mode));
        takeWhatItNeeds();
        EXPECT_TRUE(opens(kCardMakeSell));
    }
}

TEST_F(ForgeTest, ALessonsRewardsShowAfterTheForgesResult) {
    const auto mission = RZMissionUserData::create();
    mission->initWithIDC(60060012);
    const auto reward = RZItemUserData::create();
    reward->initWithIDC(30016001);
    const auto tellReward = [&] { showNews(RZ::AwardsGained{mission, {reward}}); };
    const auto isTold = [&] { return shows(reward->name); };

    enter(kCardMakeEmpower);
    choose(kPaladin);
    tapGem(0);
    confirm();
    agree();
    // The reward is told before the forge has shown its result, so it has to wait. Once the result
    // is visible, the reward must still be held back and follow later.
    tellReward();
    ASSERT_TRUE(comes("战力"));
    EXPECT_FALSE(isTold());
    EXPECT_TRUE(comes(isTold, 20));

    goHome();
    run(60);
    // The first reward must not be told a second time after the forge is left. Outside the forge,
    // the next one has no result to wait for.
    EXPECT_FALSE(isTold());
    tellReward();
    EXPECT_TRUE(comes(isTold, 20));

    // A sale shows no result.
    enter(kCardMakeSell);
    choose(kVampire);
    confirm();
    agree();
    tellReward();
    EXPECT_TRUE(comes(isTold, 20));
}

TEST_F(ForgeTest, ACardThatIsBeingRebornCantBeSold) {
    constexpr int kGuard = 12011065;
    const std::string guid = findCard(kGuard)->guid;
    // Only the server knows of this rebirth. The client still offers the card, so the refusal has
    // to come from the server.
    onServer([&](practice::Player& player) { player.reincarnation = {.steps = 1, .cards = {guid}}; });
    enter(kCardMakeSell);
    choose(kGuard);
    confirm();
    agree();
    ASSERT_TRUE(comes(getLanguageText(100004)));
    // Leaves time for a late removal, so that the last check doesn't pass too early.
    run(120);
    EXPECT_TRUE(findCard(kGuard));
}

TEST_F(ForgeTest, ALessonEndsWithAnArrowToTheHub) {
    const auto mission = RZMissionUserData::create();
    mission->initWithIDC(60060012);
    RZ::missions().missionDatas.push_back(mission);
    enter(kCardMakeEat);
    choose(kPaladin);
    choose(kPyromancer);
    choose(kDruid);
    confirm();
    agree();
    EXPECT_TRUE(comes([] {
        return std::ranges::any_of(host::listVisible(), [](const host::VisibleThing& sight) {
            // y grows upwards, so this is the upper left part of the window.
            return sight.name == "arrow_down.png" && sight.centre.x < 200 && sight.centre.y > 850;
        });
    }));
}

TEST_F(ForgeTest, AnEvolvedCardStaysInItsTeamAndKeepsItsServants) {
    enter(kCardMakeEvolve);
    // There are two rogues, so the guid is read from the box on the page instead of being looked
    // up by id.
    const std::string guid = findBox(kRogue)->getDataSource()->guid;
    const std::string servant = findCard(12012002)->guid;
    onServer([&](practice::Player& player) {
        // The server's teams and places count from 0, while getQueue() counts teams from 1, so
        // teams[2] is queue 3 below.
        player.teams[2].cards[1] = guid;
        const auto find = [&](const std::string& wanted) {
            return std::ranges::find(player.cards, wanted, &practice::Card::guid);
        };
        // The bond is stored on both cards: the served card lists its servant, and the servant
        // names the card it serves. Both halves have to be set here, and both are checked after
        // the evolution.
        find(guid)->servants[0] = {.level = 1, .servant = servant};
        find(servant)->servedCard = guid;
    });
    choose(kRogue);
    choose(kRogue);
    confirm();
    agree();
    const auto inTeam = [] { return RZ::teams().getQueue(3)->getCardByIndex(RZQueueTypeEnum::MainCard, 1); };
    ASSERT_TRUE(comes([&] { return inTeam() != nullptr; }));
    EXPECT_EQ(inTeam()->rank, 2);
    EXPECT_TRUE(inTeam()->isHasServant);
    onServer([&](practice::Player& player) {
        EXPECT_EQ(std::ranges::find(player.cards, servant, &practice::Card::guid)->servedCard, inTeam()->guid);
    });
}

TEST_F(ForgeTest, CardsThatAreAwayOrBeingRebornCantBeSold) {
    std::vector<std::string> staying;
    onServer([&](practice::Player& player) {
        player.journey = practice::Journey{.stage = 22010101};
        player.loot = player.patrol = {1, practice::Clock::now() + std::chrono::hours(3)};
        player.teams[2].cards[0] = player.cards[1].guid;
        player.reincarnation.steps = 1;
        player.reincarnation.cards = {player.cards[2].guid, player.cards[5].guid, player.cards[13].guid};
        staying = player.reincarnation.cards;
        // Adds the cards of all teams, substitutes included, to those being reborn. Free places
        // are empty texts and are left out.
        for (const practice::Team& team : player.teams) {
            for (const auto& places : {team.cards, team.substitutes}) {
                std::ranges::copy_if(places, std::back_inserter(staying), std::not_fn(&std::string::empty));
            }
        }
    });
    const auto isForSale = [&] {
        return std::ranges::any_of(ForgeChoice(kCardMakeSell).getListed(),
                                   [&](const auto& card) { return std::ranges::count(staying, card->guid) > 0; });
    };
    // The changes were made on the server only. Logging in again makes the client load them.
    play("logout\nuntil \"请选择服务器\"");
    ASSERT_TRUE(enters());
    settle();
    // Only the page for rebirths asks the server which cards are being reborn.
    open(LoadingCardMakeData::create(kCardMakeReincarnate));
    open(LoadingCardMakeData::create(kCardMakeSell));
    EXPECT_FALSE(isForSale());
    // The hub asks the server again which teams are away.
    goHome();
    run(60);
    EXPECT_FALSE(isForSale());
    // The counter-check: without the war, some of these cards are offered again. So the lists
    // above were short because of the war and not because the search finds nothing.
    RZ::player().setIsAtWar(false);
    EXPECT_TRUE(isForSale());
}

TEST_F(ForgeTest, CardsCanBeSoldWhenTheirTeamComesBack) {
    const auto isOffered = [] {
        const auto isIt = [](const RZCardBoxSprite& box) {
            return RZ::teams().getQueue(1)->containOf(box.getDataSource());
        };
        return findNode<RZCardBoxSprite>(*engine::Director::shared().getRunningScene(), isIt) != nullptr;
    };
    RZ::player().setIsAtWar(true);
    enter(kCardMakeSell);
    EXPECT_FALSE(isOffered());
    // The page stays open, so its list has to follow the change without being entered again.
    RZ::player().setIsAtWar(false);
    run(2);
    EXPECT_TRUE(isOffered());
    EXPECT_FALSE(host::findTarget("gointo_battle.png"));
}

TEST_F(ForgeTest, FragmentsCanBeJoinedOnlyIfThereAreEnough) {
    const std::size_t before = cards();
    enter(kCardMakeCompound);
    // Holding the old scene keeps its address in use. Otherwise the new scene could be created at
    // the same address, and the comparison would fail by chance.
    const engine::Ref<engine::Node> page(engine::Director::shared().getRunningScene());
    play("tap \"menu_open.png\"\nwait 1\ntap \"menu_compound.png\"\nwait 2");
    EXPECT_NE(engine::Director::shared().getRunningScene(), page.get())
        << "the tab of the current mode didn't open the page anew";
    tapAt({320, 864});
    run(40);
    for (const auto& fragment : RZ::bag().fragmentItemDatas) {
        // Leaves each kind of fragment at least one short of a whole card: if 10 are needed, 9
        // remain at most. Smaller counts stay as they are.
        fragment->count = std::min(fragment->count, fragment->getCfgdata()->getShardNum() - 1);
    }
    run(2);
    joinFragments();
    run(120);
    EXPECT_EQ(cards(), before);
    onServer([&](const practice::Player& player) { EXPECT_EQ(player.cards.size(), before); });
}

/// Saves a picture of each mode, to be looked at.
class ForgeShots : public ForgeTest, public testing::WithParamInterface<engine::Size> {
protected:
    ForgeShots() : ForgeTest(GetParam()) {}
};

TEST_P(ForgeShots, EachForgeModeOpensForItsScreenshot) {
    // Only the first pair spells out its type. The list takes its element type from it, and the
    // braces after it are converted.
    for (const auto& [mode, name] : {std::pair(kCardMakeEat, "eat"),
                                     {kCardMakeSkill, "skill"},
                                     {kCardMakeEvolve, "evolve"},
                                     {kCardMakeSell, "sell"},
                                     {kCardMakeEmpower, "empower"},
                                     {kCardMakeCompound, "compound"},
                                     {kCardMakeReincarnate, "reincarnate"}}) {
        enter(mode);
        shoot(std::string("forge-") + name);
    }
    // The log covers all modes together, so it is checked once after the loop. The text after <<
    // is built only if the check fails, and then find() has a position that substr() can start
    // from.
    EXPECT_FALSE(log.mention("No sprite frame")) << log.text().substr(log.text().find("No sprite frame"), 90);
    EXPECT_FALSE(log.mention("Can't read"));
}

INSTANTIATE_TEST_SUITE_P(Windows, ForgeShots, testWindows());

}  // namespace
