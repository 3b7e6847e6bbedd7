#include "Component/GridList.h"
#include "tests/component/ComponentTest.h"

namespace {

TEST_F(ComponentTest, AGridTellsWhichThingWasTapped) {
    std::string filled, touched;
    auto* grid =
        place(GridList::create({300, 200}, 3, 100, [&](const Layout&, int index) { filled += std::to_string(index); }),
              {100, 100});
    grid->setTouched([&](int index) { touched += std::to_string(index); });
    grid->showAll(5);
    EXPECT_EQ(filled, "01234");
    // In rows from above; the last place of the second one is free.
    for (const engine::Point at : {engine::Point{150, 250}, {350, 250}, {250, 150}, {350, 150}}) {
        press(at);
        release(at);
        frames(1);
    }
    EXPECT_EQ(touched, "024");
}

}  // namespace
