#pragma once

#include "UserData/RZBulletinUserData.h"
#include "engine/controls/ClipWindow.h"

#include <vector>

/// The marquee on the main hub and the adventure map: shows all bulletins of the player's state in one line, the newest
/// first, again and again. Starts again when a new one arrives. Old bulletins that have been shown are removed after a
/// round, and the hints change.
class RZRunningSprite : public engine::Node {
public:
    static RZRunningSprite* create(float width);

    void onExit() override;

private:
    /// Starts again with the current bulletins.
    void run();
    void startPass();
    void endPass();
    /// Marks the bulletins that have been visible since the marquee started. Others stay until the player has seen
    /// them.
    void markShown();

    engine::Ref<engine::ClipWindow> window_;
    engine::Ref<engine::Node> strip_;
    struct Passing {
        engine::Ref<RZBulletinUserData> bulletin;
        float endX;  ///< x of the text's end on the strip
    };
    std::vector<Passing> passing_;
    int hintsMet_ = 0;  ///< hints passed since one was last replaced
};
