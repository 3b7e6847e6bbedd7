#include "sample/server/fights/Battle.h"

#include "sample/server/world/Cards.h"

#include <algorithm>
#include <random>
#include <set>

namespace practice {

namespace {

constexpr int kThree = 14010001, kFive = 14010002;
/// The stages whose scenery shows in fights away from the road: against other players, and against the world boss.
constexpr int kBetweenStones = 22010402, kOnTheTower = 22010603;

/// Adds a side's cards to the battle. The first ones fill the formation's columns, the others are their reserves.
void addSide(Tables& tables, Battle& battle, int team, const std::vector<Card>& cards, int formation) {
    const int columns = tables.number("FormationInfo", formation, "MaxUnitCount");
    for (int i = 0; i < std::ssize(cards); ++i) {
        if (cards[i].guid.empty()) continue;
        const int column = i % columns + 1;
        battle.fighters.push_back({.number = static_cast<int>(std::ssize(battle.fighters)) + 1,
                                   .team = team,
                                   .card = cards[i],
                                   .column = column,
                                   .row = tables.number("FormationInfo", formation, "Number" + std::to_string(column)),
                                   .isReserve = i >= columns});
    }
}

/// Adds an empty place, so that a single card stands in the middle, and two or four stand on both sides of it.
std::vector<Card> spread(std::vector<Card> cards) {
    if (cards.size() == 1 || cards.size() == 2 || cards.size() == 4)
        cards.emplace(cards.begin() + std::ssize(cards) / 2);
    return cards;
}

/// The cards on the places of the team's formation, then their substitutes. An empty place gives an empty card.
std::vector<Card> cardsOf(Tables& tables, const Player& player, const Team& team) {
    std::vector<Card> cards;
    const auto columns = tables.number("FormationInfo", team.formation, "MaxUnitCount");
    for (const Places& places : {team.cards, team.substitutes}) {
        for (int i = 0; i < columns; ++i) {
            const auto card = std::ranges::find(player.cards, places[i], &Card::guid);
            cards.push_back(card == player.cards.end() ? Card() : *card);
        }
    }
    return cards;
}

/// Restores all hit points, since players have rested before a fight away from the road.
void heal(Battle& battle) {
    for (Fighter& each : battle.fighters) each.card.hp = each.card.hpMax;
}

Battle lineUp(World& world, const Player& player, const std::string& guid = "") {
    const Team& team = guid.empty() ? player.mainTeam() : *std::ranges::find(player.teams, guid, &Team::guid);
    Battle battle{.ownFormation = team.formation};
    addSide(world.tables, battle, 1, cardsOf(world.tables, player, team), team.formation);
    return battle;
}

Card enemy(Tables& tables, int id, int level, int number) {
    Card card{.guid = "enemy-" + std::to_string(number), .id = id, .level = level};
    grow(tables, card);
    if (const int skill = tables.number("CardPropInfo", id, "Stunt"))
        card.skill = Skill{.id = skill, .probability = 20};
    return card;
}

/// The combat power of a side without its reserves, as the pages of the teams count it.
int powerOfFirst(const Battle& battle, int team) {
    int power = 0;
    for (const Fighter& each : battle.fighters) {
        if (each.team == team && !each.isReserve) power += each.card.combatPower;
    }
    return power;
}

int pick(World& world, const std::vector<int>& choice) {
    return choice[world.dice() % choice.size()];
}

}  // namespace

bool hasFighters(Tables& tables, const Team& team) {
    const auto places = team.cards.begin() + tables.number("FormationInfo", team.formation, "MaxUnitCount");
    return std::any_of(team.cards.begin(), places, [](const std::string& card) { return !card.empty(); });
}

bool canFight(World& world, const Player& player) {
    return std::ranges::any_of(lineUp(world, player).fighters, [](const Fighter& each) { return each.card.hp > 0; });
}

Battle meetMonsters(World& world, const Player& player, int stage, int leader, int cards) {
    Tables& tables = world.tables;
    Battle battle = lineUp(world, player);
    if (cards < std::ssize(battle.fighters)) {
        std::vector<Card> few;
        for (const Fighter& each : std::exchange(battle.fighters, {})) few.push_back(each.card);
        few.resize(cards);
        battle.ownFormation = cards <= 3 ? kThree : kFive;
        addSide(tables, battle, 1, spread(few), battle.ownFormation);
    }
    battle.stage = stage;
    std::vector<int> monsters = numbersIn(tables.row("ZoneMapInfo", stage)["BattleMonster"].asText());
    if (leader == 0) leader = monsters.back();
    const auto isBoss = [&](int card) { return tables.number("CardPropInfo", card, "IsBOSS") != 0; };
    const bool isBossFight = isBoss(leader);
    std::erase_if(monsters, isBoss);

    // Counts the first living card of each column, since a reserve waits until the card before it has fallen.
    std::set<int> columns;
    std::int64_t ownPower = 0;
    for (const Fighter& each : battle.fighters) {
        if (each.card.hp <= 0 || !columns.insert(each.column).second) continue;
        ownPower += std::int64_t{each.card.combatPower} * each.card.hp / each.card.hpMax;
    }
    // A boss fights alone. Otherwise there are at most two more enemies than the player has fighters.
    const std::size_t count = isBossFight ? 1 : columns.size() + world.dice() % 3;
    std::vector<int> enemies{leader};
    while (enemies.size() < count) enemies.push_back(pick(world, monsters));
    // The enemies are a little weaker than the player's fighters. A boss is much weaker, and so are all enemies of a
    // single fighter.
    const bool isAlone = columns.size() == 1;
    const int share = isAlone ? 45 : isBossFight ? 60 : 65 + static_cast<int>(world.dice() % 20);
    const std::int64_t power = std::max<std::int64_t>(ownPower * share / 100, 1);
    std::vector<Card> comers;
    for (int level = 1, reached = 0; reached < power && level < 200; ++level) {
        comers.clear();
        reached = 0;
        for (const int id : enemies) {
            // Against a new team, a few enemies of the first level are strong enough.
            if (reached >= power) break;
            comers.push_back(enemy(tables, id, level, static_cast<int>(std::ssize(comers)) + 1));
            reached += comers.back().combatPower;
        }
    }
    battle.enemyFormation = comers.size() <= 3 ? kThree : kFive;
    addSide(tables, battle, 2, spread(comers), battle.enemyFormation);
    return battle;
}

/// The same rival always has the same team. Rivals of a low level have fewer cards.
std::vector<Card> teamOf(Tables& tables, const Rival& rival) {
    const std::vector<int> recruits = recruitsIn(tables);
    std::seed_seq seed(rival.id.begin(), rival.id.end());
    std::mt19937 dice(seed);
    std::vector<Card> cards{enemy(tables, rival.card, rival.level, 1)};
    const int size = std::clamp(rival.level / 2 - 3, 2, 5);
    for (int i = 2; i <= size; ++i) {
        cards.push_back(enemy(tables, recruits[dice() % recruits.size()], rival.level, i));
    }
    return cards;
}

Battle meetRival(World& world, const Player& player, const Rival& rival, const std::string& team, bool isOnRoad) {
    Battle battle = lineUp(world, player, team);
    battle.type = Battle::AgainstPlayer;
    if (!isOnRoad) {
        battle.stage = kBetweenStones;
        heal(battle);
    }
    battle.enemyName = rival.name;
    battle.enemyFormation = kFive;
    addSide(world.tables, battle, 2, teamOf(world.tables, rival), kFive);
    return battle;
}

Battle meetBoss(World& world, const Player& player) {
    constexpr int kDragon = 12020007;
    Battle battle = lineUp(world, player);
    heal(battle);
    battle.type = Battle::AgainstPlayer;
    battle.stage = kOnTheTower;
    battle.enemyName = world.tables.row("CardPropInfo", kDragon)["Name"].asText();
    battle.enemyFormation = kThree;
    Card boss = enemy(world.tables, kDragon, world.boss.level, 1);
    boss.hp = std::min(boss.hpMax, world.boss.hp);
    boss.attack *= 5;  // so that no team survives it for long
    // The empty card puts the boss in the middle.
    addSide(world.tables, battle, 2, {Card(), boss}, kThree);
    return battle;
}

int damageOf(const Battle& battle) {
    int damage = 0;
    const auto count = [&](int fighter, int hp) {
        if (battle.fighters[fighter - 1].team == 2) damage -= std::min(hp, 0);
    };
    for (const Round& round : battle.script->rounds) {
        for (const Turn& turn : round.turns) {
            count(turn.fighter, turn.hp);
            for (const Attack& attack : turn.attacks) {
                for (const Hit& hit : attack.hits) {
                    count(hit.target, hit.hp);
                    if (hit.strikeBack) count(attack.attacker, hit.strikeBack->hp);
                }
            }
        }
    }
    return damage;
}

namespace {

void fighter(Fields& out, const Fighter& fighter) {
    const Card& card = fighter.card;
    out.text(card.guid).int32(card.id).byte(fighter.number).byte(fighter.team);
    if (fighter.team == 1) out.int32(card.level).int32(card.exp).int32(card.expMax);
    out.flag(!fighter.isReserve).byte(fighter.column).byte(fighter.row);
    out.int32(card.hpMax).int32(card.hp).int32(card.combatPower).flag(card.hp <= 0).flag(fighter.isReserve);
}

/// Puts both sides a row further back than on the road, so that blows and skills have room between them.
void fighterOnField(Fields& out, Fighter each) {
    ++each.row;
    fighter(out, each);
}

}  // namespace

Fields teamOnStage(World& world, const Player& player) {
    return Fields().blocks8(lineUp(world, player).fighters, fighter);
}

std::vector<Fields> fightersOnStage(World& world, const Player& player) {
    std::vector<Fields> fighters;
    for (const Fighter& each : lineUp(world, player).fighters) fighters.push_back(Fields().block(each, fighter));
    return fighters;
}

Fields announcement(const Battle& battle) {
    Fields out;
    out.int32(battle.stage).int32(battle.enemyFormation).int32(battle.ownFormation);
    out.blocks8(battle.fighters, fighterOnField);
    return out.text(battle.enemyName).int32(powerOfFirst(battle, 1)).int32(powerOfFirst(battle, 2));
}

Fields wholeScript(const Battle& battle) {
    constexpr int kExp = 0;
    Fields out;
    out.int32(battle.stage).int32(battle.enemyFormation).int32(battle.ownFormation);
    out.byte(battle.type).byte(battle.script->winner).int32(kExp);
    out.int32(battle.isWon() ? battle.coins : 0).blocks8(battle.fighters, fighterOnField);
    writeScript(out, *battle.script);
    return out;
}

}  // namespace practice
