#include "Utils/RZAction.h"

#include "engine/actions/Composed.h"
#include "engine/actions/Moves.h"
#include "engine/drawing/Sprite.h"
#include "tests/support/StageTest.h"

using namespace engine;

namespace {

class RZActionTest : public StageTest {
protected:
    Sprite* add() {
        auto* sprite = Sprite::create();
        scene().addChild(sprite);
        return sprite;
    }
    void pass(float seconds) { director.mainLoop(seconds); }
};

}  // namespace

TEST_F(RZActionTest, RemovedNodesKeepTheirOtherActions) {
    const Ref<Sprite> node = add();
    node->runAction(RepeatForever::create(MoveBy::create(1, {10, 0})))->setTag(1);
    node->runAction(Sequence::create(FadeOut::create(0.5f), RZRemove::create()));
    pass(0);
    pass(1);
    EXPECT_EQ(node->getParent(), nullptr);
    EXPECT_TRUE(node->getActionByTag(1));
}

TEST_F(RZActionTest, ChildrenOfAFadingNodeDisappearShortlyBeforeIt) {
    Sprite* node = add();
    auto* child = Node::create();
    node->addChild(child);
    node->runAction(RZFadeOutRemove::create(1));
    pass(0);
    pass(0.68f);
    EXPECT_EQ(node->getOpacity(), 81);
    EXPECT_TRUE(child->isVisible());
    pass(0.01f);
    EXPECT_EQ(node->getOpacity(), 79);
    EXPECT_FALSE(child->isVisible());
}

TEST_F(RZActionTest, NodesLowerOnTheScreenAreDrawnInFront) {
    Sprite* node = add();
    for (const auto& [y, z] : {std::pair{100.7f, 799}, {950.0f, -50}}) {
        node->setPositionY(y);
        node->runAction(RZZorder::create());
        pass(0);
        EXPECT_EQ(node->getZOrder(), z);
    }
    node->runAction(RZZorderTo::create(7));
    pass(0);
    EXPECT_EQ(node->getZOrder(), 7);
}
