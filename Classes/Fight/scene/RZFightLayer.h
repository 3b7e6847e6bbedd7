#pragma once

#include "Fight/scene/FightPlayback.h"
#include "Protocol/ChangeFightCardPositionResponse.h"
#include "Views/battle/Openers.h"
#include "Views/framework/RZBaseScene.h"

#include <memory>
#include <string>
#include <vector>

/// A battle: both sides come on, the fight plays by itself, then follow its result, what the cards have learnt, and
/// the enemies who can be captured. Then the page closes.
class RZFightLayer : public RZBaseScene {
public:
    /// `script` is there already for a battle of the past.
    RZFightLayer(engine::Ref<RZFightReadyUserData> battle, engine::Ref<RZFightUserData> script)
        : battle_(std::move(battle)), script_(std::move(script)) {}
    bool init() override;
    void build() override;
    void onEnter() override;
    void onExit() override;
    void cleanup() override;
    bool onTouchBegan(engine::Touch& touch) override;

private:
    using Step = void (RZFightLayer::*)();

    void listen();
    void takeScript(const RZ::FightScriptResponse& response);
    void beginToFight();
    void battleBegan();
    /// There is nothing to play: tells the player, and closes.
    void giveUp();

    // --- Own cards can change places with their reserves.
    void openSwap(RZFightUnit* unit);
    void onSwitchUnit(const RZ::ChangeFightCardPositionResponse& swap);

    // --- After the fight, one after the other.
    void onPlayResult();
    void playExpAddData();
    void playUpgradeCard();
    void onShowIsCapturableCard();
    void onShowCapturableCard();
    void onPlayCapturableCard();
    void battleEnd();

    void waitFor(float seconds, Step step);
    /// Shows a popup, and goes on when it has closed.
    void showThen(LoadingData* opener, Step step);
    RZ::Records<RZFightUnitData> fightersOf(const std::vector<std::string>& guids) const;

    engine::Ref<RZFightReadyUserData> battle_;
    engine::Ref<RZFightUserData> script_;
    engine::Ref<FightPlayback> playback_;
    bool hasBegun_ = false;
    bool isEnding_ = false;

    // What the server tells while the fight is played. Cards go by the server's ids.
    std::vector<std::string> upgradedCards_;
    std::vector<std::string> capturableUIDs_;
    std::vector<std::string> dropCardUIDs_;
    std::vector<std::string> capturedUIDs_;

    Battlefield* field_ = nullptr;
};
