/*
 * Builds a card from a fighter's record as it is at the moment of the call: picture, rarity frame
 * and both HP values, with scale and signs passed on unchanged.
 */
#pragma once

#include "Component/cards/RZTeamCardSprite.h"
#include "Fight/script/RZFightUnitData.h"

/// A fighter's card in a popup.
inline RZTeamCardSprite* createFighterCard(const RZFightUnitData& fighter, float scale, FighterSigns signs) {
    return RZTeamCardSprite::createWithUnit({.resName = fighter.getResName(),
                                             .rarityFrame = fighter.getCardRarityName(),
                                             .hp = fighter.hp,
                                             .hpMax = fighter.hpMax},
                                            scale, signs);
}
