#include "Views/arena/FightHosts.h"

#include "Protocol/ChoosePVPTargetRequest.h"
#include "Protocol/ChoosePVPTargetResponse.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/NewsMap.h"
#include "engine/base/Clock.h"

#include <algorithm>
#include <chrono>
#include <utility>
#include <vector>

namespace {

struct Host {
    engine::WeakRef<RZBaseLayer> page;
    FightHost fights;
};

std::vector<Host> hosts;                // in the order in which the pages have opened
engine::WeakRef<RZBaseLayer> lastPage;  // the host of the last fight or offer

/// Null if no open page has fights.
Host* findHighest() {
    std::erase_if(hosts, [](const Host& each) { return !each.page.get(); });
    return hosts.empty() ? nullptr : &hosts.back();
}

// When the player has last asked for a fight or a replay, and until when it may still come. Its question may end
// sooner, so that he can ask again.
engine::Clock::duration askedAt{}, awaitedUntil{};

void awaitFight(std::chrono::seconds longest) {
    awaitedUntil = engine::Clock::timeAwake() + longest;
}

/// To be called with a message that ends the player's request for a fight without being one. It may have been about
/// something else, or the server may offer him another fight at once.
void awaitMore() {
    awaitFight(std::chrono::seconds(3));
}

/// Whether a fight or a replay that comes now is one that the player has asked for.
bool takeAwaited() {
    const bool isLate = engine::Clock::timeAwake() < std::exchange(awaitedUntil, {});
    return isAsked(kMeeting) || isLate;
}

}  // namespace

bool isFightComing() {
    return isAsked(kMeeting) && engine::Clock::timeAwake() < askedAt + std::chrono::seconds(5);
}

void forgetAskedFight() {
    awaitedUntil = {};
}

TakenFight takeFight(bool isNext) {
    const Host* highest = findHighest();
    if (!highest) return {};
    const Host* host = &hosts.front();
    const bool isChosen = takeAwaited();
    if (isChosen) {
        host = highest;
    } else if (isNext) {
        const auto last = std::ranges::find(hosts, lastPage.get(), [](const Host& each) { return each.page.get(); });
        if (last != hosts.end()) host = &*last;
    }
    lastPage = host->page;
    return {&host->fights, isChosen};
}

void askForFight(RZBaseLayer* page, const RZ::RZClientRequest& request, Question question) {
    question.key = kMeeting;
    question.answers.emplace_back([](const RZ::ReadyToPVPResponse&) {});
    question.answers.emplace_back([](const RZ::ReadyToFightResponse&) {});
    question.answers.emplace_back([](const RZ::NoticeResponse&) { awaitMore(); });
    if (!isAsked(kMeeting)) {
        askedAt = engine::Clock::timeAwake();
        if (question.patience > 0) awaitFight(std::chrono::minutes(1));
    }
    askServer(request, std::move(question), page);
}

void chooseRival(int pvpType, const std::string& rival, const RZQueueUserData& team, FightStrength strength,
                 const std::string& avengeId) {
    const auto isRefused = [](const RZ::ChoosePVPTargetResponse& choice) {
        if (!choice.isSuccess) awaitMore();
        return !choice.isSuccess;
    };
    // These rivals may have stopped the player on the road. Then the fight that he has chosen is still to come.
    const auto isOffered = [](const RZ::ReadyToPVPResponse&) { awaitMore(); };
    // The popup closes before the answer comes, so the request belongs to no page.
    askForFight(nullptr,
                RZ::ChoosePVPTargetRequest{.pvpType = static_cast<std::uint8_t>(pvpType),
                                           .rivalGuid = rival,
                                           .queueGuid = team.guid,
                                           .fightKind = static_cast<std::uint8_t>(strength),
                                           .avengeId = avengeId},
                {.answers = {isRefused, isOffered}, .patience = kShortPatience, .holdsPage = true});
}

void hostFights(RZBaseLayer* page, FightHost host) {
    hosts.push_back({page, std::move(host)});
}

void hostFights(RZBaseLayer* page, FightKindsEnum kinds, std::function<void()> onOver) {
    const auto offer = [page, kinds](const engine::Ref<RZPVPRivalUserData>& rivals) {
        LoadingData* popup = LoadingFightAgainstData::create(rivals, kinds);
        LoadingLayer::showLayer(popup, page);
        return popup;
    };
    const auto open = [page, onOver = std::move(onOver)](LoadingData* battle, bool) {
        if (onOver) battle->closeFunc = whileAlive(page, [onOver](int) { onOver(); });
        LoadingLayer::pushScene(battle);
    };
    const auto refuse = [](const RZ::ErrorOperationUnit& reason) {
        RZTipHelper::ShowErrorMessageUnit(reason, LoadingLayer::getTopScene());
    };
    hostFights(page, {offer, refuse, open});
}

bool takeReplay() {
    const Host* highest = findHighest();
    const bool isOnMap = getNewsMap() && hosts.size() == 1;
    return !takeAwaited() || (highest && !isOnMap && highest->page.get()->isRunning());
}
