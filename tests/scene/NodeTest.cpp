/*
 * Checks the tree of nodes: the conversion of points, the drawing order, and how entering,
 * exiting, timers and ownership follow a node's place in the tree. Where the order matters,
 * `Witness` nodes write their tags to `story`, and the test compares it with an expected string.
 * Nodes enter once they hang below the running scene, so most tests build a small tree and add it
 * to `scene()`. Some keep a `Ref` to a node as well, to look at it after it has left the tree.
 */
#include "engine/base/Log.h"
#include "engine/drawing/DrawList.h"
#include "engine/scene/Layer.h"
#include "tests/support/StageTest.h"

using namespace engine;

namespace {

/// Notes its tag in the story when it is drawn, and with + or - when it enters or exits.
class Witness : public Node {
public:
    static Witness* create(int tag, std::string& story) {
        auto* node = createObject<Witness>();
        node->setTag(tag);
        node->story_ = &story;
        return node;
    }
    void draw(DrawList&, const Transform&) override { tell(""); }
    void onEnter() override {
        tell("+");
        Node::onEnter();
    }
    void onExit() override {
        tell("-");
        Node::onExit();
    }

private:
    void tell(const char* event) { *story_ += std::to_string(getTag()) + event + " "; }

    std::string* story_ = nullptr;
};

class NodeTest : public StageTest {
protected:
    std::string drawn() {
        // Drops the notes made by entering and exiting, so that the result has only the tags of
        // this drawing.
        story.clear();
        director.drawScene();
        return story;
    }

    std::string story;
};

void expectNear(Point point, Point expected) {
    // Rotation and skew go through sines and tangents in floating point, so exact equality can't
    // be expected.
    EXPECT_NEAR(point.x, expected.x, 1e-3f);
    EXPECT_NEAR(point.y, expected.y, 1e-3f);
}

}  // namespace

TEST_F(NodeTest, PointsAreConvertedWithTheNodesPositionScaleAndRotation) {
    Node* node = Node::create();
    scene().addChild(node);
    node->setContentSize({40, 20});
    node->setPosition(100, 100);
    expectNear(node->convertToWorldSpace({40, 20}), {140, 120});
    node->setAnchorPoint(0.5f, 0.5f);
    // The middle of the node, (20, 10), now lies at its position. The corner is therefore at (100
    // + 20, 100 + 10).
    expectNear(node->convertToWorldSpace({40, 20}), {120, 110});
    node->setScale(2, 3);
    // The scale works around the anchor: the corner's offset (20, 10) becomes (40, 30).
    expectNear(node->convertToWorldSpace({40, 20}), {140, 130});
    node->setRotation(90);  // clockwise: a point on the right moves to the bottom
    // The offset (20, 0) is scaled to (40, 0) and then turned to (0, -40).
    expectNear(node->convertToWorldSpace({40, 10}), {100, 60});
    const Rect box = node->getBoundingBox();
    // The scaled size of 80 x 60 becomes 60 x 80 by the quarter turn. Centred on (100, 100), the
    // box begins at (70, 60).
    expectNear(box.origin, {70, 60});
    expectNear({box.size.width, box.size.height}, {60, 80});
    EXPECT_EQ(node->getContentSize(), (Size{40, 20}));

    node->setRotation(0);
    node->setScale(1);
    node->setSkewX(45);
    // A skew of 45 degrees moves a point sideways by its height above the anchor: the offset (20,
    // 10) becomes (30, 10).
    expectNear(node->convertToWorldSpace({40, 20}), {130, 110});
    node->setSkewX(0);
    node->setIgnoresAnchorForPosition(true);
    // The lower left corner now lies at the position, although the anchor point is still in the
    // middle.
    expectNear(node->convertToWorldSpace({0, 0}), {100, 100});
    node->setScale(2);
    // Scaling still works around the anchor, which is now at (120, 110). The corner's offset (-20,
    // -10) doubles to (-40, -20).
    expectNear(node->convertToWorldSpace({0, 0}), {80, 90});

    Node* child = Node::create();
    child->setPosition(5, 5);
    node->addChild(child);
    // In the parent, the point is (5 + 1, 5 + 2) = (6, 7). Doubled and added to the parent's
    // corner (80, 90), it gives (92, 104).
    expectNear(child->convertToWorldSpace({1, 2}), {92, 104});
    expectNear(child->convertToNodeSpace({92, 104}), {1, 2});
}

