#include "host/driver/Program.h"

#include "host/driver/Script.h"

#include <fcntl.h>
#include <getopt.h>
#include <malloc.h>
#include <poll.h>
#include <signal.h>
#include <stdlib.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <optional>
#include <stdexcept>

namespace host {

namespace {

struct Options {
    Stage::Setup stage{.window = true, .realTime = true};
    std::string script;
};

using Mistake = std::runtime_error;

engine::Size parseSize(const std::string& text) {
    int width = 0, height = 0, end = 0;
    const bool complete = std::sscanf(text.c_str(), "%dx%d%n", &width, &height, &end) == 2 &&
                          static_cast<std::size_t>(end) == text.size();
    constexpr int kSmallest = 64, kLargest = 8192;
    if (!complete || std::min(width, height) < kSmallest || std::max(width, height) > kLargest) {
        throw Mistake("--size takes a size such as 640x960, not " + text);
    }
    return {static_cast<float>(width), static_cast<float>(height)};
}

std::string readScript(const std::string& file) {
    std::ifstream in(file);
    if (!in || std::filesystem::is_directory(file)) throw Mistake("The script " + file + " can't be read.");
    return std::string(std::istreambuf_iterator<char>(in), {});
}

Options parseOptions(int count, char** arguments) {
    enum { Assets = 1, Data, Size, Script, Headless };
    const option known[] = {
        {"assets", required_argument, nullptr, Assets}, {"data", required_argument, nullptr, Data},
        {"size", required_argument, nullptr, Size},     {"script", required_argument, nullptr, Script},
        {"headless", no_argument, nullptr, Headless},   {}};
    Options options;
    for (int found; (found = getopt_long(count, arguments, "", known, nullptr)) != -1;) {
        switch (found) {
            case Assets:
                options.stage.assets = optarg;
                break;
            case Data:
                options.stage.data = optarg;
                break;
            case Size:
                options.stage.size = parseSize(optarg);
                break;
            case Script:
                options.script = readScript(optarg);
                break;
            case Headless:
                options.stage.window = false;
                break;
            // getopt has already printed the error.
            default:
                std::exit(EXIT_FAILURE);
        }
    }
    if (optind < count) throw Mistake(std::string("What is ") + arguments[optind] + "?");
    constexpr auto kNeeded = "/socket/socketConfig.plist";
    if (!std::filesystem::exists(options.stage.assets + kNeeded)) {
        throw Mistake("There are no game files: " + options.stage.assets + kNeeded + " is missing (--assets).");
    }
    if (!options.stage.window && options.script.empty()) throw Mistake("--headless needs a --script to play.");
    return options;
}

/// The folder that the game writes to. Without a folder on the command line, a game in a window uses the folder
/// `duskhold` in $XDG_DATA_HOME, or in ~/.local/share if that variable isn't set. A headless game uses a new folder,
/// which is deleted at the end.
class DataFolder {
public:
    DataFolder(const std::string& wanted, bool keep) : path_(wanted) {
        if (!path_.empty()) {
            create();
        } else if (keep) {
            const char* home = std::getenv("HOME");
            const char* data = std::getenv("XDG_DATA_HOME");
            const bool isNamed = data && *data;
            path_ = (isNamed ? std::string(data) : std::string(home ? home : ".") + "/.local/share") + "/duskhold";
            create();
        } else {
            path_ = std::filesystem::temp_directory_path() / "duskhold-XXXXXX";
            if (!::mkdtemp(path_.data())) throw Mistake("No folder for the game's data can be made.");
            temporary_ = true;
        }
    }
    ~DataFolder() {
        std::error_code ignored;
        if (temporary_) std::filesystem::remove_all(path_, ignored);
    }
    const std::string& path() const { return path_; }

private:
    void create() const {
        std::error_code failure;
        std::filesystem::create_directories(path_, failure);
        if (!std::filesystem::is_directory(path_)) throw Mistake("The data folder " + path_ + " can't be made.");
        // The folder must hold nothing but the game's files, because a new version of the game deletes everything in
        // it.
        bool isEmpty = true, isOurs = false;
        std::filesystem::directory_iterator entries(path_, failure);
        if (failure || ::access(path_.c_str(), W_OK) != 0) {
            throw Mistake("The data folder " + path_ + " can't be read and written to.");
        }
        for (const auto& entry : entries) {
            isEmpty = false;
            isOurs |= entry.path().filename().string().starts_with("settings.plist");
        }
        if (!isEmpty && !isOurs) throw Mistake("The data folder " + path_ + " holds files of somebody else.");
        // Marks the folder as the game's. Only the file's name is checked later, so it doesn't matter if a full disk
        // leaves the file empty.
        if (isEmpty) std::ofstream(path_ + "/settings.plist") << "<plist><dict/></plist>";
        lock();
    }

    /// Makes sure that only one game uses the folder. Two games would overwrite each other's settings, receipts and
    /// updates. The lock ends with the process.
    void lock() const {
        const int folder = ::open(path_.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
        if (folder >= 0 && ::flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
            throw Mistake("Another game uses the data folder " + path_ + "; --data names another one.");
        }
    }

    std::string path_;
    bool temporary_ = false;
};

/// Reads the lines that the player types in the terminal while the window is open.
class Terminal {
public:
    std::optional<std::string> takeLines() {
        pollfd input{.fd = STDIN_FILENO, .events = POLLIN, .revents = 0};
        if (!isOpen_ || ::poll(&input, 1, 0) <= 0) return {};
        char typed[1024];
        const ssize_t size = ::read(STDIN_FILENO, typed, sizeof typed);
        isOpen_ = size > 0;
        return isOpen_ ? std::optional(std::string(typed, static_cast<std::size_t>(size))) : std::nullopt;
    }

private:
    bool isOpen_ = ::isatty(STDIN_FILENO) == 1;
};

void playTyped(Stage& stage, Terminal& terminal) {
    const auto lines = terminal.takeLines();
    if (!lines) return;
    try {
        play(stage, *lines);
    } catch (const std::runtime_error& failure) {
        std::cerr << failure.what() << std::endl;
    }
}

void run(Options options, const std::function<void(Stage::Setup&)>& prepare) {
    const DataFolder data(options.stage.data, options.stage.window);
    options.stage.data = data.path();
    // Screenshots go to the folder of the build.
    options.stage.pictures = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "pictures";

    if (prepare) prepare(options.stage);
    Stage stage(options.stage);
    stage.startGame();
    if (!options.script.empty()) {
        play(stage, options.script);
        return;
    }
    Terminal terminal;
    while (!stage.hasEnded()) {
        stage.liveFrame();
        playTyped(stage, terminal);
    }
}

}  // namespace

int runProgram(int count, char** arguments, const std::function<void(Stage::Setup& stage)>& prepare) {
    // Memory blocks of at least this size go back to the system as soon as they are freed, whichever thread has
    // allocated them. Most of these blocks are the pixels of pictures, which are freed once the renderer has them.
    constexpr int kLargeBlock = 1 << 18;
    ::mallopt(M_MMAP_THRESHOLD, kLargeBlock);
    // Without this, the system would stop the process if the shell runs it in the background and it reads from the
    // terminal.
    ::signal(SIGTTIN, SIG_IGN);
    try {
        run(parseOptions(count, arguments), prepare);
        return EXIT_SUCCESS;
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << std::endl;
        return EXIT_FAILURE;
    }
}

}  // namespace host
