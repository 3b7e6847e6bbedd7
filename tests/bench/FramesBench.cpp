#include "Utils/Text.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/start/StartOver.h"
#include "engine/base/Log.h"
#include "engine/drawing/Renderer.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"
#include "host/driver/Script.h"
#include "host/driver/Stage.h"
#include "sample/server/Server.h"
#include "tests/bench/Bounds.h"
#include "tests/support/HiddenWindow.h"
#include "tests/support/ServedWorld.h"
#include "tests/support/TemporaryFiles.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <mutex>
#include <stdexcept>

namespace {

/// The script that leads from the start to the hub, without its screenshots, which take long.
std::string wayHome() {
    std::string script = engine::Files::shared().read(std::filesystem::absolute("tests/roads/start.txt")).value();
    replaceAll(script, "\nshot ", "\n# ");
    return script;
}

constexpr auto kForge = R"(
tap "熔炉"
until "选择要历练的卡牌"
wait 2
tap "btn_home.png"
until "出发"
wait 2
)";
constexpr auto kFight = R"(
tap "menu_new.png"
until "我的排名"
wait 1
server fight player 22010102 1
wait 15
until "招揽"
wait 1
tap "离开"
until "我的排名"
wait 2
tap "btn_home.png"
until "出发"
wait 2
)";

/// The main thread's processor time so far. Real time would also include the work of other programs.
double milliseconds() {
    timespec time;
    ::clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

struct Frame {
    int number;
    double length;
    bool isLoading;
    std::string story;  ///< what the game wrote into its log during the frame
};

/// Draws each frame into a hidden window, and measures how long it took.
class FrameWatch {
public:
    FrameWatch() : renderer_(engine::Renderer::create(window_.get(), kFrame)) {
        engine::setLogSink([this](std::string_view line) {
            const std::lock_guard guard(lock_);
            if (story_.size() < 400) story_ += "\n            " + std::string(line.substr(0, 100));
        });
        engine::Director::shared().setPresenter([this](const engine::DrawList& list) { present(list); });
        last_ = milliseconds();
    }
    ~FrameWatch() {
        engine::Director::shared().setPresenter({});
        engine::setLogSink({});
    }

    /// The longest frames, beginning with the longest.
    std::vector<Frame> longest(std::size_t count) {
        std::ranges::sort(frames_, std::greater(), &Frame::length);
        frames_.resize(std::min(frames_.size(), count));
        return frames_;
    }

private:
    void present(const engine::DrawList& list) {
        renderer_->present(list);
        const double now = milliseconds();
        const std::lock_guard guard(lock_);
        frames_.push_back({++number_, now - last_, wasLoading_, std::exchange(story_, {})});
        wasLoading_ = LoadingLayer::getIsLoading();
        last_ = milliseconds();
    }

    /// Draws only a corner of the screen. Drawing the whole screen would take a minute, in other threads that aren't
    /// measured.
    static constexpr engine::Size kFrame{64, 96};
    HiddenWindow window_{kFrame};
    std::unique_ptr<engine::Renderer> renderer_;
    std::vector<Frame> frames_;
    std::mutex lock_;  ///< guards `story_`, since any thread may write to the log
    std::string story_;
    int number_ = 0;
    double last_ = 0;
    bool wasLoading_ = false;
};

}  // namespace

/// Goes from the start to the hub, the forge, the hub, a fight, the hub, and once more to the forge. Prints the longest
/// frames, with what the game logged in them.
static void longestFrames(benchmark::State& state) {
    practice::Server server({.world = SAMPLE_WORLD});
    const TemporaryFiles folder;
    host::Stage stage({.assets = makeServedWorld(folder, server),
                       .data = folder.path("data/"),
                       .hasAnswered = [&server](const engine::Traffic& game) { return server.hasAnswered(game); }});
    std::vector<Frame> frames;
    for (auto _ : state) {
        FrameWatch watch;
        stage.startGame();
        try {
            host::play(stage, wayHome() + kForge + kFight + kForge);
        } catch (const std::runtime_error& failure) {
            state.SkipWithError(failure.what());
        }
        frames = watch.longest(30);
    }
    for (const Frame& frame : frames) {
        std::printf("%6.1f ms  frame %d%s%s\n", frame.length, frame.number, frame.isLoading ? ", loading" : "",
                    frame.story.c_str());
    }
    forgetGame();
}
BENCHMARK(longestFrames)->Iterations(1)->Unit(benchmark::kSecond);
