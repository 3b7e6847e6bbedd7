#pragma once

namespace RZ {

/// How the player likes it, until the next login. The hub owns it.
struct Preferences {
    // On the adventure map:
    bool autoForward = false;  // goes on by itself
    bool autoAttract = false;  // captures by itself

    int cardMakeIndex = 5;  // what the forge opens with
};

Preferences& preferences();

}  // namespace RZ
