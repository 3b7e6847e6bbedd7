#include "Login/SavedAccount.h"

#include "engine/files/Files.h"
#include "engine/files/SafeFile.h"
#include "engine/files/Settings.h"

std::string savedPasswordPath() {
    const std::string& folder = engine::Files::shared().writablePath();
    return folder.empty() ? folder : folder + "account.key";
}

void saveAccount(const std::string& name, const std::string& password) {
    engine::Settings::shared().setString("USERNAME", name);
    if (savedPasswordPath().empty()) return;
    engine::SafeFile file(savedPasswordPath(), engine::SafeFile::Readers::Owner);
    file.write(password);
    file.finish();
}
