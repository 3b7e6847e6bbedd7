#include "engine/files/Files.h"

#include "engine/base/Log.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <filesystem>
#include <fstream>

namespace engine {

namespace {
std::string asFolder(std::string path) {
    if (!path.empty() && path.back() != '/') path += '/';
    return path;
}

bool isFile(const std::string& path) {
    std::error_code ignored;
    return std::filesystem::is_regular_file(path, ignored);
}

bool writeAll(int file, std::string_view content) {
    while (!content.empty()) {
        const ssize_t written = ::write(file, content.data(), content.size());
        if (written <= 0) return false;
        content.remove_prefix(static_cast<std::size_t>(written));
    }
    return ::fsync(file) == 0;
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
    if (name.empty() || name.front() == '/') return name;
    if (!writablePath_.empty() && isFile(writablePath_ + name)) return writablePath_ + name;
    for (const auto& folder : searchPaths_) {
        if (isFile(folder + name)) return folder + name;
    }
    return name;
}

bool Files::exists(const std::string& name) const {
    return isFile(fullPath(name));
}

std::optional<std::string> Files::read(const std::string& name) const {
    const std::string path = fullPath(name);
    if (!isFile(path)) return std::nullopt;
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return std::nullopt;
    std::string content(static_cast<std::size_t>(file.tellg()), '\0');
    file.seekg(0);
    if (!file.read(content.data(), static_cast<std::streamsize>(content.size()))) return std::nullopt;
    return content;
}

bool Files::writeSafely(const std::string& path, std::string_view content) {
    static std::atomic<unsigned> serial{0};
    const std::string temporary = path + ".part" + std::to_string(::getpid()) + "-" + std::to_string(serial++);
    const int file = ::open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0) {
        log("Can't write %s", path.c_str());
        return false;
    }
    const bool complete = writeAll(file, content);
    ::close(file);
    if (complete && std::rename(temporary.c_str(), path.c_str()) == 0) return true;
    log("Can't write %s", path.c_str());
    ::unlink(temporary.c_str());
    return false;
}

}  // namespace engine
