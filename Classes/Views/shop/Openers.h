#pragma once

#include "UserData/RZItemUserData.h"
#include "UserData/RZShopUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>

namespace RZ {
struct PurchaseItemRequest;
struct UseItemRequest;
}  // namespace RZ

// Things: buying, keeping and using them: the openers of this folder's screens.

// --- Pages.
/// The usable items of the bag.
struct LoadingItemData {
    static LoadingData* create();
};
/// The bag and the warehouse.
struct LoadingStorageData {
    static LoadingData* create();
};
struct LoadingShopData {
    static LoadingData* create();
};
/// What each VIP level brings.
struct LoadingVipShowData {
    static LoadingData* create();
};

// --- Popups.
/// What the player can buy with money.
struct LoadingPayInfoData {
    static LoadingData* create();
};
/// Uses an item of the bag. `use` asks the server to, in place of what Outcomes.h has for it; never for a box. For an
/// item that the player has none of, the popup offers to buy some, and `use` leads to the shop.
struct LoadingUseItemData {
    static LoadingData* create(engine::Ref<RZItemUserData> item,
                               std::function<void(const RZ::UseItemRequest&)> use = {});
};
/// Asks how many to buy of an offer. `buy` asks the server for them, in place of what Outcomes.h has for it.
struct LoadingBuyItemData {
    static LoadingData* create(engine::Ref<RZShopUserData> offer,
                               std::function<void(const RZ::PurchaseItemRequest&)> buy = {});
};
/// A stage of the adventure map costs more stamina than the player has.
struct LoadingLackPhysicalPowerData {
    static LoadingData* create(int stageId);
};
/// A fight costs more energy than the player has: the tickets that restore it.
struct LoadingTwoItemData {
    static LoadingData* create();
};

enum ItemInfoTypeEnum {
    kItemInfoItem,    ///< how many there are now, from its firstCount to its changedCount; money too
    kItemInfoStatic,  ///< what it is
};
struct LoadingItemInfoData {
    static LoadingData* create(engine::Ref<RZItemUserData> item, ItemInfoTypeEnum type = kItemInfoStatic);
    /// The two kinds of boxes that a cleared stage has given, by their changedCount, and where it lies.
    static LoadingData* create(RZ::Records<RZItemUserData> sceneItems, std::string place);
};
