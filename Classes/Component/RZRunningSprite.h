#pragma once

#include "UserData/RZBulletinUserData.h"
#include "engine/controls/ClipWindow.h"

#include <vector>

/// The marquee on the main hub and the adventure map: shows the latest bulletins of the player's state, at most 50, in
/// one line, the newest first, again and again. It restarts when a new bulletin arrives. After each round, it removes
/// the expired bulletins that the player has seen. Some bulletins are hints: every second time that a hint has passed,
/// its text is replaced by another hint.
class RZRunningSprite : public engine::Node {
public:
    static RZRunningSprite* create(float width);
    /// The marquee that several pages can share, one after the other. It must leave a page with
    /// `removeFromParent(false)`, or it stands still afterwards. No screen uses it yet: each page creates its own.
    static RZRunningSprite* getInstance();

    void onExit() override;

private:
    /// Starts again with the current bulletins.
    void run();
    void startPass();
    void endPass();
    /// Marks the bulletins that have scrolled fully into view as seen. Only seen bulletins are removed when they
    /// expire.
    void markShown();

    engine::Ref<engine::ClipWindow> window_;
    engine::Ref<engine::Node> strip_;
    struct Passing {
        engine::Ref<RZBulletinUserData> bulletin;
        float endX;  ///< x of the text's end on the strip
    };
    std::vector<Passing> passing_;
    int hintsMet_ = 0;  ///< hints that have passed since a hint was last replaced
};
