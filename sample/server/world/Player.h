#pragma once

#include "sample/server/world/Card.h"
#include "sample/server/world/Clock.h"
#include "sample/server/world/Journey.h"
#include "sample/server/world/Letter.h"
#include "sample/server/world/Mission.h"
#include "sample/server/world/Rival.h"
#include "sample/server/world/Team.h"
#include "sample/server/world/Things.h"

#include <algorithm>
#include <array>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace practice {

class Session;
struct Battle;

/// What the server keeps of somebody who plays, in the order of the screens that show it.
struct Player {
    std::string guid;
    std::string name;
    Session* session = nullptr;  ///< while the player is in the game
    int vip = 0;
    int recharged = 0;  ///< in yuan
    std::optional<Clock::time_point> bonusEnd;  ///< of what comes on top of a recharge today, once he has seen it
    int stamina = 120;
    int energy = 12;
    // From when on the next point of each comes back.
    Clock::time_point staminaSince = Clock::now();
    Clock::time_point energySince = Clock::now();
    std::vector<int> functions;  ///< what is open to the player, by the ids of its buttons

    std::vector<Stack> bag;
    std::vector<Stored> warehouse;
    long day = 0;  ///< up to which what counts by the day has begun anew
    std::map<int, int> boughtToday;  ///< how often, by article
    std::vector<Bargain> bargains;
    int freeBargainRounds = 3;

    std::vector<Card> cards;
    std::set<int> seenCards;
    Reincarnation reincarnation;
    std::vector<int> formations;
    std::vector<Team> teams;
    std::string defaultTeam;
    Team& mainTeam() { return *std::ranges::find(teams, defaultTeam, &Team::guid); }
    const Team& mainTeam() const { return *std::ranges::find(teams, defaultTeam, &Team::guid); }

    std::vector<Mission> missions;
    std::set<int> lessons;  ///< missions of that kind that he has had, whatever became of them
    std::vector<Letter> letters;

    FirstPage firstPage = FirstPage::Home;
    std::vector<Area> areas;
    bool isOnEventMap = false;
    std::optional<Journey> journey;  ///< while he is on a map
    Errand loot;
    Errand patrol;
    /// A team is out without the player, looting or on patrol.
    bool isOnErrand(const Team& team) const {
        enum { Looting = 2, Patroling };
        return (team.number == Looting && secondsUntil(loot.end) > 0) ||
               (team.number == Patroling && secondsUntil(patrol.end) > 0);
    }
    /// The same, or with him on a map.
    bool isAway(const Team& team) const { return (journey && team.guid == defaultTeam) || isOnErrand(team); }
    /// A card is out with one of them.
    bool isAway(const std::string& card) const {
        return std::ranges::any_of(teams, [&](const Team& team) { return team.contains(card) && isAway(team); });
    }
    Clock::time_point nextSweep{};

    std::shared_ptr<Battle> battle;                    ///< the one that the player is in; null for none
    std::deque<std::shared_ptr<Battle>> laterBattles;  ///< those on his road that wait behind it
    std::vector<std::string> captures;                 ///< the enemies in it that may be caught
    std::shared_ptr<const Offer> offer;
    int winsInRow = 0;  ///< against other players
    Season season;
    int patrols = 5;               ///< rivals whom he can still meet today
    bool isAtBoss = false;         ///< watches the others fight it
    Clock::time_point bossRest{};  ///< when he can fight it again
    bool isStrongAtBoss = false;   ///< has paid for it, and not fought since

    int loginDays = 1, daysInRow = 1;
    std::set<int> takenLoginAwards;
    int turnableCards = 0;  ///< of those that are laid out for days in a row
    std::set<int> takenLevelAwards;
    int onlineAward = 1;  ///< the next one
    Clock::time_point onlineAwardDue{};
    /// At the greedy one, that are left today: free ones, for gold, for alliance coins.
    std::array<int, 3> strikes{3, 9, 9};
    bool hasEaten = false;   ///< today's meal
    bool hasShared = false;  ///< the game, with friends

    int invited = 0;  ///< players who came with his code
    std::set<int> takenInvitationAwards;
    bool wasInvited = false;  ///< has entered somebody's code
    std::set<std::string> usedCodes;

    /// One that this player has never had.
    std::string newGuid(const std::string& what) { return what + "-" + std::to_string(++lastGuid); }
    int lastGuid = 0;

    /// The stack of an item; a new one when there is none. It may be empty.
    Stack& stack(int id) {
        for (Stack& each : bag) {
            if (each.id == id) return each;
        }
        return bag.emplace_back(newGuid("item"), id, 0);
    }
    Card& mainCard() {
        for (Card& each : cards) {
            if (each.isMain) return each;
        }
        return cards.front();
    }
};

}  // namespace practice
