#pragma once

#include "Data/RZBaseData.h"

// Cards, skills, buffs and formations, and the experience and prices of their growth.

/// A kind of card; its id is a card's `resIDC`.
class RZCardPropInfoData : public TableRow<RZCardPropInfoData> {
public:
    COLUMN(std::string, ResName)  // picture file in the folders "card/", "head/" and "ico/"
    COLUMN(std::string, Name)
    COLUMN(std::string, EName)  // the second name, shown beside the first
    COLUMN(int, CardType)       // profession, 1 to 5; 7: material, which is only used up to improve other cards
    COLUMN(int, Level)
    COLUMN(int, Quality)  // rarity, 1 to 5
    COLUMN(int, Rank)     // stars
    COLUMN(int, Image)    // the gallery counts the card only if this is the card's own id
    COLUMN(int, RankLimit)
    COLUMN(int, HP)  // this and the next four columns: values at level 1
    COLUMN(int, Attack)
    COLUMN(int, Defense)
    COLUMN(int, Intelligence)
    COLUMN(int, Agile)
    COLUMN(int, GrowClassic)  // id of the row in CardBaseParam; also selects the columns of UserUpgrade
    COLUMN(int, Price)
    COLUMN(int, Stunt)  // id in SkillInfo
    COLUMN(int, Feed)   // evolution line: the same number for all ranks of a card; 0 for none
    COLUMN(int, LevelLimit)
    COLUMN(int, CardUsage)  // not 0: can use up other cards for experience, and can be used up itself
    COLUMN(int, IsBOSS)
    COLUMN(std::string, LastWords)
    COLUMN(int, EatExp)    // skill experience that another card gains by using up this one
    COLUMN(int, IsAssist)  // not 0: a supporter, who has the sign of the first profession
    COLUMN(int, HPX)       // this and the columns AtkX, DefX, IntX and AgiX: growth factors in ten-thousandths
    COLUMN(int, AtkX)
    COLUMN(int, DefX)
    COLUMN(int, IntX)
    COLUMN(int, HalfLength)  // percentage of the picture that the portrait cuts off at the bottom
    COLUMN(int, AgiX)
};

/// A growth class, from which a card's values above level 1 are computed: A*s*s + B*s + C, with s = level - 1, times
/// the card's own growth factor for the value.
class RZCardBaseParamData : public TableRow<RZCardBaseParamData> {
public:
    COLUMN(int, A)  // in ten-thousandths
    COLUMN(int, B)
    COLUMN(int, C)
    COLUMN(int, JumpLevel)  // above this level, JumpValue is added to the formula; 0: never
    COLUMN(int, JumpValue)
};

/// Prices for evolving a card of one rank, a column for each quality.
class RZCardUpgradeData : public TableRow<RZCardUpgradeData> {
public:
    COLUMN(int, Cost1)
    COLUMN(int, Cost2)
    COLUMN(int, Cost3)
    COLUMN(int, Cost4)
    COLUMN(int, Cost5)
};

/// One level of a place for servants. The next id is the next level, if it belongs to the same place.
class RZCardServaData : public TableRow<RZCardServaData> {
public:
    COLUMN(int, PositionID)
    COLUMN(int, CharLevel)  // level that the served card needs for this step
    COLUMN(int, CoinType)
    COLUMN(int, Price)
    COLUMN(int, AttributeAdd)  // share of the servant's values that the served card gains, in ten-thousandths
};

/// A union of cards: a bonus for having certain cards together.
class RZCardUnitedData : public TableRow<RZCardUnitedData> {
public:
    COLUMN(int, CardD)           // evolution line of the card that has the union
    COLUMN(std::string, UnitID)  // the evolution lines that the union needs, separated by commas
    COLUMN(std::string, Description)
};

/// A pool from which the player can draw new cards.
class RZDrawoffCardStyleData : public TableRow<RZDrawoffCardStyleData> {
public:
    COLUMN(int, CostItem)
    COLUMN(int, CostNum)
};

class RZSkillInfoData : public TableRow<RZSkillInfoData> {
public:
    COLUMN(std::string, Name)
    COLUMN(std::string, ResName)   // effect on the attacker
    COLUMN(std::string, ResName2)  // effect on each target
    COLUMN(int, StuntFunction)
    COLUMN(bool, AttackType)  // attacks from its place, without walking to the target
    COLUMN(std::string, StuntDesc)
    COLUMN(int, StuntGrowType)  // selects the column of SkillUpgrade
    COLUMN(bool, RangeType)     // hits all targets at once
};

/// The experience that a skill needs for the next level, a column for each growth class.
class RZSkillUpgradeData : public TableRow<RZSkillUpgradeData> {
public:
    COLUMN(int, TC1Exp)
    COLUMN(int, TC2Exp)
    COLUMN(int, TC3Exp)
    COLUMN(int, TC4Exp)
    COLUMN(int, TC5Exp)
};

/// Experience for each level, with a column for each growth class and one for the hero. Exp: needed for the next level;
/// ExpTotal: all that was needed for this level.
class RZUserUpgradeData : public TableRow<RZUserUpgradeData> {
public:
    COLUMN(int, Exp)
    COLUMN(int, Exp2)
    COLUMN(int, Exp3)
    COLUMN(int, ExpHero)
    COLUMN(int, ExpTotal)
    COLUMN(int, ExpTotal2)
    COLUMN(int, ExpTotal3)
    COLUMN(int, ExpTotalHero)
};

class RZBuffInfoData : public TableRow<RZBuffInfoData> {
public:
    COLUMN(std::string, ResName)
    COLUMN(std::string, BuffState)
    COLUMN(std::string, IconName)
};

class RZEffectInfoData : public TableRow<RZEffectInfoData> {
public:
    COLUMN(std::string, Name)
    COLUMN(std::string, ResParam)  // KIND;LAYERS;FRAMES;DELAY and so on, see EffectRow
    COLUMN(std::string, ResName)
    COLUMN(std::string, ResPicture)
};

class RZFormationInfoData : public TableRow<RZFormationInfoData> {
public:
    COLUMN(std::string, Name)
    COLUMN(std::string, ResName)
    COLUMN(int, MaxUnitCount)
    // row in which the first card stands, counted from the front; the next columns are for the other cards
    COLUMN(int, Number1)
    COLUMN(int, Number2)
    COLUMN(int, Number3)
    COLUMN(int, Number4)
    COLUMN(int, Number5)
};

class RZFormulaParameterData : public TableRow<RZFormulaParameterData> {
public:
    COLUMN(std::string, Parameter)
    COLUMN(int, Factor)    // ten-thousandths
    COLUMN(int, BelongTo)  // id of the formula
};

// The server uses these tables; the game reads no columns from them.
class RZCardExtrData : public TableRow<RZCardExtrData> {};
class RZCardQSFactorData : public TableRow<RZCardQSFactorData> {};
