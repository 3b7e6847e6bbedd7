#pragma once

#include "Data/RZBaseData.h"

// Cards with their skills, buffs and formations, and the curves and prices of their growth.

/// A kind of card; its id is a card's `resIDC`.
class RZCardPropInfoData : public TableRow<RZCardPropInfoData> {
public:
    COLUMN(std::string, ResName)  // picture file below "card/", "head/" and "ico/"
    COLUMN(std::string, Name)
    COLUMN(std::string, EName)  // the second name, shown beside the first
    COLUMN(int, CardType)       // profession, 1 to 5; 7 is material that serves only to be fed to others
    COLUMN(int, Level)
    COLUMN(int, Quality)  // rarity, 1 to 5
    COLUMN(int, Rank)     // stars
    COLUMN(int, Image)    // the card whose picture the gallery counts as collected
    COLUMN(int, RankLimit)
    COLUMN(int, HP)  // this and the next four: at level 1
    COLUMN(int, Attack)
    COLUMN(int, Defense)
    COLUMN(int, Intelligence)
    COLUMN(int, Agile)
    COLUMN(int, GrowClassic)  // row of CardBaseParam, and which experience columns of UserUpgrade count
    COLUMN(int, Price)
    COLUMN(int, Stunt)  // SkillInfo
    COLUMN(int, Feed)   // evolution line, shared by its cards of all ranks; 0 for none
    COLUMN(int, LevelLimit)
    COLUMN(int, CardUsage)  // not 0: can gain experience from others and give it
    COLUMN(int, IsBOSS)
    COLUMN(std::string, LastWords)
    COLUMN(int, EatExp)    // experience it gives when fed to another card
    COLUMN(int, IsAssist)  // not 0: a supporter, shown with the first profession's sign
    COLUMN(int, HPX)       // growth factors in ten-thousandths
    COLUMN(int, AtkX)
    COLUMN(int, DefX)
    COLUMN(int, IntX)
    COLUMN(int, HalfLength)  // per cent of the picture's height that the portrait leaves off below
    COLUMN(int, AgiX)
};

/// A growth class: what a card gains with its level, before its own growth factors.
class RZCardBaseParamData : public TableRow<RZCardBaseParamData> {
public:
    COLUMN(int, A)  // quadratic, in ten-thousandths
    COLUMN(int, B)  // linear
    COLUMN(int, C)
    COLUMN(int, JumpLevel)  // above this level JumpValue comes on top; 0 for never
    COLUMN(int, JumpValue)
};

/// Evolution prices of one star rank, for each quality.
class RZCardUpgradeData : public TableRow<RZCardUpgradeData> {
public:
    COLUMN(int, Cost1)
    COLUMN(int, Cost2)
    COLUMN(int, Cost3)
    COLUMN(int, Cost4)
    COLUMN(int, Cost5)
};

/// A step of a servant position; the next id is the position's next step.
class RZCardServaData : public TableRow<RZCardServaData> {
public:
    COLUMN(int, PositionID)
    COLUMN(int, CharLevel)  // needed for this step
    COLUMN(int, CoinType)
    COLUMN(int, Price)
    COLUMN(int, AttributeAdd)  // ten-thousandths
};

/// A union of cards.
class RZCardUnitedData : public TableRow<RZCardUnitedData> {
public:
    COLUMN(int, CardD)           // evolution line that has the union
    COLUMN(std::string, UnitID)  // the evolution lines that complete it, with commas
    COLUMN(std::string, Description)
};

/// A recruiting pool.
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
    COLUMN(bool, AttackType)  // strikes from its place instead of walking to the target
    COLUMN(std::string, StuntDesc)
    COLUMN(int, StuntGrowType)  // column of SkillUpgrade
    COLUMN(bool, RangeType)     // hits all targets at once
};

/// The experience of a skill level, for each growth class.
class RZSkillUpgradeData : public TableRow<RZSkillUpgradeData> {
public:
    COLUMN(int, TC1Exp)
    COLUMN(int, TC2Exp)
    COLUMN(int, TC3Exp)
    COLUMN(int, TC4Exp)
    COLUMN(int, TC5Exp)
};

/// The experience of a level, for each growth class and for the hero: to the next level, and up to this one.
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
    COLUMN(std::string, ResParam)  // KIND;LAYERS;FRAMES;DELAY
    COLUMN(std::string, ResName)
    COLUMN(std::string, ResPicture)
};

class RZFormationInfoData : public TableRow<RZFormationInfoData> {
public:
    COLUMN(std::string, Name)
    COLUMN(std::string, ResName)
    COLUMN(int, MaxUnitCount)
    COLUMN(int, Number1)  // row of the first card of the team, from the front; and so on
    COLUMN(int, Number2)
    COLUMN(int, Number3)
    COLUMN(int, Number4)
    COLUMN(int, Number5)
};

class RZFormulaParameterData : public TableRow<RZFormulaParameterData> {
public:
    COLUMN(std::string, Parameter)
    COLUMN(int, Factor)    // ten-thousandths
    COLUMN(int, BelongTo)  // the formula
};

// Kept by the server's side; nothing is read from them here.
class RZCardExtrData : public TableRow<RZCardExtrData> {};
class RZCardQSFactorData : public TableRow<RZCardQSFactorData> {};
