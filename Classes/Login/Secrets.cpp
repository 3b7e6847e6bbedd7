#include "Login/Secrets.h"

#include "engine/files/Files.h"
#include "engine/files/SafeFile.h"

namespace {
constexpr auto kExtension = ".key";
}

std::string secretPath(const std::string& name) {
    const std::string& folder = engine::Files::shared().writablePath();
    return folder.empty() ? folder : folder + name + kExtension;
}

void keepSecret(const std::string& name, const std::string& text) {
    const std::string path = secretPath(name);
    if (path.empty()) return;
    std::error_code ignored;
    if (text.empty()) {
        std::filesystem::remove(path, ignored);
        return;
    }
    engine::SafeFile file(path, engine::SafeFile::Readers::Owner);
    file.write(text);
    file.finish();
}

bool isSecret(const std::filesystem::path& file) {
    return file.extension() == kExtension;
}
