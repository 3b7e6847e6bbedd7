/*
 * Resolves names to files on disk and reads them whole. A lookup tries the writable folder, then
 * the search paths in the order they were added, then the name as it stands; `fullPath`, `exists`
 * and `read` all go by the first regular file found.
 */
#include "engine/files/Files.h"

#include "engine/files/SafeFile.h"

#include <filesystem>
#include <fstream>

namespace engine {

namespace {
std::string asFolder(std::string path) {
    // An empty path stays empty: a slash would turn it into the root folder.
    if (!path.empty() && path.back() != '/') path += '/';
    return path;
}

bool isFile(const std::string& path) {
    std::error_code ignored;
    // With the error code, a failure such as a denied folder counts as no file instead of
    // throwing.
    return std::filesystem::is_regular_file(path, ignored);
}
}  // namespace

Files& Files::shared() {
    static auto* instance = new Files;
    return *instance;
}

void Files::setWritablePath(std::string path) {
    writablePath_ = asFolder(std::move(path));
}

void Files::setSearchPaths(std::vector<std::string> paths) {
    searchPaths_.clear();
    for (auto& path : paths) addSearchPath(std::move(path));
}

void Files::addSearchPath(std::string path) {
    searchPaths_.push_back(asFolder(std::move(path)));
}

std::string Files::fullPath(const std::string& name) const {
    const std::vector<std::string> paths = allPaths(name);
    // With no match the name comes back unchanged, so callers still have to check that the file
    // exists.
    return paths.empty() ? name : paths.front();
}

std::vector<std::string> Files::allPaths(const std::string& name) const {
    const bool isAbsolute = name.starts_with('/');
    std::vector<std::string> paths;
    if (!isAbsolute && !writablePath_.empty()) paths.push_back(writablePath_ + name);
    if (!isAbsolute) {
        for (const auto& folder : searchPaths_) paths.push_back(folder + name);
    }
    paths.push_back(name);
    std::erase_if(paths, [](const std::string& path) { return !isFile(path); });
    return paths;
}

bool Files::exists(const std::string& name) const {
    return isFile(fullPath(name));
}

std::optional<std::string> Files::read(const std::string& name) const {
    const std::string path = fullPath(name);
    if (!isFile(path)) return std::nullopt;
    // Opening at the end makes `tellg` return the size.
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return std::nullopt;
    std::string content(static_cast<std::size_t>(file.tellg()), '\0');
    file.seekg(0);
    if (!file.read(content.data(), static_cast<std::streamsize>(content.size()))) return std::nullopt;
    return content;
}

bool Files::writeSafely(const std::string& path, std::string_view content) {
    SafeFile file(path);
    file.write(content);
    return file.finish();
}

}  // namespace engine
