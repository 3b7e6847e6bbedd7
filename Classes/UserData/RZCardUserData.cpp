/*
 * Fills a card from its table row and from the server's messages, and derives pictures, growth,
 * gems and sort orders from the result. `init` ties the server's property names to fields,
 * `putData` copies the row's initial values, and `putDataWithUnit` then writes the current values
 * over them. Gains, the skill and the servants also arrive in messages of their own, and each of
 * these replaces what was stored before. Gem slots are the exception: they appear on demand and
 * keep their counts until a unit names them.
 */
#include "UserData/RZCardUserData.h"

#include "Data/CardSigns.h"
#include "Data/Experience.h"
#include "Data/Ids.h"
#include "Data/NumberedColumns.h"
#include "Protocol/CardUnit.h"
#include "Protocol/ServantViewResponse.h"
#include "UserData/RZCardServantUserData.h"
#include "UserData/RZCardUnitedUserData.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZSkillUserData.h"
#include "UserData/Teams.h"
#include "Utils/Resources.h"
#include "engine/drawing/Sprite.h"

#include <algorithm>
#include <tuple>

namespace {

// Both the highest position that a place can have and the most places that a card stores.
constexpr int kServantPlaces = 6;

// A gem slot counts as full from this many gems on.
constexpr int kFullSlot = 10;
constexpr int kGemSlots = 5;

// The last count at which a card still takes part; the next one marks it as used up.
constexpr int kMostReincarnations = 10;

// Row id of the card that the forge's lessons look for as the knight.
constexpr int kKnight = 12011109;

/// The path of a card's picture in this folder. A card without a row looks like an unknown one.
std::string pictureOf(const RZCardUserData& card, const std::string& folder) {
    // An unknown id is recognised by `isBound`, not by a null row. If the row for the unknown card
    // is missing too, the path is built from the unbound row.
    const RZCardPropInfoData* row = card.getCfgdata();
    const auto* unknown =
        row->isBound() ? nullptr : RZDataCache::sharedRZDataCache()->row<RZCardPropInfoData>(Card::Unknown);
    return getResourcePath(folder + (unknown ? unknown : row)->getResName());
}

// The integer division gives all ids from one colour's first gem up to the next colour's first gem
// the same index. The result has a meaning only for ids of gems.
int gemIndexOf(int itemId) {
    return (boundedNumber(itemId) - Item::gem(0)) / (Item::gem(1) - Item::gem(0));
}

}  // namespace

// Defined here and not in the header, because the records that the card refers to are only
// declared there and must be complete types when the references are released.
RZCardUserData::RZCardUserData() = default;
RZCardUserData::~RZCardUserData() = default;

// The names must match those in the server's properties, and those in the CARD_XKPROP arrays, by
// which screens read the values. A name with "add" belongs to a gain, one with "py" to a proposed
// change.
void RZCardUserData::init() {
    RZBaseUserData::init();
    bind("quality", quality, 1);
    bind("growthtype", growthType, 1);
    bind("id", id);
    bind("rankmax", rankMax);
    bind("rank", rank);
    bind("levelmax", levelMax);
    bind("level", level);
    bind("expmax", expMax, 1);
    bind("exp", exp);
    // "hp" is the current value and "hpmax" the maximum, although the field for the maximum is
    // called `HP`.
    bind("hp", currentHP);
    bind("hpmax", HP);
    bind("attack", attack);
    bind("defense", defense);
    bind("intelligence", intelligence);
    bind("agile", agile);
    bind("hpadd", addHP);
    bind("attackadd", addAttack);
    bind("defenseadd", addDefense);
    bind("intelligenceadd", addIntelligence);
    bind("agileadd", addAgile);
    bind("combatpoweradd", addCombatPower);
    bind("isperfect", isPerfect);
    bind("combatpower", combatPower);
    bind("servant", isServant);
    bind("haveServant", isHasServant);
    bind("hppy", PYHP);
    bind("attackpy", PYAttack);
    bind("defensepy", PYDefense);
    bind("intelligencepy", PYIntelligence);
    bind("agilepy", PYAgile);
    bind("combatpowerpy", PYCombatPower);
    bind("potentialitypy", PYPotentiality);
    bind("potentiality", potentiality);
    bind("reincarnate", reincarnate);
    bind("ismaincard", isMainCard);
    bind("cost", cost);
    // These two have no name of their own in the messages; `putDataWithUnit` derives them from
    // `reincarnate`.
    isReincarnate = false;
    isReincarnateEnd = false;
}

