#include "Login/Secrets.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/SafeFile.h"

#include <cstdint>

namespace fs = std::filesystem;

namespace {

constexpr auto kExtension = ".key";
constexpr auto kRoom = "room";
constexpr std::uintmax_t kWholeRoom = 256 * 1024, kPieceOfRoom = 16 * 1024;

std::uintmax_t roomLeft() {
    std::error_code isMissing;
    const std::uintmax_t size = fs::file_size(secretPath(kRoom), isMissing);
    return isMissing ? 0 : size;
}

/// Frees a piece of the reserved disk space. False when none is left.
bool giveRoom() {
    const std::uintmax_t left = roomLeft();
    if (left < kPieceOfRoom) return false;
    std::error_code failure;
    fs::resize_file(secretPath(kRoom), left - kPieceOfRoom, failure);
    return !failure;
}

}  // namespace

std::string secretPath(const std::string& name) {
    const std::string& folder = engine::Files::shared().writablePath();
    return folder.empty() ? folder : folder + name + kExtension;
}

void keepSecret(const std::string& name, const std::string& text) {
    const std::string path = secretPath(name);
    if (path.empty()) return;
    if (text.empty()) {
        std::error_code ignored;
        fs::remove(path, ignored);
        return;
    }
    while (true) {
        engine::SafeFile file(path, engine::SafeFile::Readers::Owner);
        file.write(text);
        if (file.finish()) return;
        if (!file.lacksRoom() || !giveRoom()) return;
        engine::log("Room that was set aside is given to it.");
    }
}

bool keepRoomForSecrets() {
    const std::string path = secretPath(kRoom);
    if (path.empty() || roomLeft() == kWholeRoom) return true;
    engine::SafeFile room(path, engine::SafeFile::Readers::Owner);
    room.write(std::string(kWholeRoom, '\0'));
    return room.finish() || !room.lacksRoom() || roomLeft() > 0;
}

bool isSecret(const fs::path& file) {
    return file.extension() == kExtension;
}
