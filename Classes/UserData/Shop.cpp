/*
 * Applies the server's messages to the two shops. Ordinary offers are added or changed one by one
 * and sorted again, while the black market's wares are replaced as a whole. Purchases only change
 * how often or how many the player can still buy.
 */
#include "UserData/Shop.h"

#include "Protocol/LoadShopListResponse.h"
#include "Protocol/MysteryShopBuyResponse.h"
#include "Protocol/MysteryShopRemainTimeResponse.h"
#include "Protocol/MysteryShopViewResponse.h"
#include "Protocol/PurchaseItemResponse.h"
#include "Protocol/UpdateShopResponse.h"
#include "UserData/Filing.h"

#include <algorithm>

namespace RZ {

namespace {

// Offers that the response doesn't contain stay as they are; listed ones go back on sale.
void loadShop(const LoadShopListResponse& response) {
    for (const ShopUnit& unit : response.ShopUnitss) {
        RZShopUserData* offer = shop().getShopUserDataById(unit.shopId);
        offer->allowTimes = unit.buyTimes;
        offer->isUndercarriage = false;
    }
    shop().isListOutdated = false;
    sortInVector(shop().shopItems, &RZShopUserData::sortOrderComp);
}

void updateShop(const UpdateShopResponse& response) {
    constexpr int kOnSale = 1;
    // Searched with findByIDC, since getShopUserDataById would add the offer. The old status must
    // be read before it is overwritten below.
    const RZShopUserData* known = findByIDC(shop().shopItems, response.shopId);
    const bool wasOnSale = known && !known->isUndercarriage, isOnSale = response.updateType == kOnSale;
    // A new or returning offer comes without its purchase count, so the list has to be requested
    // again. An offer that was already on sale doesn't set the flag.
    if (isOnSale && !wasOnSale) shop().isListOutdated = true;
    shop().getShopUserDataById(response.shopId)->isUndercarriage = !isOnSale;
    sortInVector(shop().shopItems, &RZShopUserData::sortOrderComp);
}

void purchase(const PurchaseItemResponse& response) {
    if (response.isSuccess) shop().getShopUserDataById(response.shopId)->allowTimes = response.buyTimes;
}

// Two responses carry these same three fields. The one with only the times leaves the wares
// untouched.
template <class Response>
void loadMysteryHours(const Response& response) {
    shop().mysteryShopRemainTime = response.remainTime;
    shop().mysteryFreeRefaushTime = response.freeReflashCount;
    shop().isShowMysteryFreeLimit = response.isShowFreeLimit;
}

void loadMysteryShop(const MysteryShopViewResponse& response) {
    loadMysteryHours(response);
    shop().mesteryShopItems = makeRecords<RZMysteryShopUserData>(response.mysteryShopUnits);
}

void purchaseMystery(const MysteryShopBuyResponse& response) {
    RZMysteryShopUserData* entry = response.isSuccess ? shop().getMysteryShopItemByUId(response.uid) : nullptr;
    if (entry) entry->offer.remainNum = response.remainNum;
}

}  // namespace

// A new offer goes to the end, so callers that may add one have to sort afterwards. The returned
// pointer survives the sorting, since the list moves only references.
RZShopUserData* Shop::getShopUserDataById(int id) {
    if (RZShopUserData* entry = findByIDC(shopItems, id)) return entry;
    shopItems.push_back(RZShopUserData::createWithIDC(id));
    return shopItems.back().get();
}

RZMysteryShopUserData* Shop::getMysteryShopItemByUId(int uid) const {
    const auto found =
        std::ranges::find_if(mesteryShopItems, [&](const auto& entry) { return entry->offer.uid == uid; });
    return found == mesteryShopItems.end() ? nullptr : found->get();
}

Filing fileShop() {
    // The template needs its response type spelled out here, as there is no argument to deduce it
    // from.
    return {on(loadShop),        on(updateShop),      on(purchase),
            on(loadMysteryShop), on(purchaseMystery), on(loadMysteryHours<MysteryShopRemainTimeResponse>)};
}

}  // namespace RZ
