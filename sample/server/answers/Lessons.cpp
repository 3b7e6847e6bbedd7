#include "sample/server/answers/Lessons.h"

#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/world/Cards.h"

#include <algorithm>
#include <set>

namespace practice {

namespace {

bool has(Session& to, int item, int count = 1) {
    return to.player().stack(item).count >= count;
}

/// The cards that a lesson can use up: those that are neither in the main team nor needed for one of its free places.
/// With `isMaster`, only drill masters are returned, otherwise only other cards.
std::vector<Card> spareCards(Session& to, bool isMaster = false) {
    const Team& team = to.player().mainTeam();
    std::vector<Card> spare;
    std::ranges::copy_if(to.player().cards, std::back_inserter(spare), [&](const Card& card) {
        return !card.isMain && card.servedCard.empty() && !team.contains(card.guid) &&
               isDrillMaster(to.world.tables, card.id) == isMaster;
    });
    if (isMaster) return spare;

    std::set<int> heroes;
    for (const Card& card : to.player().cards) {
        if (std::ranges::count(team.cards, card.guid) > 0) heroes.insert(heroOf(to.world.tables, card.id));
    }
    const std::size_t places = to.world.tables.number("FormationInfo", team.formation, "MaxUnitCount");
    std::erase_if(spare, [&](const Card& card) {
        return heroes.size() < places && heroes.insert(heroOf(to.world.tables, card.id)).second;
    });
    return spare;
}

bool canPay(Session& to) {
    constexpr int kPrice = 1000;
    return has(to, item::coin, kPrice);
}

bool needsSoup(Session& to) {
    constexpr int kSoup = 30013101;
    const Team& team = to.player().mainTeam();
    return has(to, kSoup) && std::ranges::any_of(to.player().cards, [&](const Card& card) {
               return card.hp > 0 && card.hp < card.hpMax * 2 / 3 && std::ranges::count(team.cards, card.guid) > 0;
           });
}

bool meetsBoss(Session& to) {
    return to.world.tables.number("ZoneMapInfo", to.player().journey->stage, "EliteCheckpoint") == 1;
}

bool canCatch(Session& to) {
    constexpr int kNet = 30012201;
    return has(to, kNet) && roomForCards(to) >= std::ssize(to.player().captures);
}

/// Whether the second place has a fighter and a substitute, whom the lesson about swapping needs. Arranging a team
/// automatically puts its only substitute there.
bool hasSubstitute(Session& to) {
    constexpr int kPlace = 1;
    const Team& team = to.player().mainTeam();
    return !team.cards[kPlace].empty() && !team.substitutes[kPlace].empty();
}

/// Whether the player can do the lesson about feeding a card. His hero can't be fed, so there must be two other
/// fighters: one is fed, the other is used up.
bool canFeed(Session& to) {
    const auto isFighter = [&](const Card& card) {
        return to.world.tables.number("CardPropInfo", card.id, "CardUsage") == 1;
    };
    return canPay(to) && !spareCards(to).empty() && std::ranges::count_if(to.player().cards, isFighter) >= 2;
}

bool canTeachSkill(Session& to) {
    return canPay(to) && !spareCards(to, true).empty();
}

bool canSetGems(Session& to) {
    constexpr int kRedGem = 30011101;
    return has(to, kRedGem);
}

/// Whether the player can do the lesson about reincarnation. It is about the first step, which is free and needs cards
/// of three different heroes.
bool canReincarnate(Session& to) {
    std::set<int> kinds;
    for (const Card& each : spareCards(to)) kinds.insert(heroOf(to.world.tables, each.id));
    return to.player().reincarnation.freeSteps > 0 && kinds.size() >= 3;
}

struct Lesson {
    int mission;
    Moment moment;
    bool (*fits)(Session& to);
};
/// The first suitable lesson is begun. The lessons about feeding, skills and gems must stay in this sequence, since
/// each gives the player what the next one needs. Those that begin with a cleared stage are done in the forge.
constexpr Lesson kLessons[] = {
    {60060001, Moment::HasFought, needsSoup},   {60060002, Moment::SetsOut, meetsBoss},
    {60060003, Moment::CanCapture, canCatch},   {60060004, Moment::SetsOut, hasSubstitute},
    {60060012, Moment::HasCleared, canFeed},    {60060013, Moment::HasCleared, canTeachSkill},
    {60060014, Moment::HasCleared, canSetGems}, {60060006, Moment::HasCleared, canReincarnate},
};

}  // namespace

void offerLesson(Session& to, Moment moment) {
    const std::set<int>& had = to.player().lessons;
    const auto isUnderWay = [&](const Lesson& lesson) {
        return lesson.moment == Moment::HasCleared &&
               std::ranges::any_of(to.player().missions, [&](const Mission& mission) {
                   return mission.id == lesson.mission && mission.status == MissionStatus::Accepted;
               });
    };
    // The forge opens with one lesson's page, and another lesson's arrow would lead there, too.
    if (moment == Moment::HasCleared && std::ranges::any_of(kLessons, isUnderWay)) return;
    const auto next = std::ranges::find_if(kLessons, [&](const Lesson& lesson) {
        return lesson.moment == moment && !had.contains(lesson.mission) && lesson.fits(to);
    });
    if (next == std::end(kLessons)) return;
    to.player().lessons.insert(next->mission);
    begin(to, next->mission);
}

}  // namespace practice
