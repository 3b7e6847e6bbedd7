#include "UserData/Announcements.h"
#include "UserData/Awards.h"
#include "Views/home/Openers.h"
#include "engine/files/Files.h"
#include "tests/forge/InTheForge.h"

namespace {

using ForgeRoad = InTheForge;

TEST_F(ForgeRoad, LeadsFromTheHubAndBack) {
    // What the hub greets the player with.
    RZ::awards().isShowContinueLoginAward = false;
    RZ::announcements().isReadAnnounce = true;
    open(LoadingMainData::create());
    EXPECT_NO_THROW(play(engine::Files::shared().read("tests/forge/road.txt").value()));
}

}  // namespace
