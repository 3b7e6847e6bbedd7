/*
 * Feeds a `UnitLoader` the zone, role and queue messages and checks that it finishes only if the
 * role has a guid.
 */
#include "Views/start/LoadingNoneData.h"

#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/LoadGameRoleDataResponse.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Socket/SocketHub.h"
#include "Views/framework/UnitLoader.h"
#include "tests/support/Hear.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

TEST(LoadingNoneData, NeedsARoleAndNoPlaces) {
    const LogLines log;
    for (const bool hasRole : {true, false}) {
        const engine::Ref<LoadingData> opener = LoadingNoneData::create();
        const auto loader = engine::Ref<UnitLoader>::adopt(new UnitLoader(opener.get()));
        // Each message is heard first and then processed by the loader, with a step in between.
        const auto receive = [&](auto message) {
            hear(message);
            loader->step();
            loader->process(&message);
        };
        receive(RZ::LoadGameZoneDataResponse());
        RZ::LoadGameRoleDataResponse role;
        if (hasRole) role.guid = "role";
        receive(role);
        receive(RZ::LoadGameQueueDataResponse());
        // Both passes get the same three messages, and only the guid differs.
        EXPECT_EQ(loader->step(), hasRole);
        // The user data is shared, so the second pass would otherwise still find the role of the
        // first.
        RZ::RZUserData::clearSharedInstance();
    }
    RZ::stopConnectToServer();
}
