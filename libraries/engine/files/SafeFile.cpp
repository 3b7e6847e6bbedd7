#include "engine/files/SafeFile.h"

#include "engine/base/Log.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <string_view>
#include <system_error>
#include <vector>

namespace fs = std::filesystem;

namespace engine {

namespace {
constexpr std::string_view kMark = ".part";

/// What the temporary names of this process have between the file's name and the file's number.
std::string ownMark() {
    return std::string(kMark) + std::to_string(::getpid()) + "-";
}

/// A different name for each file, so that no two threads or programs write into the same one.
std::string temporaryName(const std::string& path) {
    static std::atomic<unsigned> serial{0};
    return path + ownMark() + std::to_string(serial++);
}

/// The whole pattern must fit, since other files may be called "film.part1".
bool isTemporaryName(const std::string& name) {
    const auto isNumber = [](std::string_view text) {
        return !text.empty() && text.find_first_not_of("0123456789") == text.npos;
    };
    const auto mark = name.rfind(kMark);
    if (mark == name.npos) return false;
    const auto numbers = std::string_view(name).substr(mark + kMark.size());
    const auto dash = numbers.find('-');
    return dash != numbers.npos && isNumber(numbers.substr(0, dash)) && isNumber(numbers.substr(dash + 1));
}
}  // namespace

SafeFile::SafeFile(std::string path, Readers readers)
    : path_(std::move(path)),
      temporary_(temporaryName(path_)),
      file_(::open(temporary_.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC,
                   readers == Readers::Owner ? 0600 : 0644)),
      error_(file_ < 0 ? errno : 0) {}

SafeFile::~SafeFile() {
    if (file_ < 0) return;
    ::close(file_);
    ::unlink(temporary_.c_str());
}

bool SafeFile::write(std::string_view content) {
    while (error_ == 0 && !content.empty()) {
        const ssize_t written = ::write(file_, content.data(), content.size());
        if (written > 0) {
            content.remove_prefix(static_cast<std::size_t>(written));
        } else {
            error_ = written < 0 ? errno : ENOSPC;
        }
    }
    return error_ == 0;
}

bool SafeFile::finish() {
    if (error_ == 0 && ::fsync(file_) == 0 && std::rename(temporary_.c_str(), path_.c_str()) == 0) {
        ::close(file_);
        file_ = -1;
        return true;
    }
    if (error_ == 0) error_ = errno;
    log("Can't write %s: %s", path_.c_str(), std::generic_category().message(error_).c_str());
    return false;
}

bool SafeFile::lacksRoom() const {
    return error_ == ENOSPC || error_ == EDQUOT;
}

void SafeFile::removeLeftovers(const std::string& folder) {
    std::error_code ignored;
    std::vector<fs::path> leftovers;
    for (fs::recursive_directory_iterator entry(folder, ignored), end; entry != end; entry.increment(ignored)) {
        const std::string name = entry->path().filename();
        // Another thread may be writing a file of this process.
        const bool isLeft = isTemporaryName(name) && name.find(ownMark()) == name.npos;
        if (isLeft && entry->is_regular_file(ignored)) leftovers.push_back(entry->path());
    }
    for (const fs::path& file : leftovers) fs::remove(file, ignored);
}

}  // namespace engine
