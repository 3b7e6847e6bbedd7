#pragma once

#include <string>
#include <string_view>

/// The path of a file in the current resource set: "iphone/card/12.png" for "card/12.png".
std::string getResourcePath(std::string_view file);
/// The path of a file in a folder that has its own resource sets: "intro/iphone/main.png" for "main.png" in "intro".
std::string getFolderResourcePath(std::string_view folder, std::string_view file);

/// The back of a card, which is also shown in place of a missing picture.
std::string getDefaultCardPicture();
// Bitmap fonts for numbers.
std::string getImpactFontPath();
std::string getMainNum24FontPath();

/// The folder that the game can write to, with a separator at its end.
const std::string& getWritablePath();
/// Whether that folder contains this file. Nothing uses it yet: `engine::Files` finds the files there, too.
bool isWritableFileExists(const std::string& file);
/// Whether a path from outside is safe to append to a folder, because it can't lead out of that folder.
bool isInnerPath(const std::string& name);
