/*
 * Checks that a scrolling list follows changes in its records without moving the rows that the
 * player is looking at. The tests change `records` directly and let two frames pass, in which the
 * list notices the change through its getter and fills rows again. `fill` notes the node of each
 * record in `rows`, from which `heightOf` reads the height on the screen before and after.
 */
#include "Component/RecordList.h"
#include "UserData/RZItemUserData.h"
#include "engine/controls/ControlButton.h"
#include "tests/component/ComponentTest.h"

using namespace engine;

namespace {

/// A list whose window shows three rows.
class RecordListTest : public ComponentTest {
protected:
    static constexpr float kRow = 100;

    RecordListTest() {
        for (int i = 0; i < 10; ++i) records.push_back(RZItemUserData::create());
    }

    RowList* createList() {
        const auto fill = [this](const Layout& row, RZItemUserData* record) {
            // Filling a record's row again replaces its node here, so heights are read from the
            // latest row.
            rows[record] = row.text("x", {0.5f, 0.5f}, {});
            auto* button = row.add(ControlButton::create(), {0.5f, 0.5f});
            button->setContentSize({100, kRow});
            button->setCosts();
        };
        return place(createRecordList<RZItemUserData>(
                         {300, 3 * kRow}, kRow, [this] { return records; }, fill),
                     {0, 0});
    }
    float heightOf(const Ref<RZItemUserData>& record) { return rows[record.get()]->convertToWorldSpace({}).y; }

    RZ::Records<RZItemUserData> records;
    std::map<RZItemUserData*, Ref<Node>> rows;
};

TEST_F(RecordListTest, VisibleRowsStayInPlaceWhenRowsAboveThemChange) {
    RowList* list = createList();
    for (const bool isAtEnd : {false, true}) {
        // Ten rows are 1000 high in a window of 300, so the smallest offset, -700, shows the top.
        // Adding 200 brings rows 2 to 4 into view, while offset 0 shows rows 7 to 9. The record
        // observed is the middle one.
        list->setContentOffset(isAtEnd ? Point{} : list->minContainerOffset() + Point{0, 2 * kRow});
        frames(2);
        const Ref<RZItemUserData> seen = records[isAtEnd ? 8 : 3];
        const float before = heightOf(seen);
        records.insert(records.begin(), RZItemUserData::create());
        frames(2);
        EXPECT_NEAR(heightOf(seen), before, 1);
        records.erase(records.begin());
        frames(2);
        EXPECT_NEAR(heightOf(seen), before, 1);
    }
}

TEST_F(RecordListTest, RowsStayInPlaceWhenTheServerSendsThemAgain) {
    for (std::size_t i = 0; i < records.size(); ++i) records[i]->guid = std::to_string(i);
    RowList* list = createList();
    list->setContentOffset(list->minContainerOffset() + Point{0, 2 * kRow});
    frames(2);
    const float before = heightOf(records[3]);
    records.erase(records.begin());
    for (auto& record : records) {
        const std::string guid = record->guid;
        // The objects are new and just the guid carries over, so rows have to be matched by guid
        // and not by pointer.
        record = RZItemUserData::create();
        record->guid = guid;
    }
    frames(2);
    // With the first record gone, index 2 holds the guid that index 3 had before.
    EXPECT_NEAR(heightOf(records[2]), before, 1);
}

TEST_F(RecordListTest, IgnoresTapsBrieflyAfterItsRowsWereReplaced) {
    createList();
    frames(2);
    constexpr Point there{150, 150};
    tap(there);
    seconds(0.7f);
    EXPECT_TRUE(touches.takesTap(there));
    // Losing one record leaves the others as they were, so taps are still accepted.
    records.pop_back();
    frames(2);
    EXPECT_TRUE(touches.takesTap(there));
    // Now none of the records is the same object as before. Taps are refused at first, so that a
    // finger already on its way doesn't hit a different row, and accepted again 0.4 s later.
    for (auto& record : records) record = RZItemUserData::create();
    frames(2);
    EXPECT_FALSE(touches.takesTap(there));
    seconds(0.4f);
    EXPECT_TRUE(touches.takesTap(there));
}

}  // namespace
