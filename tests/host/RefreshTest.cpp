/*
 * Checks the two ways of starting the game over: the refresh asked for by the host, and
 * startOver() after a lost connection. Each case builds a stack of pages above an empty scene,
 * with a logged-in player and paused music, and then leaves. The pages write down in their
 * destructors whether the player's data are still there, which gives the order of the clean-up.
 * Afterwards one scene is left, and both passport and player are gone.
 */
#include "HostEntries.h"
#include "Login/RZGamePassportInfo.h"
#include "RZApplication.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "Utils/RZDirector.h"
#include "Utils/Sounds.h"
#include "Views/start/StartLayer.h"
#include "Views/start/StartOver.h"
#include "tests/support/LogLines.h"
#include "tests/support/StageTest.h"

#include <functional>
#include <thread>

namespace {

/// Notes in its destructor whether the player's data still exist at that moment.
class Page : public engine::Layer {
public:
    static Page* create(std::string& seen) {
        auto* page = engine::createObject<Page>();
        page->seen = &seen;
        return page;
    }
    ~Page() override { *seen += RZ::RZUserData::sharedInstance()->getRoleData() ? "player " : "nobody "; }

    // Belongs to the test and must outlive the page, whose destructor writes to it.
    std::string* seen = nullptr;
};

class RefreshTest : public StageTest {};

TEST_F(RefreshTest, ARestartDeletesThePagesBeforeThePlayersData) {
    const LogLines log;
    std::string seen;
    // Looks for updates before it opens the start screen.
    const std::function<void()> refresh = [] {
        // The host calls from a thread of its own. Joining it ensures that the call is over before
        // the frames below run.
        std::thread host([] { Java_com_tamberly_platform_PlatFormHelper_appRefresh(nullptr, nullptr); });
        host.join();
    };
    // Restarts the game as it does after a lost connection.
    const std::function<void()> restartAfterLoss = [&] {
        startOver([&] {
            // Written when the new scene is asked for, so "start" after the pages' words shows
            // that they were deleted first.
            seen += "start ";
            return StartLayer::scene();
        });
    };
    const struct {
        std::function<void()> leave;
        int pages;
        const char* seen;
        bool looksForUpdates;
    } cases[] = {{refresh, 3, "player player player ", true},
                 {refresh, 0, "", true},
                 {restartAfterLoss, 3, "player player player start ", false},
                 {restartAfterLoss, 0, "start ", false}};
    for (const auto& [leave, pages, expected, looksForUpdates] : cases) {
        SCOPED_TRACE(expected);
        seen.clear();
        director.replaceScene(engine::Scene::create());
        director.mainLoop(0);
        // Passport and role are set anew, since the case before has cleared them and the checks at
        // the end would otherwise prove nothing.
        RZ::setGamePassportInfo(RZ::RZGamePassportInfo({}, {}, ""));
        RZ::RZUserData::sharedInstance()->setRoleData(RZRoleUserData::create().get());
        for (int i = 0; i < pages; ++i) {
            engine::Scene* scene = engine::Scene::create();
            scene->addChild(Page::create(seen));
            // The pages below the top one aren't running, but have to be deleted as well.
            director.pushScene(scene);
            director.mainLoop(0);
        }
        playMusic("audio/hero.mp3");
        // A pause left from the old game must not keep the start screen from setting its own
        // music.
        pauseMusic();
        leave();
        for (int frame = 0; frame < 4; ++frame) director.mainLoop(0);
        EXPECT_EQ(seen, expected);
        EXPECT_EQ(director.sceneCount(), 1);
        ASSERT_FALSE(scene().getChildren().empty());
        EXPECT_EQ(RZApplication::isUpdating(), looksForUpdates);
        if (!looksForUpdates) {
            EXPECT_TRUE(dynamic_cast<StartLayer*>(scene().getChildren().front().get()));
            EXPECT_EQ(RZDirector::sharedDirector()->getBackgroundMusic(), "audio/scene_bgm.mp3");
        }
        EXPECT_FALSE(RZ::getGamePassportInfo());
        EXPECT_FALSE(RZ::RZUserData::sharedInstance()->getRoleData());
    }
}

}  // namespace
