#pragma once

#include "sample/server/Server.h"
#include "tests/support/TemporaryFiles.h"

#include <filesystem>
#include <string>

/// Makes a folder with links to the sample world's files, and with this server's address in place of the world's own.
/// Returns the folder's path.
inline std::string makeServedWorld(const TemporaryFiles& files, const practice::Server& server) {
    const std::filesystem::path sample = SAMPLE_WORLD;
    for (const auto& entry : std::filesystem::directory_iterator(sample)) {
        const std::string name = entry.path().filename();
        if (name != "socket") std::filesystem::create_symlink(entry.path(), files.path("world/" + name));
    }
    std::filesystem::create_symlink(sample / "socket/message.plist", files.path("world/socket/message.plist"));
    files.write("world/socket/socketConfig.plist", "<plist><dict><key>webServer</key><string>http://127.0.0.1:" +
                                                       std::to_string(server.webPort()) + "/</string></dict></plist>");
    return files.path("world");
}
