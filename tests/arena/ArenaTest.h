#pragma once

#include "UserData/RZPVPRivalUserData.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Time.h"
#include "Views/arena/Openers.h"
#include "sample/server/answers/Session.h"
#include "tests/support/PlayerTest.h"

/// A test with a player who has played for a while, and with functions that create rivals for him.
class ArenaTest : public PlayerTest {
protected:
    using PlayerTest::PlayerTest;

    /// Resets the world boss: its last visit is over, and the player can take his reward for that visit.
    static void resetBoss() {
        server().act("player", [](practice::Session& to) {
            to.world.boss = {};
            to.world.lastBoss = practice::formerVisit(to.world.rivals, to.player());
        });
    }

    /// The player's fight on the server, or null.
    static std::shared_ptr<practice::Battle> battle() {
        std::shared_ptr<practice::Battle> found;
        onServer([&](const practice::Player& player) { found = player.battle; });
        return found;
    }

    static engine::Ref<RZRivalUserData> rival(const std::string& name, int cards = 5) {
        constexpr int kKinds[] = {12011070, 12011001, 12011017, 12011021, 12011055};
        const auto made = RZRivalUserData::create();
        made->name = made->guid = name;
        made->level = 31;
        made->combatPower = 12480;
        made->rank = 3;
        made->cardData = RZCardUserData::createFromRow(kKinds[0]);
        for (int i = 0; i < cards; ++i) made->cardUserDatas.push_back(RZCardUserData::createFromRow(kKinds[i]));
        return made;
    }
    static engine::Ref<RZPVPRivalUserData> offer(int type, int count) {
        const auto made = RZPVPRivalUserData::create();
        made->PVPType = type;
        made->deadline = deadlineMillis(60);
        for (int i = 0; i < count; ++i) made->rivalDatas.push_back(rival("rival-" + std::to_string(i + 1)));
        return made;
    }
};
