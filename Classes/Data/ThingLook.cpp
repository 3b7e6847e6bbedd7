/*
 * Fills the display fields from a card's or an item's row. Both setters first reset the whole
 * struct, so one object can be reused without keeping rarity or rank from its previous content.
 */
#include "Data/ThingLook.h"

#include "Data/CardSigns.h"
#include "Data/CardTables.h"
#include "Data/ItemTables.h"
#include "Data/ItemType.h"
#include "Data/RZDataCache.h"
#include "Utils/Resources.h"

namespace {

// The subtype counts only together with the type Fragment.
bool makesCard(const RZItemInfoData& item) {
    const int kind = item.getItemSubType();
    return item.getItemType() == ItemType::Fragment &&
           (kind == ItemSubType::HeroCard || kind == ItemSubType::MasterCard);
}

}  // namespace

void ThingLook::setCard(const RZCardPropInfoData& card) {
    *this = {};
    name = card.getName();
    icoType = 1;
    resName = getResourcePath("ico/" + card.getResName());
    takeRarity(card);
}

void ThingLook::setItem(const RZItemInfoData& item, bool showsChip) {
    *this = {};
    name = item.getName();
    isChip = showsChip && makesCard(item);
    icoType = isChip ? 1 : 2;
    resName = isChip ? getResourcePath("ico/" + item.getIconName()) : item.getIconName();
    // For anything but a fragment of a card, the rarity picture stays empty and both ranks stay 0.
    if (!isChip) return;
    const auto* card = RZDataCache::sharedRZDataCache()->row<RZCardPropInfoData>(item.getShardCardID());
    // If the table lacks the fragment's card, name and icon are still set, and the rarity fields
    // keep their defaults.
    if (card) takeRarity(*card);
}

void ThingLook::takeRarity(const RZCardPropInfoData& card) {
    raritypng = getRarityPicture(card.getQuality());
    rank = card.getRank();
    rankMax = card.getRankLimit();
}
