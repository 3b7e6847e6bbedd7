// Opens the adventure map of a stage, and says what happens if the server or the map's files don't allow that.

#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/LoadMapInfoResponse.h"
#include "Protocol/StartToPVERequest.h"
#include "UserData/RZRoleUserData.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/Openers.h"
#include "Views/map/RZGameBattleMap.h"
#include "Views/map/WayBack.h"

#include <memory>
#include <optional>
#include <utility>

namespace {

constexpr int kPageTag = 602;

const RZZoneMapInfoData* stageOfRole() {
    return RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(RZ::player().mapInfoID);
}

void showAreas(const std::string& reason) {
    LoadingLayer::replaceScene(LoadingAreaData::create());
    LoadingLayer::showLayer(
        LoadingWaringData::create({.title = getLanguageText(Tip::Notice), .message = reason, .cancelButton = ""}));
}

/// The server has refused to let the player back into his stage. The reason may pass, so the stage stays his. But he
/// can begin no other one until he gives it up, and the button for that is on the stage's map.
void offerToGiveUp(const std::string& reason) {
    LoadingLayer::replaceScene(LoadingAreaData::create());
    LoadingLayer::showLayer(
        LoadingWaringData::create({.title = getLanguageText(Tip::Notice),
                                   .message = reason + "\n可以稍后再回来。如果放弃这个关卡，下次就要从头再来。",
                                   .okButton = "放弃",
                                   .cancelButton = "稍后"},
                                  giveUpStage));
}

/// Loads the areas and the player's data again, since the game doesn't know whether he is still on a stage. The server
/// sends the teams (LoadGameQueueDataResponse) last, so they end the second request.
void lookAgain(std::function<void()> next) {
    LoadingLayer::replaceNone(
        LoadingData::create({.name = "player after a stage",
                             .units = {serverRequest<RZ::LoadGameZoneDataResponse>(RZ::LoadGameZoneDataRequest{}),
                                       serverRequest<RZ::LoadGameQueueDataResponse>(RZ::LoadGameRoleDataRequest{})},
                             .next = std::move(next)}));
}

/// Leaves a stage that can't be shown, because its table row or its map is missing or its map is damaged. The server
/// opens no other stage while the player is there.
void giveUpUnreadable() {
    giveUpStage();
    showAreas("这里的地图打不开，请先去别处冒险。");
}

}  // namespace

LoadingData* RZ::RZLoadingGameBattleMapData::create(const RZZoneMapInfoData* chosen) {
    const bool isReturning = player().getIsAtWar();
    const RZZoneMapInfoData* row = isReturning ? stageOfRole() : chosen;
    if (!row && !isReturning) return LoadingAreaData::create();
    if (!row) return LoadingData::create({.name = "a stage without a row", .onGivenUp = giveUpUnreadable});
    using Request = StartToPVERequest;
    const Request request{isReturning ? Request::Return : Request::Enter, row->getFID()};
    const auto fighters = std::make_shared<std::vector<FightUnit>>();
    const auto refusal = std::make_shared<std::optional<ErrorOperationUnit>>();
    const auto isOpen = [fighters, refusal](const LoadMapInfoResponse& map) {
        *fighters = map.unitDatas;
        if (!map.isSuccess) *refusal = map.errorUnit;
        return map.isSuccess;
    };
    const auto isUnreadable = std::make_shared<bool>(false);
    const auto makeMap = [make = makeScreen<RZGameBattleMap>(row, RZGameBattleMap::Fighters(fighters), isReturning),
                          isUnreadable] {
        engine::Node* map = make();
        *isUnreadable = !map;
        return map;
    };
    std::vector<LoadingDataUnit> units{spriteSheet("ui-cardform"), spriteSheet("ui-infoeffect"),
                                       spriteSheet("ui-common"),   spriteSheet("ui-battle"),
                                       spriteSheet("ui-main"),     spriteSheet("ui-rankpay")};
    units.push_back(serverRequest<LoadMapInfoResponse>(request, isOpen));
    return LoadingData::create({
        .name = "RZLoadingGameBattleMapData",
        .units = std::move(units),
        .view = makeMap,
        .sceneTag = kPageTag,
        .onGivenUp =
            [refusal, isReturning, isUnreadable] {
                if (std::exchange(*isUnreadable, false)) return giveUpUnreadable();
                const bool isRefused = refusal->has_value();
                const std::string reason =
                    isRefused ? RZTipHelper::getErrorMessageWithErrorUnit(**refusal) : kNoAnswerText;
                if (isRefused && !isReturning) return showAreas(reason);
                lookAgain([isRefused, reason] {
                    if (isRefused && player().getIsAtWar()) return offerToGiveUp(reason);
                    showAreas(reason);
                });
            },
        .patience = patienceWithoutRetry(),
    });
}
