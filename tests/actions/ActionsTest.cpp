/*
 * Runs actions on a sprite frame by frame and compares what the sprite shows at chosen moments
 * with exact values. Many checks go through record(), which starts one action, spends a frame on
 * its start and then reads a value after the given times. Within a test the checks build on one
 * another, because the node keeps the position, scale or colour that the check before it left
 * behind, so reordering them changes the expected numbers. Tests that need several actions at once
 * or a changing scene drive the director themselves.
 */
#include "engine/actions/Actions.h"

#include "engine/drawing/Sprite.h"
#include "tests/support/StageTest.h"

using namespace engine;

namespace {

class ActionsTest : public StageTest {
protected:
    // The member initializer of `node` runs before this body, so the sprite exists by the time it
    // joins the scene.
    ActionsTest() { scene().addChild(node.get()); }

    /// Stops all other actions and runs this one. Returns the value of `read` at its start and after each of the times.
    template <class Read>
    auto record(Action* action, std::initializer_list<float> times, Read read) {
        // Without this, an action left over from the check before would go on changing the value
        // that is read.
        node->stopAllActions();
        node->runAction(action);
        director.mainLoop(7);  // the action begins in this frame, whose length doesn't count
        std::vector<decltype(read())> seen{read()};
        float now = 0;
        for (const float time : times) {
            // The times count from the start of the action, while a frame takes a length: {1, 3}
            // gives frames of 1 and 2 seconds. So the times must be in ascending order.
            director.mainLoop(time - now);
            now = time;
            seen.push_back(read());
        }
        return seen;
    }
    std::vector<Point> positions(Action* action, std::initializer_list<float> times) {
        return record(action, times, [this] { return node->getPosition(); });
    }

    Ref<Sprite> node = Sprite::create();
};

using Points = std::vector<Point>;
using Ints = std::vector<int>;

}  // namespace

namespace engine {
// GoogleTest finds this function by argument-dependent lookup, so it must be in the namespace of
// Point. Failed comparisons then show coordinates.
void PrintTo(const Point& point, std::ostream* out) {
    *out << '(' << point.x << ", " << point.y << ')';
}
}  // namespace engine

TEST_F(ActionsTest, MovesReachTheirPointsInTime) {
    node->setPosition(10, 0);
    // Half of the way from (10, 0) to (30, 40) is (20, 20). The time 3 lies beyond the end and
    // shows that the node stops at its goal.
    EXPECT_EQ(positions(MoveTo::create(2, {30, 40}), {1, 3}), (Points{{10, 0}, {20, 20}, {30, 40}}));
    EXPECT_EQ(positions(MoveBy::create(2, {-20, -40}), {1, 2}), (Points{{30, 40}, {20, 20}, {10, 0}}));
    EXPECT_EQ(positions(MoveBy::create(2, {-20, -40})->reverse(), {1, 2}), (Points{{10, 0}, {20, 20}, {30, 40}}));
    EXPECT_EQ(positions(Place::create({0, 0}), {}), (Points{{0, 0}}));
    // Two jumps in 4 seconds take 2 seconds each. After 1 second the node is at the top of the
    // first, at (10, 8), and after 2 it touches the ground at (20, 0).
    EXPECT_EQ(positions(JumpBy::create(4, {40, 0}, 8, 2), {1, 2, 4}), (Points{{0, 0}, {10, 8}, {20, 0}, {40, 0}}));
    EXPECT_EQ(positions(JumpTo::create(4, {0, 0}, 8, 1), {2, 4}), (Points{{40, 0}, {20, 8}, {0, 0}}));
    // Two control points, then the end. Halfway, the points weigh 1/8, 3/8, 3/8 and 1/8, so x is
    // 30 + 10 = 40 and y is 30 + 30 = 60.
    const BezierCurve curve{{0, 80}, {80, 80}, {80, 0}};
    EXPECT_EQ(positions(BezierBy::create(2, curve), {1, 2}), (Points{{0, 0}, {40, 60}, {80, 0}}));
    EXPECT_EQ(positions(BezierBy::create(2, curve)->reverse(), {1, 2}), (Points{{80, 0}, {40, 60}, {0, 0}}));
    node->setPosition(8, 0);
    // The end is absolute here: from x = 8 the node arrives at 80, whereas a relative curve would
    // take it to 88.
    EXPECT_EQ(positions(BezierTo::create(2, curve), {2}), (Points{{8, 0}, {80, 0}}));
}

