#include "sample/server/world/Cards.h"
#include "sample/server/world/World.h"

#include <algorithm>

// What players own when they first come into the game. Each of these things can be seen on some screen.
// tests/userdata/RecordedLogin.txt records the login of the player who has played for a while, so it changes with his
// things.

namespace practice {

namespace {

/// The ids of the functions that are open to players: pages, the road, teams, shops, the forge with its cards, the
/// rest. A button works only if its function is listed. All are open from the start, as nothing here lets a player earn
/// one.
const std::vector<int> kFunctions{70010000, 70010001, 70010004, 70010005, 70011002, 70011004, 70011005, 70011006,
                                  70011007, 70011008, 70011009, 70011010, 70012001, 70012002, 70012006, 70013001,
                                  70013002, 70013003, 70014000, 70014001, 70014002, 70014003, 70014005, 70014006,
                                  70014101, 70014102, 70014103, 70014201, 70014302, 70015004, 70015010};

/// The count or level that a mission's condition asks for; MissionInfo explains the numbers.
int wantedFor(const std::vector<int>& condition) {
    constexpr int kClearStage = 1, kUseItem = 9, kFighterAtPlace = 12;
    if (condition.size() < 2 || condition[0] == kClearStage || condition[0] == kFighterAtPlace) return 1;
    return condition[0] == kUseItem ? condition[2] : condition[1];
}

Letter& addLetter(Player& player, Letter letter) {
    letter.guid = player.newGuid("letter");
    return player.letters.emplace_back(std::move(letter));
}

}  // namespace

Mission& addMission(World& world, Player& player, int id) {
    const std::string condition = world.tables.row("MissionInfo", id)["FinishConditions"].asText();
    return player.missions.emplace_back(
        Mission{.guid = player.newGuid("mission"), .id = id, .wanted = wantedFor(numbersIn(condition))});
}

void equipNewPlayer(World& world, Player& player, int card) {
    addCard(world.tables, player, card).isMain = true;
    for (const auto& [item, count] : {std::pair(item::coin, 2000),
                                      {item::allianceCoin, 100},
                                      {item::trainingPill, 10},
                                      {30013601, 3},
                                      {30013101, 5},
                                      {30013201, 1},
                                      {30012101, 3}}) {
        player.stack(item).count = count;
    }

    player.formations = {14010001};
    for (int number = 1; number <= 3; ++number) {
        player.teams.push_back({.guid = player.newGuid("team"), .number = number, .formation = 14010001});
    }
    player.teams[0].cards[0] = player.mainCard().guid;
    player.defaultTeam = player.teams[0].guid;

    player.areas = {{.id = 21010001}, {.id = 21020011}};
    addMission(world, player, 60010001);
    player.functions = kFunctions;
}

void equipReadyPlayer(World& world, Player& player) {
    player.vip = 3;
    player.recharged = 98;
    player.stamina = 86;
    player.energy = 9;
    player.season.score = 1260;

    Card& main = player.mainCard();
    main.level = 24;
    main.gems = {{30011101, 3}, {30011201, 1}};
    grow(world.tables, main);
    main.exp = main.expMax / 3;

    // Two heroes in all of their three ranks; two cards of the second hero are at their highest level, ready to evolve.
    // Then other fighters, captured monsters that the forge can use up, and drill masters.
    constexpr std::pair<int, int> kCards[] = {
        {12011001, 20}, {12011001, 3},  {12011002, 31}, {12011003, 45}, {12011109, 20}, {12011109, 20},
        {12011110, 40}, {12011111, 12}, {12011017, 22}, {12011021, 15}, {12011055, 18}, {12011065, 9},
        {12011076, 1},  {12012002, 1},  {12012003, 1},  {12030001, 1},  {12030001, 1},  {12030002, 1}};
    for (const auto& [id, level] : kCards) addCard(world.tables, player, id, level);
    // Some of the cards are hurt or have fallen, as after a fight.
    for (const auto& [card, percent] : {std::pair(12011001, 60), {12011002, 25}, {12011109, 0}, {12011076, 0}}) {
        Card& hurt = *std::ranges::find(player.cards, card, &Card::id);
        hurt.hp = hurt.hpMax * percent / 100;
    }
    const auto guid = [&](int card) { return std::ranges::find(player.cards, card, &Card::id)->guid; };

    // The player has three of each item, except those that are listed here. One box can't be opened, since its key has
    // the count 0.
    for (const int id : world.tables.ids("ItemInfo")) player.stack(id).count = 3;
    for (const auto& [item, count] : {std::pair(item::coin, 86400),
                                      {item::allianceCoin, 1680},
                                      {item::trainingPill, 42},
                                      {30018001, 20},
                                      {30018005, 10},
                                      {30013201, 1},
                                      {30015102, 0}}) {
        player.stack(item).count = count;
    }
    player.warehouse = {{player.newGuid("ware"), {Kind::Card, 12011042, 1}, {}},
                        {player.newGuid("ware"), {Kind::Item, 30013602, 2}, {}},
                        {player.newGuid("ware"), {Kind::Item, item::coin, 3000}, {}}};

    player.formations = {14010001, 14010002, 14010003};
    player.teams[0].formation = 14010002;
    player.teams[0].cards = {player.mainCard().guid, guid(12011017), guid(12011021), guid(12011003), guid(12011110)};
    player.teams[0].substitutes = {guid(12011055)};
    player.teams[1].cards = {guid(12011111), guid(12011065)};

    player.areas = {
        {21010001, 3, true}, {21010002, 3, true}, {21010003, 3, true}, {21010004, 3, false}, {.id = 21020011}};

    player.missions.clear();
    for (const int id : world.tables.ids("MissionInfo")) {
        constexpr int kLesson = 6;
        if (world.tables.number("MissionInfo", id, "QuestType") == kLesson) player.lessons.insert(id);
    }
    Mission& march = addMission(world, player, 60010011);
    march.accepted -= std::chrono::minutes(90);
    march.isRead = true;
    addMission(world, player, 60020002).reached = 2;
    Mission& levelled = addMission(world, player, 60020001);
    levelled.reached = levelled.wanted;
    levelled.status = MissionStatus::Finished;
    addMission(world, player, 60020003);
    addMission(world, player, 60050001).reached = 4;
    addMission(world, player, 60050003).status = MissionStatus::Failed;

    addLetter(player, {.text = "守门人托我带句话：灯油够用。", .ware = {Kind::Item, 30013201, 1}});
    addLetter(player, {.tip = 501542, .ware = {Kind::Item, 30013601, 2}, .isRead = true});
    addLetter(player, {.tab = Tab::Gifts,
                       .text = "铜须怕他打的椅子会断，先送你别的。",
                       .ware = {Kind::Card, 12011065, 1},
                       .end = Clock::now() + std::chrono::hours(2)});
    addLetter(player, {.tab = Tab::Fights,
                       .text = "昨夜有人来掠夺，门口的灯被踢翻了。",
                       .ware = {.count = 16074},
                       .winner = Rival{"fight-1", "不睡的渡鸦", 12011070, 23}});

    player.invited = 3;
    player.takenInvitationAwards = {1};
    player.loginDays = player.daysInRow = 4;
    player.takenLoginAwards = {1, 2};
    player.takenLevelAwards = {1, 2, 3};
    player.turnableCards = 3;
}

}  // namespace practice
