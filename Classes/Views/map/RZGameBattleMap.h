#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Protocol/LoadMapMonstersDataResponse.h"
#include "Views/framework/NewsScreens.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/map/MapBoard.h"
#include "Views/map/MapScreens.h"
#include "Views/map/MapWalker.h"

#include <memory>

/// An adventure map: the player walks over it by the die, and the server says what he meets. It knows the road from the
/// map's file, tells it to the server, and gets to know by that where the player stands.
class RZGameBattleMap : public RZBaseLayer, public NewsMap {
public:
    explicit RZGameBattleMap(const RZZoneMapInfoData* row) : row_(row) {}
    bool init() override;
    void build() override;

    /// Null until the server has said where he stands.
    RZ::RZGameBattleMapRole* getRole() const { return role_.get(); }
    const RZ::RZGameBattleMapInfo& getInfo() const { return *info_; }
    std::string getMapTitle() const;
    /// Nothing happens that the player has to wait for.
    bool isCtrlLayerEnabled() const { return role_ && !isLeaving_ && !isPushingScene_ && !screens_->isWaiting(); }

    /// Throws the die for the choice; -1 stands for the marked one.
    void readyToGoForward(int choice = -1);

    void insertWaitingData(LoadingData* opener) override { screens_->add(opener); }
    void insertPassWaitingData(LoadingData* opener) override { screens_->addForEnd(opener); }

    void onEnter() override;
    void onExit() override;
    void update(float elapsed) override;

private:
    void listen();
    void placeRole(const RZ::LoadMapMonstersDataResponse& monsters);
    void showDirections();
    void startToWalk();
    void processErrorMessage(const RZ::ErrorOperationUnit& error);
    void roleActIsNone();

    const RZZoneMapInfoData* row_;
    std::unique_ptr<RZ::RZGameBattleMapInfo> info_;
    std::unique_ptr<RZ::RZGameBattleMapRole> role_;
    engine::Ref<MapScreens> screens_;
    bool needSendSceneLoaded_ = true;
    bool isPushingScene_ = false;  // the board zooms towards a battle

    // Children.
    MapBoard* board_ = nullptr;
    MapWalker* walker_ = nullptr;
    engine::Node* directions_ = nullptr;
};
