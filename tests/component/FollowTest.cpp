/*
 * Checks that follow() writes a value into a node at once and again only after it has changed,
 * with two values that share one text.
 */
#include "Component/Follow.h"

#include "tests/component/ComponentTest.h"

namespace {

struct Text : engine::Node {
    // Appends instead of replacing, so that a needless update shows as a repeated word.
    void setString(const std::string& text) { shown += text + " "; }
    std::string shown;
};

}  // namespace

TEST_F(ComponentTest, FollowUpdatesANodeOnlyWhenItsValueChanges) {
    int gold = 5;
    std::string name = "Ash";
    auto text = engine::Ref<Text>::adopt(new Text);
    place(text.get());
    follow(text.get(), [&] { return gold; });
    follow(text.get(), [&] { return name; });
    EXPECT_EQ(text->shown, "5 Ash ") << "the values don't show before the first frame";
    seconds(1);
    gold = 7;
    seconds(1);
    name = "Elm";
    seconds(1);
    EXPECT_EQ(text->shown, "5 Ash 7 Elm ");
}
