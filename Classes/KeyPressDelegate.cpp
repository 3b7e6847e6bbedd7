/*
 * Registers one shared object for the phone's keys and turns each press into a log line and a
 * message to the host.
 */
#include "KeyPressDelegate.h"

#include "engine/base/Log.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"

KeyPressDelegate* KeyPressDelegate::getInstance() {
    // Never deleted, so the dispatcher's pointer to it stays valid.
    static auto* instance = new KeyPressDelegate;
    return instance;
}

void KeyPressDelegate::init() {
    engine::Director::shared().keypadDispatcher().setDelegate(this);
}

void KeyPressDelegate::keyBackClicked() {
    engine::log("Back key pressed");
    engine::HostBridge::shared().send("onBackKeyDown");
}

void KeyPressDelegate::keyMenuClicked() {
    engine::log("Menu key pressed");
    engine::HostBridge::shared().send("onMenuKeyDown");
}
