#include "Views/map/RZGameBattleMap.h"

#include "Component/Animations.h"
#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Data/RZDataCache.h"
#include "Protocol/ArrivedAtTheLocationRequest.h"
#include "Protocol/ArrivedAtTheLocationResponse.h"
#include "Protocol/GoForwardResponse.h"
#include "Protocol/LoadMapInfoResponse.h"
#include "Protocol/LoadSceneDataFinishedRequest.h"
#include "Protocol/ResetMapLocationResponse.h"
#include "Protocol/StartToPVERequest.h"
#include "Protocol/UpdateMissionPointsResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Random.h"
#include "Utils/Sounds.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/Openers.h"
#include "engine/actions/Actions.h"

#include <algorithm>
#include <map>
#include <tuple>

namespace {

constexpr int kPageTag = 602;

}  // namespace

// --- Opening

LoadingData* RZ::RZLoadingGameBattleMapData::create(const RZZoneMapInfoData* row) {
    if (!row) return LoadingAreaData::create();
    enum { Enter = 1, Return };
    const StartToPVERequest request{static_cast<std::uint8_t>(player().getIsAtWar() ? Return : Enter), row->getFID()};
    const auto refusal = std::make_shared<std::string>("???");
    const auto isOpen = [refusal](const LoadMapInfoResponse& map) {
        *refusal = RZTipHelper::getErrorMessageWithErrorUnit(map.errorUnit);
        return map.isSuccess;
    };
    return LoadingData::create({
        .name = "RZLoadingGameBattleMapData",
        .units = {spriteSheet("ui-cardform"), spriteSheet("ui-infoeffect"), spriteSheet("ui-common"),
                  spriteSheet("ui-battle"), spriteSheet("ui-main"), spriteSheet("ui-rankpay"),
                  serverRequest<LoadMapInfoResponse>(request, isOpen)},
        .view = makeScreen<RZGameBattleMap>(row),
        .sceneTag = kPageTag,
    });
}

bool RZGameBattleMap::init() {
    board_ = MapBoard::create(row_->getBattlaMapRoad());
    if (!board_ || !initnone()) return false;
    setOpacity(0);
    addChild(board_);
    info_ = std::make_unique<RZ::RZGameBattleMapInfo>(board_->getFootPointInfos(), board_->getMapSize());
    screens_ = engine::Ref<MapScreens>::adopt(
        new MapScreens([this](LoadingData* opener) { LoadingLayer::showLayer(opener, this); }));
    return true;
}

void RZGameBattleMap::build() {
    RZ::player().setIsAtWar(true);
    RZ::player().mapInfoID = row_->getFID();
    board_->addRoad(*info_);
    if (const auto* start = info_->getStartFootPoint()) board_->setMapCenter(start->tileCoord);
    playMusic("audio/hero.mp3");
    listen();
    scheduleUpdate();
    RZ::sendMsg(RZ::uploadMapInfo(board_->getFootPointInfos()));
}

std::string RZGameBattleMap::getMapTitle() const {
    const auto* area = RZDataCache::sharedRZDataCache()->row<RZZoneInfoData>(row_->getBattleMapPointID());
    return (area ? area->getAreaName() + " · " : "") + row_->getName();
}

void RZGameBattleMap::onEnter() {
    resumeMusic();
    RZBaseLayer::onEnter();
}

void RZGameBattleMap::onExit() {
    pauseMusic();
    RZBaseLayer::onExit();
}

void RZGameBattleMap::update(float) {
    if (!needSendSceneLoaded_ || LoadingLayer::getIsLoading()) return;
    needSendSceneLoaded_ = false;
    RZ::sendMsg(RZ::LoadSceneDataFinishedRequest{});
}

// --- What the server tells

