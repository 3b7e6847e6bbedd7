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

/// All that the server knows of a player, grouped by the screens that show it.
struct Player {
    std::string guid;
    std::string name;
    Session* session = nullptr;  ///< null while the player isn't in the game
    int vip = 0;
    int recharged = 0;                          ///< what he has paid so far, in yuan
    std::optional<Clock::time_point> bonusEnd;  ///< end of today's bonus on a recharge; set once he has seen the bonus
    int stamina = 120;
    int energy = 12;
    // When the next point of stamina and of energy began to come back.
    Clock::time_point staminaSince = Clock::now();
    Clock::time_point energySince = Clock::now();
    std::vector<int> functions;  ///< ids of the functions that are open to the player

    std::vector<Stack> bag;
    std::vector<Stored> warehouse;
    long day = 0;                    ///< day for which the daily counts were last reset
    std::map<int, int> boughtToday;  ///< purchases by article id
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
    std::set<int> lessons;  ///< ids of the lessons that he has had, whether he has finished them or not
    std::vector<Letter> letters;

    FirstPage firstPage = FirstPage::Home;
    std::vector<Area> areas;
    bool isOnEventMap = false;
    std::optional<Journey> journey;  ///< the stage that he has begun; he may leave its map and come back
    Errand loot;
    Errand patrol;
    /// Whether the team is looting or on patrol, without the player.
    bool isOnErrand(const Team& team) const {
        enum { Looting = 2, Patroling };
        return (team.number == Looting && !hasPassed(loot.end)) || (team.number == Patroling && !hasPassed(patrol.end));
    }
    /// Whether the team is looting, on patrol, or on the stage that the player has begun.
    bool isAway(const Team& team) const { return (journey && team.guid == defaultTeam) || isOnErrand(team); }
    /// Whether the card is in a team that is away.
    bool isAway(const std::string& card) const {
        return std::ranges::any_of(teams, [&](const Team& team) { return team.contains(card) && isAway(team); });
    }
    Clock::time_point nextSweep{};

    std::shared_ptr<Battle> battle;                    ///< the battle that the player is in; null for none
    std::deque<std::shared_ptr<Battle>> laterBattles;  ///< battles on his road that wait until `battle` has ended
    std::vector<std::string> captures;                 ///< guids of the beaten enemies that he may capture
    std::shared_ptr<Offer> offer;                      ///< the latest one
    /// The latest one on a map if `offer` was made elsewhere, and the other way round: both are still valid.
    std::shared_ptr<Offer> otherOffer;
    int winsInRow = 0;  ///< won fights against other players since the last lost one
    Season season;
    int patrols = 5;               ///< rivals whom he can still meet today
    bool isAtBoss = false;         ///< he has opened the world boss's page since his login
    Clock::time_point bossRest{};  ///< until when he rests after a fight against the world boss
    bool isStrongAtBoss = false;   ///< he has paid for a stronger fight against the world boss, and not fought it yet

    int loginDays = 1, daysInRow = 1;
    std::set<int> takenLoginAwards;
    int turnableCards = 0;  ///< cards that he may turn over for logging in several days in a row
    std::set<int> takenLevelAwards;
    int onlineAward = 1;  ///< id of the next award for staying in the game
    Clock::time_point onlineAwardDue{};
    /// Strikes at the greedy creature that are left today: free ones, for gold, for alliance coins.
    std::array<int, 3> strikes{3, 9, 9};
    bool hasEaten = false;   ///< has had today's meal
    bool hasShared = false;  ///< has shared the game with friends

    int invited = 0;  ///< players who came with his code
    std::set<int> takenInvitationAwards;
    bool wasInvited = false;  ///< has entered another player's code
    std::set<std::string> usedCodes;

    /// A new guid, such as "card-7", that nothing else of this player has ever had.
    std::string newGuid(const std::string& what) { return what + "-" + std::to_string(++lastGuid); }
    int lastGuid = 0;

    /// The stack of an item. Adds an empty one when there is none.
    Stack& stack(int id) {
        for (Stack& each : bag) {
            if (each.id == id) return each;
        }
        return bag.emplace_back(newGuid("item"), id, 0);
    }
    /// Null if the player doesn't have the card.
    Card* findCard(const std::string& guid) {
        const auto found = std::ranges::find(cards, guid, &Card::guid);
        return found == cards.end() ? nullptr : &*found;
    }
    Card& mainCard() {
        for (Card& each : cards) {
            if (each.isMain) return each;
        }
        return cards.front();
    }
};

}  // namespace practice
