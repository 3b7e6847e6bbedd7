#pragma once

namespace RZ {

/// The player's settings. They are lost at the next login. Owned by RZUserData.
struct Preferences {
    // On the adventure map. No screen has a switch for these two yet, so they stay off:
    bool autoForward = false;  // the hero walks on by itself
    bool autoAttract = false;  // captures monsters automatically, but only together with `autoForward`

    int cardMakeIndex = 5;  // the forge's mode when it opens
    int sortType = 3;       // the order of the cards in the forge; see `Views/forge/CardSorting.h`
};

Preferences& preferences();

}  // namespace RZ
