#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Finds and reads the game's files. Names are looked up in the writable directory first, then in the search
/// paths in their order. Set up once before the threads start; reading is then safe from any of them.
class Files {
public:
    static Files& shared();

    /// Both kinds of path end in a separator, whether given with one or not.
    void setWritablePath(std::string path);
    const std::string& writablePath() const { return writablePath_; }
    void setSearchPaths(std::vector<std::string> paths);
    void addSearchPath(std::string path);
    const std::vector<std::string>& searchPaths() const { return searchPaths_; }

    /// The path under which the file exists; the name unchanged when it is absolute or nowhere to be found.
    std::string fullPath(const std::string& name) const;
    /// All files of the name, the first one found first: an updated file, and the one that came with the game.
    std::vector<std::string> allPaths(const std::string& name) const;
    bool exists(const std::string& name) const;
    /// The whole content, or nothing when the file can't be read.
    std::optional<std::string> read(const std::string& name) const;

    /// Replaces `path` by `content` in one step: a kill leaves the old file or the new one.
    static bool writeSafely(const std::string& path, std::string_view content);

private:
    std::string writablePath_;
    std::vector<std::string> searchPaths_;
};

}  // namespace engine
