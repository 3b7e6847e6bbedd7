/*
 * Plays small effects that the tests write as JSON files and checks what their layers show and
 * when the end callback comes. Text goes through a temporary table or effect file into the shared
 * element cache, which loads it, puts an instance on a target node and reports whether the effect
 * will end. Then the tests advance frames and compare the layers with the expected values. An
 * effect has to be written before it is played, and played before its layers can be looked up.
 * Both caches are shared between tests, so they are emptied after each one.
 */
#include "Component/effects/RZComponent.h"
#include "Component/effects/RZSkillSprite.h"
#include "Utils/Scales.h"
#include "engine/drawing/TextureCache.h"
#include "tests/component/ComponentTest.h"
#include "tests/support/Canvas.h"
#include "tests/support/LogLines.h"
#include "tests/support/Tables.h"

using engine::Node;
using engine::Point;
using engine::Ref;
using engine::SpriteFrame;
using engine::SpriteFrameCache;

namespace {

/// Plays effects that a test writes itself, on a node of 100 x 100.
class EffectsTest : public StageTest {
protected:
    EffectsTest() {
        target->setContentSize({100, 100});
        scene().addChild(target.get());
    }
    // The caches outlive the test. Most tests call their effect "fx", so an instance left here
    // would be played by the next test in place of its own file.
    void TearDown() override {
        cache.clear();
        SpriteFrameCache::shared().removeSpriteFrames();
        StageTest::TearDown();
    }

    // Counts 60 frames to a second. Adding 0.5 before the cast rounds to the nearest frame, so 1.1
    // s gives 66 frames and a product just below a whole number loses none.
    void seconds(float time) { frames(static_cast<int>(time * 60 + 0.5f)); }
    /// Writes an effect of 100 x 100 points with these layers.
    void write(const std::string& name, const std::string& elements) {
        // The elements are the inside of a JSON array, already separated by commas. An empty
        // string gives an effect without layers.
        tables.files().write("effect/" + name + ".json", R"({"Rect": "{100,100}", "Elements": [)" + elements + "]}");
    }
    // Stores whether the cache expects the effect to end, and counts each call of the end
    // callback.
    void play(const std::string& name, const EffectPlay& how = {}) {
        willEnd = cache.playEffect(
            name, 1, target.get(), [this] { ++endCount; }, how);
    }
    /// The layer with this id in the effect's first instance.
    RZElement* layer(int id, const std::string& name = "fx") {
        // Needs an instance that has been played before, because the result of getComponent is
        // used unchecked. A child that isn't an RZElement gives null.
        return dynamic_cast<RZElement*>(cache.getComponent(name, 0)->getChildByTag(id));
    }

