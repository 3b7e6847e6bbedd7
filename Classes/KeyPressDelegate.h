#pragma once

#include "engine/base/Object.h"
#include "engine/input/KeypadDispatcher.h"

/// Passes the phone's back and menu keys on to the host, which decides what they do.
class KeyPressDelegate : public engine::Object, public engine::KeypadDelegate {
public:
    static KeyPressDelegate* getInstance();

    /// Starts listening for the keys.
    void init();
    void keyBackClicked() override;
    void keyMenuClicked() override;
};
