#pragma once

#include <string>
#include <string_view>

/// Where a file of the current resource set lies: "card/12.png" is "iphone/card/12.png".
std::string getResourcePath(std::string_view file);
/// The path of a file in a folder that has resource sets of its own: "main.png" in "intro" is "intro/iphone/main.png".
std::string getFolderResourcePath(std::string_view folder, std::string_view file);

/// The back of a card, which also stands in for a missing picture.
std::string getDefaultCardPicture();
// Bitmap fonts for numbers.
std::string getImpactFontPath();
std::string getMainNum24FontPath();

/// Where the game keeps its own files; ends in a separator.
const std::string& getWritablePath();
bool isWritableFileExists(const std::string& file);
/// Whether a path from outside stays below the folder that it is appended to.
bool isInnerPath(const std::string& name);
