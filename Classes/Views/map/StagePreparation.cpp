#include "Component/RZConfirmSprite.h"
#include "Data/Ids.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Protocol/SwitchDefaultQueueRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/Functions.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Text.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/Openers.h"
#include "Views/map/RZPrepareLayer.h"

#include <algorithm>
#include <array>

using engine::Ref;

namespace {

enum Words { Preparation = 500025, Fight = 501008, FirstTeam = 501506 };

/// The first team, before it enters a stage.
class StagePreparation : public RZPrepareLayer {
public:
    explicit StagePreparation(Ref<RZMapUserData> stage)
        : RZPrepareLayer(Preparation, PrepareTypeEnum::Stage), stage_(std::move(stage)) {}

    void build() override {
        RZPrepareLayer::build();
        addCaption(0.86f)->setString(stageTitle());
        addChoiceButton(team() ? team()->getName() : getLanguageText(FirstTeam), [] {})->setEnabled(false);
        closeWhileAsked(addMainButton(Fight, [this] { fight(); }), kOuting, [this] { return !isLedElsewhere(); });
    }
    void onExit() override {
        RZPrepareLayer::onExit();
        hasLookedElsewhere_ = true;
    }

private:
    /// A mission that leads elsewhere first has to be followed before the next stage. But he may find there that he
    /// lacks what it takes, and has to earn it on the road.
    bool isLedElsewhere() const {
        const std::array ways{teamButton_->getFunctionId(), Function::Recruits, Function::Forge, Function::Shop};
        return !hasLookedElsewhere_ && std::ranges::any_of(ways, [](int id) {
            return RZ::missions().getIsFunctionPointedTo(id) && RZ::functions().getFunctionStatus(id);
        });
    }

    /// He has a card that could be the reserve, and can get to where it becomes that.
    bool canFindReserve(const RZQueueUserData& team) const {
        return teamButton_->isFunctionEnabled() &&
               std::ranges::any_of(RZ::player().cardUserDatas, [&](const auto& card) { return team.canTake(*card); });
    }

    std::string stageTitle() const {
        const RZZoneMapInfoData& row = *stage_->getCfgdata();
        // From the table, since the player's areas may come later than the page, or go before it.
        const auto& stages = RZDataCache::sharedRZDataCache()->rowsWhere<&RZZoneMapInfoData::getBattleMapPointID>(
            row.getBattleMapPointID());
        return fillFormat("%s (%d/%d)", row.getName(), row.getLevel(), stages.size());
    }

    void fight() {
        constexpr int kAccepted = 1, kReplacerPlace = 1;
        const RZQueueUserData* team = this->team();
        if (!team) return;
        const RZMissionUserData* mission = RZ::missions().getMissionById(MissionId::Reserves);
        if (mission && mission->status == kAccepted &&
            !team->getCardByIndex(RZQueueTypeEnum::Replacer, kReplacerPlace) && canFindReserve(*team)) {
            return RZConfirmSprite::show("您的阵容不满足任务要求，请到“队列”重新自动布阵！");
        }
        RZ::sendMsg(RZ::SwitchDefaultQueueRequest{.queueUID = team->guid});
        RZ::teams().setDefaultQueueIndex(team->index);
        checkTeam([this] { enterMap(); });
    }

    void enterMap() {
        // He has gone on to another page meanwhile, and can still set out from here.
        if (!isRunning()) return;
        LoadingLayer::replaceScene(RZ::RZLoadingGameBattleMapData::create(stage_->getCfgdata()));
    }

    const Ref<RZMapUserData> stage_;
    bool hasLookedElsewhere_ = false;
};

}  // namespace

LoadingData* LoadingPrepareData::create(Ref<RZMapUserData> stage) {
    return RZPrepareLayer::openerOf(makeScreen<StagePreparation>(std::move(stage)));
}
