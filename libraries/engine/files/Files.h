#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Finds and reads the game's files. Names are looked up in the writable directory first, then in the search paths in
/// their order, and at last in the current directory. Set up once before the threads start; reading is then safe from
/// any of them.
class Files {
public:
    static Files& shared();

    /// A separator is added to the end of each path that has none.
    void setWritablePath(std::string path);
    const std::string& writablePath() const { return writablePath_; }
    void setSearchPaths(std::vector<std::string> paths);
    void addSearchPath(std::string path);
    const std::vector<std::string>& searchPaths() const { return searchPaths_; }

    /// The full path of the file. Returns the name unchanged if it is absolute, or if there is no such file.
    std::string fullPath(const std::string& name) const;
    /// All existing files with this name, in the order of the search: an updated file comes before the one that came
    /// with the game.
    std::vector<std::string> allPaths(const std::string& name) const;
    bool exists(const std::string& name) const;
    /// The whole content, or nothing when the file can't be read.
    std::optional<std::string> read(const std::string& name) const;

    /// Replaces the file's content in one step. If the process is killed during that, the file has either the old or
    /// the new content, never a part of it.
    static bool writeSafely(const std::string& path, std::string_view content);

private:
    std::string writablePath_;
    std::vector<std::string> searchPaths_;
};

}  // namespace engine