    Tables tables;
    // The reference keeps the node alive while a test takes it out of the scene.
    Ref<Node> target{Node::create()};
    RZElementCache& cache = *RZElementCache::sharedInstance();
    // Adds up over all plays of a test, so a test that loops over cases sets it back to 0.
    int endCount = 0;
    bool willEnd = false;
};

// Writes a layer that turns by 90 degrees. The seconds are text because they go into the JSON as
// they are, so "1.9" becomes the number 1.9.
std::string turn(int id, const std::string& seconds) {
    return R"({"id": )" + std::to_string(id) + R"(, "script": {"Action": "rotateby", "Value": 90, "Duration": )" +
           seconds + "}}";
}

TEST_F(EffectsTest, AnEffectEndsWithItsLongestLayer) {
    struct Case {
        std::string elements;
        float end;  ///< seconds until the effect ends; 0: it never ends
    };
    // Two actions of 1 s and 2 s. The text also closes the script and the layer, which each case
    // opens in front of it.
    const std::string group = R"("Actions": [{"Action": 9, "Duration": 1}, {"Action": "wait", "Duration": 2}]}})";
    // With Type 1 the actions run one after the other, 1 + 2 = 3 s. With Type 2 they run together,
    // so the longer one counts, 2 s. The last three cases have nothing that could end: an action
    // with an unknown name, an empty group beside elements of the wrong kind, and no layers.
    const Case cases[] = {
        {turn(1, "2") + "," + turn(2, "1"), 2},
        {R"({"script": {"Type": 1, )" + group, 3},
        {R"({"script": {"Type": 2, )" + group, 2},
        // Lengths are compared in whole seconds. So these two layers count as equally long, and the one that finishes
        // first ends the effect.
        {turn(1, "1.9") + "," + turn(2, "1.2"), 1.2f},
        {R"({"script": {"Action": "sing", "Duration": 1}})", 0},
        {R"({"script": {"Type": 1}}, 7, {"script": [], "file": 5})", 0},
        {"", 0},
    };
    int number = 0;
    for (const auto& [elements, end] : cases) {
        SCOPED_TRACE(elements);
        // A new name for each case keeps the cache from playing an instance of an earlier case.
        const std::string name = "fx" + std::to_string(number++);
        write(name, elements);
        endCount = 0;
        play(name);
        EXPECT_EQ(willEnd, end > 0);
        // Looks 0.1 s before and 0.1 s after the expected end, for example at 1.9 s and 2.1 s. An
        // endless effect is watched for 5 s, longer than any case lasts.
        seconds(end > 0 ? end - 0.1f : 5);
        EXPECT_EQ(endCount, 0);
        if (end == 0) continue;
        seconds(0.2f);
        EXPECT_EQ(endCount, 1);
        // An effect that has ended leaves its node, but the cache still holds it for the next
        // play.
        EXPECT_FALSE(cache.getComponent(name, 0)->getParent());
    }
}

TEST_F(EffectsTest, ExtremeNumbersInAFileDoNoHarm) {
    // The id is the smallest 64-bit number and doesn't fit an int. The three lengths of 1e9 s add
    // up to 3e9, more than a 32-bit int holds, 1e300 is beyond the range of a float, and the last
    // length is a string.
    std::string group = R"({"id": -9223372036854775808, "script": {"Type": 1, "Actions": [)";
    for (const char* length : {"1e9", "1e9", "1e9", "1e300", "\"nan\""}) {
        group += R"({"Action": "jumpby", "Jumps": 1e300, "Duration": )" + std::string(length) + "},";
    }
    // The empty action takes up the comma that the loop leaves at the end. The second layer has
    // the largest int as its id.
    write("fx", group + "{}]}}," + turn(2147483647, "1"));
    play("fx");
    EXPECT_TRUE(willEnd);
    seconds(2);
    // The layer of one second is over by now, but the long group still decides when the effect
    // ends.
    EXPECT_EQ(endCount, 0);
}

TEST_F(EffectsTest, LayersDoWhatTheirScriptSays) {
    struct Case {
        std::string action;
        // The defaults describe a layer that its script leaves unchanged, in the middle of the 100
        // x 100 effect.
        Point place{50, 50};
        float scale = 1, rotation = 0;
        int opacity = 255;
        bool visible = true;
    };
    // Points are fractions of the effect's size: "{0.2,0.3}" is {20,30} as a target, and {70,80}
    // when added to the middle. A layer starts at its Scale. If Scalex and scaley are 0, scaleby
    // multiplies by Value, 0.5 x 2 = 1; if they are absent, the result is 0.5 x 0.5 = 0.25 and
    // Value has no part in it. The jump's height doesn't show in its final place.
    const Case cases[] = {
        {R"("Action": 7, "Point": "{0.2,0.3}")", {20, 30}},
        {R"("Action": "hide")", {50, 50}, 1, 0, 255, false},
        {R"("Action": "scaleby", "Value": 2, "Scalex": 0, "scaley": 0, "Scale": 0.5)", {50, 50}, 1},
        {R"("Action": "scaleby", "Value": 2, "Scale": 0.5)", {50, 50}, 0.25f},
        {R"("Action": "scaleto", "Value": 2, "Scale": 0.5)", {50, 50}, 2},
        {R"("Action": "scaleto", "Value": 2, "Scalex": 3, "scaley": 3)", {50, 50}, 3},
        {R"("Action": "fadeout")", {50, 50}, 1, 0, 0},
        {R"("Action": "fadein", "Opacity": 0)", {50, 50}},
        {R"("Action": "rotateto", "Value": 90)", {50, 50}, 1, 90},
        {R"("Action": "moveby", "Point": "{0.2,0.3}")", {70, 80}},
        {R"("Action": "moveto", "Point": "{0.2,0.3}")", {20, 30}},
        {R"("Action": "jumpto", "Point": "{1,0}", "Height": 30)", {100, 0}},
    };
    int number = 0;
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.action);
        const std::string name = "fx" + std::to_string(number++);
        // The second layer keeps the effect running for 5 s. Without it the effect would end
        // together with the first layer, before the values are compared.
        write(name, R"({"id": 1, "script": {"Duration": 1, )" + expected.action + "}}," + turn(2, "5"));
        play(name);
        seconds(1.1f);
        const RZElement* shown = layer(1, name);
        EXPECT_NEAR(shown->getPositionX(), expected.place.x, 0.01f);
        EXPECT_NEAR(shown->getPositionY(), expected.place.y, 0.01f);
        EXPECT_FLOAT_EQ(shown->getScale(), expected.scale);
        EXPECT_FLOAT_EQ(shown->getRotation(), expected.rotation);
        EXPECT_EQ(shown->getOpacity(), expected.opacity);
        EXPECT_EQ(shown->isVisible(), expected.visible);
    }
}

