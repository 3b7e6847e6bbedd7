#pragma once

#include <string>
#include <string_view>

/// Where a file of the current resource set lies: "card/12.png" is "iphone/card/12.png".
std::string getResourcePath(std::string_view file);
/// The same for a set in a folder of its own: "main.png" in "intro" is "intro/iphone/main.png".
std::string getFolderResourcePath(std::string_view folder, std::string_view file);
