/*
 * Makes random changes to the scene for many frames and checks after each frame that the tree is
 * still consistent. `Chaos` keeps a pool of nodes, and `upset` makes one random change to them, to
 * the touches or to the scenes. Timers, actions and pages call `upset` again from their callbacks,
 * so changes also happen in the middle of other changes. All choices come from the one random
 * generator that `fuzz` passes in.
 */
#include "engine/actions/Actions.h"
#include "tests/support/Fuzz.h"
#include "tests/support/StageTest.h"

using namespace engine;

namespace {

/// Changes the scene at random. Each callback (of timers, actions, touches, entering and leaving) makes another change.
class Chaos {
public:
    explicit Chaos(std::mt19937& random) : random_(random) {}

    void upset() {
        // A change can set off callbacks that make further changes. At most five may be nested, or
        // the recursion might not end.
        if (depth_ > 4) return;
        ++depth_;
        // These are copies, not references into the pool: a nested change may replace the same
        // slot, and the node must live until this change is done.
        const Ref<Node> node = any();
        const Ref<Node> other = any();
        switch (below(20)) {
            case 0:
            case 1:
            case 2:
                // The old node loses the pool's reference. If it isn't in a tree or held
                // elsewhere, it is destroyed here, perhaps during its own callback.
                nodes_[static_cast<std::size_t>(below(kNodes))] = newNode();
                break;
            case 3:
            case 4:
            case 5:
                // A node must not be added to itself or to its own descendant. The z-order ranges
                // from -1 to 1, so some children are drawn before their parent.
                if (node != other && !other->isDescendantOf(*node)) other->addChild(node.get(), below(3) - 1, below(9));
                break;
            case 6:
                node->removeFromParent(below(2));
                break;
            case 7:
                node->removeAllChildren(below(2));
                break;
            case 8:
                node->setZOrder(below(5) - 2);
                break;
            case 9:
            case 10:
                node->runAction(newAction());
                break;
            case 11:
                node->stopAllActions();
                break;
            case 12:
                node->stopActionByTag(below(3));
                break;
            case 13:
                // With just three names, timers often replace each other, and the case below often
                // finds one to remove.
                node->schedule(std::to_string(below(3)), upsetter(), below(3) * 0.02f, below(4) - 1);
                break;
            case 14:
                node->unschedule(std::to_string(below(3)));
                break;
            case 15:
                node->cleanup();
                break;
            case 16:
                finger();
                break;
            case 17:
                changeScene();
                break;
            case 18:
                // The pool doesn't contain the scene itself, so this case is what brings nodes
                // into it. A node that already has a parent stays there, and a new one is added
                // instead.
                stage().addChild(node->getParent() ? newNode().get() : node.get());
                break;
            case 19:
                // Draws in about one of 400 changes, possibly in the middle of a callback.
                if (below(20) == 0) Director::shared().drawScene();
                break;
        }
        --depth_;
    }

    // Sends one random event for one of two fingers. The events follow no order: a finger may move
    // or end without having begun, or begin twice.
    void finger() {
        auto& touches = Director::shared().touchDispatcher();
        const Point point{static_cast<float>(below(640)), static_cast<float>(below(960))};
        const int id = below(2);
        switch (below(4)) {
            case 0:
                return touches.touchBegan(id, point);
            case 1:
                return touches.touchMoved(id, point);
            case 2:
                return touches.touchEnded(id, point);
            case 3:
                return touches.touchCancelled(id, point);
        }
    }

private:
    class Page : public Layer {
    public:
        void onEnter() override {
            // The base class goes first, so the change meets a page that has already entered.
            Layer::onEnter();
            chaos->upset();
        }
        void onExit() override {
            Layer::onExit();
            chaos->upset();
        }
        bool onTouchBegan(Touch& touch) override {
            // The answer isn't used. The call is here to walk through the tree while it is being
            // changed.
            Director::shared().touchDispatcher().isCovered(this, touch.getLocation());
            chaos->upset();
            // Points have an x from 0 to 639, so the page turns down the touches in the right part
            // of the window.
            return touch.getLocation().x < 500;
        }
        void onTouchMoved(Touch&) override { chaos->upset(); }
        void onTouchEnded(Touch&) override { chaos->upset(); }