TEST_F(NodeTest, ChildrenAreDrawnByZOrderAndThenInTheOrderAdded) {
    auto* parent = Witness::create(0, story);
    scene().addChild(parent);
    for (const auto& [z, tag] : {std::pair(1, 1), {-1, 2}, {0, 3}, {1, 4}, {-1, 5}, {0, 6}}) {
        parent->addChild(Witness::create(tag, story), z);
    }
    // Children with a negative z-order are drawn before their parent, whose tag is 0, and the
    // others after it.
    EXPECT_EQ(drawn(), "2 5 0 3 6 1 4 ");
    parent->getChildByTag(1)->setZOrder(-1);
    EXPECT_EQ(drawn(), "2 5 1 0 3 6 4 ") << "a node isn't drawn above those that had its new z-order before";
    parent->getChildByTag(3)->setZOrder(0);
    EXPECT_EQ(drawn(), "2 5 1 0 3 6 4 ") << "a node moved, though its z-order hadn't changed";

    // Two children now have the tag 3. The new one comes first because of its z-order of -2.
    parent->addChild(Witness::create(3, story), -2);
    parent->getChildByTag(6)->setVisible(false);
    EXPECT_EQ(drawn(), "3 2 5 1 0 3 4 ");

    const Node& low = *parent->getChildByTag(2);
    const Node& high = *parent->getChildByTag(4);
    EXPECT_TRUE(high.isDrawnAbove(low));
    EXPECT_FALSE(low.isDrawnAbove(high));
    // Between a parent and its child, neither counts as above the other, even though 4 is drawn
    // after the parent and 2 before it.
    EXPECT_FALSE(high.isDrawnAbove(*parent));
    EXPECT_FALSE(parent->isDrawnAbove(low));
}

TEST_F(NodeTest, ChildrenEnterAndExitWithTheirParent) {
    auto* parent = Witness::create(1, story);
    parent->addChild(Witness::create(2, story));
    // The parent isn't running yet, so adding a child to it makes nobody enter.
    EXPECT_EQ(story, "");
    scene().addChild(parent);
    parent->addChild(Witness::create(3, story));
    EXPECT_EQ(std::exchange(story, ""), "1+ 2+ 3+ ");

    director.pushScene(Scene::create());
    director.mainLoop(0);
    EXPECT_EQ(std::exchange(story, ""), "1- 2- 3- ");
    director.popScene();
    director.mainLoop(0);
    // The frame also draws the nodes, which adds more tags. Only the first nine characters are the
    // notes of entering.
    EXPECT_EQ(story.substr(0, 9), "1+ 2+ 3+ ");

    // `onExit` and `onEnter` may also be called directly, and twice. The children are called only when the state really
    // changes.
    story.clear();
    parent->onExit();
    parent->onExit();
    parent->onEnter();
    // The second "1-" comes from the witness itself, which notes each call. The base class doesn't
    // pass that call on to the children.
    EXPECT_EQ(story, "1- 2- 3- 1- 1+ 2+ 3+ ");
}

TEST_F(NodeTest, RemovingANodePausesOrStopsItsTimers) {
    int calls = 0;
    // The references keep both nodes alive outside the tree. The test can then tell a paused timer
    // from one that is gone.
    const Ref<Node> parent = Node::create();
    const Ref<Node> child = Node::create();
    parent->addChild(child.get());
    child->schedule("count", [&](float) { ++calls; });
    scene().addChild(parent.get());
    director.mainLoop(0.1f);
    EXPECT_EQ(calls, 1);
    // Without cleanup, the timer is only paused, and it goes on when the node is added again.
    parent->removeFromParent(false);
    director.mainLoop(0.1f);
    EXPECT_EQ(calls, 1) << "the timer of a removed node has run";
    scene().addChild(parent.get());
    director.mainLoop(0.1f);
    EXPECT_EQ(calls, 2);
    // Here the cleanup is left on. It reaches down to the child of the removed node and ends its
    // timer.
    scene().removeAllChildren();
    EXPECT_FALSE(child->isScheduled("count"));
}