// Sets the maximum `HP` but not `currentHP`, and leaves the experience alone, since the row
// describes a kind of card and not the state of one.
void RZCardUserData::putData() {
    const RZCardPropInfoData& row = *getCfgdata();
    quality = row.getQuality();
    rank = row.getRank();
    rankMax = row.getRankLimit();
    level = row.getLevel();
    levelMax = row.getLevelLimit();
    HP = row.getHP();
    attack = row.getAttack();
    defense = row.getDefense();
    intelligence = row.getIntelligence();
    agile = row.getAgile();
    growthType = row.getGrowClassic();
    cost = row.getPrice();
}

void RZCardUserData::putDataWithUnit(const RZ::CardUnit& unit) {
    // Comes first, because the steps below use `reincarnate` and overwrite some of the values set
    // here.
    putProperties(unit.propUnits);
    // For example, a count of 3 sets only the first flag, 10 still does, and 11 sets both. A count
    // of 0 leaves the flags as they are.
    if (reincarnate > 0) {
        isReincarnate = true;
        isReincarnateEnd = reincarnate > kMostReincarnations;
    }
    guid = unit.guid;
    isMainCard = unit.isMainCard;
    // Must follow the properties, which can contain a "cost" as well.
    if (isMainCard) cost = 0;
    // The hero is tested first, so a hero never gets the knight's id.
    funcID = isMainCard ? CardFunction::Hero : resIDC == kKnight ? CardFunction::Knight : 0;

    // A card has only one skill. If there are several, the last counts.
    if (!unit.skillUnits.empty()) putDataWithSkillUnit(unit.skillUnits.back());
    // Replaces the count and doesn't add to it, so the same unit can be applied twice. The slot is
    // created if the card doesn't have it yet.
    for (const auto& gems : unit.gemUnits) getGemUnitByResIDC(gems.gemID)->count = gems.count;

    // Unions come from the tables alone. Clearing the list first keeps a repeated unit from
    // doubling them.
    cardUniteds.clear();
    for (RZCardUnitedData* row : RZDataCache::sharedRZDataCache()->rowsWhere<&RZCardUnitedData::getCardD>(getFeed())) {
        cardUniteds.push_back(RZCardUnitedUserData::create());
        cardUniteds.back()->initWithData(row);
    }
}

// The suffix turns a gain named "hp" into "hpadd", which `init` ties to `addHP`, so the current
// values stay untouched.
void RZCardUserData::putGains(const std::vector<RZ::PropertyUnit>& gains) {
    addHP = addAttack = addDefense = addIntelligence = addAgile = addCombatPower = 0;
    for (const RZ::PropertyUnit& gain : gains) putProperty(gain.name + "add", gain.value);
}

void RZCardUserData::putDataWithSkillUnit(const RZ::SkillUnit& unit) {
    skill = RZSkillUserData::create();
    skill->putDataWithUnit(unit);
}

void RZCardUserData::putCardServantDataWithMessage(const RZ::ServantViewResponse& response) {
    servantDatas.clear();
    for (const auto& unit : response.servantUnits) {
        // Counts the places stored so far, so entries that are skipped below don't use up the
        // limit.
        if (std::ssize(servantDatas) == kServantPlaces) break;
        const auto place = RZCardServantUserData::create();
        place->putDataWithUnit(unit);
        // If the tables don't contain this place, its position is 0.
        const int position = place->getPositionID();
        // Other positions would belong to no place on the screen, and a search by position relies
        // on the range 1 to 6.
        if (position >= 1 && position <= kServantPlaces) servantDatas.push_back(place);
    }
}

std::string RZCardUserData::getResName() const {
    return pictureOf(*this, "card/");
}

std::string RZCardUserData::getIcoName() const {
    return pictureOf(*this, "head/");
}

std::string RZCardUserData::getHeadIco() const {
    return pictureOf(*this, "ico/");
}

std::string RZCardUserData::getSpriteFileName() const {
    return getProfessionIcon(getCfgdata()->getIsAssist(), getCfgdata()->getCardType());
}

std::string RZCardUserData::getCardRarityName() const {
    return getRarityPicture(quality);
}