TEST_F(ActionsTest, RelativeMovesAtTheSameTimeAddUp) {
    node->runAction(MoveBy::create(1, {10, 0}));
    EXPECT_EQ(positions(MoveBy::create(2, {0, 10}), {}).back(), (Point{}));
    node->runAction(MoveBy::create(1, {10, 0}));
    // Begins the second move without letting time pass. From then on x goes from 5 to 15 in the
    // first second, while y reaches 5 and then 10. A move that wrote its own absolute position
    // would undo setPositionX() and the other move.
    director.mainLoop(0);
    node->setPositionX(5);  // the game may also move the node while actions run
    director.mainLoop(1);
    director.mainLoop(1);
    EXPECT_EQ(node->getPosition(), (Point{15, 10}));
}

TEST_F(ActionsTest, ScalingTurningAndSkewingReachTheirValues) {
    const auto rotation = [this] { return node->getRotation(); };
    const auto scale = [this] { return Point{node->getScaleX(), node->getScaleY()}; };
    const auto skew = [this] { return Point{node->getSkewX(), node->getSkewY()}; };
    using Floats = std::vector<float>;
    EXPECT_EQ(record(ScaleTo::create(1, 3), {0.5f, 1}, scale), (Points{{1, 1}, {2, 2}, {3, 3}}));
    EXPECT_EQ(record(ScaleTo::create(1, 1, 2), {1}, scale), (Points{{3, 3}, {1, 2}}));
    // ScaleBy multiplies the present scale, so (1, 2) becomes (4, 8), and its reverse divides by
    // the same factor.
    EXPECT_EQ(record(ScaleBy::create(1, 4), {1}, scale), (Points{{1, 2}, {4, 8}}));
    EXPECT_EQ(record(ScaleBy::create(1, 4)->reverse(), {1}, scale), (Points{{4, 8}, {1, 2}}));
    EXPECT_EQ(record(RotateBy::create(1, 350), {1}, rotation), (Floats{0, 350}));
    // From 350 to 10 the shorter way is 20 degrees forward. Halfway the node is at 360, and at the
    // end it has exactly 10, not 370.
    EXPECT_EQ(record(RotateTo::create(1, 10), {0.5f, 1}, rotation), (Floats{350, 360, 10}))
        << "the node didn't turn the shorter way";
    EXPECT_EQ(record(SkewTo::create(1, 4, 2), {1}, skew), (Points{{0, 0}, {4, 2}}));
    EXPECT_EQ(record(SkewBy::create(1, 4, -2), {0.5f, 1}, skew), (Points{{4, 2}, {6, 1}, {8, 0}}));
}

TEST_F(ActionsTest, FadesAndTintsReachTheirValues) {
    const auto opacity = [this] { return int{node->getOpacity()}; };
    const auto red = [this] { return int{node->getColor().r}; };
    const auto visible = [this] { return int{node->isVisible()}; };
    EXPECT_EQ(record(FadeTo::create(1, 55), {0.5f, 1}, opacity), (Ints{255, 155, 55}));
    // FadeIn starts at 0 although the node has an opacity of 55 from the check before. After a
    // fifth of the time it has 255 / 5 = 51.
    EXPECT_EQ(record(FadeIn::create(1), {0.2f, 1}, opacity), (Ints{0, 51, 255}));
    EXPECT_EQ(record(FadeIn::create(1)->reverse(), {0.2f, 1}, opacity), (Ints{255, 204, 0}));
    EXPECT_EQ(record(TintTo::create(1, Color{5, 0, 0}), {0.5f, 1}, red), (Ints{255, 130, 5}));
    EXPECT_EQ(record(TintBy::create(1, 100, 0, 0), {0.5f, 1}, red), (Ints{5, 55, 105}));
    // A quarter of -200 takes 105 to 55. The full change would lead to -95, so the channel stops
    // at 0 instead of wrapping around.
    EXPECT_EQ(record(TintBy::create(1, -200, 0, 0), {0.25f, 1}, red), (Ints{105, 55, 0}));
    EXPECT_EQ(record(Hide::create(), {}, visible), (Ints{0}));
    EXPECT_EQ(record(Hide::create()->reverse(), {}, visible), (Ints{1}));
    // Fading a node that has no colour does nothing.
    Node* holder = Node::create();
    node->addChild(holder);
    // No value is checked here: the frame just has to get through with a target that is a plain
    // Node.
    holder->runAction(FadeOut::create(1));
    director.mainLoop(0);
}

