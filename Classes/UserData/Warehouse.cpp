#include "UserData/Warehouse.h"

#include "Protocol/LoadGameWarehouseDataResponse.h"
#include "Protocol/TakeOutWarhouseResultResponse.h"
#include "Protocol/UpdateWarehouseItemResponse.h"
#include "UserData/Filing.h"
#include "UserData/Mail.h"

#include <algorithm>

namespace RZ {

namespace {

void loadWarehouse(const LoadGameWarehouseDataResponse& response) {
    Warehouse& store = warehouse();
    const auto before = std::ssize(store.warehouseItems);
    store.warehouseItems = makeRecords<RZWareUserData>(response.itemUnits);
    const auto change = std::ssize(store.warehouseItems) - before;
    // The warehouse is loaded when the player first opens it. He then sees everything in it, so nothing counts as new.
    store.setNewItemCount(store.isLoaded ? store.getNewItemCount() + change : 0);
    store.isLoaded = true;
}

void updateWarehouse(const UpdateWarehouseItemResponse& response) {
    Warehouse& store = warehouse();
    if (!store.isLoaded) {
        const auto change = std::ssize(response.addItemUnits) - std::ssize(response.deleteItemUIDs);
        return store.setNewItemCount(store.getNewItemCount() + change);
    }
    for (const auto& ware : makeRecords<RZWareUserData>(response.addItemUnits)) store.warehouseItems.push_back(ware);
    for (const std::string& guid : response.deleteItemUIDs) eraseInVector(store.warehouseItems, guid);
    store.setNewItemCount(static_cast<int>(store.warehouseItems.size()));
}

/// The player has taken a thing out of the warehouse, or out of a letter. The letter is then deleted.
void takeOut(const TakeOutWarhouseResultResponse& response) {
    if (!response.isSuccess || eraseInVector(mail().noticeItems, response.guid)) return;
    Warehouse& store = warehouse();
    if (!eraseInVector(store.warehouseItems, response.guid)) return;
    // If the player has looked at everything, the count is 0 and stays 0. Otherwise it can't be larger than the number
    // of things left.
    store.setNewItemCount(std::min(store.getNewItemCount(), static_cast<int>(store.warehouseItems.size())));
}

}  // namespace

Filing fileWarehouse() {
    return {on(loadWarehouse), on(updateWarehouse), on(takeOut)};
}

}  // namespace RZ
