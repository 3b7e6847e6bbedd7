/*
 * Copies a fighter's state from the server's message and derives his displayed name, picture and
 * colors from his card's table row. `putDataWithUnit` comes first, because it sets the card id;
 * the getters then use the row without a null check.
 */
#include "Fight/script/RZFightUnitData.h"

#include "Data/CardSigns.h"
#include "Utils/Colors.h"
#include "Utils/Resources.h"

void RZFightUnitData::putDataWithUnit(const RZ::FightUnit& unit) {
    initWithIDC(unit.resourceID);
    guid = unit.guid;
    fid = unit.fid;
    teamNumber = unit.teamNumber;
    index = unit.index;
    position = unit.position;
    hpMax = unit.hpMax;
    hp = unit.hp;
    // Needs `teamNumber`, on which `isAlly` depends, so it has to stay below that assignment.
    // Enemies get 0.
    combatPower = isAlly() ? unit.combatPower : 0;
    level = unit.level;
    exp = unit.exp;
    // A maximum of 0 becomes 10, the field's default, so that `exp` can be divided by it.
    expMax = unit.expMax == 0 ? 10 : unit.expMax;
    isReplace = unit.isReplace;
    isIntoFormation = unit.isIntoFormation;
}

std::string RZFightUnitData::getName() const {
    const RZCardPropInfoData& card = *getCfgdata();
    return "[" + getProfessionName(card.getIsAssist() != 0, card.getCardType()) + "] " + card.getName();
}

std::string RZFightUnitData::getResName() const {
    const std::string picture = getCfgdata()->getResName();
    // A card without a picture name gets the default picture; otherwise the name is looked up
    // under "card/".
    return picture.empty() ? getDefaultCardPicture() : getResourcePath("card/" + picture);
}

std::string RZFightUnitData::getCardRarityName() const {
    return getRarityPicture(getCfgdata()->getQuality());
}

engine::Color RZFightUnitData::getNameColor() const {
    switch (getCfgdata()->getQuality()) {
        case 1:
            return rgbColor(200, 200, 200);
        case 2:
            return rgbColor(12, 200, 0);
        case 3:
            return rgbColor(0, 200, 255);
        case 4:
            return rgbColor(255, 0, 255);
        case 5:
            return rgbColor(255, 220, 0);
        // Any quality outside 1 to 5.
        default:
            return rgbColor(255, 255, 0);
    }
}

bool RZFightUnitData::getIsHero() const {
    constexpr int kHeroGrowth = 4;
    // Either condition is enough: a boss counts whatever his growth value is.
    return getCfgdata()->getGrowClassic() == kHeroGrowth || getCfgdata()->getIsBOSS() != 0;
}
