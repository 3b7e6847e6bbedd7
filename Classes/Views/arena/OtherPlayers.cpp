#include "Views/arena/OtherPlayers.h"

#include "Protocol/ChoosePVPTargetRequest.h"
#include "Protocol/ChoosePVPTargetResponse.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Protocol/WatchTeamRequest.h"
#include "Protocol/WatchTeamResponse.h"
#include "Views/cards/Openers.h"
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
    /// Until then, a fight that the player has asked for may still come to this page; see `awaitMore`.
    engine::Clock::duration awaitsUntil{};
};

std::vector<Host> hosts;                // in the order in which the pages have opened
engine::WeakRef<RZBaseLayer> lastPage;  // the host of the last fight or offer

/// Null if no open page has fights.
Host* findHighest() {
    std::erase_if(hosts, [](const Host& each) { return !each.page.get(); });
    return hosts.empty() ? nullptr : &hosts.back();
}

/// To be called with a message that ends the player's request for a fight without being one. It may have been about
/// something else, or the server may offer him another fight at once.
void awaitMore() {
    constexpr std::chrono::seconds kAtOnce{3};
    if (Host* highest = findHighest()) highest->awaitsUntil = engine::Clock::timeAwake() + kAtOnce;
}

}  // namespace

bool isFightAwaited() {
    const Host* highest = findHighest();
    return isAsked(kMeeting) || (highest && engine::Clock::timeAwake() < highest->awaitsUntil);
}

const FightHost* getFightHost(bool isNext) {
    const Host* highest = findHighest();
    if (!highest) return nullptr;
    const Host* host = &hosts.front();
    if (isFightAwaited()) {
        host = highest;
    } else if (isNext) {
        const auto last = std::ranges::find(hosts, lastPage.get(), [](const Host& each) { return each.page.get(); });
        if (last != hosts.end()) host = &*last;
    }
    lastPage = host->page;
    return &host->fights;
}

void askForFight(RZBaseLayer* page, const RZ::RZClientRequest& request, Question question) {
    question.key = kMeeting;
    question.answers.emplace_back([](const RZ::ReadyToPVPResponse&) {});
    question.answers.emplace_back([](const RZ::ReadyToFightResponse&) {});
    question.answers.emplace_back([](const RZ::NoticeResponse&) { awaitMore(); });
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
    const auto open = [page, onOver = std::move(onOver)](LoadingData* battle) {
        if (onOver) battle->closeFunc = whileAlive(page, [onOver](int) { onOver(); });
        LoadingLayer::pushScene(battle);
    };
    const auto refuse = [](const RZ::ErrorOperationUnit& reason) {
        RZTipHelper::ShowErrorMessageUnit(reason, LoadingLayer::getTopScene());
    };
    hostFights(page, {offer, refuse, open});
}

bool hasTurnedAway() {
    const Host* highest = findHighest();
    const bool isOnMap = getNewsMap() && hosts.size() == 1;
    return isAsked(kMeeting) && (!highest || isOnMap || !highest->page.get()->isRunning());
}

void watchTeam(RZBaseLayer* page, const std::string& roleId) {
    const auto show = [page](const RZ::WatchTeamResponse& team) {
        if (!page->isRunning()) return;
        RZ::Records<RZCardUserData> cards;
        for (const RZ::CardData& each : team.cardDatass) {
            cards.push_back(RZCardUserData::createFromRow(each.cardId));
            cards.back()->level = each.lvl;
        }
        LoadingLayer::showSingleLayer(LoadingRecruitCardData::create(std::move(cards)), page);
    };
    askServer(RZ::WatchTeamRequest{roleId},
              {.key = kWatching, .answers = {show, kRefusedByNotice}, .patience = kShortPatience}, page);
}

void addHeads(const Layout& row, const RZ::Records<RZCardUserData>& team, const HeadsLook& look) {
    const auto count = std::min(team.size(), static_cast<std::size_t>(look.most));
    float x = look.at.x;
    for (std::size_t i = 0; i < count; ++i) {
        auto* head = engine::Sprite::create(team[i]->getHeadIco());
        row.add(head, {x, look.at.y}, {0.5f, 0});
        const float width = row.widthOf(head);
        // The row begins at the middle of the first portrait (`at`), so only half of that portrait needs space.
        const float room = (look.end - look.at.x) / (static_cast<float>(count) - 0.5f);
        const float scale = width > room ? room / width : 1;
        head->setScale(scale);
        const Layout picture(head);
        picture.plate("card_unknownbox.png", {1, 1}, {0.5f, 0.5f});
        if (look.showRarity) {
            picture.picture(team[i]->getCardRarityName(), {1, 0}, {1, 0})->setScale(0.3f);
        }
        x += width * (scale + 0.01f);
    }
}
