#pragma once

#include "Data/RZResourceManager.h"
#include "UserData/RZCardUserData.h"
#include "engine/actions/Action.h"
#include "engine/drawing/Sprite.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <string>
#include <vector>

/// A banner across the whole screen that announces an event. It shows its words, disappears, and then runs
/// `actionFunc`. While it is visible, nothing behind it can be touched:
///
///     auto* banner = RZStreamerSprite::createWithNone("streamer_red_bar.png", "string_dz.png");
///     banner->actionFunc = whileAlive(this, [this] { openRivals(); });
///     banner->showOn(background_.get());
///     banner->comeOn();
class RZStreamerSprite : public engine::Node, public engine::TouchDelegate {
public:
    /// `words`: the picture of the words; empty for `win`, `loot` and `pass`, which add their own pictures.
    static RZStreamerSprite* createWithNone(const std::string& barFrame, const std::string& words = "");
    /// Announces that a card has gained a level.
    static RZStreamerSprite* createWithUpgrade(const std::string& barFrame, const RZCardUserData& card);

    std::function<void()> actionFunc;  // runs when the banner has disappeared
    float delay = 0;                   // extra seconds on the screen; `lost` ignores them

    void showOn(engine::Node* page);

    // --- The animations; call one of them after `showOn`. The bar slides to its place from `dx` beside it; so far, all
    // banners come from the left edge.
    /// Shows the words given to `createWithNone`, or those of `createWithUpgrade` with the card's portrait.
    void comeOn(float dx = leftEdge());
    void win(float dx = leftEdge());
    void lost();
    /// `loot` announces that rivals block the player's way, `pass` that a stage is cleared.
    void loot(float dx = leftEdge());
    void pass(float dx = leftEdge());

    engine::TouchDelegate* touchDelegate() override { return this; }
    bool onTouchBegan(engine::Touch&) override { return true; }
    bool coversPoint(engine::Point) override { return true; }

private:
    void addBar(const std::string& frame);
    void addPieces(const std::vector<std::string>& frames, float overlap);
    engine::FiniteAction* call(void (RZStreamerSprite::*step)());

    static float leftEdge();
    void slideIn(float dx, void (RZStreamerSprite::*next)());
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
