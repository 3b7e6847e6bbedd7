/*
 * Checks how cards are shown, trained and recruited. The tell functions write to the server's
 * player before he enters, while the popups are opened with the client's own copy of the main
 * card, so a value is seen only if the login brought it across. Facts with isDone go the other
 * way: they tap a button and wait for the change in the server's data.
 */
#include "UserData/RZRoleUserData.h"
#include "Views/cards/Openers.h"
#include "tests/facts/FactsTest.h"

#include <algorithm>
#include <cstdlib>

namespace {

using practice::Card, practice::Player;

// Gives each value of the main card a different number, also current and greatest health: 3200
// belongs to the health bar and 5101 to the list of values. The level isn't set, so the 24 is the
// starting one.
void tellHero(Player& player) {
    Card& hero = player.mainCard();
    hero.hp = 3200;
    hero.hpMax = 5101;
    hero.attack = 402;
    hero.defense = 303;
    hero.intelligence = 204;
    hero.agile = 105;
    hero.combatPower = 7006;
    hero.potential = 52;
    hero.skill->level = 4;
    hero.skill->probability = 37;
}
void tellTraining(Player& player) {
    tellHero(player);
    // The changes are in the order health, strength, defence, intelligence, agility, and their
    // signs alternate so that both forms are seen. The page shows a change beside the old value
    // without adding it: 5101 and (+11). The potential of 41 is what would be left after keeping
    // the training, against 52 now.
    player.mainCard().training = {.change = {11, -12, 13, -14, 15}, .potential = 41};
}
void tellServants(Player& player) {
    // Index 0 is shown as place 1. The gains have the same order as the values of a training, from
    // health +21 to agility +65.
    player.mainCard().servants[0] = {.level = 2, .gains = {21, 32, 43, 54, 65}};
}

// Must run after the player has entered, because it reads the client's player. The facts therefore
// pass the function itself and don't call it in the table.
LoadingData* openHero() {
    return LoadingCardData::create(RZ::player().getMainCard(), kCardViewOwn);
}

// The player starts with 19 cards, so ten recruits must lead to 29 and one recruit to 20.
const Fact kFacts[] = {
    {.name = "Hero",
     .told = tellHero,
     .popup = openHero,
     .shows = {"propico_hp.png|生命|5101", "propico_gj.png|力量|402", "propico_fy.png|防御|303",
               "propico_zl.png|智力|204", "propico_mj.png|敏捷|105", "propico_cz.png|战力|7006", "hp_bg.png|3200",
               "等级|24/100", "等级|4/20", "发动几率|37%"}},
    {.name = "Training",
     .told = tellTraining,
     .popup = openHero,
     .script = "tap \"训练\"",
     .shows = {"potential.png|52|trainpill.png|42", "保留后剩余潜能 41", "生命: 5101|(+11)", "力量: 402|(-12)",
               "防御: 303|(+13)", "智力: 204|(-14)", "敏捷: 105|(+15)"}},
    {.name = "AHardTraining",
     .told = tellHero,
     .popup = openHero,
     .script = "tap \"训练\"\nwait 1\ntap \"闭关：出来时可能不认识自己\"\ntap \"训练\"",
     .isDone =
         [](const Player& player) {
             // The easier kinds of training change a value by at most this much. So a larger change shows that the
             // hardest kind was used.
             constexpr int kMost = 12;
             const auto& training = player.cards.front().training;
             // There is no training until the server has handled the tap, and the test asks
             // repeatedly, so an empty one must count as not done yet. The size is compared
             // without its sign: -13 proves the hardest kind, 12 doesn't.
             return training && std::ranges::any_of(training->change, [](int each) { return std::abs(each) > kMost; });
         }},
    {.name = "AServantsPlace",
     .told = tellServants,
     .popup = [] { return LoadingRetinueLayerData::create(RZ::player().getMainCard()); },
     .shows = {"席位|1", "席位等级|2", "属性加成|10%", "需要等级|45", "提升花费|80|ico_lmb.png", "生命|+21", "力量|+32",
               "防御|+43", "智力|+54", "敏捷|+65"}},
    {.name = "Collection", .page = [] { return LoadingFriendData::create(); }, .shows = {"16/70"}},
    {.name = "Gallery", .page = LoadingImageData::create, .shows = {"hero_paladin.png"}},
    {.name = "Team", .page = [] { return LoadingTeamData::create(); }, .shows = {"LV|24|LV|22|LV|15|LV|45|LV|40"}},
    {.name = "APoolForWicks",
     .told = [](Player& player) { player.stack(30013601).count = 14; },
     .page = LoadingRecruitData::create,
     .script = "tap \"promotion1.png\"",
     .shows = {"每次灯芯×1", "item_x.png|14"}},
    {.name = "ThePriceOfAPool", .page = LoadingRecruitData::create, .shows = {"100"}},
    {.name = "APoolForCoins",
     .page = LoadingRecruitData::create,
     .script = "tap \"promotion3.png\"",
     .shows = {"每次联盟币×100"}},
    {.name = "CardsOfOthers",
     .popup =
         [] {
             // The levels are set on the client's objects alone. The server's player doesn't own
             // these cards.
             const auto one = RZCardUserData::createFromRow(12011017), other = RZCardUserData::createFromRow(12011021);
             one->level = 17;
             other->level = 23;
             return LoadingRecruitCardData::create({one, other});
         },
     .shows = {"LV17|LV23"}},
    {.name = "TenRecruits",
     .page = LoadingRecruitData::create,
     .script = "tap \"promotion3.png\"\nwait 1\ntap \"招募10次\"",
     .isDone = [](const Player& player) { return player.cards.size() == 29; }},
    {.name = "OneRecruit",
     .page = LoadingRecruitData::create,
     .script = "tap \"promotion3.png\"\nwait 1\ntap \"招募1次\"",
     .isDone = [](const Player& player) { return player.cards.size() == 20; }},
};

INSTANTIATE_TEST_SUITE_P(Cards, Facts, testing::ValuesIn(kFacts), nameOfFact);

}  // namespace
