#pragma once

#include "Data/RZResourceManager.h"
#include "UserData/RZCardUserData.h"
#include "engine/actions/Action.h"
#include "engine/drawing/Sprite.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <string>
#include <vector>

/// A banner across the whole screen that announces an event. It slides in, shows its words, runs `actionFunc` and
/// disappears. Until then, it blocks all touches on what lies below it:
///
///     auto* banner = RZStreamerSprite::createWithNone("streamer_red_bar.png", "string_dz.png");
///     banner->actionFunc = whileAlive(this, [this] { openRivals(); });
///     banner->showOn(background_.get());
///     banner->comeOn();
class RZStreamerSprite : public engine::Node, public engine::TouchDelegate {
public:
    /// A bar with a picture of words; without one for `win`, `loot` and `pass`, which bring theirs.
    static RZStreamerSprite* createWithNone(const std::string& barFrame, const std::string& words = "");
    /// Announces that a card has gained a level.
    static RZStreamerSprite* createWithUpgrade(const std::string& barFrame, const RZCardUserData& card);

    std::function<void()> actionFunc;  // runs after the banner
    float delay = 0;                   // extra seconds on the screen

    void showOn(engine::Node* page);

    // --- The animations; call one of them after `showOn`.
    /// The words given to `createWithNone` hit the bar.
    void comeOn();
    void win();
    void lost();
    /// `loot`: rivals block the player's way. `pass`: a stage is cleared.
    void loot();
    void pass();

    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch& touch) override;
    engine::Node* touchNode() override { return this; }
    bool coversPoint(engine::Point) override { return true; }

private:
    void addBar(const std::string& frame);
    void addPieces(const std::vector<std::string>& frames, float overlap);
    engine::FiniteAction* call(void (RZStreamerSprite::*step)());

    void slideIn(void (RZStreamerSprite::*next)());
    void shakeBar();
    void showPortrait();
    void showWords();
    /// Shows the next picture, and ends the banner after the last one.
    void showPiece();
    void showRobbers();
    void end();

    RZResourceManager::Handle words_;
    float beatSeconds_ = 0.2f;  // duration of a step in seconds
    std::size_t shownCount_ = 0;
    bool flashes_ = false;  // plays a flash with each picture

    // Children.
    engine::Sprite* bar_ = nullptr;
    engine::Sprite* text_ = nullptr;
    engine::Sprite* portrait_ = nullptr;
    std::vector<engine::Sprite*> pieces_;  // from left to right
};
