#include "tests/support/StageTest.h"

using namespace engine;

namespace {

/// Notes its tag in the story for each touch that reaches it, with b, m or e for began, moved and ended.
class Receiver : public Layer {
public:
    static Receiver* create(int tag, int priority, std::string& story) {
        auto* receiver = createObject<Receiver>();
        receiver->setTag(tag);
        receiver->story_ = &story;
        receiver->setTouchPriority(priority);
        receiver->setTouchEnabled(true);
        return receiver;
    }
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

    bool claims = true;
    std::function<void()> onBegan, onMoved;

private:
    void tell(const char* event) { *story_ += std::to_string(getTag()) + event + " "; }

    std::string* story_ = nullptr;
};

class TouchTest : public StageTest {
protected:
    Receiver* add(int tag, int priority, Node* parent = nullptr) {
        auto* receiver = Receiver::create(tag, priority, story);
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

TEST_F(TouchTest, LayersGetTouchesByPriorityThenNewestFirst) {
    auto* page = Receiver::create(1, 0, story);
    page->addChild(Receiver::create(2, 0, story));
    scene().addChild(page);
    auto* first = add(3, -1);
    EXPECT_EQ(press(), "3b 3m 3e ");
    first->claims = false;
    EXPECT_EQ(press(), "3b 2b 2m 2e ") << "the page got the touch before its child";
    first->claims = true;
    first->setTouchSwallows(false);
    EXPECT_EQ(press(), "3b 2b 3m 2m 3e 2e ");
    first->setTouchPriority(1);
    EXPECT_EQ(press(), "2b 2m 2e ");
    page->removeFromParent();
    EXPECT_EQ(press(), "3b 3m 3e ");
    touches.setEnabled(false);
    EXPECT_EQ(press(), "");
    touches.setEnabled(true);
}

TEST_F(TouchTest, LayersMayBeAddedAndRemovedDuringATouch) {
    auto* leaving = add(1, 0);
    auto* other = add(2, -1);
    other->setTouchSwallows(false);
    other->onBegan = [&] { add(3, -2); };
    other->onMoved = [&] { leaving->removeFromParent(); };
    EXPECT_EQ(press(), "2b 1b 2m 2e ") << "a layer got a touch after it had left the scene";
    scene().removeAllChildren();

    auto* last = add(4, 0);
    last->onBegan = [&] {
        scene().removeAllChildren();
        AutoreleasePool::drain();
        EXPECT_EQ(last->getTag(), 4) << "the layer was destroyed during its own callback";
    };
    EXPECT_EQ(press(), "4b ");
    EXPECT_FALSE(touches.takesTap({5, 5})) << "the second half of a double tap can press what lay below";

    // A finger whose release was never reported can press again.
    add(5, 0);
    story.clear();
    touches.touchBegan(1, {});
    touches.touchBegan(1, {});
    EXPECT_EQ(story, "5b 5b ") << "a finger whose release was lost can't press again";
    touches.cancelTouches();
    touches.touchEnded(1, {});
    EXPECT_EQ(story, "5b 5b ") << "the layer got the end of a touch that was cancelled";
}

TEST_F(TouchTest, ANewSceneTakesTouchesAfterItsTransition) {
    add(1, 0);
    touches.touchBegan(0, {5, 5});
    touches.touchBegan(1, {5, 5});
    for (const bool fades : {false, true}) {
        director.replaceScene(fades ? FadeTransition::create(0.2f, Scene::create()) : Scene::create());
        story.clear();
        touches.touchEnded(1, {5, 5});
        EXPECT_EQ(story, "") << "the old scene got the end of the other finger's touch";
        frames(1);
        add(2, 0);
        touches.touchMoved(0, {6, 6});
        touches.touchEnded(0, {6, 6});
        director.mainLoop(5);  // the first frame after building a scene may take long
        EXPECT_EQ(press(), fades ? "" : "2b 2m 2e ");
        frames(fades ? 15 : 0);
        EXPECT_EQ(press(), "2b 2m 2e ");
    }
}

TEST_F(TouchTest, APopupCoversTheButtonsBehindIt) {
    auto* page = add(1, 0);
    Node* button = Node::create();
    page->addChild(button);
    EXPECT_FALSE(touches.isCovered(button, {5, 5})) << "a page covers its own button";

    auto* popup = add(2, -128);
    Node* popupButton = Node::create();
    popup->addChild(popupButton);
    EXPECT_TRUE(touches.isCovered(button, {5, 5}));
    EXPECT_FALSE(touches.isCovered(popupButton, {5, 5}));

    popup->setVisible(false);
    EXPECT_FALSE(touches.isCovered(button, {5, 5}));
    popup->setVisible(true);
    popup->setTouchSwallows(false);
    EXPECT_FALSE(touches.isCovered(button, {5, 5}));
    popup->setTouchSwallows(true);
    scene().reorderChild(popup, -1);
    EXPECT_FALSE(touches.isCovered(button, {5, 5})) << "a popup covers a button that is drawn in front of it";
    scene().reorderChild(popup, 1);

    // A layer that has declined the touch doesn't count as covering the button.
    popup->claims = false;
    bool covered = true;
    page->onBegan = [&] { covered = touches.isCovered(button, {5, 5}); };
    press();
    EXPECT_FALSE(covered);
}

TEST_F(TouchTest, KeysReachTheNewestDelegateFirst) {
    struct Keys : KeypadDelegate {
        void keyBackClicked() override {
            *story += name;
            if (leaves) Director::shared().keypadDispatcher().removeDelegate(leaves);
        }
        std::string* story = nullptr;
        char name = 0;
        KeypadDelegate* leaves = nullptr;
    };
    Keys keys[3];
    for (int i = 0; i < 3; ++i) {
        keys[i].story = &story;
        keys[i].name = static_cast<char>('a' + i);
        director.keypadDispatcher().addDelegate(&keys[i]);
        director.keypadDispatcher().addDelegate(&keys[i]);
    }
    keys[2].leaves = &keys[1];
    director.keypadDispatcher().backClicked();
    EXPECT_EQ(story, "ca");
}
