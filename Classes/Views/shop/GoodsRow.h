#pragma once

#include "Component/Layout.h"
#include "Component/RowList.h"
#include "Data/ThingLook.h"

/// What the rows of the bag, the warehouse and the shops have in common: a plate with the picture of a thing on its
/// left and its name beside that.
class GoodsRow : public Layout {
public:
    /// Without a count, it says none.
    GoodsRow(const Layout& row, const ThingLook& thing, int count = -1);

    /// Where texts beside the picture begin.
    static constexpr float kTextStart = 0.25f;
};

/// An arrow at the lower edge of a list, as long as there is more below.
void addDownArrow(RowList* list, const Layout& page);