        bool sharesTouches() const override { return shares; }

        Chaos* chaos = nullptr;
        bool shares = false;
    };

    static constexpr int kNodes = 30;

    // Returns a number from 0 to `limit` - 1, so the limit must be at least 1. `below(2)` serves
    // as a coin toss.
    int below(int limit) { return std::uniform_int_distribution(0, limit - 1)(random_); }
    // Returns a slot of the pool and fills it first if it is empty, so callers never get null.
    Ref<Node>& any() {
        Ref<Node>& node = nodes_[static_cast<std::size_t>(below(kNodes))];
        if (!node) node = newNode();
        return node;
    }
    Scene& stage() { return *Director::shared().getRunningScene(); }
    std::function<void(float)> upsetter() {
        // The callback holds a plain pointer to this object, which must therefore outlive all
        // timers that use it.
        return [this](float) { upset(); };
    }

    Ref<Node> newNode() {
        if (below(2)) return Node::create();
        auto* page = createObject<Page>();
        page->chaos = this;
        page->setTouchEnabled(true);
        page->shares = below(2);
        return page;
    }

    // May call itself for nested actions. On average, a call makes (2 + 2 + 1 + 1) / 8 = 0.75
    // further calls. As this is less than one, the nesting comes to an end.
    FiniteAction* newFiniteAction() {
        switch (below(8)) {
            case 0:
                return MoveBy::create(0.05f, {1, 1});
            case 1:
                return Sequence::create(newFiniteAction(), newFiniteAction());
            case 2:
                return Spawn::create(newFiniteAction(), newFiniteAction());
            case 3:
                return Repeat::create(newFiniteAction(), 2);
            case 4:
                return EaseIn::create(newFiniteAction(), 2);
            default:
                return CallFunc::create([this] { upset(); });
        }
    }
    Action* newAction() {
        Action* action = newFiniteAction();
        // The cast is valid because the action was made by `newFiniteAction` just above.
        if (below(4) == 0) action = RepeatForever::create(static_cast<FiniteAction*>(action));
        // The tags 0 to 2 are those that `upset` picks from when it stops an action by its tag.
        action->setTag(below(3));
        return action;
    }

    void changeScene() {
        Director& director = Director::shared();
        Scene* next = Scene::create();
        // The fade lasts several frames, so other changes can hit a scene change that is still
        // going on.
        if (below(3) == 0) next = FadeTransition::create(0.05f, next);
        switch (below(4)) {
            case 0:
                return director.replaceScene(next);
            case 1:
                return director.pushScene(next);
            case 2:
                return director.popScene();
            case 3:
                return director.popToRootScene();
        }
    }

    std::mt19937& random_;
    // The pool keeps nodes alive after they leave the tree, so that a later change can put them
    // back.
    std::array<Ref<Node>, kNodes> nodes_;
    int depth_ = 0;
};

// Goes down the whole tree. Each child must point back to its parent and must be running exactly
// when its parent is.
void expectSound(const Node& node) {
    for (const auto& child : node.getChildren()) {
        EXPECT_EQ(child->getParent(), &node);
        EXPECT_EQ(child->isRunning(), node.isRunning());
        expectSound(*child);
    }
}

}  // namespace

class StageFuzzTest : public StageTest {};

TEST_F(StageFuzzTest, TheSceneMayChangeInAnyCallback) {
    fuzz(30, [this](std::mt19937& random) {
        Chaos chaos(random);
        for (int frame = 0; frame < 200; ++frame) {
            chaos.upset();
            chaos.finger();
            // Runs the timers, actions and scene changes that the two calls above have set up, so
            // the checks see the tree between frames.
            director.mainLoop(Director::kFrameInterval);
            EXPECT_TRUE(scene().isRunning());
            expectSound(scene());
        }
        // Pages, timers and actions hold plain pointers to `chaos`, which is destroyed at the end
        // of this round. The scenes have to go before it.
        director.purge();
        // The next round needs a running scene from its first change on, since `stage` uses it
        // without a check.
        director.replaceScene(Scene::create());
        director.mainLoop(0);
    });
}
