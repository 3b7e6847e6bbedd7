#pragma once

#include "engine/files/Files.h"

#include <filesystem>
#include <fstream>
#include <string>

#include <stdlib.h>

/// A folder for a test's files, and the game's only search path as long as it exists.
class TemporaryFiles {
public:
    TemporaryFiles() {
        char path[] = "/tmp/duskhold-XXXXXX";
        folder_ = mkdtemp(path);
        engine::Files::shared().setSearchPaths({folder_.string()});
    }
    ~TemporaryFiles() {
        engine::Files::shared().setSearchPaths({});
        std::filesystem::remove_all(folder_);
    }

    void write(const std::string& name, const std::string& content) const { std::ofstream(path(name)) << content; }
    /// The path for a file that the caller writes. Creates the folder that will contain the file.
    std::string path(const std::string& name) const {
        std::filesystem::create_directories((folder_ / name).parent_path());
        return folder_ / name;
    }

private:
    std::filesystem::path folder_;
};
