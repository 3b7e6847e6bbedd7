#pragma once

#include "Protocol/AwardUnit.h"
#include "Protocol/ClearZoneSceneResponse.h"
#include "Protocol/ErrorOperationUnit.h"
#include "Protocol/FightUnit.h"
#include "Protocol/LoadMapMonstersDataResponse.h"
#include "Protocol/NextZoneResponse.h"
#include "UserData/RZPVPRivalUserData.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/map/MapActions.h"
#include "Views/map/MapBoard.h"
#include "Views/map/MapScreens.h"
#include "Views/map/MapWalker.h"
#include "Views/map/NewsMap.h"

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

class RZGameBattleMapCtrlLayer;
class RZStreamerSprite;

/// An adventure map: the player walks by a die, and the server says what he meets. The map reads the road from its
/// file, sends it to the server, and is told where the player stands.
class RZGameBattleMap : public RZBaseLayer, public NewsMap, public MapActions {
public:
    /// The player's cards, as the server sent them on entering.
    using Fighters = std::shared_ptr<const std::vector<RZ::FightUnit>>;

    RZGameBattleMap(const RZZoneMapInfoData* row, Fighters fighters) : row_(row), fighters_(std::move(fighters)) {}
    bool init() override;
    void build() override;

    const RZ::RZGameBattleMapInfo& getInfo() const { return *info_; }

    // --- For the controls.
    bool isCtrlLayerEnabled() const override { return getObstacle() >= Obstacle::Rival; }
    bool isPushingScene() const override { return isPushingScene_; }
    bool canGoHome() const override {
        return (getObstacle() == Obstacle::Entry || isCtrlLayerEnabled()) && !isScheduled(kLeaving);
    }
    RZ::RZGameBattleMapRole* getRole() const override { return role_.get(); }
    void readyToGoForward(int choice = -1) override;
    void showOverview() override;
    void leaveZone(LeaveType type, LoadingData* next) override;
    void swapFighters(const RZFightUnitData& chosen) override;
    void useItem(const RZ::UseItemRequest& request) override;
    RZControlButton* makeButton(const ButtonStyle& style, OnPressed onPressed) override {
        return createButton(style, std::move(onPressed));
    }

    void insertWaitingData(LoadingData* opener) override { screens_->add(opener); }
    void insertPassWaitingData(LoadingData* opener) override { screens_->addForEnd(opener); }

    void onEnter() override;
    void onExit() override;
    void update(float elapsed) override;

private:
    /// Key of the timer that delays leaving until a fight or the stage has ended.
    static constexpr auto kLeaving = "leave";
    /// Key of the timer that runs until the fight that the player has chosen has come or been refused.
    static constexpr auto kChosenFight = "chosen fight";

    /// The map's state. The player can act only while it is Free.
    enum class State {
        Entering,  ///< the server hasn't sent the player's position yet
        Free,
        Over,  ///< the stage is cleared or being left; the remaining popups still open
    };

    /// What keeps the player from walking, the strongest obstacle first. The obstacles from Rival on only stop
    /// automatic walking.
    enum class Obstacle {
        Entry,   ///< the server hasn't sent his position yet
        End,     ///< the stage is over
        Worlds,  ///< he has asked to change to other worlds, and no answer has come
        Fight,   ///< the board is zooming into a fight
        Screen,  ///< a popup is waiting in the queue
        Rival,   ///< another player has stopped him, and they haven't fought yet
        Thirst,  ///< he has no stamina left, and hasn't used an item for it
        Nothing,
    };
    Obstacle getObstacle() const;

    bool isWaitingForServer() const;
    void watchServer(float elapsed);
    /// An answer was lost: tells the player, and loads the map again.
    void tellOfSilence();
    /// Sends a request that changes the map. Without an answer, the map is loaded again.
    void askForChange(const RZ::RZClientRequest& request, const std::string& key, RZ::MessageHandler answer);

    // --- Messages of the server, in RZGameBattleMapNews.cpp.
    void listen();
    void listenToTeam();
    void listenToRivals();
    void placeRole(const RZ::LoadMapMonstersDataResponse& monsters);
    /// Called when the player's position doesn't exist on this map. Gives up the stage, since the server opens no other
    /// stage until then.
    void giveUpLostPlace();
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
    RZStreamerSprite* showFightAgainstWords(int pvpType);
    /// Lets no other screen open before the fight that the player has just chosen.
    void waitForFight();
    void openRivals(const engine::Ref<RZPVPRivalUserData>& rivals);
    void clearZone(const RZ::ClearZoneSceneResponse& end);
    void returnMainScene();
    void leaveNow(LeaveType type, LoadingData* next);
    /// Replaces the map by `page`. Popups that were still waiting open on that page.
    void makeWayFor(LoadingData* page);

    const RZZoneMapInfoData* row_;
    Fighters fighters_;
    std::unique_ptr<RZ::RZGameBattleMapInfo> info_;
    std::unique_ptr<RZ::RZGameBattleMapRole> role_;
    engine::Ref<MapScreens> screens_;
    State state_ = State::Entering;
    bool isResultDue_ = false;  // the server still has to send the result of a fight that the player chose on this map
    engine::WeakRef<LoadingData> offer_;            // the choice of rivals that is open or waiting
    engine::WeakRef<LoadingData> rematch_;          // the same for the offer to repeat a lost fight
    std::optional<RZ::NextZoneResponse> nextZone_;  // where the player goes after this stage
    float silentSeconds_ = 0;                       // seconds without an expected answer
    // `Question::key` of each request whose answer was lost and that may have changed the map
    std::set<std::string> lostAnswers_;
    // The first three are the obstacles Thirst, Rival and Fight of `Obstacle`.
    bool isWaitingActItem_ = false;
    bool isPVPWordsShowing_ = false;  // stays true after the banner has gone, until a battle is announced
    bool isPushingScene_ = false;
    bool needSendSceneLoaded_ = true;
    bool needRefreshMissionPanel_ = false;

    // Children.
    MapBoard* board_ = nullptr;
    MapWalker* walker_ = nullptr;
    RZGameBattleMapCtrlLayer* controls_ = nullptr;
};
