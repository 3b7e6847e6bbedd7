#pragma once

namespace RZ {

/// The player's settings. They are lost at the next login. Owned by RZUserData.
struct Preferences {
    // On the adventure map:
    bool autoForward = false;  // the hero walks on by itself
    bool autoAttract = false;  // captures monsters automatically

    int cardMakeIndex = 5;  // the forge's mode when it opens
};

Preferences& preferences();

}  // namespace RZ