TEST_F(EffectsTest, LayersCanWaveAndShake) {
    write("fx", R"({"id": 1, "script": {"Action": "waves", "Duration": 1}},
          {"id": 2, "script": {"Action": "shaky", "Duration": 1, "Times": 6}},)" +
                    turn(3, "2"));
    play("fx");
    const Point place{100, 100};
    // Tells how far the mesh moves the corner {100,100}. Without a mesh it returns 99, which
    // breaks both limits below, so a missing mesh can't pass for a small shift.
    const auto shift = [&](int number) {
        const engine::Mesh* mesh = layer(number)->getMesh();
        return mesh ? mesh->bent(place) - place : Point{99, 99};
    };
    frames(30);
    const Point wave = shift(1), shake = shift(2);
    frames(2);  // a wave takes three frames
    EXPECT_NE(shift(1), wave);
    EXPECT_NE(shift(2), shake);
    // A wave moves the point only up and down, by one point at most.
    for (const Point one : {wave, shift(1)}) {
        EXPECT_EQ(one.x, 0);
        EXPECT_LE(std::abs(one.y), 1);
    }
    // The shaking stays within 6 points on each axis, the number given as Times.
    for (const Point one : {shake, shift(2)}) {
        EXPECT_LE(std::abs(one.x), 6);
        EXPECT_LE(std::abs(one.y), 6);
    }
    // Now 68 frames have passed, so both actions of 60 frames are over and the mesh has to be
    // gone. The third layer keeps the effect alive for this check.
    seconds(0.6f);
    EXPECT_FALSE(layer(1)->getMesh());
}

TEST_F(EffectsTest, ALayerWithoutAScriptUsesThePreviousLayersScript) {
    // The first layer has no script before it that it could use. The second one is marked
    // invisible but shows while its script runs, at a scale of 3 x 0.5 = 1.5. The third takes its
    // script from a file of its own.
    write("fx", R"({"id": 1}, {"id": 2, "visible": 0, "position": "{0.25,0.5}", "scale": 3, "script": {"Scale": 0.5,
          "Action": "wait", "Duration": 1}}, {"id": 3, "element": "effect/turn.json"}, {"id": 4})");
    tables.files().write("effect/turn.json", R"({"Action": "rotateto", "Duration": 1, "Value": 90})");
    play("fx", {.loop = true});
    EXPECT_FALSE(willEnd);
    seconds(0.9f);
    EXPECT_FALSE(layer(1)->hasScript());
    EXPECT_TRUE(layer(2)->isVisible());
    EXPECT_EQ(layer(2)->getPosition(), (Point{25, 50}));
    EXPECT_FLOAT_EQ(layer(2)->getScale(), 1.5f);
    // After 0.9 s of 1 s the layer has turned by about 81 degrees.
    EXPECT_GT(layer(3)->getRotation(), 75);
    EXPECT_TRUE(layer(4)->hasScript());
    // The fourth layer has a script but doesn't turn with the third. So it uses the waiting script
    // of the second layer, not the one from the file.
    EXPECT_EQ(layer(4)->getRotation(), 0);
    // Layers that come earlier in the file are drawn in front of later ones.
    EXPECT_GT(layer(3)->getZOrder(), layer(4)->getZOrder());
    seconds(5);
    EXPECT_EQ(endCount, 0);
}

