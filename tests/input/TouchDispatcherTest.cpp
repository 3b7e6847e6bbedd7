/*
 * Feeds touches straight into the touch dispatcher and compares the order in which layers hear of
 * them. Each Receiver appends its tag and a letter to one shared story, so "4b 3b 3m 3e " says
 * that layer 4 refused a touch which layer 3 then followed to its end. Layers are asked from the
 * front, and their flags decide how far a touch goes on.
 */
#include "tests/support/StageTest.h"

using namespace engine;

namespace {

/// Notes its tag in the story for each touch that reaches it, with b, m or e for began, moved and ended.
class Receiver : public Layer {
public:
    static Receiver* create(int tag, std::string& story) {
        auto* receiver = createObject<Receiver>();
        receiver->setTag(tag);
        receiver->story_ = &story;
        receiver->setTouchEnabled(true);
        return receiver;
    }
    bool sharesTouches() const override { return shares; }
    bool followsOneFinger() const override { return followsOne; }
    bool onTouchBegan(Touch&) override {
        tell("b");
        if (onBegan) onBegan();
        return claims;
    }
    void onTouchMoved(Touch&) override {
        tell("m");
        if (onMoved) onMoved();
    }
    void onTouchEnded(Touch&) override { tell("e"); }

    // claims is the answer to onTouchBegan: a layer that says no hears nothing more of that touch.
    // shares lets a touch go on to the layers behind, even though this layer has taken it.
    bool claims = true, shares = false, followsOne = false;
    std::function<void()> onBegan, onMoved;

private:
    void tell(const char* event) { *story_ += std::to_string(getTag()) + event + " "; }

    std::string* story_ = nullptr;
};

class TouchTest : public StageTest {
protected:
    Receiver* add(int tag, Node* parent = nullptr) {
        auto* receiver = Receiver::create(tag, story);
        (parent ? parent : &scene())->addChild(receiver);
        return receiver;
    }
    std::string press(Point point = {5, 5}) {
        story.clear();
        touches.touchBegan(1, point);
        touches.touchMoved(1, point);
        touches.touchEnded(1, point);
        return story;
    }

    TouchDispatcher& touches = director.touchDispatcher();
    std::string story;
};

}  // namespace

TEST_F(TouchTest, ATouchGoesToTheFrontmostLayerAndThoseAroundIt) {
    auto* behind = add(1);
    auto* page = add(2);
    auto* list = add(3, page);
    auto* button = add(4, list);
    EXPECT_EQ(press(), "4b 4m 4e ");
    button->claims = false;
    EXPECT_EQ(press(), "4b 3b 3m 3e ") << "a layer that doesn't take the touch leaves it to its parent";
    page->claims = list->claims = false;
    EXPECT_EQ(press(), "4b 3b 2b ") << "what lies behind a page can be touched";
    page->claims = list->claims = button->claims = true;
    list->shares = true;
    EXPECT_EQ(press(), "4b 3b 4m 3m 4e 3e ") << "a list doesn't scroll when the finger is on a button";
    button->setTouchEnabled(false);
    // The list shares the touch with its page, but the page shares with nobody, so layer 1 behind
    // it hears nothing.
    EXPECT_EQ(press(), "3b 2b 3m 2m 3e 2e ") << "a list keeps touches from what lies behind it";
    behind->setZOrder(1);
    EXPECT_EQ(press(), "1b 1m 1e ");
    behind->setVisible(false);
    page->removeFromParent();
    EXPECT_EQ(press(), "");
    behind->setVisible(true);
    touches.setEnabled(false);
    EXPECT_EQ(press(), "");
    touches.setEnabled(true);
}

TEST_F(TouchTest, ALayerThatFollowsOneFingerTakesAnotherOnceThatRests) {
    add(1)->followsOne = true;
    touches.touchBegan(1, {5, 5});
    touches.touchBegan(2, {300, 300});
    touches.touchEnded(2, {300, 300});
    EXPECT_EQ(story, "1b ");
    // Finger 1 rests during these frames, so finger 2 may then take its place. The story ends with
    // a single "1e " although both fingers are lifted, since the layer follows one of them.
    frames(40);
    touches.touchBegan(2, {300, 300});
    touches.touchEnded(1, {5, 5});
    touches.touchEnded(2, {300, 300});
    EXPECT_EQ(story, "1b 1b 1e ");
}

