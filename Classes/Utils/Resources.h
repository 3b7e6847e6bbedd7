#pragma once

#include <string>
#include <string_view>

/// Where a file of the current resource set lies: "card/12.png" is "iphone/card/12.png".
std::string getResourcePath(std::string_view file);
