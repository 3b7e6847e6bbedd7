/*
 * Holds the settings in one dictionary in memory and mirrors it to a property list file. The
 * getters go through `find` and the setters of single values through `store`. Under the lock, both
 * first call `readIfNeeded`, which loads the file on first use. A change ends in `write`, which
 * saves the whole dictionary.
 */
#include "engine/files/Settings.h"

#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"

#include <charconv>

namespace engine {

Settings& Settings::shared() {
    static auto* instance = new Settings;
    return *instance;
}

std::string Settings::path() {
    const std::string& folder = Files::shared().writablePath();
    return folder.empty() ? folder : folder + "settings.plist";
}

int Settings::getInt(const std::string& key, int fallback) const {
    const Value value = find(key);
    return value.isNull() ? fallback : value.asInt();
}

float Settings::getFloat(const std::string& key, float fallback) const {
    const Value value = find(key);
    return value.isNull() ? fallback : static_cast<float>(value.asDouble());
}

std::string Settings::getString(const std::string& key, const std::string& fallback) const {
    const Value value = find(key);
    return value.isNull() ? fallback : value.asText();
}

bool Settings::has(const std::string& key) const {
    return !find(key).isNull();
}

std::vector<std::string> Settings::keys() const {
    std::lock_guard guard(lock_);
    readIfNeeded();
    std::vector<std::string> keys;
    for (const auto& [key, value] : values_) keys.push_back(key);
    return keys;
}

void Settings::setInt(const std::string& key, int value) {
    store(key, std::to_string(value));
}

void Settings::setFloat(const std::string& key, float value) {
    // The shortest text that reads back as the same number.
    char text[32];
    const auto end = std::to_chars(std::begin(text), std::end(text), value).ptr;
    // `to_chars` writes no closing null, so the end pointer gives the length: 0.1f becomes the
    // three characters "0.1".
    store(key, std::string(text, end));
}

void Settings::setString(const std::string& key, const std::string& value) {
    store(key, value);
}

void Settings::remove(const std::string& key) {
    std::lock_guard guard(lock_);
    readIfNeeded();
    if (values_.erase(key) > 0) write();
}

void Settings::set(const Dictionary& values) {
    std::lock_guard guard(lock_);
    readIfNeeded();
    for (const auto& [key, value] : values) values_[key] = value;
    write();
}

void Settings::replaceAll(Dictionary values) {
    std::lock_guard guard(lock_);
    // Counts the file as read without loading it. Otherwise the next access could load a file over
    // the new values, and `write` would have no path on first use.
    readFrom_ = path();
    values_ = std::move(values);
    write();
}

Value Settings::find(const std::string& key) const {
    std::lock_guard guard(lock_);
    readIfNeeded();
    const auto found = values_.find(key);
    return found == values_.end() ? Value() : found->second;
}

void Settings::store(const std::string& key, std::string text) {
    std::lock_guard guard(lock_);
    readIfNeeded();
    Value& value = values_[key];
    // Saves no file for an unchanged text. A new key is null here, so even an empty text gets
    // stored.
    if (!value.isNull() && value.asText() == text) return;
    value = std::move(text);
    write();
}

// The caller must hold the lock. If the writable directory changes, the path differs from
// `readFrom_`, and the values of the new file replace those in memory.
void Settings::readIfNeeded() const {
    const std::string file = path();
    if (readFrom_ == file) return;
    // Set before the file is looked for, so a missing or broken one isn't tried again at each
    // access.
    readFrom_ = file;
    values_.clear();
    if (!Files::shared().exists(file)) return;
    if (const auto stored = readPropertyList(file).asDictionary()) values_ = *stored;
}

void Settings::write() const {
    if (!readFrom_.empty()) writePropertyList(readFrom_, values_);
}

}  // namespace engine
