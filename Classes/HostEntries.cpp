#include "HostEntries.h"

#include "RZApplication.h"
#include "Views/start/StartOver.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"

int JNI_OnLoad(void*, void*) {
    constexpr int kNativeInterface1_4 = 0x10004;
    return kNativeInterface1_4;
}

void rendererInit(int width, int height) {
    // The game is already running: the host has only created a new drawing surface. Each texture is uploaded to it when
    // it is next drawn.
    if (engine::Director::shared().sceneCount() > 0) return;
    if (width <= 0 || height <= 0) {
        engine::log("The game starts once there is a size: %d x %d is none", width, height);
        return;
    }
    engine::Director::shared().setWinSize({static_cast<float>(width), static_cast<float>(height)});
    RZApplication::create()->applicationDidFinishLaunching();
}

void Java_com_tamberly_platform_PlatFormHelper_appRefresh(void*, void*) {
    engine::Director::shared().scheduler().performOnMainThread([] {
        // During an update nobody is logged in yet, and the start screen opens after it anyway.
        if (!RZApplication::isUpdating()) returnToStart();
    });
}

void Java_com_tamberly_duskhold_Duskhold_varoLogin(void*, void*, signed char, int) {
    engine::log("Tag: This is a Debug Info");
}