TEST_F(NodeTest, ANodeHasOneParentAtATimeAndMayOutliveIt) {
    const Ref<Node> child = Node::create();
    const Ref<Node> second = Node::create();
    {
        // `adopt` takes over the reference that `new` created, so the parent is destroyed at the
        // end of this block.
        const Ref<Node> first = Ref<Node>::adopt(new Node);
        first->addChild(child.get(), 3, 8);
        // The child moves to the second parent without being removed first. As no z-order or tag
        // is given, it keeps 3 and 8.
        second->addChild(child.get());
        EXPECT_EQ(first->getChildrenCount(), 0);
        EXPECT_EQ(child->getTag(), 8);
        EXPECT_EQ(child->getZOrder(), 3);
        first->addChild(child.get());
    }
    // A destroyed parent must clear this pointer, or its surviving child would point to freed
    // memory.
    EXPECT_EQ(child->getParent(), nullptr);

    child->addChild(second.get());
    // Both calls below must be refused, as the child is already the parent of `second`. Whatever
    // is logged about them is dropped.
    setLogSink([](std::string_view) {});
    second->addChild(child.get());
    second->addChild(second.get());
    setLogSink({});
    EXPECT_EQ(second->getChildrenCount(), 0) << "a node has become its own ancestor";
}

TEST_F(NodeTest, ChildrenMayChangeWhileTheyEnterOrExit) {
    /// Adds another node when it enters or exits. Also removes itself when it exits, although its parent may be doing
    /// that already.
    struct Restless : Node {
        void onExit() override {
            Node::onExit();
            // The node may have lost its parent by now, so this has to be checked.
            if (getParent()) getParent()->addChild(Node::create());
            removeFromParent();
        }
        void onEnter() override {
            Node::onEnter();
            if (getParent()) getParent()->addChild(Node::create());
        }
    };
    const Ref<Node> parent = Node::create();
    parent->addChild(autoreleased(new Restless));
    parent->addChild(autoreleased(new Restless));
    scene().addChild(parent.get());
    // Each of the two restless nodes has added one plain node, which adds nothing further.
    EXPECT_EQ(parent->getChildrenCount(), 4);
    for (const auto& child : parent->getChildren()) EXPECT_TRUE(child->isRunning());
    scene().removeAllChildren();
    // Nodes added during the exit must not be left running under a parent that has stopped.
    for (const auto& child : parent->getChildren()) EXPECT_FALSE(child->isRunning());
}

TEST_F(NodeTest, ColorLayersFillTheirRectangle) {
    director.setWinSize({300, 200});
    auto* layer = ColorLayer::create({1, 2, 3}, 100);
    layer->setPosition(10, 0);
    scene().addChild(layer);
    scene().addChild(ColorLayer::create(kBlack, 0));
    DrawList list;
    scene().visit(list, {});
    // This comes before the checks because a failing `ASSERT_EQ` leaves the test at once and would
    // skip it.
    director.setWinSize({640, 960});
    ASSERT_EQ(list.vertices().size(), 4u) << "an invisible layer was drawn";
    // The layer takes the window's size of 300 x 200 and is moved by 10, which puts its upper
    // right corner at (310, 200).
    EXPECT_EQ(list.vertices()[2].position, (Point{310, 200}));
    EXPECT_EQ(list.vertices()[2].color, (Color{1, 2, 3}));
    EXPECT_EQ(list.vertices()[2].alpha, 100);
}

TEST_F(NodeTest, ADestructorMayStillUseItsNode) {
    struct Tidy : Node {
        ~Tidy() override {
            removeAllChildren();
            unscheduleAll();
        }
    };
    const Ref<Node> child = Node::create();
    // The temporary reference is the parent's only owner, so its destructor runs at the end of
    // this statement, while the child is still attached.
    Ref<Node>::adopt(new Tidy)->addChild(child.get());
    EXPECT_EQ(child->getParent(), nullptr);
}
