#include "HostEntries.h"
#include "Login/RZGamePassportInfo.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "Views/start/StartLayer.h"
#include "tests/support/LogLines.h"
#include "tests/support/StageTest.h"

#include <thread>

namespace {

/// Looks at the player to its last breath.
class Page : public engine::Layer {
public:
    static Page* create(std::string& seen) {
        auto* page = engine::createObject<Page>();
        page->seen = &seen;
        return page;
    }
    ~Page() override { *seen += RZ::RZUserData::sharedInstance()->getRoleData() ? "player " : "nobody "; }

    std::string* seen = nullptr;
};

class RefreshTest : public StageTest {};

TEST_F(RefreshTest, LeavesThePlayerBehindOnceHisPagesAreGone) {
    const LogLines log;
    RZ::setGamePassportInfo(RZ::RZGamePassportInfo({}, {}, ""));
    RZ::RZUserData::sharedInstance()->setRoleData(RZRoleUserData::create().get());
    std::string seen;
    for (int i = 0; i < 3; ++i) {
        engine::Scene* scene = engine::Scene::create();
        scene->addChild(Page::create(seen));
        director.pushScene(scene);
        director.mainLoop(0);
    }

    for (int time = 1; time <= 2; ++time) {
        std::thread host([] { Java_com_tamberly_platform_PlatFormHelper_appRefresh(nullptr, nullptr); });
        host.join();
        for (int frame = 0; frame < 4; ++frame) director.mainLoop(0);
        EXPECT_EQ(seen, "player player player ");
        EXPECT_EQ(director.sceneCount(), 1);
        ASSERT_FALSE(scene().getChildren().empty());
        EXPECT_TRUE(dynamic_cast<StartLayer*>(scene().getChildren().front().get()));
        EXPECT_FALSE(RZ::getGamePassportInfo());
        EXPECT_FALSE(RZ::RZUserData::sharedInstance()->getRoleData());
    }
}

}  // namespace
