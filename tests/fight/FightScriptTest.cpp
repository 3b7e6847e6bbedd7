/*
 * Turns a hand-built fight message into the game's fight data and checks how raw numbers become
 * links between objects. The fixture fills four small tables and a list of five fighters. A test
 * then changes the script and calls parse(), which converts whatever the script holds at that
 * moment. Number lookups that fail are expected to give null pointers, not dropped entries or
 * errors.
 */
#include "Fight/script/RZFightUserData.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

namespace {

// Builds a fighter whose guid is derived from its number, so fighter 3 becomes "card-3". The
// numbers are narrowed to one byte, so keep them between 0 and 255.
RZ::FightUnit fighter(int fid, int team, int column = 1) {
    RZ::FightUnit unit;
    unit.guid = "card-" + std::to_string(fid);
    unit.resourceID = 1;
    unit.fid = static_cast<std::uint8_t>(fid);
    unit.teamNumber = static_cast<std::uint8_t>(team);
    unit.index = static_cast<std::uint8_t>(column);
    unit.combatPower = 70;
    return unit;
}

class FightScript : public testing::Test {
protected:
    void SetUp() override {
        tables_.write("CardPropInfo",
                      "FID Name CardType ResName Quality GrowClassic IsBOSS\n"
                      "1 Wolf 5 wolf.png 2 1 0\n2 Knight 2 knight.png 4 4 0\n3 Dragon 4 dragon.png 6 1 1\n");
        tables_.write("SkillInfo", "FID Name\n50 Bite\n");
        tables_.write("BuffInfo", "FID IconName\n60 burn.png\n");
        tables_.write("FormationInfo", "FID MaxUnitCount\n9 3\n");
        // The tuples hold number, team and column. The fifth fighter repeats number 1 in the other
        // team, which makes a lookup by number ambiguous on purpose. Tests rely on this order,
        // because they address the fighters by position.
        for (const auto& [fid, team, column] : {std::tuple(1, 1, 2), {2, 2, 2}, {3, 1, 2}, {4, 2, 2}, {1, 2, 1}}) {
            script_.unitDatas.push_back(fighter(fid, team, column));
        }
        // Position 2 is fighter 3, who stands in team 1 and column 2 like fighter 1. The flag
        // makes him the reserve of that place, so these two become partners.
        script_.unitDatas[2].isReplace = true;
    }

    engine::Ref<RZFightUserData> parse() const {
        const auto fight = RZFightUserData::create();
        fight->putDataWithMessage(script_);
        return fight;
    }

    Tables tables_;
    RZ::FightScriptResponse script_;
};

}  // namespace

TEST_F(FightScript, EachFighterIsAssignedToItsTeamAndItsReserve) {
    script_.myFormationID = 9;
    const auto fight = parse();
    ASSERT_EQ(fight->allyFightUnits.size(), 2u);
    ASSERT_EQ(fight->enemyFightUnits.size(), 3u);
    // std::tie keeps references, so the addresses of first and reserve are those of the real units
    // and can be compared with the partner pointers.
    const auto& [first, reserve] = std::tie(*fight->allyFightUnits[0], *fight->allyFightUnits[1]);
    EXPECT_EQ(first.partner, &reserve);
    EXPECT_EQ(reserve.partner, &first);
    // Fighters 2 and 4 also share a team and a column, but neither is marked as a reserve, so no
    // partner is linked.
    EXPECT_EQ(fight->enemyFightUnits[0]->partner, nullptr);
    EXPECT_EQ(fight->getFightUnitDataByFid(1), &first)
        << "of two fighters with the same number, the second one was found";
    EXPECT_EQ(fight->getFightUnitDataByFid(7), nullptr);
    EXPECT_EQ(fight->allyFormation->getCfgdata()->getMaxUnitCount(), 3);
    // Only myFormationID was set, so the enemy's side has no formation to look up.
    EXPECT_FALSE(fight->enemyFormation);
    EXPECT_EQ(first.combatPower, 70);
    // fighter() gave this enemy 70 as well, but the value is kept only for the player's own side.
    EXPECT_EQ(fight->enemyFightUnits[0]->combatPower, 0);
}

TEST_F(FightScript, AFighterHasTheNameAndPictureOfItsCard) {
    // Only the card number varies here. Number, team and column stay the same, so differences in
    // the results come from the card table.
    const auto look = [](int card) {
        const auto made = RZFightUnitData::create();
        RZ::FightUnit unit = fighter(1, 2);
        unit.resourceID = card;
        made->putDataWithUnit(unit);
        return made;
    };
    EXPECT_EQ(look(1)->getName(), "[敏] Wolf");
    EXPECT_EQ(look(1)->getResName(), "iphone/card/wolf.png");
    EXPECT_EQ(look(1)->getNameColor(), (engine::Color{12, 200, 0}));
    EXPECT_EQ(look(3)->getNameColor(), (engine::Color{255, 255, 0}));
    EXPECT_FALSE(look(1)->getIsHero());
    // Knight counts as a hero although its IsBOSS is 0, and Dragon although its GrowClassic is as
    // low as Wolf's. Neither column alone can explain the three results.
    EXPECT_TRUE(look(2)->getIsHero());
    EXPECT_TRUE(look(3)->getIsHero());
    EXPECT_EQ(look(99)->getResName(), "iphone/card/0.png")
        << "a card that the table lacks doesn't have the default picture";
}