TEST_F(EffectsTest, NullInAFileMeansTheDefault) {
    const engine::SurfacePointer blank(paint(30, 20, [](int, int) { return engine::kWhite; }));
    IMG_SavePNG(blank.get(), tables.files().path("blank.png").c_str());
    // Drops the loaded textures, so that the picture is read from the file just written. The same
    // call at the end keeps it from later tests.
    engine::TextureCache::shared().removeAllTextures();
    // Written directly, because write() always gives the effect a size.
    tables.files().write("effect/fx.json", R"({"Rect": null, "Anchor": null, "Elements": [{"id": 1, "position": null,
        "anchor": null, "script": {"Action": 17.5, "Point": "{0.5,0}", "AnchorPoint": null, "Duration": 1}}]})");
    play("fx");
    seconds(0.5f);
    const RZComponent& shown = *cache.getComponent("fx", 0);
    EXPECT_EQ(shown.getContentSize(), (engine::Size{30, 20}));
    EXPECT_EQ(shown.getComponentAnchor(), (Point{0.5f, 0.5f}));
    EXPECT_EQ(layer(1)->getAnchorPoint(), (Point{0.5f, 0.5f}));
    // The layer starts in the middle of the 30 points, at 15, and has covered half of its way of
    // 15 points after half the time.
    EXPECT_NEAR(layer(1)->getPositionX(), 15 + 7.5f, 0.5f);
    EXPECT_EQ(layer(1)->getPositionY(), 10);
    engine::TextureCache::shared().removeAllTextures();
}

TEST_F(EffectsTest, AFileCanShowTheStage) {
    struct Case {
        const char* look;
        int opacity;
        engine::Color color = engine::kWhite;
        float scale = 1;
    };
    // A missing opacity counts as 0, not as opaque. An opacity of 356 keeps only its lowest byte,
    // 356 - 256 = 100. A color can be three numbers or a name.
    const Case cases[] = {{R"("Opacity": null, "Color": null, "Scale": null)", 0},
                          {R"("Opacity": 100, "Color": "{10,20,30}", "Scale": 0.5)", 100, {10, 20, 30}, 0.5f},
                          {R"("Opacity": 356, "Color": "ccBLUE")", 100, {0, 0, 255}}};
    for (const auto& [look, opacity, color, scale] : cases) {
        SCOPED_TRACE(look);
        tables.files().write("stage.json", "{" + std::string(look) + "}");
        const auto* stage = RZComponent::create("stage.json", 1);
        EXPECT_EQ(stage->getOpacity(), opacity);
        EXPECT_EQ(stage->getColor(), color);
        EXPECT_FLOAT_EQ(stage->getScale(), scale * getContentScale());
    }
}

