/*
 * Checks how the game's card pages cope with replies that come in another order, lack a part or
 * arrive unasked: evolving, recruiting, rebirth, team sorting, servants and training. The choices
 * either replace the reply to a named request, which takes effect when the script next triggers
 * it, or push a message right after the page has opened. Several checks read the game's own card
 * list, so they depend on the cards that the practice player starts with.
 */
#include "Data/RZDataCache.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Views/cards/Openers.h"
#include "Views/forge/Openers.h"
#include "host/driver/SceneTree.h"
#include "sample/server/answers/Session.h"
#include "sample/server/wire/Request.h"
#include "tests/choices/ChoicesTest.h"

namespace {

using practice::Fields;
using practice::Messages;
using practice::Properties;
using practice::Session;

constexpr int kPaladin = 12011017, kAssassin = 12011110;

// Compares the whole label, so that short texts such as "25" or "是" aren't found inside longer
// ones.
bool showsJust(const std::string& text) {
    return host::findLabel([&](const std::string& label) { return label == text; }).has_value();
}

/// The evolved card gets the id of the old card. The message that removes the old card comes only after the answer.
void keepId(Session& to, Messages& answer) {
    constexpr std::size_t kLength = 2;
    // Copied, because the answer is replaced below while the text is still needed. The result of
    // the search isn't checked, so the answer must contain a message about removed cards.
    const std::string removal = *std::ranges::find(answer, message::UpdateCards, practice::codeOf);
    // The request reader starts after the two bytes of the length. The byte skipped next is the
    // kind of change, and the list of ids follows it, in the same layout that
    // ARebirthGoesOnWithoutALostCard writes. Its first id is that of the old card.
    practice::Request removed(std::string_view(removal).substr(kLength));
    removed.byte();
    practice::Card& evolved = to.player().cards.back();
    // Changes the server's own card, not just the reply, so that later requests with this id still
    // find it.
    evolved.guid = removed.texts8().front();
    Fields reply = Fields().flag(true).block(evolved, practice::card);
    // The message ends with five lists of properties. They are empty here, but they must be
    // present for the game to read the message to its end.
    for (int i = 0; i < 5; ++i) {
        reply.block(Properties{}, [](Fields& out, const Properties& none) { out.blocks8(none, practice::property); });
    }
    // The removal names the id that the evolved card now has. A game that simply deleted by id
    // would lose the new card, which the count of assassins in the check would show.
    answer = {reply.frame(message::EvolveResult), removal};
}

/// Opens the rebirth page after the first step of a rebirth, with three of the player's cards on the ring.
LoadingData* openRebirth() {
    // The state is set before the page is created. Index 13 needs a player with at least 14 cards.
    PlayerTest::onServer([](practice::Player& player) {
        player.reincarnation.steps = 1;
        player.reincarnation.cards = {player.cards[2].guid, player.cards[5].guid, player.cards[13].guid};
    });
    return LoadingCardMakeData::create(kCardMakeReincarnate);
}

/// A pool of which the server tells only the price.
void pool(Fields& out, const std::string& price) {
    // Writes the fields in the order in which the game reads them. It serves both as the single
    // block of an update and as an entry of the list of pools, so a change here affects both
    // choices about prices.
    constexpr int kPool = 1, kCoins = 30017001, kAtOnce = 10;
    out.int32(kPool).int32(kCoins).int32(100).text("").text("").text(price);
    out.flag(true).int16(kAtOnce).text("").byte(0).flag(false);
}
const std::string kPrice = "今天每次100";

// In the second choice the messages of the draw are reversed, and the screen must still show the
// exact name of the card that was added last.
const AnswerChoice kChoices[] = {
    {.name = "AnEvolvedCardKeepsItsId",
     .page = [] { return LoadingCardMakeData::create(kCardMakeEvolve); },
     .choose = [](practice::Server& server) { server.choose("Evolve", keepId); },
     .script = R"(tap "main_topbar.png"
wait 0.5
tap "hero_rogue.png" 2
wait 1
tap "hero_rogue.png"
wait 1
tap "确定"
wait 1
tap "是"
until "无声刺客"
wait 1)",
     .isRight = [] { return std::ranges::count(RZ::player().cardUserDatas, kAssassin, &RZCardUserData::resIDC) == 2; }},
    {.name = "RecruitsAreNamedBeforeTheyCome",
     .page = LoadingRecruitData::create,
     .choose = [](practice::Server& server) { server.choose("DrawCard", practice::reversed()); },
     .script = "tap \"promotion1.png\"\nwait 1\ntap \"招募1次\"\nuntil \"查看\"\nwait 1",
     .isRight = [] { return showsJust(RZ::player().cardUserDatas.back()->getName()); }},
    {.name = "APoolThatGetsAnotherPrice",
     .page = LoadingRecruitData::create,
     .choose =
         [](practice::Server& server) {
             // Pushed while the page is already open, so the new price must replace the one that
             // the page has loaded.
             server.push("player", message::UpdateDrawableCardData, Fields().block(kPrice, pool));
         },
     .script = "tap \"promotion1.png\"\nuntil \"今天每次100\""},
    {.name = "APoolWhosePriceIsToldOnlyInTheList",
     .page = LoadingRecruitData::create,
     .choose =
         [](practice::Server& server) {
             // The page has its list before this reply is set up. The script therefore recruits
             // once, closes the result and opens the pool again, and the new price must be there
             // by then.
             const auto pools = Fields().text("").blocks8(std::vector{kPrice}, pool);
             server.choose("DrawableCardList", practice::instead(message::DrawableCardList, pools));
         },
     .script = "tap \"promotion1.png\"\nwait 1\ntap \"招募1次\"\nuntil \"查看\"\nwait 1\ntap \"确定\"\nwait 1\n"
               "tap \"promotion1.png\"\nuntil \"今天每次100\""},
    {.name = "ARebirthEndsByItself",
     .page = openRebirth,
     .choose = [](practice::Server& server) { server.push("player", message::ReincarnateEndResult, {}); },
     // The rebirth has ended, so no card is chosen, and the button doesn't ask the player to confirm.
     .script = "tap \"main_topbar.png\"\nwait 1\ntap \"确定\"\nwait 1",
     .isRight = [] { return RZ::player().reincarnate == 0 && !showsJust("是"); }},
    {.name = "ARebirthCantBeGivenUp",
     .page = openRebirth,
     .choose =
         [](practice::Server& server) {
             // The flag says that giving up has failed, and the reason that comes with it must
             // reach the player as text.
             server.choose("Reincarnate",
                           practice::instead(message::ReincarnateResult,
                                             Fields().flag(false).block(practice::tip::notYet, practice::reason)));
         },
     .script = "tap \"main_topbar.png\"\nwait 1\ntap \"放弃\"\nwait 1\ntap \"是\"\nuntil \"条件还不满足\""},
    {.name = "ARebirthGoesOnWithoutALostCard",
     .page = openRebirth,
     .choose =
         [](practice::Server& server) {
             // The id is read from the server first and then pushed as removed. One of the three
             // cards on the ring disappears while two stay chosen, so the button must still ask
             // for confirmation, unlike in ARebirthEndsByItself.
             constexpr int kRemoved = 2;
             std::string guid;
             server.with("player", [&](practice::Player& player) { guid = player.reincarnation.cards.front(); });
             server.push("player", message::UpdateCards, Fields().byte(kRemoved).texts8({guid}));
         },
     .script = "tap \"main_topbar.png\"\nwait 1\ntap \"确定\"\nuntil \"是\""},
    {.name = "ASortedTeamGetsNoNews",
     .page = [] { return LoadingTeamData::create(); },
     .choose =
         [](practice::Server& server) {
             // The rest of the reply stays as it is. There is no final check; what counts is that
             // the game doesn't wait for the missing message and complain of no answer.
             server.choose("AutoSortCards", practice::without({message::UpdateQueueData}));
         },
     .script = "tap \"自动布阵\"\nwait 1"},
    {.name = "ServantsPlacesInAnyOrder",
     .page = [] { return LoadingFriendData::create(); },
     .choose =
         [](practice::Server& server) {
             constexpr std::array kSecondAndFirst{15010201, 15010101};
             // Both places are written alike except for their ids, so the game can tell from the
             // id alone that 15010101 comes before 15010201, although it is sent second.
             const auto place = [](Fields& out, int step) {
                 out.int32(step).flag(false).byte(0).blocks8(Properties{}, practice::property);
             };
             // Taken from the game's data, which must contain this card, since the result isn't
             // tested for null.
             const std::string card = RZ::findByIDC(RZ::player().cardUserDatas, kPaladin)->guid;
             server.choose("ServantView", practice::instead(message::ServantView,
                                                            Fields().text(card).blocks8(kSecondAndFirst, place)));
         },
     .script = "tap \"hero_paladin.png\"\nuntil \"训练\"\nwait 1\ntap \"servant.png\"\nuntil \"开启席位\"\nwait 1",
     // 25 is the level that the second place requires. It isn't shown, because the first place must be selected.
     .isRight = [] { return !showsJust("25"); }},
    {.name = "ATrainingsResultComesWithoutATraining",
     .page = [] { return LoadingFriendData::create(); },
     .choose =
         [](practice::Server& server) {
             // The result is pushed before any training was asked for. The script then trains,
             // discards, and trains again, and the second result must leave a value above 0.
             const std::string card = RZ::findByIDC(RZ::player().cardUserDatas, kPaladin)->guid;
             server.push("player", message::UpdateCardProp,
                         Fields().text(card).blocks16(Properties{{"attackpy", 3}}, practice::property));
         },
     .script = R"(tap "hero_paladin.png"
until "训练"
wait 1
tap "训练"
until "保留"
wait 1
tap "放弃"
wait 1
tap "训练"
until "保留"
wait 1)",
     .isRight = [] { return RZ::findByIDC(RZ::player().cardUserDatas, kPaladin)->PYPotentiality > 0; }},
};

// The prefix keeps these tests apart from those of the other areas, which share the same suite.
INSTANTIATE_TEST_SUITE_P(Cards, OtherServers, testing::ValuesIn(kChoices), nameOfChoice);

}  // namespace
