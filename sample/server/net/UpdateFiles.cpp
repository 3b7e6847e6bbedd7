/*
 * Describes the files below a folder as JSON, for games that look for updates, and finds a file by
 * its listed name. Each call reads the folder anew, so changed files show up without a restart. A
 * file's version is the time of its last change, in seconds.
 */
#include "sample/server/net/UpdateFiles.h"

#include <algorithm>
#include <chrono>

namespace fs = std::filesystem;

namespace practice {

std::vector<UpdateFiles::File> UpdateFiles::read() const {
    std::vector<File> files;
    // The iterator would throw for a missing folder, which counts as an empty one here.
    if (!fs::is_directory(folder_)) return files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder_)) {
        if (!entry.is_regular_file()) continue;
        std::string folder = entry.path().parent_path().lexically_relative(folder_).generic_string() + "/";
        // A file directly in the folder has the relative path ".", which would give "./"; one in
        // a/b keeps "a/b/".
        if (folder == "./") folder.clear();
        const auto changed = std::chrono::file_clock::to_sys(entry.last_write_time()).time_since_epoch();
        files.push_back(
            {.path = entry.path(),
             .folder = folder,
             .name = entry.path().filename().string(),
             .size = entry.file_size(),
             .version = static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(changed).count())});
    }
    // Directories are read in no particular order, so sorting makes the lists repeatable.
    std::ranges::sort(files, {}, &File::path);
    return files;
}

Json::Value UpdateFiles::lists() const {
    Json::Value lists(Json::arrayValue);
    const std::vector<File> files = read();
    // `max` needs at least one file.
    if (files.empty()) return lists;
    lists[0]["n"] = listName;
    lists[0]["v"] = std::ranges::max(files, {}, &File::version).version;
    return lists;
}

Json::Value UpdateFiles::files() const {
    Json::Value list(Json::arrayValue);
    for (const File& file : read()) {
        Json::Value entry;
        entry["p"] = file.folder;
        entry["n"] = file.name;
        entry["s"] = static_cast<Json::UInt64>(file.size);
        entry["v"] = file.version;
        entry["t"] = 0;
        list.append(entry);
    }
    return list;
}

// Compares with the listed names instead of building a path, so a name such as "../x" finds
// nothing.
std::optional<fs::path> UpdateFiles::find(const std::string& name) const {
    for (const File& file : read()) {
        if (file.folder + file.name == name) return file.path;
    }
    return {};
}

}  // namespace practice
