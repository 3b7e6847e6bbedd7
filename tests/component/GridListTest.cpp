/*
 * Touches a grid of three columns with one or more fingers and checks which items it reports as
 * tapped or held. The grid fills its cells through a callback and reports an index through the
 * handlers set on it. Each cell is 100 x 100 and its thing 75 wide, so the gaps between things can
 * be touched as well.
 */
#include "Component/GridList.h"
#include "tests/component/ComponentTest.h"

namespace {

/// Adds a thing that is three quarters as wide as its cell.
void addThing(const Layout& cell) {
    auto* thing = engine::Node::create();
    thing->setContentSize({75, 100});
    cell.add(thing, {0.5f, 0.5f});
}

TEST_F(ComponentTest, AGridReportsWhichItemWasTapped) {
    std::string filled, touched;
    auto* grid = place(GridList::create({300, 200}, 3, 100,
                                        [&](const Layout& cell, int index) {
                                            filled += std::to_string(index);
                                            addThing(cell);
                                        }),
                       {100, 100});
    grid->setTouched([&](int index) { touched += std::to_string(index); });
    grid->showAll(5);
    EXPECT_EQ(filled, "01234");
    // The things fill the rows from the top. The last place of the second row is free.
    for (const engine::Point at : {engine::Point{150, 250}, {350, 250}, {250, 150}, {350, 150}}) {
        press(at);
        release(at);
        frames(1);
    }
    EXPECT_EQ(touched, "024");
    seconds(0.6f);
    tap({150, 250});
    seconds(0.2f);
    tap({150, 250});
    EXPECT_EQ(touched, "0240") << "a double tap chose twice";
    touched.clear();
    seconds(0.6f);
    // The first thing reaches from 112.5 to 187.5, so 195 is inside its cell but beside it.
    tap({195, 250});
    EXPECT_EQ(touched, "") << "a tap beside the items chose one";
    seconds(0.6f);
    // The place where the finger came down decides: 185 is on the thing, 189 just past its edge.
    press({185, 250});
    release({189, 250});
    EXPECT_EQ(touched, "0") << "a thumb that rolled off an item didn't choose it";
    seconds(0.6f);
    // The second thing starts at 212.5, so this press begins beside it.
    press({210, 250});
    release({214, 250});
    EXPECT_EQ(touched, "0") << "a finger that slipped onto an item chose it";

    seconds(0.6f);
    touched.clear();
    press({150, 250});
    touches.touchBegan(1, {350, 250});
    // A second contact on item 0, which must not choose it again.
    touches.touchBegan(2, {160, 250});
    release({150, 250});
    touches.touchEnded(2, {160, 250});
    touches.touchEnded(1, {350, 250});
    EXPECT_EQ(touched, "02") << "two thumbs, one of them broad, didn't choose one item each";
}

TEST_F(ComponentTest, AGridIgnoresItemsThatAppearUnderTheFinger) {
    auto* grid =
        place(GridList::create({300, 200}, 3, 100, [](const Layout& cell, int) { addThing(cell); }), {100, 100});
    int held = -1, touched = -1;
    grid->setTouched([&](int index) { touched = index; });
    grid->setHeld([&](int index) { held = index; });
    grid->showAll(5);
    press({250, 150});
    seconds(0.5f);
    // Item 4 vanishes under the finger before the press has lasted long enough to count as held.
    grid->showAll(2);
    seconds(1);
    EXPECT_EQ(held, -1);
    EXPECT_EQ(grid->getPressedIndex(), -1);
    release({250, 150});
    EXPECT_EQ(touched, -1);
    seconds(1);

    grid->showAll(5);
    // The second finger's tap counts, too, even in the same row.
    press({150, 250});
    seconds(0.5f);
    touches.touchBegan(1, {350, 250});
    frames(3);
    touches.touchEnded(1, {350, 250});
    EXPECT_EQ(touched, 2);
    EXPECT_EQ(grid->getPressedIndex(), 0);
    seconds(0.6f);
    EXPECT_EQ(held, 0);
    release({150, 250});
    EXPECT_EQ(touched, 2);
    seconds(0.6f);

    touched = -1;
    press({250, 250});
    // The new list has an item at this place too, but the press began before it was there.
    grid->showAll(3);
    release({250, 250});
    EXPECT_EQ(touched, -1);
}

}  // namespace
