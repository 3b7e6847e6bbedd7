#pragma once

#include "Protocol/AwardUnit.h"
#include "Protocol/ClearZoneSceneResponse.h"
#include "Protocol/ErrorOperationUnit.h"
#include "Protocol/FightUnit.h"
#include "Protocol/LoadMapMonstersDataResponse.h"
#include "Protocol/NextZoneResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Views/framework/NewsScreens.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/map/MapBoard.h"
#include "Views/map/MapScreens.h"
#include "Views/map/MapWalker.h"
#include "Views/map/RZGameBattleMapCtrlLayer.h"

#include <memory>
#include <optional>
#include <vector>

/// An adventure map: the player walks over it by the die, and the server says what he meets. It knows the road from the
/// map's file, tells it to the server, and gets to know by that where the player stands.
class RZGameBattleMap : public RZBaseLayer, public NewsMap {
public:
    /// The player's cards, as the server has let them in.
    using Fighters = std::shared_ptr<const std::vector<RZ::FightUnit>>;

    RZGameBattleMap(const RZZoneMapInfoData* row, Fighters fighters) : row_(row), fighters_(std::move(fighters)) {}
    bool init() override;
    void build() override;

    /// Null until the server has said where he stands.
    RZ::RZGameBattleMapRole* getRole() const { return role_.get(); }
    const RZ::RZGameBattleMapInfo& getInfo() const { return *info_; }
    std::string getMapTitle() const;

    // --- For the controls.
    using RZBaseLayer::addTouchable;
    using RZBaseLayer::createButton;
    /// Nothing happens that the player has to wait for.
    bool isCtrlLayerEnabled() const;
    /// Throws the die for the choice; -1 stands for the marked one.
    void readyToGoForward(int choice = -1);
    enum LeaveType { kGoHome = 1, kGiveUp = 2 };
    void leaveZone(LeaveType type, LoadingData* next);
    /// The player has asked the server for something, and can walk on meanwhile.
    void awaitAnswer() { isAwaitingAnswer_ = true; }

    void insertWaitingData(LoadingData* opener) override { screens_->add(opener); }
    void insertPassWaitingData(LoadingData* opener) override { screens_->addForEnd(opener); }

    void onEnter() override;
    void onExit() override;
    void update(float elapsed) override;

private:
    bool isWaitingForServer() const;
    /// When an answer has been lost, the player is told so, and the map begins anew where the server has him.
    void watchServer(float elapsed);
    void takeAnswer();

    // --- What the server tells; in RZGameBattleMapNews.cpp.
    void listen();
    void listenToTeam();
    void listenToRivals();
    void placeRole(const RZ::LoadMapMonstersDataResponse& monsters);
    void showContinueGift();
    void itemAward(const RZ::AwardUnit& award);
    void processErrorMessage(const RZ::ErrorOperationUnit& error);
    /// Offers what gives stamina.
    void roleActIsNone();
    /// A number that rises from the hero.
    void rolePropChangeEvent(const char* icon, int value);

    // --- On the road.
    void showDirections();
    void startToWalk();
    void autoTouchUpdate();

    // --- Fights, and the end.
    void makepushSceneAction(LoadingData* battle);
    void showFightAgainstWords(const RZ::ReadyToPVPResponse& rivals);
    void openRivals(const RZ::ReadyToPVPResponse& rivals);
    void clearZone(const RZ::ClearZoneSceneResponse& end);
    void returnMainScene();

    const RZZoneMapInfoData* row_;
    Fighters fighters_;
    std::unique_ptr<RZ::RZGameBattleMapInfo> info_;
    std::unique_ptr<RZ::RZGameBattleMapRole> role_;
    engine::Ref<MapScreens> screens_;
    std::optional<RZ::NextZoneResponse> nextZone_;  // where he goes from here
    float silence_ = 0;                             // seconds that he has waited for an answer
    bool isAwaitingAnswer_ = false;
    bool needSendSceneLoaded_ = true;
    bool needRefreshMissionPanel_ = false;
    bool isPushingScene_ = false;  // the board zooms towards a battle
    bool isZoneCleared_ = false;
    bool isWaitingActItem_ = false;   // he was asked for something that gives stamina, and has used none
    bool isPVPWordsShowing_ = false;  // somebody stands in his way

    // Children.
    MapBoard* board_ = nullptr;
    MapWalker* walker_ = nullptr;
    RZGameBattleMapCtrlLayer* controls_ = nullptr;
};
