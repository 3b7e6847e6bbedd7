#pragma once

#include "engine/files/Value.h"

#include <mutex>
#include <string>
#include <vector>

namespace engine {

/// The few values that are kept after the game has ended, such as volumes and versions. They are in one file of the
/// writable directory. Each change replaces the whole file, so that a killed process leaves the old values or the new
/// ones. Usable from any thread. Every value can be read as a text and as a number.
class Settings {
public:
    static Settings& shared();

    int getInt(const std::string& key, int fallback = 0) const;
    float getFloat(const std::string& key, float fallback = 0) const;
    std::string getString(const std::string& key, const std::string& fallback = {}) const;
    bool has(const std::string& key) const;
    std::vector<std::string> keys() const;

    void setInt(const std::string& key, int value);
    void setFloat(const std::string& key, float value);
    void setString(const std::string& key, const std::string& value);
    /// Sets several values in one step.
    void set(const Dictionary& values);
    void remove(const std::string& key);
    void clear() { replaceAll({}); }
    /// Removes all stored values and stores these instead, in one step.
    void replaceAll(Dictionary values);

    /// The file that holds the values. It is in the writable directory. Without such a directory, the path is empty,
    /// and the values are lost when the process ends.
    static std::string path();

private:
    Settings() = default;
    Value find(const std::string& key) const;
    void store(const std::string& key, std::string text);
    void readIfNeeded() const;
    void write() const;

    mutable std::mutex lock_;
    mutable std::string readFrom_;
    mutable Dictionary values_;
};

}  // namespace engine
