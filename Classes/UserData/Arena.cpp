/*
 * Stores the arena's ranking, counters and awards. A ranking may be spread over several messages,
 * so `isFirstPart` tells where a new one begins, and `isRankingOld` carries that fact to the first
 * message that has players.
 */
#include "UserData/Arena.h"

#include "Protocol/LoadAllianceRankResponse.h"
#include "Protocol/RankAwardOnceResponse.h"
#include "UserData/Filing.h"

#include <utility>

namespace RZ {

namespace {

constexpr int kOwnRank = 3;

void loadRanking(const LoadAllianceRankResponse& response) {
    if (isFirstPart(response)) {
        arena().challengeTimes = response.times;
        arena().allianceScore = response.score;
        arena().isRankingOld = true;
    }
    // Some messages contain only the counters. The ranking may follow in the next message.
    if (response.allianceRanks.empty()) return;
    // Clears the list once per ranking: the exchange resets the flag, so later parts are appended.
    // Until players arrive, the old ranking stays visible.
    if (std::exchange(arena().isRankingOld, false)) arena().allianceRankDatas.clear();
    for (const AllianceRankUnit& unit : response.allianceRanks) {
        arena().allianceRankDatas.push_back(RZAllianceRankUserData::create());
        arena().allianceRankDatas.back()->putDataWithUnit(unit);
        // Without an entry of this status, the previous rank is kept.
        if (unit.status == kOwnRank) arena().myRankNumber = unit.rank;
    }
    sortInVector(arena().allianceRankDatas, &RZAllianceRankUserData::sortRank);
}

void loadAwards(const RankAwardOnceResponse& response) {
    arena().allianceScore = response.score;
    arena().allianceRemainTime = response.remainTime;
    arena().allianceAwardsOnceDatas = makeRecords<RZArenaAwardsOnceUserData>(response.allianceRanks);
}

}  // namespace

bool isFirstPart(const LoadAllianceRankResponse& ranking) {
    constexpr int kFewestChallenges = -99;
    // So -99 and 0 mark a first part, and -100 a continuation.
    return ranking.times >= kFewestChallenges;
}

Filing fileArena() {
    return {on(loadRanking), on(loadAwards)};
}

}  // namespace RZ
