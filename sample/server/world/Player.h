#pragma once

#include <algorithm>
#include <array>
#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace practice {

class Session;
struct Battle;

/// Items that rules name. Money is an item as well: what a player has of it lies in the bag.
namespace item {
constexpr int coin = 30014401, allianceCoin = 30017001, trainingPill = 30016001;
}

enum class Kind { Card = 1, Item = 2 };

/// So many of a card or an item: a reward, an attachment, goods.
struct Ware {
    Kind kind = Kind::Item;
    int id = 0;
    int count = 1;
};

struct Skill {
    std::string guid;
    int id = 0;
    int level = 1;
    int exp = 0;
    int expMax = 0;
    int probability = 30;
};

/// Health, strength, defence, intelligence and agility, in this order.
using Values = std::array<int, 5>;

/// A place beside a card for another one that serves it.
struct ServantPlace {
    int level = 0;  ///< 0 while it is closed
    std::string servant;
    Values gains{};  ///< what the card has of its servant
};

/// What a training would change.
struct Training {
    Values change{};
    int potential = 0;  ///< what would be left
};

/// The values follow from the level, the trainings and the servants; `grow` keeps them right.
struct Card {
    std::string guid;
    int id = 0;
    bool isMain = false;
    int level = 1;
    int exp = 0;
    int expMax = 0;
    int hp = 0;
    int hpMax = 0;
    int attack = 0;
    int defense = 0;
    int intelligence = 0;
    int agile = 0;
    int combatPower = 0;
    std::optional<Skill> skill;
    std::map<int, int> gems;           ///< how many by item
    int potential = 0;                 ///< what trainings can still bring out
    Values trained{};                  ///< what they have brought
    std::optional<Training> training;  ///< waits for the player to keep or to drop it
    std::array<ServantPlace, 6> servants;
    std::string master;  ///< whom it serves

    bool isServed() const {
        return std::ranges::any_of(servants, [](const ServantPlace& place) { return !place.servant.empty(); });
    }
};

/// Cards go one by one, and others come for them.
struct Reincarnation {
    int steps = 0;  ///< so far; 0 when none is under way
    int freeSteps = 1;
    std::vector<std::string> cards;
    std::vector<std::string> used;
};

struct Stack {
    std::string guid;
    int id = 0;  ///< of the item
    int count = 0;
};

/// What waits in the warehouse until it is taken.
struct Stored {
    std::string guid;
    Ware ware;
    std::optional<int> secondsLeft;
};

/// Guids of cards by place, empty where nobody stands.
using Places = std::array<std::string, 5>;

struct Team {
    std::string guid;
    int number = 1;
    int formation = 0;
    Places cards;
    Places substitutes;
};

enum class MissionStatus { Accepted = 1, Finished, Failed };

struct Mission {
    std::string guid;
    int id = 0;
    MissionStatus status = MissionStatus::Accepted;
    int wanted = 1;
    int reached = 0;
    std::string toldStories;  ///< ids, each with a comma behind it
    int age = 0;              ///< seconds since it was accepted
    bool isRead = false;
};

/// Another player, to fight against.
struct Rival {
    std::string id;
    std::string name;
    int card = 0;  ///< the first of his team, and his picture
    int level = 1;
    int score = 0;  ///< in the arena
};

/// Rivals among whom the player may choose, and what comes of a fight against one. He may fight on as long as there is
/// no other offer.
struct Offer {
    int kind = 0;  ///< tells the game how to present it
    std::vector<Rival> rivals;
    std::function<void(Session&, const Rival&, bool isWon)> settle = {};
};

/// The player's way up in the arena.
struct Season {
    std::vector<Rival> ranking;  ///< the best comes first; he is in it himself
    int challenges = 10;
    int score = 0;
    std::chrono::steady_clock::time_point end{};
    std::set<int> takenAwards;
};

enum class Tab { Letters = 1, Gifts, Fights };

struct Letter {
    std::string guid;
    Tab tab = Tab::Letters;
    int tip = 0;  ///< the text's number, when it has one
    std::string text;
    Ware ware;
    bool isRead = false;
    std::optional<int> secondsLeft;
    std::optional<Rival> avenger;  ///< won a fight and may be called out for it; then this is its report
};

/// An area that the player has reached.
struct Area {
    int id = 0;
    int openStage = 1;
    bool isCleared = false;
};

using Clock = std::chrono::steady_clock;
inline int secondsUntil(Clock::time_point moment) {
    return std::max(0, static_cast<int>(std::chrono::ceil<std::chrono::seconds>(moment - Clock::now()).count()));
}

/// A team is out by itself, for a number of steps of three hours; 0 while it is at home.
struct Errand {
    int steps = 0;
    Clock::time_point end{};
};

/// The player's way over the map of a stage. Points of the road have the numbers that the game gives them.
struct Journey {
    int stage = 0;
    int location = 0;
    int before = 0;                         ///< where he came from
    int goal = 0;                           ///< of the walk under way
    std::map<int, std::vector<int>> roads;  ///< where each point leads; empty until the game has told
    std::map<int, int> waiting;             ///< who or what waits where, by ZoneMapMonstersInfo
    int story = 0;                          ///< that is told at the goal
    std::set<int> toldStories;
    int woodenBoxes = 0;
    int goldenBoxes = 0;
};

/// Goods of the black market, which change with every visit.
struct Bargain {
    int id = 0;
    Ware ware;
    int price = 0;  ///< in alliance coins
    int left = 1;
};

struct Player {
    std::string guid;
    std::string name;
    Session* session = nullptr;  ///< while the player is in the game

    int vip = 0;
    int recharged = 0;  ///< in yuan
    int stamina = 120;
    int energy = 12;

    std::vector<Card> cards;
    std::vector<Stack> bag;
    std::vector<Stored> warehouse;
    std::vector<int> formations;
    std::vector<Team> teams;
    std::string defaultTeam;
    Reincarnation reincarnation;
    std::vector<Mission> missions;
    std::vector<Letter> letters;
    std::vector<int> functions;  ///< what is open to the player, by the ids of its buttons
    std::vector<Area> areas;
    bool isOnEventMap = false;
    std::optional<Journey> journey;  ///< while he is on a map

    Errand loot;
    Errand patrol;
    Clock::time_point nextSweep{};

    int loginDays = 1;
    std::set<int> takenLoginAwards;
    std::set<int> takenLevelAwards;
    int onlineAward = 1;  ///< the next one
    std::chrono::steady_clock::time_point onlineAwardDue{};
    int invited = 0;  ///< players who came with his code
    std::set<int> takenInvitationAwards;
    bool wasInvited = false;  ///< has entered somebody's code
    std::set<std::string> usedCodes;
    bool hasEaten = false;  ///< today's meal
    std::array<int, 3> strikes{3, 10,
                               10};  ///< at the greedy one that are left today: free ones, for gold, for alliance coins
    bool hasShared = false;          ///< the game, with friends
    int turnableCards = 0;           ///< of those that are laid out for days in a row
    std::set<int> seenCards;
    std::map<int, int> boughtToday;  ///< how often, by article
    std::vector<Bargain> bargains;
    int freeBargainRounds = 3;
    std::shared_ptr<const Offer> offer;
    Season season;
    int patrols = 5;                    ///< rivals whom he can still meet today
    bool isAtBoss = false;              ///< watches the others fight it
    Clock::time_point bossRest{};       ///< when he can fight it again
    std::shared_ptr<Battle> battle;     ///< the one that the player is in; null for none
    std::vector<std::string> captures;  ///< the enemies in it that may be caught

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