void RZGameBattleMap::listen() {
    hear([this](const RZ::LoadMapMonstersDataResponse& monsters) { placeRole(monsters); });
    hear([this](const RZ::GoForwardResponse& answer) {
        if (!role_ || role_->getState() != RZ::RZGameBattleMapRole::State::Asking) return;
        if (answer.isSuccess) return startToWalk();
        role_->stay();
        processErrorMessage(answer.errorUnit);
    });
    hear([this](const RZ::ArrivedAtTheLocationResponse& arrival) {
        if (!role_) return;
        role_->arrivedAtLoaction();
        if (arrival.isAutoGoForward) readyToGoForward(0);
    });
    hear([this](const RZ::ResetMapLocationResponse& reset) {
        RZ::RZFootPoint* point = info_->getFootPoint(reset.location);
        if (role_ && point && role_->resetCurrentPoint(*point)) walker_->standAt(*point);
    });
    hear([this](const RZ::UpdateMissionPointsResponse& mission) { info_->setMissionPoints(mission.points); });
}

void RZGameBattleMap::placeRole(const RZ::LoadMapMonstersDataResponse& monsters) {
    info_->setMapMonsterData(monsters.pointDatas);
    RZ::RZFootPoint* location = info_->getFootPoint(monsters.location);
    if (!location || role_) return;
    info_->resumeAt(*location);
    role_ = std::make_unique<RZ::RZGameBattleMapRole>(*info_, *location);
    walker_ = MapWalker::create(board_, *location);
    showDirections();
}

// --- Walking

void RZGameBattleMap::showDirections() {
    directions_ = Node::create();
    board_->addChildToMap(directions_, MapBoard::kWalker);
    const auto now = [this] {
        return std::tuple(&role_->getCurrentFootPoint(), role_->getNextFootPointList(), role_->getSelectedIndex());
    };
    follow(directions_, now, [this](Node* place, const auto& choices) {
        const auto& [from, next, selected] = choices;
        place->removeAllChildren();
        for (int i = 0; i < std::ssize(next); ++i) {
            static const std::map<int, std::string> kNames{{RZ::kDirectionSouthWest, "SW"},
                                                           {RZ::kDirectionNorthWest, "NW"},
                                                           {RZ::kDirectionSouthEast, "SE"},
                                                           {RZ::kDirectionNorthEast, "NE"}};
            const auto name = kNames.find(RZ::calcDirectionFromTileCoord(from->tileCoord, next[i]->tileCoord));
            if (name == kNames.end()) continue;
            const std::string frame = i == selected ? "btn_zone_direction_default_" : "btn_zone_direction_";
            auto* button = createButton({.frame = frame + name->second + ".png"}, [this, i] { readyToGoForward(i); });
            button->setPosition(
                (board_->positionForTileCoord(from->tileCoord) + board_->positionForTileCoord(next[i]->tileCoord)) *
                0.5f);
            place->addChild(button);
            runBounceHint(button, button->getContentSize().height / 4);
        }
    });
}

void RZGameBattleMap::readyToGoForward(int choice) {
    if (!role_ || role_->isMoving()) return;
    const int stamina = RZ::player().act, die = static_cast<int>(randomInt(1, 4));
    if (const auto walk = role_->readyToGoForward(choice, std::min(die, stamina))) {
        RZ::sendMsg(*walk);
    } else if (stamina < 1) {
        roleActIsNone();
    }
}

void RZGameBattleMap::startToWalk() {
    role_->goForward();
    walker_->walk(role_->getWay(), [this] {
        constexpr float kLook = 0.5f;
        RZ::RZFootPoint* goal = role_->getWay().back();
        role_->endJump();
        walker_->runAction(engine::Sequence::create(engine::DelayTime::create(kLook),
                                                    engine::CallFunc::create([goal] { goal->isEmpty = true; })));
        RZ::sendMsg(RZ::ArrivedAtTheLocationRequest{goal->getIndex()});
    });
}

void RZGameBattleMap::processErrorMessage(const RZ::ErrorOperationUnit& error) {
    constexpr int kNoStamina = 110002;
    if (error.errorID == kNoStamina) return roleActIsNone();
    showFloatingText(RZTipHelper::getErrorMessageWithErrorUnit(error), this);
}

void RZGameBattleMap::roleActIsNone() {}
