/*
 * Saves a registered account's name and password; an empty password deletes the one stored before.
 */
#include "Login/SavedAccount.h"

#include "Login/Secrets.h"
#include "Utils/SettingNames.h"
#include "engine/files/Settings.h"

void saveAccount(const std::string& name, const std::string& password) {
    engine::Settings::shared().setString(Setting::Account, name);
    storeSecret("account", password);
}
