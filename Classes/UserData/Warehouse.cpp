#include "UserData/Warehouse.h"

#include "Protocol/LoadGameWarehouseDataResponse.h"
#include "Protocol/UpdateWarehouseItemResponse.h"
#include "UserData/Filing.h"

#include <algorithm>

namespace RZ {

namespace {

void loadWarehouse(const LoadGameWarehouseDataResponse& response) {
    Warehouse& store = warehouse();
    const auto seen = store.isLoaded ? std::ssize(store.warehouseItems) - store.getNewItemCount() : 0;
    store.warehouseItems = makeRecords<RZWareUserData>(response.itemUnits);
    store.setNewItemCount(std::ssize(store.warehouseItems) - seen);
    store.isLoaded = true;
}

void updateWarehouse(const UpdateWarehouseItemResponse& response) {
    Warehouse& store = warehouse();
    if (!store.isLoaded) {
        const auto change = std::ssize(response.addItemUnits) - std::ssize(response.deleteItemUIDs);
        return store.setNewItemCount(store.getNewItemCount() + change);
    }
    for (const auto& ware : makeRecords<RZWareUserData>(response.addItemUnits)) {
        eraseInVector(store.warehouseItems, ware->guid);  // the list may have come with this thing already
        store.warehouseItems.push_back(ware);
    }
    for (const std::string& guid : response.deleteItemUIDs) eraseInVector(store.warehouseItems, guid);
    store.setNewItemCount(std::ssize(store.warehouseItems));
}

}  // namespace

void Warehouse::takeOut(std::string_view guid) {
    eraseInVector(warehouseItems, guid);
    // If the player has looked at everything, the count is 0 and stays 0. Otherwise it can't be larger than the number
    // of things left.
    setNewItemCount(std::min(std::ssize(warehouseItems), std::ptrdiff_t(newItemCount_)));
}

Filing fileWarehouse() {
    return {on(loadWarehouse), on(updateWarehouse)};
}

}  // namespace RZ
