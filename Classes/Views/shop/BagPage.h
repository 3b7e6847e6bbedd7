#pragma once

#include "Component/RowList.h"
#include "UserData/RZItemUserData.h"
#include "Views/framework/RZBaseScene.h"

/// Base of the pages on which the player uses what he has, or opens it.
class BagPage : public RZBaseScene {
protected:
    enum class Order { AsInBag, NewestFirst };
    /// The things of the bag that can be used, with a button each.
    RowList* createBagList(engine::Size viewSize, Order order);

private:
    void fillRow(const Layout& row, RZItemUserData* item);
};