TEST_F(TouchTest, LayersMayBeAddedAndRemovedDuringATouch) {
    auto* leaving = add(1);
    auto* other = add(2);
    other->shares = true;
    // Layer 3 comes to the front while the touch is beginning and isn't asked about it any more.
    // Layer 1 leaves while the move is being delivered, so it gets neither the move nor the end.
    other->onBegan = [&] { add(3); };
    other->onMoved = [&] { leaving->removeFromParent(); };
    EXPECT_EQ(press(), "2b 1b 2m 2e ") << "a layer got a touch after it had left the scene";
    scene().removeAllChildren();

    auto* last = add(4);
    last->onBegan = [&] {
        scene().removeAllChildren();
        // The scene and the pool have now let go of the layer, so the dispatcher has to hold it
        // until the callback has returned.
        AutoreleasePool::drain();
        EXPECT_EQ(last->getTag(), 4) << "the layer was destroyed during its own callback";
    };
    EXPECT_EQ(press(), "4b ");
    EXPECT_FALSE(touches.takesTap({5, 5})) << "the second half of a double tap can press what lay below";

    // A finger whose release was never reported can press again.
    add(5);
    story.clear();
    touches.touchBegan(1, {});
    touches.touchBegan(1, {});
    EXPECT_EQ(story, "5b 5b ") << "a finger whose release was lost can't press again";
    touches.cancelTouches();
    touches.touchEnded(1, {});
    EXPECT_EQ(story, "5b 5b ") << "the layer got the end of a touch that was cancelled";
}

TEST_F(TouchTest, ANewSceneTakesTouchesAfterItsTransition) {
    add(1);
    touches.touchBegan(0, {5, 5});
    touches.touchBegan(1, {5, 5});
    for (const bool fades : {false, true}) {
        director.replaceScene(fades ? FadeTransition::create(0.2f, Scene::create()) : Scene::create());
        story.clear();
        touches.touchEnded(1, {5, 5});
        EXPECT_EQ(story, "") << "the old scene got the end of the other finger's touch";
        frames(1);
        add(2);
        touches.touchMoved(0, {6, 6});
        touches.touchEnded(0, {6, 6});
        // The frame is far longer than the fade of 0.2 s, yet the next press must still find the
        // fade running. The 15 frames after that press are 0.25 s and bring the fade to its end.
        director.mainLoop(5);  // the first frame after building a scene may take long
        EXPECT_EQ(press(), fades ? "" : "2b 2m 2e ");
        frames(fades ? 15 : 0);
        EXPECT_EQ(press(), "2b 2m 2e ");
    }
}

TEST_F(TouchTest, APopupCoversTheButtonsBehindIt) {
    auto* page = add(1);
    Node* button = Node::create();
    page->addChild(button);
    // The page is the button's ancestor and so doesn't cover it. A layer in front covers it only
    // while that layer is visible and doesn't share its touches, as the steps below show.
    EXPECT_FALSE(touches.isCovered(button, {5, 5})) << "a page covers its own button";

    auto* popup = add(2);
    Node* popupButton = Node::create();
    popup->addChild(popupButton);
    EXPECT_TRUE(touches.isCovered(button, {5, 5}));
    EXPECT_FALSE(touches.isCovered(popupButton, {5, 5}));

    popup->setVisible(false);
    EXPECT_FALSE(touches.isCovered(button, {5, 5}));
    popup->setVisible(true);
    popup->shares = true;
    EXPECT_FALSE(touches.isCovered(button, {5, 5}));
    popup->shares = false;
    // The popup was added later and has lain in front until now. The lower z-order puts it behind
    // the page.
    popup->setZOrder(-1);
    EXPECT_FALSE(touches.isCovered(button, {5, 5})) << "a popup covers a button that is drawn in front of it";
    popup->setZOrder(1);
}
