#include "Views/arena/OtherPlayers.h"

#include "Protocol/ChoosePVPTargetRequest.h"
#include "Protocol/ChoosePVPTargetResponse.h"
#include "Protocol/WatchTeamRequest.h"
#include "Protocol/WatchTeamResponse.h"
#include "Views/battle/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/Closing.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/NewsMap.h"

#include <algorithm>
#include <memory>

namespace {

struct Fight;

/// The fight that a page expects: the page has sent a request for it or offers rivals, and the server hasn't announced
/// the battle yet. That page handles the battle even if another page covers it by then.
std::weak_ptr<Fight>& awaitedFight() {
    static std::weak_ptr<Fight> fight;
    return fight;
}

/// The fights of one page that has handlers from `listenToFights`.
struct Fight {
    engine::WeakRef<RZBaseLayer> page;
    FightKindsEnum kinds = FightKindsEnum::Both;
    FightStart start = FightStart::ByOffer;
    engine::WeakRef<LoadingData> offer;  ///< opener of the latest popup in which the player chooses a rival
    engine::WeakRef<RZFightReadyUserData> battle;

    bool isShown() const { return page.get() && page.get()->isRunning(); }
    bool isAwaited() const { return awaitedFight().lock().get() == this; }
    /// Whether this page handles the next fight: either the page expects one, or no page does and this one is visible.
    bool isNext() const { return awaitedFight().expired() ? isShown() : isAwaited(); }
    // If there is an adventure map, the map handles the fights that no page expects. Two exceptions: pages with
    // `OnlyFirst` take offers of rivals, and pages with `AtOnce` take battles.
    bool takes(const RZ::ReadyToPVPResponse&) const {
        return isNext() && (!getNewsMap() || isAwaited() || kinds == FightKindsEnum::OnlyFirst);
    }
    bool takes(const RZ::ReadyToFightResponse& announced) const {
        return hasOpened(announced) || (isNext() && (!getNewsMap() || isAwaited() || start == FightStart::AtOnce));
    }
    bool hasOpened(const RZ::ReadyToFightResponse& announced) const {
        return battle.get() && !battle.get()->isOver && battle.get()->isAnnouncedBy(announced);
    }
};

/// An entry for each page that has handlers from `listenToFights`.
std::vector<std::weak_ptr<Fight>>& allFights() {
    static std::vector<std::weak_ptr<Fight>> fights;
    std::erase_if(fights, [](const auto& fight) { return fight.expired(); });
    return fights;
}

template <class Response>
bool isTaken(const Response& response) {
    return std::ranges::any_of(allFights(), [&](const auto& fight) { return fight.lock()->takes(response); });
}

bool isOpen(const RZ::ReadyToFightResponse& battle) {
    return std::ranges::any_of(allFights(), [&](const auto& fight) { return fight.lock()->hasOpened(battle); });
}

constexpr auto kNoFightByNotice = [](const RZ::NoticeResponse&) { expectNoFight(); };

}  // namespace

void expectFight(const RZBaseLayer* page) {
    for (const auto& each : allFights()) {
        const auto fight = each.lock();
        if (fight->page.get() != page) continue;
        awaitedFight() = fight;
        return;
    }
}

void expectNoFight() {
    awaitedFight().reset();
}

void askForFight(RZBaseLayer* page, const RZ::RZClientRequest& request, Question question) {
    expectFight(page);
    question.key = kMeeting;
    question.answers.emplace_back([](const RZ::ReadyToPVPResponse&) {});
    question.answers.emplace_back([](const RZ::ReadyToFightResponse&) {});
    question.answers.emplace_back(kNoFightByNotice);
    askServer(request, std::move(question), page);
}

void chooseRival(int pvpType, const std::string& rival, const RZQueueUserData& team, FightStrength strength,
                 const std::string& avengeId) {
    askServer(RZ::ChoosePVPTargetRequest{.pvpType = static_cast<std::uint8_t>(pvpType),
                                         .rivalGuid = rival,
                                         .queueGuid = team.guid,
                                         .fightKind = static_cast<std::uint8_t>(strength),
                                         .avengeId = avengeId},
              {.key = kMeeting,
               .answers = {[](const RZ::ChoosePVPTargetResponse& choice) { return !choice.isSuccess; },
                           [](const RZ::ReadyToFightResponse&) {}, kNoFightByNotice},
               .holdsPage = true});
}

std::vector<RZ::MessageHandler> listenToFights(RZBaseLayer* page, FightKindsEnum kinds, FightStart start,
                                               std::function<void()> onOver) {
    const auto fight = std::make_shared<Fight>(Fight{.page = page, .kinds = kinds, .start = start});
    allFights().push_back(fight);
    return {[page, kinds, fight](const RZ::ReadyToPVPResponse& offer) {
                if (!fight->takes(offer)) return;
                awaitedFight() = fight;
                const auto rivals = RZPVPRivalUserData::create();
                rivals->putDataWithMessage(offer);
                LoadingData* opener = LoadingFightAgainstData::create(rivals, kinds);
                fight->offer = opener;
                opener->closeFunc = whileAlive(page, [fight, opener](int result) {
                    // The page still expects a fight if a newer offer of rivals has closed this popup, or if the player
                    // has already chosen a rival of the last offer.
                    const bool isExpected = fight->offer.get() != opener || isAsked(kMeeting);
                    if (result != Closing::Confirmed && !isExpected) expectNoFight();
                });
                LoadingLayer::showLayer(opener, page);
            },
            [fight](const RZ::ChoosePVPTargetResponse& choice) {
                if (choice.isSuccess || !fight->isNext()) return;
                expectNoFight();
                RZTipHelper::ShowErrorMessageUnit(choice.errorUnit, LoadingLayer::getTopScene());
            },
            [page, fight, onOver = std::move(onOver)](const RZ::ReadyToFightResponse& battle) {
                // The server may announce a battle twice.
                if (!fight->takes(battle) || isOpen(battle)) return;
                expectNoFight();
                const auto ready = RZFightReadyUserData::create();
                ready->putDataWithMessage(battle);
                LoadingData* opener = LoadingFightData::create(ready);
                opener->closeFunc = whileAlive(page, [onOver](int) {
                    if (onOver) onOver();
                });
                fight->battle = ready.get();
                LoadingLayer::pushScene(opener);
            }};
}

bool isForPage(const RZ::ReadyToPVPResponse& offer) {
    return isTaken(offer);
}

bool isForPage(const RZ::ReadyToFightResponse& battle) {
    return isTaken(battle);
}

bool hasTurnedAway() {
    return isAsked(kMeeting) &&
           std::ranges::none_of(allFights(), [](const auto& fight) { return fight.lock()->isShown(); });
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
    askServer(RZ::WatchTeamRequest{roleId}, {.key = kWatching, .answers = {show, kRefusedByNotice}}, page);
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
