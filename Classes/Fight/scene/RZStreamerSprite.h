#pragma once

#include "Data/RZResourceManager.h"
#include "UserData/RZCardUserData.h"
#include "engine/actions/Action.h"
#include "engine/drawing/Sprite.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <string>
#include <vector>

/// A banner across the whole screen that announces an event. It slides in, shows its words, calls back and goes;
/// until then nothing else can be touched:
///
///     auto* banner = RZStreamerSprite::createWithNone("streamer_red_bar.png", "string_dz.png");
///     banner->actionFunc = whileAlive(this, [this] { openRivals(); });
///     banner->showOn(background_.get());
///     banner->comeOn();
class RZStreamerSprite : public engine::Node, public engine::TouchDelegate {
public:
    /// On a bar, with words that are a picture; without words for those that bring their own.
    static RZStreamerSprite* createWithNone(const std::string& barFrame, const std::string& words = "");
    /// A card has risen.
    static RZStreamerSprite* createWithUpgrade(const std::string& barFrame, const RZCardUserData& card);

    std::function<void()> actionFunc;  // what follows
    float delay = 0;                   // seconds that it stays on

    void showOn(engine::Node* page);

    // --- What it plays.
    /// Its words strike the bar.
    void comeOn();
    /// A battle is won, or lost.
    void win();
    void lost();
    /// Somebody stands in the way; a stage is cleared.
    void loot();
    void pass();

    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch&) override { return true; }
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
    /// One after another, then the end.
    void showPiece();
    void showRobbers();
    void end();

    RZResourceManager::Hold words_;
    float beat_ = 0.2f;  // all its steps are measured by it, in seconds
    std::size_t shown_ = 0;
    bool flashes_ = false;  // with each piece

    // Children.
    engine::Sprite* bar_ = nullptr;
    engine::Sprite* text_ = nullptr;
    engine::Sprite* portrait_ = nullptr;
    std::vector<engine::Sprite*> pieces_;  // from left to right
};
