#pragma once

#include "UserData/RZBulletinUserData.h"
#include "engine/controls/ClipWindow.h"

#include <vector>

/// The news that scroll over the player's home and the adventure map: all bulletins of the player's state in one line,
/// again and again, the newest first. It begins anew with each that comes. Old ones that have been shown drop out
/// between two passes, and hints take turns.
class RZRunningSprite : public engine::Node {
public:
    static RZRunningSprite* create(float width);

    void onExit() override;

private:
    /// Begins anew, with the bulletins that there are now.
    void run();
    void startPass();
    void endPass();
    /// Those that have come into view since the strip was built. Whoever was elsewhere is to see them, too.
    void noteShown();

    engine::Ref<engine::ClipWindow> window_;
    engine::Ref<engine::Node> strip_;
    struct Passing {
        engine::Ref<RZBulletinUserData> bulletin;
        float end;  ///< of its text, on the strip
    };
    std::vector<Passing> passing_;
    int hintsMet_ = 0;  ///< since one last changed
};