TEST_F(ActionsTest, ComposedActionsTakeTheirExactTime) {
    std::string story;
    const auto tell = [&](const char* word) { return CallFunc::create([&story, word] { story += word; }); };
    const auto after = [&](Action* action, std::initializer_list<float> times) {
        // The story must be emptied before record() runs, because steps without a length already
        // speak in the first frame.
        story.clear();
        return record(action, times, [&] { return story; });
    };
    using Texts = std::vector<std::string>;

    // Held by a Ref, since several checks below use the same sequence again.
    const Ref<Sequence> sequence =
        Sequence::create(tell("a"), DelayTime::create(1), tell("b"), DelayTime::create(1), tell("c"));
    EXPECT_EQ(after(sequence.get(), {0.9f, 1, 2}), (Texts{"a", "a", "ab", "abc"}));
    // A single frame of 5 seconds passes both delays, and the steps behind them still run in
    // order.
    EXPECT_EQ(after(sequence->clone(), {5}), (Texts{"a", "abc"})) << "a long frame skipped a step";
    EXPECT_EQ(after(sequence->reverse(), {5}), (Texts{"c", "cba"}));
    // At 2 seconds the first round ends and the second begins in the same frame, hence the fourth
    // letter, "abca".
    EXPECT_EQ(after(Repeat::create(sequence.get(), 2), {2, 4}), (Texts{"a", "abca", "abcabc"}));
    EXPECT_EQ(after(Spawn::create(tell("a"), DelayTime::create(2), Sequence::create(DelayTime::create(1), tell("b"))),
                    {0.5f, 1, 2}),
              (Texts{"a", "a", "ab", "ab"}));
    // The first round ends at 1 second, but the frame ends at 1.2. The surplus of 0.2 counts for
    // the next round, or the second "a" would come at 2.2 seconds and be missing at 2.
    EXPECT_EQ(after(RepeatForever::create(Sequence::create(DelayTime::create(1), tell("a"))), {0.6f, 1.2f, 2, 5}),
              (Texts{"", "", "a", "aa", "aaaaa"}));
    // An action without length repeats once per frame. Repeating it until time is used up would
    // never end.
    EXPECT_EQ(after(RepeatForever::create(tell("a")), {1, 2}), (Texts{"a", "aa", "aaa"}));
    EXPECT_EQ(after(Sequence::create({}), {}), (Texts{""}));
}

TEST_F(ActionsTest, EasingChangesTheSpeedOfAMove) {
    const auto eased = [&](FiniteAction* action) {
        node->setPosition({});
        std::vector<float> seen;
        for (const Point point : positions(action, {0.25f, 0.5f, 1})) seen.push_back(point.x);
        return seen;
    };
    using Floats = std::vector<float>;
    const Ref<MoveBy> move = MoveBy::create(1, {16, 0});
    // With a rate of 2 the progress is squared: a quarter of the time gives 1/16 of 16, which is
    // 1, and half gives 4. EaseOut mirrors this: 1 - 0.75² = 0.4375, which is 7.
    EXPECT_EQ(eased(EaseIn::create(move.get(), 2)), (Floats{0, 1, 4, 16}));
    EXPECT_EQ(eased(EaseOut::create(move.get(), 2)), (Floats{0, 7, 12, 16}));
    EXPECT_EQ(eased(EaseInOut::create(move.get(), 2)), (Floats{0, 2, 8, 16}));
    // The reverse turns both the move and the easing around, so the values are those of EaseOut
    // with a minus sign.
    EXPECT_EQ(eased(EaseIn::create(move.get(), 2)->reverse()), (Floats{0, -7, -12, -16}));
}

