#pragma once

#include "engine/controls/ClipWindow.h"

/// The news that scroll over the player's home and the adventure map: all bulletins of the player's state in one line,
/// again and again, the newest first. It begins anew with each that comes. Old ones drop out between two passes, and
/// hints take turns.
class RZRunningSprite : public engine::Node {
public:
    static RZRunningSprite* create(float width);

private:
    /// Begins anew, with the bulletins that there are now.
    void run();
    void startPass();
    void endPass();

    engine::Ref<engine::ClipWindow> window_;
    engine::Ref<engine::Node> strip_;
    int hintsMet_ = 0;  ///< since one last changed
};
