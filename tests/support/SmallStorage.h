#pragma once

#include <sys/syscall.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdint>
#include <filesystem>
#include <string>
#include <utility>

/// While this object exists, the files of a folder can't grow by more than `room` bytes in all, as on a phone that is
/// nearly full. Only one file of a test program may include this header, since it defines `write`.
class SmallStorage {
public:
    SmallStorage(std::filesystem::path folder, std::uintmax_t room) : folder_(std::move(folder)), size_(used() + room) {
        current() = this;
    }
    ~SmallStorage() { current() = nullptr; }
    SmallStorage(const SmallStorage&) = delete;
    SmallStorage& operator=(const SmallStorage&) = delete;

    static std::atomic<const SmallStorage*>& current() {
        static std::atomic<const SmallStorage*> instance;
        return instance;
    }
    bool holds(int file) const {
        std::error_code isNoFile;
        const auto path = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(file), isNoFile);
        return path.string().starts_with(folder_.string());
    }
    std::uintmax_t bytesLeft() const { return size_ - std::min(size_, used()); }

private:
    std::uintmax_t used() const {
        std::uintmax_t bytes = 0;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder_)) {
            std::error_code isGone;
            const std::uintmax_t size = entry.is_regular_file(isGone) ? entry.file_size(isGone) : 0;
            if (!isGone) bytes += size;
        }
        return bytes;
    }

    const std::filesystem::path folder_;
    const std::uintmax_t size_;
};

/// Replaces the system's function in the whole test program, so that files can be kept from growing.
extern "C" ssize_t write(int file, const void* bytes, std::size_t size) {
    const SmallStorage* storage = SmallStorage::current();
    if (size > 0 && storage && storage->holds(file)) {
        size = std::min<std::size_t>(size, storage->bytesLeft());
        if (size == 0) {
            errno = ENOSPC;
            return -1;
        }
    }
    return ::syscall(SYS_write, file, bytes, size);
}
