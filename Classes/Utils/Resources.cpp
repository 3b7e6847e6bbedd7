/*
 * Joins file names to the folder that RZDirector holds, anew at each call, and tests names for use
 * below a folder.
 */
#include "Utils/Resources.h"

#include "Utils/RZDirector.h"
#include "engine/files/Files.h"

#include <algorithm>
#include <filesystem>

std::string getResourcePath(std::string_view file) {
    return std::string(RZDirector::sharedDirector()->getResource().directory) + "/" + std::string(file);
}

std::string getFolderResourcePath(std::string_view folder, std::string_view file) {
    return std::string(folder) + "/" + getResourcePath(file);
}

std::string getDefaultCardPicture() {
    return getResourcePath("card/0.png");
}

std::string getImpactFontPath() {
    return getResourcePath("fonts/impact.fnt");
}

std::string getMainNum24FontPath() {
    return getResourcePath("fonts/mainnum24.fnt");
}

const std::string& getWritablePath() {
    return engine::Files::shared().writablePath();
}

bool isWritableFileExists(const std::string& file) {
    // With an error code, `exists` returns false on a failure instead of throwing.
    std::error_code unreadable;
    return std::filesystem::exists(getWritablePath() + file, unreadable);
}

bool isInnerPath(const std::string& name) {
    // The explicit length keeps the null character in the view, which would otherwise end before
    // it.
    constexpr std::string_view kForbidden("\\:\0", 3);
    const std::filesystem::path path(name);
    // A slash at the end gives an empty last part, so "card/" is refused, as is "card/../x".
    return !name.empty() && path.is_relative() && name.find_first_of(kForbidden) == name.npos &&
           std::ranges::none_of(
               path, [](const std::filesystem::path& part) { return part.empty() || part == "." || part == ".."; });
}
