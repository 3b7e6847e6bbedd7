#pragma once

#include "Utils/RZDirector.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/start/StartOver.h"
#include "engine/drawing/DrawList.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"
#include "tests/bench/Bounds.h"
#include "tests/support/Receive.h"
#include "tests/support/RecordedLogin.h"

/// Opens a page for a player who has played for a while. Runs everything but the renderer.
class OpenPage {
public:
    OpenPage() {
        engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
        director.setWinSize({640, 960});
        director.setPresenter([this](const engine::DrawList& list) { pictures = list.vertices().size() / 4; });
        for (const std::string& frame : recordLogin(SAMPLE_WORLD)) receive(frame);
    }
    ~OpenPage() {
        forgetGame();
        director.purge();
        director.setPresenter({});
        engine::Files::shared().setSearchPaths({});
    }

    void open(LoadingData* opener) {
        std::erase_if(opener->plan.units, [](const auto& unit) { return unit.dataType == kUnitRequest; });
        director.replaceScene(engine::Scene::create());
        LoadingLayer::replaceScene(opener);
        for (int i = 0; i < 200; ++i) frame();
    }
    void frame() { director.mainLoop(engine::Director::kFrameInterval); }

    /// Adds the count of drawn pictures to the results. Fewer than `fewest` mean that the page didn't open.
    void report(benchmark::State& state, std::size_t fewest = 40) const {
        state.counters["pictures"] = static_cast<double>(pictures);
        if (pictures < fewest) state.SkipWithError("The page didn't open");
    }

    engine::Director& director = engine::Director::shared();
    std::size_t pictures = 0;
};
