#pragma once

#include "Fight/script/RZFightUnitData.h"
#include "Protocol/AwardUnit.h"
#include "Protocol/ClearZoneSceneResponse.h"
#include "Protocol/ErrorOperationUnit.h"
#include "Protocol/FightUnit.h"
#include "Protocol/LoadMapMonstersDataResponse.h"
#include "Protocol/NextZoneResponse.h"
#include "Protocol/UseItemRequest.h"
#include "Scene/Role/RZGameBattleMapRole.h"
#include "UserData/RZPVPRivalUserData.h"
#include "Utils/SecondsLeft.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/map/MapBoard.h"
#include "Views/map/MapScreens.h"
#include "Views/map/MapWalker.h"
#include "Views/map/NewsMap.h"
#include "Views/map/SilenceWatch.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class RZGameBattleMapCtrlLayer;

/// An adventure map: the player walks by a die, and the server says what he meets. The map reads the road from its
/// file, sends it to the server, and is told where the player stands.
class RZGameBattleMap : public RZBaseLayer, public NewsMap {
public:
    /// The player's cards, as the server sent them on entering.
    using Fighters = std::shared_ptr<const std::vector<RZ::FightUnit>>;

    /// `isReturning`: the player had left the stage before its end.
    RZGameBattleMap(const RZZoneMapInfoData* row, Fighters fighters, bool isReturning)
        : row_(row), fighters_(std::move(fighters)), isReturning_(isReturning) {}
    bool init() override;
    void build() override;

    const RZ::RZGameBattleMapInfo& getInfo() const { return *info_; }
    /// Seconds that are left for the current meeting with other players; 0 for none. No screen shows them yet: the
    /// popup with the rivals has a clock of its own.
    int getPVPRemainingTime() const { return PVPRemainingTime_; }

    // --- For the controls.
    /// Whether the player can act now. False while he has to wait, for instance for the server or for a popup that is
    /// about to open.
    bool isCtrlLayerEnabled() const;
    /// Whether the map is zooming into a fight.
    bool isPushingScene() const { return isPushingScene_; }
    /// Whether the player can go home: always when he can act, and even before the server has sent his position, but
    /// not while he is already leaving.
    bool canGoHome() const { return state_ == State::OnRoad && !departure_ && (!role_ || isCtrlLayerEnabled()); }
    /// Null until the server has sent the player's position.
    RZ::RZGameBattleMapRole* getRole() const { return role_.get(); }

    /// Throws the die and walks in the direction with this index; -1: in the selected one.
    void readyToGoForward(int choice = -1);
    /// Shows the whole road at a glance.
    void showOverview();
    enum LeaveType { kGoHome = 1, kGiveUp = 2 };
    void leaveZone(LeaveType type, LoadingData* next);
    /// The controls' buttons belong to the map's page.
    using RZBaseLayer::createButton;

    // --- The player can walk on while these requests are open.
    void swapFighters(const RZFightUnitData& chosen);
    void useItem(const RZ::UseItemRequest& request);

    /// Opens a screen above the map as soon as no other one is open there.
    void insertWaitingData(LoadingData* opener) override;
    /// Opens a screen above the map at once. The next one of the queue doesn't wait until it closes. No screen uses it
    /// yet: a new player's present waits in the queue.
    void showGiftBox(LoadingData* opener);
    void insertPassWaitingData(LoadingData* opener) override {
        if (state_ == State::OnRoad) {
            screens_.addForEnd(opener);
        } else {
            insertWaitingData(opener);
        }
    }

    void onEnter() override;
    void onExit() override;
    void update(float elapsed) override;

private:
    enum class State {
        OnRoad,
        Over,  ///< the stage has ended; the player leaves when he has closed the remaining screens
        Left,  ///< the next page has been requested
    };
    /// Where the player goes when his fights on this map are over.
    struct Departure {
        LeaveType type;
        engine::Ref<LoadingData> next;
    };

    /// Runs in each frame in which the map is visible, and neither a screen of the queue nor a banner is open there.
    /// Does the next thing that is due: opens a screen of the queue, leaves the map, or loads it again after a lost
    /// answer.
    void goOn(float elapsed);
    void open(const MapScreens::Screen& screen);

    /// Whether the player can't go on without an answer.
    bool isWaitingForServer() const;

    // --- Messages of the server, in RZGameBattleMapNews.cpp.
    void listen();
    void listenToTeam();
    void listenToRivals();
    void placeRole(const RZ::LoadMapMonstersDataResponse& monsters);
    /// Called when the player's position doesn't exist on this map. Gives up the stage, since the server opens no other
    /// stage until then.
    void giveUpLostPlace();
    /// A new player finds a present at the start of his first road. After it, the awards for his first login open.
    void showContinueGift();
    void itemAward(const RZ::AwardUnit& award);
    void processErrorMessage(const RZ::ErrorOperationUnit& error);
    /// The player has no stamina left: offers an item that restores it.
    void roleActIsNone();
    /// Shows a number that rises from the hero.
    void rolePropChangeEvent(const char* icon, int value);

    // --- Walking.
    void showDirections();
    void startToWalk();
    void autoTouchUpdate();

    // --- Fights, and the end.
    void makepushSceneAction(LoadingData* battle);
    /// Shows the banner that announces a rival.
    void showFightAgainstWords(int pvpType);
    LoadingData* openRivals(const engine::Ref<RZPVPRivalUserData>& rivals);
    void clearZone(const RZ::ClearZoneSceneResponse& end);
    /// Whether a fight may still open or its result come, or the awards at the end of the road. Only this map shows
    /// them.
    bool isFightDue() const;
    void returnMainScene();
    void leaveNow(LeaveType type, LoadingData* next);
    /// Replaces the map by `page`. Popups that were still waiting open on that page.
    void makeWayFor(LoadingData* page);

    const RZZoneMapInfoData* row_;
    Fighters fighters_;
    const bool isReturning_;
    std::unique_ptr<RZ::RZGameBattleMapInfo> info_;
    std::unique_ptr<RZ::RZGameBattleMapRole> role_;  // null until the server has sent the player's position
    MapScreens screens_;
    engine::WeakRef<LoadingData> shown_;  // the screen of the queue that has opened last
    bool needSendSceneLoaded_ = true;
    bool needRefreshMissionPanel_ = false;
    State state_ = State::OnRoad;
    std::optional<Departure> departure_;            // while the player waits to leave
    std::optional<RZ::NextZoneResponse> nextZone_;  // where the player goes after this stage
    bool isPushingScene_ = false;                   // the board is zooming into a fight
    bool isResultDue_ = false;  // the server may still send the result of a fight that the player has chosen
    float patience_ = 0;        // seconds for which the way home still waits for that result or for the stage's awards
    SecondsLeft PVPRemainingTime_;
    SilenceWatch silence_;

    // These three only stop automatic walking.
    bool isWaitingActItem_ = false;       // the player has no stamina left, and hasn't used an item for it
    bool isPVPWordsShowing_ = false;      // a banner has announced rivals, and no battle has been announced since
    engine::WeakRef<LoadingData> offer_;  // the choice of rivals that is open or waiting

    // Children.
    MapBoard* board_ = nullptr;
    MapWalker* walker_ = nullptr;
    RZGameBattleMapCtrlLayer* controls_ = nullptr;
};
