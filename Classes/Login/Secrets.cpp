/*
 * Keeps each secret in a file of its own, next to a reserve file of zeros. When the disk is full,
 * `storeSecret` shrinks the reserve piece by piece and tries again; `reserveSecretSpace` later
 * fills it up to its full size.
 */
#include "Login/Secrets.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/SafeFile.h"

#include <cstdint>

namespace fs = std::filesystem;

namespace {

constexpr auto kExtension = ".key";
// The reserve has the same extension as the secrets, so `isSecret` covers it, too. No secret may
// have this name.
constexpr auto kReserve = "room";
// The full reserve yields 16 pieces.
constexpr std::uintmax_t kReserveSize = 256 * 1024, kReservePiece = 16 * 1024;

std::uintmax_t reserveLeft() {
    std::error_code failure;
    const std::uintmax_t size = fs::file_size(secretPath(kReserve), failure);
    return failure ? 0 : size;
}

/// Frees a piece of the reserved disk space. False when none is left.
bool freeReserve() {
    const std::uintmax_t left = reserveLeft();
    if (left < kReservePiece) return false;
    std::error_code failure;
    fs::resize_file(secretPath(kReserve), left - kReservePiece, failure);
    return !failure;
}

}  // namespace

std::string secretPath(const std::string& name) {
    const std::string& folder = engine::Files::shared().writablePath();
    return folder.empty() ? folder : folder + name + kExtension;
}

void storeSecret(const std::string& name, const std::string& text) {
    const std::string path = secretPath(name);
    if (path.empty()) return;
    if (text.empty()) {
        std::error_code ignored;
        fs::remove(path, ignored);
        return;
    }
    // Ends at the latest when the reserve is used up, as each new attempt costs one piece. Errors
    // other than a full disk aren't retried.
    while (true) {
        engine::SafeFile file(path, engine::SafeFile::Readers::Owner);
        file.write(text);
        if (file.finish()) return;
        if (!file.lacksRoom() || !freeReserve()) return;
        engine::log("Room that was set aside is given to it.");
    }
}

bool reserveSecretSpace() {
    const std::string path = secretPath(kReserve);
    if (path.empty() || reserveLeft() == kReserveSize) return true;
    engine::SafeFile reserve(path, engine::SafeFile::Readers::Owner);
    reserve.write(std::string(kReserveSize, '\0'));
    // An older, partly used reserve is enough, and only a full disk counts as failure.
    return reserve.finish() || !reserve.lacksRoom() || reserveLeft() > 0;
}

bool isSecret(const fs::path& file) {
    return file.extension() == kExtension;
}
