#pragma once

/// The game's entries for its host, under the names it looks for in the library. What else a host has to do stands in
/// README.md. A Java host passes its environment and the calling object; nothing here uses them.
#ifdef __cplusplus
extern "C" {
#endif

/// The library was loaded. Answers with the version of the native interface that it wants.
int JNI_OnLoad(void* javaVm, void* reserved);

/// There is something to draw on, so many pixels large. Starts the game, the first time that there is a size.
void rendererInit(int width, int height);

/// Back to the start screen, without the player who was logged in. The one entry for any thread.
void Java_com_tamberly_platform_PlatFormHelper_appRefresh(void* environment, void* object);

void Java_com_tamberly_duskhold_Duskhold_varoLogin(void* environment, void* object, signed char flag, int value);

#ifdef __cplusplus
}
#endif
