/*
 * Keeps one entry per item id and updates it in place, so that pointers to entries, such as those
 * in the fragment list, keep showing current counts. The server's messages go through
 * `setItemDatas` for the whole bag, or through a lookup by guid or id for single items. Used-up
 * items stay as entries with a count of 0. Some counts belong to the player's role, and `countOf`
 * prefers these.
 */
#include "UserData/Bag.h"

#include "Data/Ids.h"
#include "Protocol/LoadGameContainerDataResponse.h"
#include "Protocol/LoadGameFragmentsDataResponse.h"
#include "Protocol/LockBoxAwardRecResponse.h"
#include "Protocol/UpdateContainerItemResponse.h"
#include "UserData/Filing.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Reward.h"
#include "engine/base/Log.h"

#include <optional>

namespace RZ {

namespace {

void loadBag(const LoadGameContainerDataResponse& response) {
    bag().setItemDatas(RZItemUserData::putDatasWithMessage(response));
}

void updateBag(const UpdateContainerItemResponse& response) {
    constexpr int kRemoved = 2;
    const bool isRemoved = response.updateType == kRemoved;
    const ContainerUnit& unit = response.addItemUnit;
    // A removal carries the guid in a field of its own, and an addition or change carries it in
    // the unit.
    const std::string& guid = isRemoved ? response.deleteItemUID : unit.guid;
    if (guid.empty()) return engine::log(" UpdateContainerItemResponse items is NULL...");

    RZItemUserData* item = bag().getItemUserDataByGuid(guid);
    // Has to come before the lookup by id, which would add an entry just to set its count to 0.
    if (!item && isRemoved) return;
    // The guid is new, but the item may have an entry from earlier, which then takes over this
    // guid.
    if (!item) item = bag().getItemUserDataById(unit.cfgID);
    item->guid = guid;
    item->count = isRemoved ? 0 : boundedNumber(unit.count);
}

void loadFragments(const LoadGameFragmentsDataResponse& response) {
    bag().fragmentItemDatas.clear();
    for (const ContainerUnit& unit : response.itemUnits) {
        // The fragment list shares its objects with the bag. A later change of the count therefore
        // shows in both.
        RZItemUserData* item = bag().getItemUserDataById(unit.cfgID);
        item->putDataWithUnit(unit);
        bag().fragmentItemDatas.push_back(item);
    }
}

void openBox(const LockBoxAwardRecResponse& response) {
    if (response.isSuccess) bag().openBoxItems = makeWares(response.itemUnits);
}

/// How much the player has of a currency, or of another item whose count is stored in his role. Empty for all other
/// items.
std::optional<int> countMoney(int id) {
    switch (id) {
        case Item::Coins:
            return player().coin;
        case Item::AllianceCoins:
            return player().unionDoller;
        case Item::TrainingPill:
            return player().quantity;
        default:
            // Empty rather than 0, so that a player without coins is shown 0 and not the count
            // from the bag entry.
            return std::nullopt;
    }
}

}  // namespace

Bag::Bag() = default;
Bag::~Bag() = default;

// First sets the counts to 0, then fills in what the server sent. An entry with a count of 5 that
// the server now gives as 3 goes to 0 and then to 3, and one that is missing stays at 0. The
// reverse order would wipe the new counts.
void Bag::setItemDatas(const Records<RZItemUserData>& items) {
    for (const auto& known : items_) {
        // Items that aren't in the bag any more get a count of 0. Fragments keep their count, since the server may send
        // them in a separate message.
        if (!known->guid.empty() && std::ranges::count(fragmentItemDatas, known) == 0) known->count = 0;
    }
    for (const auto& item : items) {
        // If `items` has the same id twice, the later one overwrites the guid and count of the
        // earlier.
        if (RZItemUserData* known = findByIDC(items_, item->resIDC)) {
            known->guid = item->guid;
            known->count = item->count;
        } else {
            items_.push_back(item);
        }
    }
}

int Bag::countOf(const RZItemUserData& item) {
    return countMoney(item.resIDC).value_or(item.count);
}

int Bag::countOf(int id) const {
    const RZItemUserData* item = findByIDC(items_, id);
    return countMoney(id).value_or(item ? item->count : 0);
}

RZItemUserData* Bag::getItemUserDataById(int id) {
    if (RZItemUserData* item = findByIDC(items_, id)) return item;
    items_.push_back(RZItemUserData::createWithIDC(id));
    return items_.back().get();
}

RZItemUserData* Bag::getItemUserDataByGuid(std::string_view guid) const {
    // Entries can lack a guid, and an empty one must not match them.
    return guid.empty() ? nullptr : findByGUID(items_, guid);
}

void Bag::removeItemUserDataById(int id) {
    std::erase_if(items_, [id](const auto& item) { return item->resIDC == id; });
}

Filing fileBag() {
    return {on(loadBag), on(updateBag), on(loadFragments), on(openBox)};
}

}  // namespace RZ
