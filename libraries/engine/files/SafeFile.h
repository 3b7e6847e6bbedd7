#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A file that is being written. It replaces the old file of this name in one step, when it is complete. Until then, or
/// if the process is killed, readers find the old one.
class SafeFile {
public:
    enum class Readers { Everybody, Owner };
    explicit SafeFile(std::string path, Readers readers = Readers::Everybody);
    SafeFile(const SafeFile&) = delete;
    SafeFile& operator=(const SafeFile&) = delete;
    /// Deletes the new file if it wasn't finished.
    ~SafeFile();

    /// Returns false after the first failure, also if the file couldn't be created.
    bool write(std::string_view content);
    /// Replaces the old file. False, with a log line, if anything couldn't be written.
    bool finish();
    /// Whether the failure came from a full storage.
    bool lacksRoom() const;

    /// Removes the unfinished files of killed processes, in the folder and below it.
    static void removeLeftovers(const std::string& folder);

private:
    std::string path_;
    std::string temporary_;
    int file_;
    int error_;  ///< `errno` of the first failure; 0 if there was none
};

}  // namespace engine