TEST_F(EffectsTest, AnEffectLooksTheSameEachTimeItPlays) {
    tables.files().write("sparks.plist",
                         "<plist><dict><key>maxParticles</key><integer>9</integer><key>particleLifespan</key>"
                         "<real>0.3</real><key>duration</key><real>0.4</real></dict></plist>");
    write("fx", R"({"id": 1, "script": {"Type": 1, "Actions": [{"Action": "rotateby", "Duration": 1, "Value": 90},
          {"Action": "moveby", "Duration": 1, "Point": "{0.5,0}"}, {"Action": "remove"}]}},
          {"id": 2, "particle": "sparks.plist"})");
    // Each round plays the same instance again. The first one leaves the layer turned, moved and
    // removed, and the particles burnt out, so the later rounds pass only if all of this is set
    // back.
    for (int round = 0; round < 3; ++round) {
        play("fx");
        seconds(0.3f);
        // After 0.3 s of 1 s the layer has turned by 0.3 x 90 = 27 degrees, and the move hasn't
        // begun.
        EXPECT_NEAR(layer(1)->getRotation(), 27, 3);
        EXPECT_EQ(layer(1)->getPosition(), (Point{50, 50}));
        EXPECT_TRUE(layer(1)->isVisible());
        const auto* particles = dynamic_cast<engine::ParticleSystem*>(layer(2)->getChildren().front().get());
        EXPECT_GT(particles->getParticleCount(), 3);
        seconds(2);
        EXPECT_EQ(endCount, round + 1);
    }
}

TEST_F(EffectsTest, ASecondInstancePlaysWhileTheFirstOneIsBusy) {
    write("fx", turn(1, "1"));
    play("fx", {.tag = 5, .scale = 2});
    // The first instance is still playing, so the cache makes a second one under index 1.
    play("fx");
    // The references keep both instances alive after the cache has been cleared.
    const Ref<RZComponent> first(cache.getComponent("fx", 0)), second(cache.getComponent("fx", 1));
    ASSERT_TRUE(first && second);
    seconds(1.1f);
    EXPECT_EQ(endCount, 2);
    // An instance that plays for the second time keeps its first tag and scale.
    play("fx", {.tag = 6, .scale = 3});
    EXPECT_TRUE(first->getParent());
    EXPECT_FALSE(second->getParent());
    EXPECT_EQ(first->getTag(), 5);
    EXPECT_EQ(first->getScale(), 2);

    cache.clear();
    EXPECT_EQ(cache.getComponent("fx", 0), nullptr);
    seconds(1.1f);
    // Clearing the cache doesn't stop an effect that is on a node: it plays to its end and calls
    // back.
    EXPECT_EQ(endCount, 3);
}

TEST_F(EffectsTest, ARemovedEffectDoesntCallBack) {
    write("fx", turn(1, "1"));
    play("fx");
    // The node leaves the scene first, so the effect is removed while its node isn't on the stage.
    target->removeFromParent();
    target->removeAllChildren();
    scene().addChild(target.get());
    // This play passes no callback. A count above 0 would mean that the one from the interrupted
    // play had survived.
    cache.playEffect("fx", 1, target.get());
    seconds(1.1f);
    EXPECT_EQ(endCount, 0);
    EXPECT_EQ(target->getChildrenCount(), 0);
}

/// Adds frames of 10 x 10 points without a picture.
void addFrames(const std::string& folder, int count) {
    // The names start at 1, as in "fire/1.png".
    for (int i = 1; i <= count; ++i) {
        SpriteFrameCache::shared().addSpriteFrame(SpriteFrame::create(nullptr, {0, 0, 10, 10}),
                                                  folder + "/" + std::to_string(i) + ".png");
    }
}

