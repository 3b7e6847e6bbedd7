/*
 * Creates cards and derives their values from the game's tables. grow is the centre: it recomputes
 * everything that follows from a card's level, trainings, servants and gems. addCard calls it once
 * on a new card, and gainExperience after each level, because the next level's need for experience
 * comes from it too.
 */
#include "sample/server/world/Cards.h"

#include <cmath>
#include <tuple>

namespace practice {

namespace {

constexpr int kCombatPower = 2;  // id of its formula
constexpr int kPotentialOfLevel = 3;

// Each colour of gems raises one value.
constexpr int kFirstGem = 30011101, kGemsPerColour = 100;
constexpr Values kGemValues{30, 4, 4, 4, 4};

/// A card's values at a level, in per cent of those at its first level.
int growth(Tables& tables, int kind, int level) {
    const engine::Value& row = tables.row("CardBaseParam", kind);
    const int steps = level - 1;
    // The jump counts from the level after JumpLevel on; a JumpLevel of 0 means there is none.
    const int jump = row["JumpLevel"].asInt() > 0 && level > row["JumpLevel"].asInt() ? row["JumpValue"].asInt() : 0;
    // With A 500, B 300 and C 10000, level 11 has 10 steps and gives 5 + 3000 + 10000 = 13005.
    return static_cast<int>(steps * steps * row["A"].asInt() / 10000.0 + steps * row["B"].asInt() + row["C"].asInt() +
                            jump);
}

}  // namespace

void grow(Tables& tables, Card& card) {
    const engine::Value& row = tables.row("CardPropInfo", card.id);
    const int kind = row["GrowClassic"].asInt();
    const int percent = growth(tables, kind, card.level);
    // The first level has its own columns. Above it, 10000 stands for the whole table value: 13005
    // turns 200 into 260. The product is taken in 64 bits so that it can't overflow.
    const auto value = [&](const char* first, const char* grown) {
        return card.level == 1 ? row[first].asInt()
                               : static_cast<int>(std::int64_t{percent} * row[grown].asInt() / 10000);
    };
    Values values{value("HP", "HPX"), value("Attack", "AtkX"), value("Defense", "DefX"), value("Intelligence", "IntX"),
                  value("Agile", "AgiX")};
    for (std::size_t i = 0; i < values.size(); ++i) {
        values[i] += card.trained[i];
        for (const ServantPlace& place : card.servants) values[i] += place.gains[i];
    }
    for (const auto& [gem, count] : card.gems) {
        // Ids 30011101 to 30011200 are colour 0, the next hundred colour 1. From 30011601 on, the
        // index is past the last value and the gem adds nothing.
        const std::size_t colour = (gem - kFirstGem) / kGemsPerColour;
        if (colour < values.size()) values[colour] += count * kGemValues[colour];
    }
    // A maximum of 0 marks a card that has never been through here. This and the wounds must be
    // read before the new maximum replaces the old.
    const bool isNew = card.hpMax == 0;
    const int wounds = card.hpMax - card.hp;
    std::tie(card.hpMax, card.attack, card.defense, card.intelligence, card.agile) = std::tuple_cat(values);
    // A card with 80 of 100 that grows to 130 gets 110. A living card keeps at least 1 when its
    // maximum shrinks, and a fallen one stays at 0.
    if (isNew || card.hp > 0) card.hp = std::max(card.hpMax - wounds, 1);
    double power = 0;
    for (const auto& [value, weight] : {std::pair(card.hpMax, "1BF"),
                                        {card.attack, "2BF"},
                                        {card.defense, "3BF"},
                                        {card.intelligence, "4BF"},
                                        {card.agile, "5BF"}}) {
        power += value * tables.factor(kCombatPower, weight);
    }
    card.combatPower = static_cast<int>(std::lround(power));

    // The kind is the index here, so it must lie between 0 and 4.
    const char* const columns[] = {"Exp", "Exp", "Exp2", "Exp3", "ExpHero"};
    card.expMax = tables.number("UserUpgrade", card.level, columns[kind]);
}

Card& addCard(Tables& tables, Player& player, int id, int level) {
    const engine::Value& row = tables.row("CardPropInfo", id);
    Card card{.guid = player.newGuid("card"), .id = id, .level = level > 0 ? level : row["Level"].asInt()};
    if (const int skill = row["Stunt"].asInt()) {
        const std::string column = "TC" + tables.row("SkillInfo", skill)["StuntGrowType"].asText() + "Exp";
        card.skill =
            Skill{.guid = player.newGuid("skill"), .id = skill, .expMax = tables.number("SkillUpgrade", 1, column)};
    }
    // Quality 3 at level 5 gives 10 + 30 + 15 = 55. gainExperience adds the same share for each
    // later level.
    card.potential = 10 + 10 * row["Quality"].asInt() + kPotentialOfLevel * card.level;
    grow(tables, card);
    player.seenCards.insert(id);
    return player.cards.emplace_back(std::move(card));
}

bool isDrillMaster(Tables& tables, int card) {
    constexpr int kDrillMaster = 7;
    return tables.number("CardPropInfo", card, "CardType") == kDrillMaster;
}

int heroOf(Tables& tables, int card) {
    return tables.number("CardPropInfo", card, "Feed");
}

bool gainExperience(Tables& tables, Card& card, int exp) {
    const int before = card.level, limit = tables.number("CardPropInfo", card.id, "LevelLimit");
    card.exp += exp;
    // grow sets a new expMax in each round. With needs of 100 and then 150, 270 points give two
    // levels and leave 20.
    while (card.exp >= card.expMax && card.level < limit) {
        card.exp -= card.expMax;
        ++card.level;
        card.potential += kPotentialOfLevel;
        grow(tables, card);
        // A new level restores the hit points, but doesn't revive a fallen card.
        if (card.hp > 0) card.hp = card.hpMax;
    }
    // Matters only at the level limit, where surplus experience is dropped.
    card.exp = std::min(card.exp, card.expMax);
    return card.level > before;
}

}  // namespace practice
