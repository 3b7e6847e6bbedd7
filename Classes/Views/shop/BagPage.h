#pragma once

#include "Component/RowList.h"
#include "UserData/RZItemUserData.h"
#include "Views/framework/RZBaseScene.h"

/// Base of the pages with a list of the items that the player can use or open.
class BagPage : public RZBaseScene {
protected:
    /// What the list looks like. Sizes are fractions of the page's size.
    struct BagLook {
        engine::Size view;
        float rowWidth = 1;
        float gap = 0;  ///< between the rows, as a fraction of their height
        bool isNewestFirst = false;
    };
    /// Lists all items that can be used or opened, each with a button. Items stay listed when their count is 0.
    RowList* createBagList(const BagLook& look);

    /// Adds the background of a row, with an ornament in each corner. `size` is a fraction of the row's size.
    static Layout addGround(const Layout& row, engine::Size size);
    /// Adds an arrow at the bottom of the page, which hints at a long list.
    void addDownArrow();

private:
    void fillRow(const Layout& ground, RZItemUserData* item);
};
