#pragma once

/// The functions that the host calls, under the names that it looks for in the library. What else a host has to do
/// stands in README.md. A Java host passes its environment and the calling object; nothing here uses them.
#ifdef __cplusplus
extern "C" {
#endif

/// Called when the library has been loaded. Returns the version of the native interface that the game needs.
int JNI_OnLoad(void* javaVm, void* reserved);

/// Called when there is a drawing surface of this size in pixels. The first call with a size above 0 starts the game.
void rendererInit(int width, int height);

/// Logs the player out and goes back to the start screen. The only entry that may be called from any thread.
void Java_com_tamberly_platform_PlatFormHelper_appRefresh(void* environment, void* object);

void Java_com_tamberly_duskhold_Duskhold_varoLogin(void* environment, void* object, signed char flag, int value);

#ifdef __cplusplus
}
#endif
