#include "Views/arena/OtherPlayers.h"

#include "Component/FloatingText.h"
#include "Component/ItemCells.h"
#include "Data/Tips.h"
#include "Protocol/ChoosePVPTargetResponse.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Protocol/WatchTeamResponse.h"
#include "Views/battle/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"

namespace {

/// How far a fight has come that a page has offered.
struct Fight {
    bool isAnswered = false;  ///< the choice of a rival
    engine::WeakRef<LoadingData> battle;
};

constexpr auto kAnswer = "battle";

void awaitAnswer(RZBaseLayer* page) {
    constexpr float kPatience = 5;
    page->scheduleOnce(
        kAnswer, [page](float) { showFloatingText(getLanguageText(Tip::NoAnswer), page); }, kPatience);
}

}  // namespace

std::vector<RZ::MessageHandler> listenToFights(RZBaseLayer* page, FightKindsEnum kinds, std::function<void()> over) {
    const auto fight = std::make_shared<Fight>();
    const auto takeAnswer = [page, fight] {
        fight->isAnswered = true;
        page->unschedule(kAnswer);
    };
    return {[page, kinds, fight](const RZ::ReadyToPVPResponse& offer) {
                if (!page->isRunning()) return;
                fight->isAnswered = false;
                const auto rivals = RZPVPRivalUserData::create();
                rivals->putDataWithMessage(offer);
                LoadingData* opener = LoadingFightAgainstData::create(rivals, kinds);
                opener->closeFunc = whileAlive(page, [page, fight](int result) {
                    constexpr int kChosen = 10;
                    if (result == kChosen && !fight->isAnswered) awaitAnswer(page);
                });
                LoadingLayer::showLayer(opener, page);
            },
            [page, takeAnswer](const RZ::ChoosePVPTargetResponse& choice) {
                takeAnswer();
                if (page->isRunning() && !choice.isSuccess) RZTipHelper::ShowErrorMessageUnit(choice.errorUnit, page);
            },
            [page, fight, takeAnswer, over = std::move(over)](const RZ::ReadyToFightResponse& battle) {
                takeAnswer();
                // One that is announced twice is fought once.
                if (!page->isRunning() || fight->battle.get()) return;
                LoadingData* opener = LoadingFightData::create(battle);
                if (over) opener->closeFunc = whileAlive(page, [over](int) { over(); });
                fight->battle = opener;
                LoadingLayer::pushScene(opener);
            }};
}

RZ::MessageHandler listenToTeams(RZBaseLayer* page) {
    return [page](const RZ::WatchTeamResponse& team) {
        if (!page->isRunning()) return;
        RZ::Records<RZCardUserData> cards;
        for (const RZ::CardData& each : team.cardDatass) {
            cards.push_back(RZCardUserData::createFromRow(each.cardId));
            cards.back()->level = each.lvl;
        }
        LoadingLayer::showSingleLayer(LoadingRecruitCardData::create(std::move(cards)), page);
    };
}

void addHeads(const Layout& row, const RZ::Records<RZCardUserData>& team, int most, engine::Point at, float scale) {
    for (const auto& card : team) {
        if (most-- == 0) return;
        ThingLook look;
        look.takeCard(*card->getCfgdata());
        const engine::Node* head = row.add(createItemCellByType(look, {.scale = scale}), at, {0, 0.5f});
        at.x = row.on(head, {0.86f, 0}).x;  // their frames have a margin
    }
}
