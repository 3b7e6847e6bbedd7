#pragma once

/// The functions that the host calls. It finds them in the library by these names. README.md, in the project's top
/// folder, describes the whole interface. Java hosts also pass their environment and the calling object, which the game
/// doesn't use.
#ifdef __cplusplus
extern "C" {
#endif

/// Called when the library has been loaded. Returns the version of the native interface that the game needs.
int JNI_OnLoad(void* javaVm, void* reserved);

/// Called when there is a drawing surface of this size in pixels. The first call with a size above 0 starts the game.
void rendererInit(int width, int height);

/// Logs the player out and goes back to the start screen. Does nothing while the game is still updating. The only entry
/// that may be called from any thread.
void Java_com_tamberly_platform_PlatFormHelper_appRefresh(void* environment, void* object);

void Java_com_tamberly_duskhold_Duskhold_varoLogin(void* environment, void* object, signed char flag, int value);

#ifdef __cplusplus
}
#endif
