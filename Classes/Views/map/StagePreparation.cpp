/*
 * Builds the page on which the player sets out for a stage with his first team. The base class
 * lays out the page, and build() adds the stage's title, the team's name and the main button. That
 * button runs fight(), which checks for a team and for a formation that a mission wants, then
 * tells the server which queue to use. checkTeam() gets enterMap() as its last step, and that
 * replaces the scene by the map.
 */
#include "Component/RZConfirmSprite.h"
#include "Data/Ids.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Protocol/SwitchDefaultQueueRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/Missions.h"
#include "Utils/Text.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/Openers.h"
#include "Views/map/RZPrepareLayer.h"

using engine::Ref;

namespace {

enum Words { Preparation = 500025, Fight = 501008, FirstTeam = 501506 };

/// Prepares the first team for a stage.
class StagePreparation : public RZPrepareLayer {
public:
    explicit StagePreparation(Ref<RZMapUserData> stage)
        : RZPrepareLayer(Preparation, PrepareTypeEnum::Stage), stage_(std::move(stage)) {}

    void build() override {
        RZPrepareLayer::build();
        addCaption(0.86f)->setString(stageTitle());
        // The button has an empty action and is disabled, so it only displays the team's name, or
        // a general text without a team.
        addChoiceButton(team() ? team()->getName() : getLanguageText(FirstTeam), [] {})->setEnabled(false);
        disableWhileAsked(addMainButton(Fight, [this] { fight(); }), kOuting, [this] {
            return !isLedTo({teamButton_->getFunctionId(), Function::Recruits, Function::Forge, Function::Shop});
        });
    }

private:
    std::string stageTitle() const {
        const RZZoneMapInfoData& row = *stage_->getCfgdata();
        // Counts the table's rows, since the player's own areas may not be loaded while the page is open.
        const auto& stages = RZDataCache::sharedRZDataCache()->rowsWhere<&RZZoneMapInfoData::getBattleMapPointID>(
            row.getBattleMapPointID());
        // The third stage of a battle point with five rows gives a title that ends in "(3/5)".
        return fillFormat("%s (%d/%d)", row.getName(), row.getLevel(), stages.size());
    }

    void fight() {
        constexpr int kAccepted = 1, kReplacerPlace = 1;
        const RZQueueUserData* team = this->team();
        if (!team) return;
        const RZMissionUserData* mission = RZ::missions().getMissionById(MissionId::Reserves);
        // Holds the player back only if all of this is true: the mission is accepted, the
        // replacers' place 1 is empty, and canAddCard() agrees. Nothing has been sent to the
        // server by then.
        if (mission && mission->status == kAccepted &&
            !team->getCardByIndex(RZQueueTypeEnum::Replacer, kReplacerPlace) && canAddCard()) {
            return RZConfirmSprite::show("您的阵容不满足任务要求，请到“队列”重新自动布阵！");
        }
        RZ::sendMsg(RZ::SwitchDefaultQueueRequest{.queueUID = team->guid});
        RZ::teams().setDefaultQueueIndex(team->index);
        checkTeam([this] { enterMap(); });
    }

    void enterMap() {
        // The player has opened another page meanwhile. He can still set out when he comes back.
        if (!isRunning()) return;
        LoadingLayer::replaceScene(RZ::RZLoadingGameBattleMapData::create(stage_->getCfgdata()));
    }

    const Ref<RZMapUserData> stage_;
};

}  // namespace

LoadingData* LoadingPrepareData::create(Ref<RZMapUserData> stage) {
    return RZPrepareLayer::openerOf(makeScreen<StagePreparation>(std::move(stage)));
}
