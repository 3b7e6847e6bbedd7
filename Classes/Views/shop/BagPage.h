#pragma once

#include "Component/RowList.h"
#include "UserData/RZItemUserData.h"
#include "Views/framework/RZBaseScene.h"

/// Base of the pages on which the player uses what he has, or opens it.
class BagPage : public RZBaseScene {
protected:
    /// Where the things of the bag stand; sizes are parts of the page's.
    struct BagLook {
        engine::Size view;
        float rowWidth = 1;
        float gap = 0;  ///< between the rows, as a part of their height
        bool isNewestFirst = false;
    };
    /// All that can be used or opened, with a button each, also what the player has none of any more.
    RowList* createBagList(const BagLook& look);

    /// The ground of a row, with an ornament in each corner. `size` is a part of the row's.
    static Layout addGround(const Layout& row, engine::Size size);
    /// An arrow at the foot of the page, for a long list.
    void addDownArrow();

private:
    void fillRow(const Layout& ground, RZItemUserData* item);
};
