/*
 * Drives an edit box with simulated taps and the shared keyboard, and checks which text it keeps
 * and what it reports. The fixture is the box's delegate and appends each callback to one string,
 * so a single comparison covers the number, order and text of the calls.
 */
#include "engine/controls/EditBox.h"
#include "tests/support/StageTest.h"

using namespace engine;

namespace {

class EditBoxTest : public StageTest, public EditBoxDelegate {
protected:
    EditBoxTest() {
        box = EditBox::create({200, 40}, nullptr);
        box->setPosition(200, 200);
        box->setDelegate(this);
        scene().addChild(box);
    }
    void editBoxEditingDidBegin(EditBox*) override { story += "begin "; }
    void editBoxEditingDidEnd(EditBox*) override { story += "end "; }
    void editBoxTextChanged(EditBox*, const std::string& text) override { story += text + " "; }
    void editBoxReturn(EditBox*) override { story += "return "; }

    TextInput& keyboard = TextInput::shared();
    EditBox* box;
    std::string story;
};

}  // namespace

TEST_F(EditBoxTest, AnEditBoxTellsItsDelegateWhatThePlayerDoes) {
    // No box has the focus yet, so this text must not appear in the story.
    keyboard.insertText("lost");
    tap({200, 200});
    keyboard.insertText("a");
    keyboard.insertText("👨‍👩‍👧");
    // The family is several code points joined into one visible character, and one deletion must
    // remove them all and leave "a".
    keyboard.deleteBackward();
    keyboard.returnPressed();
    EXPECT_EQ(std::exchange(story, ""), "begin a a👨‍👩‍👧 a end return ");

    waitForNextTap();
    tap({200, 200});
    tap({200, 200});
    tap({500, 500});
    EXPECT_FALSE(keyboard.hasFocus());
    waitForNextTap();
    tap({200, 200});
    box->removeFromParent();
    EXPECT_FALSE(keyboard.hasFocus());
    EXPECT_EQ(story, "begin end begin end ");
}

/// The phone closes the keyboard when the player looks at another app, and doesn't tell the game.
TEST_F(EditBoxTest, EachTapOpensTheKeyboard) {
    std::string asked;
    keyboard.setKeyboardListener([&](bool wanted) { asked += wanted ? "open " : "close "; });
    tap({200, 200});
    waitForNextTap();
    tap({200, 200});
    EXPECT_EQ(asked, "open open ");
    EXPECT_EQ(story, "begin ");
    // The shared keyboard outlives this test, and the listener refers to a local string.
    keyboard.setKeyboardListener({});
}

TEST_F(EditBoxTest, BlanksBeforeACodeAreRemoved) {
    box->setInputFlag(EditBox::InputFlag::Code);
    box->setMaxLength(4);
    tap({200, 200});
    // The three leading blanks go before the limit applies: "AB 12" remains and is cut to "AB 1",
    // with its inner blank kept.
    keyboard.insertText("\t \u3000AB 12");
    EXPECT_EQ(box->getText(), "AB 1");
}

TEST_F(EditBoxTest, CountsCharactersAndKeepsToOneLine) {
    box->setMaxLength(3);
    tap({200, 200});
    // The line break is dropped, and characters are counted instead of bytes, so each three-byte
    // sign uses one of the three places.
    keyboard.insertText("火\n龙ab");
    EXPECT_EQ(box->getText(), "火龙a");
    keyboard.insertText("c");
    EXPECT_EQ(box->getText(), "火龙a");
    box->setText("abcdef");
    EXPECT_EQ(box->getText(), "abc");
    // Neither the refused "c" nor the call of setText is reported as a change.
    EXPECT_EQ(story, "begin 火龙a ");
}

TEST_F(EditBoxTest, NeverShowsAPassword) {
    box->setInputFlag(EditBox::InputFlag::Password);
    box->setText("secret");
    std::string shown;
    const std::function<void(const Node&)> look = [&](const Node& node) {
        if (const auto* label = dynamic_cast<const Label*>(&node)) shown += label->getString();
        for (const auto& child : node.getChildren()) look(*child);
    };
    look(*box);
    EXPECT_EQ(shown, "••••••");
    EXPECT_EQ(box->getText(), "secret");
}
