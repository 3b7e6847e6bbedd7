#pragma once

#include <json/value.h>

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace practice {

/// The files of an update: whatever lies in a folder and below it. A changed file is a new version of it.
class UpdateFiles {
public:
    /// The one list that tells of all files.
    static constexpr auto listName = "files.json";

    explicit UpdateFiles(std::filesystem::path folder) : folder_(std::move(folder)) {}

    /// The lists there are, with their versions.
    Json::Value lists() const;
    Json::Value files() const;
    /// Where the file is; nothing unless it is one of them.
    std::optional<std::filesystem::path> find(const std::string& name) const;

private:
    struct File {
        std::filesystem::path path;
        std::string folder;  ///< with its slash behind it, or empty
        std::string name;
        std::uintmax_t size;
        int version;
    };
    std::vector<File> read() const;

    std::filesystem::path folder_;
};

}  // namespace practice
