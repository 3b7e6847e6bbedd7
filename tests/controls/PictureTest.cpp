/*
 * Draws buttons, sliders, edit boxes and a table in different states on one page, saves the
 * picture and compares single pixels with the backdrop or with each other. The fixture loads the
 * sprite frames, and its helpers place each control in the scene and return it, so the test can
 * change its state before the canvas draws. Heights are counted upwards, in the scene as on the
 * canvas.
 */
#include "engine/controls/ControlButton.h"
#include "engine/controls/ControlSlider.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/TableView.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/files/Files.h"
#include "tests/support/Canvas.h"
#include "tests/support/StageTest.h"

using namespace engine;

namespace {

constexpr Color kBackdrop{60, 50, 70};

NineSliceSprite* panel(const char* frame) {
    return NineSliceSprite::createWithSpriteFrameName(frame);
}

/// A page with every control in each of its states, drawn with the sample world's pictures.
class PictureTest : public StageTest, public TableViewDataSource {
protected:
    PictureTest() {
        // The search paths must be set before the sprite frames are loaded through them, and the
        // backdrop is added first so that the controls are drawn over it.
        Files::shared().setSearchPaths({SAMPLE_WORLD, SAMPLE_WORLD "/iphone"});
        SpriteFrameCache::shared().addSpriteFramesWithFile("ui/ui-common.plist");
        place(ColorLayer::create(kBackdrop, 255), {});
    }

    template <class T>
    T* place(T* node, Point at) {
        node->setPosition(at);
        scene().addChild(node);
        return node;
    }
    ControlButton* button(const char* title, Point at) {
        ControlButton* made = ControlButton::create(Label::create(title, "Arial", 30), panel("btn_bg.png"));
        made->setContentSize({180, 72});
        return place(made, at);
    }
    ControlSlider* slider(float value, Point at) {
        const auto sprite = [](const char* frame) { return Sprite::createWithSpriteFrameName(frame); };
        auto* made = ControlSlider::create(sprite("number_bg.png"), sprite("number_bar.png"), sprite("number_ip.png"));
        made->setValue(value);
        return place(made, at);
    }
    EditBox* editBox(const char* text, Point at) {
        EditBox* made = EditBox::create({240, 44}, panel("btn_bg_en.png"));
        made->setPlaceHolder("点击输入玩家姓名");
        made->setText(text);
        return place(made, at);
    }

    int numberOfCells(TableView*) override { return 30; }
    Size cellSizeForIndex(TableView*, int) override { return {260, 60}; }
    TableViewCell* cellAtIndex(TableView*, int index) override {
        TableViewCell* cell = TableViewCell::create();
        NineSliceSprite* row = panel("btn_bg.png");
        row->setPreferredSize({260, 60});
        Label* title = Label::create("Row " + std::to_string(index), "Arial", 24);
        for (Node* part : std::initializer_list<Node*>{row, title}) {
            part->setPosition(130, 30);
            cell->addChild(part);
        }
        return cell;
    }

    Canvas canvas{{640, 960}};
};

}  // namespace

TEST_F(PictureTest, EveryControlShowsItsState) {
    button("Normal", {110, 900});
    ControlButton* pressed = button("Pressed", {320, 900});
    pressed->setBackgroundForState(panel("btn_bg_sel.png"), ControlState::Highlighted);
    pressed->setHighlighted(true);
    button("Disabled", {530, 900})->setEnabled(false);
    ControlButton* ownLook = button("Own look", {530, 810});
    ownLook->setBackgroundForState(panel("btn_bg_en.png"), ControlState::Disabled);
    ownLook->setEnabled(false);

    slider(0, {180, 720});
    slider(0.5f, {180, 650});
    slider(1, {180, 580})->setEnabled(false);

    editBox("", {500, 720});
    editBox("secret", {500, 660})->setInputFlag(EditBox::InputFlag::Password);
    editBox("A long text shows where it ends", {500, 600})->beginEditing();

    TableView* table = place(createObject<TableView>(this, Size{260, 300}, ScrollDirection::Vertical), {40, 200});
    // The rows are 60 high, so the window shows the container from 25 to 325 and cuts the rows at
    // 0 to 60 and at 300 to 360. Without clipping these would reach from 175 to 535 on the page,
    // beyond the window's 200 to 500.
    table->setContentOffset({0, -25});

    canvas.show(&scene());
    EXPECT_TRUE(canvas.renderer().saveScreenshot(TEST_PICTURES "/controls.png"));

    // A button 72 high at y = 900 ends at 936, so 939 is just above it; the pressed one must have
    // grown to cover 937.
    EXPECT_EQ(canvas.at(110, 939), kBackdrop) << "the normal button is as large as a pressed one";
    EXPECT_NE(canvas.at(320, 937), kBackdrop) << "the pressed button isn't larger than the normal one";
    // Both points lie 70 left of their button's middle, inside its half width of 90 and beside the
    // title.
    EXPECT_LT(canvas.at(530 - 70, 900).r, canvas.at(110 - 70, 900).r)
        << "the disabled button isn't darker than the normal one";
    // The thumb stands at x = 180 for a value of 0.5, so these points lie 80 to either side of it.
    EXPECT_NE(canvas.at(100, 650), canvas.at(260, 650)) << "the slider's progress doesn't end at its thumb";
    EXPECT_EQ(canvas.at(170, 505), kBackdrop) << "the table is drawn above its window";
    EXPECT_NE(canvas.at(170, 495), kBackdrop);
    EXPECT_EQ(canvas.at(170, 195), kBackdrop) << "the table is drawn below its window";
    EXPECT_NE(canvas.at(170, 205), kBackdrop);
}
