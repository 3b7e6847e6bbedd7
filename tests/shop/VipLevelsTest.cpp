/*
 * Checks on the page of VIP levels that the text of a level stays within its own space. It finds a
 * level by its last line, then measures that line against the lower edge and the first line
 * against the badge.
 */
#include "Views/shop/Openers.h"
#include "tests/support/Nodes.h"
#include "tests/support/PlayerTest.h"

namespace {

class VipLevels : public PlayerTest {};

TEST_F(VipLevels, HaveRoomForAFewLinesAndForMany) {
    open(LoadingVipShowData::create());
    const auto& page = *engine::Director::shared().getRunningScene();
    for (const std::string lastLine : {"守门人会对你点头。", "请勿敲门。"}) {
        const auto isLast = [&](const engine::Label& label) { return label.getString() == lastLine; };
        const auto* last = findNode<engine::Label>(page, isLast);
        ASSERT_TRUE(last) << lastLine;
        EXPECT_GE(last->getBoundingBox().minY(), 0) << lastLine << " runs into the next level";

        const auto& parts = last->getParent()->getChildren();
        const auto isLine = [](const auto& part) { return dynamic_cast<const engine::Label*>(part.get()) != nullptr; };
        const auto first = std::ranges::find_if(parts, isLine);
        // Relies on the badge being added right before the first label. Heights grow upwards, so
        // the line's top must not be above the badge's bottom.
        const auto badge = std::prev(first);
        EXPECT_LE((*first)->getBoundingBox().maxY(), (*badge)->getBoundingBox().minY())
            << "the first line above " << lastLine << " runs into the badge";
    }
}

}  // namespace