TEST_F(ActionsTest, ACallbackMayStopActionsOrRemoveItsNode) {
    std::string story;
    const auto tell = [&](const char* word) { return CallFunc::create([&story, word] { story += word; }); };
    Ref<FiniteAction> again;
    int rounds = 0;
    // The callback captures `again` by reference, because the Ref is filled only after the
    // callback has been made. In the first round it stops the running sequence and starts it again
    // from within; in the second it just stops it. So "a" is told twice and the step behind the
    // callback isn't reached.
    again = Sequence::create(tell("a"), CallFunc::create([&] {
                                 node->stopAllActions();
                                 if (++rounds < 2) node->runAction(again.get());
                             }),
                             tell("never"));
    node->runAction(again.get());
    for (int i = 0; i < 4; ++i) director.mainLoop(0.1f);
    EXPECT_EQ(story, "aa");
    EXPECT_EQ(again->getTarget(), nullptr);

    // An action may remove its own node, or replace the scene.
    Node* shortLived = Node::create();
    node->addChild(shortLived);
    // Once the node has removed itself, neither the rest of this sequence nor its other action may
    // tell anything.
    shortLived->runAction(Sequence::create(CallFunc::create([](Node* self) { self->removeFromParent(); }), tell("x")));
    shortLived->runAction(tell("y"));
    // Drawing at once makes the new scene take over in the middle of the frame, while the old
    // node's actions are being run. The "z" that waits behind this action must not be told.
    node->runAction(CallFunc::create([&] {
        director.replaceScene(Scene::create());
        director.drawScene();
    }));
    node->runAction(tell("z"));
    director.mainLoop(0.1f);
    EXPECT_EQ(story, "aa");
    EXPECT_FALSE(node->isRunning());
}

TEST_F(ActionsTest, ActionsPauseWhileTheirNodeIsRemoved) {
    node->setPosition({});
    Ref<Node> keeper(node.get());
    node->runAction(MoveBy::create(2, {2, 0}));
    director.mainLoop(0);
    director.mainLoop(1);
    // With false the node keeps its actions. The second that passes outside the scene doesn't
    // count, so x stays at 1 and reaches 2 one second after the node is back.
    node->removeFromParent(false);
    director.mainLoop(1);
    EXPECT_EQ(node->getPositionX(), 1);
    scene().addChild(node.get());
    director.mainLoop(1);
    EXPECT_EQ(node->getPositionX(), 2);
}

TEST_F(ActionsTest, AMeshActionBendsItsNodeWhileItRuns) {
    const auto create = [] {
        return MeshAction::create(1, [](Point place, float fraction) { return Point{place.x, fraction}; });
    };
    const Point place{320, 100};
    // (99, 99) stands for "no mesh", which no expected bend can be confused with.
    const auto shift = [&] { return node->getMesh() ? node->getMesh()->bent(place) - place : Point{99, 99}; };
    // The function's result is a shift: x is the 0.5 that it got as the place, y the elapsed
    // fraction. The delay keeps the sequence running after 1 second, so the last value shows that
    // the mesh goes with its own action and not with the sequence.
    EXPECT_EQ(record(Sequence::create(create(), DelayTime::create(1)), {0.25f, 0.5f, 1.1f}, shift),
              (Points{{0.5f, 0}, {0.5f, 0.25f}, {0.5f, 0.5f}, {99, 99}}));

    record(create(), {0.5f}, shift);
    EXPECT_NE(node->getMesh(), nullptr);
    // Stopping halfway must remove the mesh too, or the node would stay bent.
    node->stopAllActions();
    EXPECT_EQ(node->getMesh(), nullptr);
}
