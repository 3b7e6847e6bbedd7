#include "host/driver/Program.h"
#include "sample/server/Server.h"

#include <stdlib.h>

#include <filesystem>
#include <fstream>
#include <iostream>
#include <stdexcept>

namespace {

/// A temporary folder with a file that holds the practice server's address. The game reads this file instead of the one
/// in its own folder.
class AddressFolder {
public:
    explicit AddressFolder(int webPort) {
        if (!::mkdtemp(path_.data())) throw std::runtime_error("No folder for the server's address can be made.");
        std::filesystem::create_directory(path_ + "/socket");
        std::ofstream(path_ + "/socket/socketConfig.plist")
            << "<plist><dict><key>webServer</key><string>http://127.0.0.1:" << webPort << "/</string></dict></plist>";
    }
    ~AddressFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path_, ignored);
    }
    const std::string& path() const { return path_; }

private:
    std::string path_ = std::filesystem::temp_directory_path() / "duskhold-server-XXXXXX";
};

}  // namespace

/// Runs the desktop host and a practice server in one process. Both use the same simulated clock, so a script doesn't
/// have to wait in real time, and ends the same way on a slow machine.
int main(int count, char** arguments) {
    try {
        practice::Server server({.world = SAMPLE_WORLD, .bytesPerSecond = 2'000'000});
        const AddressFolder address(server.webPort());
        return host::runProgram(count, arguments, [&](host::Stage::Setup& stage) {
            stage.overlay = address.path();
            stage.realTime = false;
            stage.hasAnswered = [&server](const engine::Traffic& game) { return server.hasAnswered(game); };
        });
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << std::endl;
        return EXIT_FAILURE;
    }
}
