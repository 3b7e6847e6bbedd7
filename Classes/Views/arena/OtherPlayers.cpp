#include "Views/arena/OtherPlayers.h"

#include "Component/ItemCells.h"
#include "Protocol/ChoosePVPTargetResponse.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Protocol/WatchTeamResponse.h"
#include "Views/battle/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"

std::vector<RZ::MessageHandler> listenToFights(RZBaseLayer* page, FightKindsEnum kinds, std::function<void()> over) {
    return {[page, kinds](const RZ::ReadyToPVPResponse& offer) {
                if (!page->isRunning()) return;
                const auto rivals = RZPVPRivalUserData::create();
                rivals->putDataWithMessage(offer);
                LoadingLayer::showLayer(LoadingFightAgainstData::create(rivals, kinds), page);
            },
            [page](const RZ::ChoosePVPTargetResponse& choice) {
                if (page->isRunning() && !choice.isSuccess) RZTipHelper::ShowErrorMessageUnit(choice.errorUnit, page);
            },
            [page, over = std::move(over)](const RZ::ReadyToFightResponse& battle) {
                if (!page->isRunning()) return;
                LoadingData* opener = LoadingFightData::create(battle);
                if (over) opener->closeFunc = whileAlive(page, [over](int) { over(); });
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
        LoadingLayer::showLayer(LoadingRecruitCardData::create(std::move(cards)), page);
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
