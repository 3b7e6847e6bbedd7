#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A file in the making. It takes its name in one step when it is whole; until then, and after a kill, whoever reads
/// finds what was there before.
class SafeFile {
public:
    enum class Readers { Everybody, Owner };
    explicit SafeFile(std::string path, Readers readers = Readers::Everybody);
    SafeFile(const SafeFile&) = delete;
    SafeFile& operator=(const SafeFile&) = delete;
    /// Gives up what isn't finished.
    ~SafeFile();

    /// False from the first failure on, also when the file could not be made.
    bool write(std::string_view content);
    /// Only when everything was written.
    bool finish();
    /// What failed did so because the storage is full.
    bool lacksRoom() const;

    /// Removes what kills have left behind, in the folder and below it.
    static void removeLeftovers(const std::string& folder);

private:
    std::string path_;
    std::string temporary_;
    int file_;
    int error_;  ///< of the first failure; 0 without one
};

}  // namespace engine