bool RZCardUserData::isDrillMaster() const {
    constexpr int kMaterial = 7;
    return getCfgdata()->getCardType() == kMaterial;
}

std::string RZCardUserData::getCardGrowthTypeName() const {
    return getGrowthTypeName(growthType);
}

engine::Ref<RZCardUserData> RZCardUserData::createFromRow(int id) {
    auto card = createWithIDC(id);
    // The row has only a maximum. Without this line a card with 500 `HP` would count as wounded by
    // 500.
    card->currentHP = card->HP;
    card->skill = RZSkillUserData::createWithIDC(card->getCfgdata()->getStunt());
    return card;
}

std::string RZCardUserData::getBlankCardResName() {
    return getDefaultCardPicture();
}

engine::Size RZCardUserData::getBlankCardSize() {
    return engine::Sprite::create(getBlankCardResName())->getContentSize();
}

// `exp` starts again at 0 with each level, so the total of the levels already reached is added.
int RZCardUserData::getExpTotal() const {
    return getUpgradeExpTotal(level, getCfgdata()->getGrowClassic()) + exp;
}

int RZCardUserData::getNextExpMax() const {
    return getUpgradeExp(level + 1, getCfgdata()->getGrowClassic());
}

// Starts from the experience already collected in the current level and changes nothing, so
// screens can use it as a preview.
int RZCardUserData::getLevelWithExp(int addedExp) const {
    const int growthClass = getCfgdata()->getGrowClassic();
    return levelsGained(level, getCfgdata()->getLevelLimit(), exp, addedExp,
                        [&](int at) { return getUpgradeExp(at, growthClass); });
}

int RZCardUserData::getSkillLevelWithExp(int addedExp) const {
    return skill ? skill->getLevelWithExp(addedExp) : 0;
}

// The rank selects the row and the quality the column: a card of rank 2 and quality 3 pays Cost3
// of row 2.
int RZCardUserData::getCardEvolvePrice() const {
    using Row = RZCardUpgradeData;
    return numberedColumn<Row>(rank, quality,
                               {&Row::getCost1, &Row::getCost2, &Row::getCost3, &Row::getCost4, &Row::getCost5});
}

// Cards without an owner are never away, so the teams are asked only about the player's own.
bool RZCardUserData::getIsFighting() const {
    return roleData && RZ::teams().isAway(this);
}

// The list keeps the server's order and may have gaps, so a position is no index into it. The card
// owns the result, and the next servant message drops it.
RZCardServantUserData* RZCardUserData::getCardServantDataWithPositionID(int positionID) const {
    const auto found =
        std::ranges::find_if(servantDatas, [&](const auto& place) { return place->getPositionID() == positionID; });
    return found == servantDatas.end() ? nullptr : found->get();
}

RZItemUserData* RZCardUserData::getGemUnitByIndex(int gemIndex) {
    // Compares colours and not ids, so a slot is found whichever gem of its colour it was created
    // with.
    for (const auto& slot : gemUnits) {
        if (gemIndexOf(slot->resIDC) == gemIndex) return slot.get();
    }
    return getGemUnitByResIDC(Item::gem(gemIndex));
}

// Even a mere query can add an empty slot. Callers get a pointer to the record itself, which stays
// valid when further slots are added.
RZItemUserData* RZCardUserData::getGemUnitByResIDC(int itemId) {
    if (RZItemUserData* slot = RZ::findByIDC(gemUnits, itemId)) return slot;
    gemUnits.push_back(RZItemUserData::createWithIDC(itemId));
    return gemUnits.back().get();
}

// Slots that were never created count as not full. Four slots with 10 gems and one with 9 give
// false.
bool RZCardUserData::getIsGemUnitMax() const {
    return std::ranges::count_if(gemUnits, [](const auto& slot) { return slot->count >= kFullSlot; }) >= kGemSlots;
}

// The level decides only between cards of the same kind. Equal cards give false in both
// directions, as the standard sorting functions require.
bool RZCardUserData::sortPowerComp(const RZCardUserData* a, const RZCardUserData* b) {
    return std::tie(a->quality, a->resIDC, a->level) > std::tie(b->quality, b->resIDC, b->level);
}

// Compares lost points, not shares: 300 lost of 1000 comes before 200 lost of 250.
bool RZCardUserData::sortCurrentHPComp(const RZCardUserData* a, const RZCardUserData* b) {
    return a->getDiffHP() > b->getDiffHP();
}
