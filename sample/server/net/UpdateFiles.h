#pragma once

#include <json/value.h>

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace practice {

/// The files of an update: all that lie in a folder and its subfolders. A file's version is the time of its last
/// change.
class UpdateFiles {
public:
    /// The name of the only list, which holds all files.
    static constexpr auto listName = "files.json";

    explicit UpdateFiles(std::filesystem::path folder) : folder_(std::move(folder)) {}

    /// The names and versions of the lists; empty when there are no files.
    Json::Value lists() const;
    Json::Value files() const;
    /// The path of a file; nothing when the update has no such file.
    std::optional<std::filesystem::path> find(const std::string& name) const;

private:
    struct File {
        std::filesystem::path path;
        std::string folder;  ///< ends with a slash, or is empty
        std::string name;
        std::uintmax_t size;
        int version;
    };
    std::vector<File> read() const;

    std::filesystem::path folder_;
};

}  // namespace practice
