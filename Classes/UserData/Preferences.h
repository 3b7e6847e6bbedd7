#pragma once

namespace RZ {

/// How the player likes it on the adventure map, until the next login. The hub owns it.
struct Preferences {
    bool autoForward = false;  // goes on by itself
    bool autoAttract = false;  // captures by itself
};

Preferences& preferences();

}  // namespace RZ
