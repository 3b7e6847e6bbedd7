#pragma once

#include "UserData/RZWareUserData.h"

#include <string_view>

namespace RZ {

/// Things that the player still has to take into his bag. Loaded when he first opens the warehouse, and then kept
/// current by the server's messages. Before that, only the count of new things is known. Owned by RZUserData.
class Warehouse {
public:
    Records<RZWareUserData> warehouseItems;
    bool isLoaded = false;
    /// Removes a thing that the player has taken out.
    void takeOut(std::string_view guid);

    /// The count of new things; 0 after the player has looked into the warehouse. If the server then adds or removes
    /// something, everything in it counts as new.
    int getNewItemCount() const { return newItemCount_; }
    /// Negative values count as 0.
    void setNewItemCount(std::int64_t count) { newItemCount_ = std::max(boundedNumber(count), 0); }

private:
    int newItemCount_ = 0;
};

Warehouse& warehouse();

}  // namespace RZ
