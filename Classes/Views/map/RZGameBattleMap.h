#pragma once

#include "Protocol/AwardUnit.h"
#include "Protocol/ClearZoneSceneResponse.h"
#include "Protocol/ErrorOperationUnit.h"
#include "Protocol/FightUnit.h"
#include "Protocol/LoadMapMonstersDataResponse.h"
#include "Protocol/NextZoneResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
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

class RZFightReadyUserData;
class RZGameBattleMapCtrlLayer;
class RZStreamerSprite;

/// An adventure map: the player walks over it by the die, and the server says what he meets. It knows the road from the
/// map's file, tells it to the server, and gets to know by that where the player stands.
class RZGameBattleMap : public RZBaseLayer, public NewsMap, public MapActions {
public:
    /// The player's cards, as the server has let them in.
    using Fighters = std::shared_ptr<const std::vector<RZ::FightUnit>>;

    RZGameBattleMap(const RZZoneMapInfoData* row, Fighters fighters) : row_(row), fighters_(std::move(fighters)) {}
    bool init() override;
    void build() override;

    const RZ::RZGameBattleMapInfo& getInfo() const { return *info_; }

    // --- For the controls.
    bool isCtrlLayerEnabled() const override { return getHold() >= Hold::Rival; }
    bool isPushingScene() const override { return isPushingScene_; }
    bool canGoHome() const override {
        return (getHold() == Hold::Entry || isCtrlLayerEnabled()) && !isScheduled(kLeaving);
    }
    RZ::RZGameBattleMapRole* getRole() const override { return role_.get(); }
    void readyToGoForward(int choice = -1) override;
    void showOverview() override;
    void leaveZone(LeaveType type, LoadingData* next) override;
    void swapFighters(const RZFightUnitData& chosen) override;
    void useItem(const RZ::UseItemRequest& request) override;
    RZControlButton* makeButton(const ButtonStyle& style, Pressed pressed) override {
        return createButton(style, std::move(pressed));
    }

    void insertWaitingData(LoadingData* opener) override { screens_->add(opener); }
    void insertPassWaitingData(LoadingData* opener) override { screens_->addForEnd(opener); }

    void onEnter() override;
    void onExit() override;
    void update(float elapsed) override;

private:
    /// The timer of a way out that waits for a fight or the stage's end.
    static constexpr auto kLeaving = "leave";

    /// What happens here. He acts for himself while he is Free.
    enum class State {
        Entering,  ///< the server hasn't said yet where he stands
        Free,
        Over,  ///< he has cleared the stage or leaves it, and what is left to read shows
    };

    /// What holds him on the road, the weightiest first. From Rival on, it only keeps him from walking on by himself.
    enum class Hold {
        Entry,   ///< the server hasn't said yet where he stands
        End,     ///< his way is over
        Worlds,  ///< he has set out for others, and no answer has come
        Fight,   ///< the board zooms towards one
        Screen,  ///< one waits for its turn
        Rival,   ///< somebody has stopped him, and he hasn't fought yet
        Thirst,  ///< he has run out of stamina, and hasn't drunk yet
        Nothing,
    };
    Hold getHold() const;

    bool isWaitingForServer() const;
    void watchServer(float elapsed);
    /// An answer has been lost: the player is told so, and the map begins anew where the server has him.
    void tellOfSilence();
    /// Asks for something that changes what shows here.
    void askForChange(const RZ::RZClientRequest& request, const std::string& key, RZ::MessageHandler answer);

    // --- What the server tells; in RZGameBattleMapNews.cpp.
    void listen();
    void listenToTeam();
    void listenToRivals();
    void placeRole(const RZ::LoadMapMonstersDataResponse& monsters);
    /// The place where he stood isn't on the road any more, and as long as he is here, no other one opens.
    void giveUpLostPlace();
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
    /// The banner that announces somebody.
    RZStreamerSprite* showFightAgainstWords(int pvpType);
    void openRivals(const RZ::ReadyToPVPResponse& rivals);
    void clearZone(const RZ::ClearZoneSceneResponse& end);
    void returnMainScene();
    void leaveNow(LeaveType type, LoadingData* next);
    /// Another page takes the map's place, and tells what the player hasn't been told yet.
    void makeWayFor(LoadingData* page);

    const RZZoneMapInfoData* row_;
    Fighters fighters_;
    std::unique_ptr<RZ::RZGameBattleMapInfo> info_;
    std::unique_ptr<RZ::RZGameBattleMapRole> role_;
    engine::Ref<MapScreens> screens_;
    State state_ = State::Entering;
    std::vector<engine::WeakRef<RZFightReadyUserData>> battles_;  // each lives until it has been fought
    bool isResultDue_ = false;                                    // of a fight against rivals on the road
    bool isFightOfPage_ = false;                                  // the last fight was that of a page above the map
    engine::WeakRef<LoadingData> offer_;                          // of rivals, until he has closed it
    std::optional<RZ::NextZoneResponse> nextZone_;                // where he goes from here
    float silence_ = 0;                                           // seconds that he has waited for an answer
    std::set<std::string> lostAnswers_;                           // that change what shows, by their questions' keys
    // See Hold.
    bool isWaitingActItem_ = false;
    bool isPVPWordsShowing_ = false;
    bool isPushingScene_ = false;
    bool needSendSceneLoaded_ = true;
    bool needRefreshMissionPanel_ = false;

    // Children.
    MapBoard* board_ = nullptr;
    MapWalker* walker_ = nullptr;
    RZGameBattleMapCtrlLayer* controls_ = nullptr;
};
