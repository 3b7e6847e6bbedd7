#pragma once

#include "UserData/RZWareUserData.h"

namespace RZ {

/// What waits to be taken into the bag. Empty until the player first opens it, which loads it whole; from then on the
/// server's news keep it current. Before, only the number of new things follows them. The hub owns it.
class Warehouse {
public:
    Records<RZWareUserData> warehouseItems;
    bool isLoaded = false;

    /// What the player hasn't looked at yet.
    int getNewItemCount() const { return newItemCount_; }
    /// Below 0 is 0.
    void setNewItemCount(std::int64_t count) { newItemCount_ = std::max(boundedNumber(count), 0); }

private:
    int newItemCount_ = 0;
};

Warehouse& warehouse();

}  // namespace RZ