TEST_F(FightScript, IdsAreReplacedByFightersSkillsAndBuffs) {
    // Values arrive in hundredths: 250 is read as 2.5. Type 2 marks a bonus for the whole team, so
    // the second entry names no fighter.
    script_.addingDatas = {{.teamNumber = 1, .type = 1, .unitID = 1, .value = 250}, {.teamNumber = 1, .type = 2}};
    script_.passiveSkillDatas = {{.owner = 1, .skillID = 50, .receiverDatas = {{.receiver = 2}}}};
    // The second buff fails both lookups: no fighter has number 300, and the table has no row 61.
    // The entry must survive with two null pointers.
    script_.buffs = {{.fighterIdx = 1, .buffId = 60}, {.fighterIdx = 300, .buffId = 61}};
    script_.expDatas = {{.cardID = 1, .exp = -1}};
    RZ::FightUnderAttackData target{.targetID = 2, .isAfter = true};
    // The second change has no name, so it must not add a number to hpChanges. The expected list
    // is just the 8 of the "hp" change.
    target.afterData.propChanges = {{}, {}};
    target.afterData.propChanges[0].name = "hp";
    target.afterData.propChanges[0].value = 8;
    RZ::FightUnitAttackData turn{.attacker = 1, .buffIDs = {60}};
    // Both blows carry skill number 50, but only the first sets isSkill. The number must be
    // ignored when the flag is missing.
    turn.attackDatas = {{.attacker = 1, .isSkill = true, .skillID = 50, .targetDatas = {target}},
                        {.attacker = 1, .skillID = 50}};
    RZ::FightRoundData round{.replaceDatas = {{.newUnit = 3, .oldUnit = 9}}, .unitAttackDatas = {turn}};
    // The two lists are read in parallel, as the pairs (2, 60) and (9, 61). Fighter 9 doesn't
    // exist, yet his pair stays in the list, so that the count is still two.
    round.roundEndData = {.unitIDs = {2, 9}, .buffIDs = {60, 61}};
    script_.roundDatas = {round};

    const auto fight = parse();
    RZFightUnitData* const one = fight->getFightUnitDataByFid(1);
    RZFightUnitData* const two = fight->getFightUnitDataByFid(2);
    EXPECT_EQ(fight->addingDataUnits[0].value, 2.5f);
    EXPECT_EQ(fight->addingDataUnits[0].fightUnit, one);
    EXPECT_TRUE(fight->addingDataUnits[1].isForTeam);
    EXPECT_EQ(fight->passiveSkillDataUnits[0].skill->getName(), "Bite");
    EXPECT_EQ(fight->passiveSkillDataUnits[0].receiverDatas[0].receiver, two);
    EXPECT_EQ(fight->cardUnitBuffs[0].buff->getIconName(), "burn.png");
    EXPECT_EQ(fight->cardUnitBuffs[1].receiver, nullptr);
    EXPECT_EQ(fight->cardUnitBuffs[1].buff, nullptr);
    EXPECT_EQ(fight->fightExpAddDatas[0].exp, -1);

    const RZFightRoundData& parsed = fight->fightRoundDataUnits[0];
    EXPECT_EQ(parsed.replaceDatas[0].newUnit->fid, 3);
    EXPECT_EQ(parsed.replaceDatas[0].oldUnit, nullptr);
    ASSERT_EQ(parsed.wornOffBuffs.size(), 2u);
    EXPECT_EQ(parsed.wornOffBuffs[0].unit, two);
    // Compares pointers, not contents: the same buff number must lead to the same object
    // everywhere in the fight.
    EXPECT_EQ(parsed.wornOffBuffs[0].buff, fight->cardUnitBuffs[0].buff);
    EXPECT_EQ(parsed.wornOffBuffs[1].unit, nullptr);
    const RZFightUnitAttackData& parsedTurn = parsed.unitAttackDatas[0];
    EXPECT_EQ(parsedTurn.delBuffs[0], fight->cardUnitBuffs[0].buff);
    EXPECT_EQ(parsedTurn.attackDatas[0].skill->getFID(), 50);
    EXPECT_EQ(parsedTurn.attackDatas[1].skill, nullptr) << "a plain blow has got a skill";
    const RZFightUnderAttackData& hit = parsedTurn.attackDatas[0].targetDatas[0];
    // The target was built with isAfter alone, so only the data for after the blow exists.
    EXPECT_FALSE(hit.beforeData);
    EXPECT_EQ(hit.afterData->hpChanges, std::vector{8});
}

TEST_F(FightScript, AReplayHasNoBuffsFromBeforeTheFight) {
    script_.buffs = {{.fighterIdx = 1, .buffId = 60}};
    const auto fight = RZFightUserData::create();
    // Takes the same script by the other entry point, which skips the buffs but still sorts the
    // fighters into teams.
    fight->putDataWithReplayMessage(script_);
    EXPECT_TRUE(fight->cardUnitBuffs.empty());
    EXPECT_EQ(fight->allyFightUnits.size(), 2u);
}