TEST_F(EffectsTest, EffectsPlayWithTheValuesFromTheirTable) {
    tables.write("EffectInfo",
                 "FID ResName ResParam\n"
                 "1 fire 0;2;4;0.1\n"
                 "2 fire 0;1;4;0.1;0.5;2;0;{0.5,0}\n"
                 "3 fire 0;1;4;0.1;1;0;2;\n"
                 "4 gone 0;1;4;0.1\n"
                 "5 fire 0;1;4\n"
                 "6 fx 1;3;0;0.5\n"
                 "7 fx 1;0;1;1\n"
                 "8 - 2;2;0;0\n"
                 "9 fire 7;0;0;0\n");
    addFrames("fire", 4);
    write("fx", turn(1, "2"));
    tables.files().write("8.ccbi", "picture none.png\n 0 scale 1\n 2 scale 2\n");
    struct Case {
        const char* name;
        float end;  ///< seconds until the effect ends; 0: missing or endless, so the callback comes at once
        bool shows;
        Point place{50, 50};
        float width = 30;
    };
    // Four frames of 0.1 s last 0.4 s. The second effect plays them twice, 0.8 s, and its factor
    // 0.5 halves the width of 30 to 15. The third repeats 0 times, which means without end. The
    // sixth plays the 2 s of "fx" in 1 s. The others that show nothing lack a value, have an
    // unknown kind or have no row.
    const Case cases[] = {{"effect1", 0.4f, true},
                          {"effect2", 0.8f, true, {50, 100}, 15},
                          {"effect3", 0, true, {50, 0}},
                          {"effect5", 0, false},
                          {"effect6", 1, true, {50, 50}, 100},
                          {"effect7", 0, true, {50, 50}, 100},
                          {"effect8", 0.5f, true, {50, 50}, 0},
                          {"effect9", 0, false},
                          {"effect10", 0, false},
                          {"", 0, false}};
    for (const auto& [name, end, shows, place, width] : cases) {
        SCOPED_TRACE(name);
        target->removeAllChildren();
        endCount = 0;
        const auto count = [this] { ++endCount; };
        cache.playSkill(name, target.get(), 3, count, 9);
        // If there is no end to wait for, the callback runs inside playSkill, before the next
        // frame.
        EXPECT_EQ(endCount, end == 0);
        // Has to stop the test on a mismatch, because the checks below read the first child.
        ASSERT_EQ(target->getChildrenCount(), shows);
        if (shows) {
            EXPECT_EQ(target->getChildren().front()->getPosition(), place);
            EXPECT_EQ(target->getChildren().front()->getContentSize().width, width);
        }
        seconds(end > 0 ? end - 0.05f : 3);
        // Endless and missing effects have called back already, and no second call may follow in 3
        // s.
        EXPECT_EQ(endCount, end == 0);
        seconds(0.1f);
        EXPECT_EQ(endCount, 1);
    }
    // The frames of this effect are missing, and nobody has passed a callback.
    cache.playSkill("effect4", target.get());
}

TEST_F(EffectsTest, ANewEffectReplacesTheEffectWithTheSameTag) {
    tables.write("EffectInfo", "FID ResName ResParam\n1 fire 0;1;4;0.1\n");
    addFrames("fire", 4);
    cache.playSkill("effect1", target.get(), 0, {}, 7);
    // The reference keeps the old node alive. Otherwise the new one could get the same address,
    // and the comparison below would mean nothing.
    const Ref<Node> first = target->getChildren().front();
    cache.playSkill("effect1", target.get(), 0, {}, 7, true);
    ASSERT_EQ(target->getChildrenCount(), 1);
    EXPECT_NE(target->getChildren().front(), first);
    EXPECT_EQ(target->getChildren().front()->getRotation(), 180);
    // Without a tag, the new effect replaces nothing.
    target->addChild(Node::create());
    // The plain node that was just added has no tag either. It has to stay, so there are three
    // children: the two effects and this node.
    cache.playSkill("effect1", target.get(), 0, {}, Node::kNoTag);
    EXPECT_EQ(target->getChildrenCount(), 3);
}

TEST_F(EffectsTest, TheFramesOfAFolderPlayAsAnEffect) {
    addFrames("fire", 4);
    const FolderFrames frames{.folder = "fire", .last = 4, .delay = 0.1f};
    EXPECT_FALSE(cache.playFrames({.folder = "gone"}, target.get()));
    // Returns true because the frames end: 4 x 0.1 s, played twice, is 0.8 s.
    EXPECT_TRUE(cache.playFrames(
        frames, target.get(), 0, [this] { ++endCount; }, 2));
    // With 0 repeats the frames show but never end, so the result is false, as for a missing
    // folder. This is the one child that is left after 0.9 s.
    EXPECT_FALSE(cache.playFrames(frames, target.get(), 0, {}, 0));
    seconds(0.9f);
    EXPECT_EQ(endCount, 1);
    EXPECT_EQ(target->getChildrenCount(), 1);
}

}  // namespace
