#pragma once

#include "Update/UpdateRes.h"
#include "Views/start/IntroLayer.h"
#include "engine/drawing/ProgressTimer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"

#include <functional>

/// The first screen: updates the game's files, shows the progress, and then opens the next screen. Also opens before a
/// player who has left his server enters one again, since a maintenance may have changed the files.
class UpdateLayer : public engine::Layer, public UpdateResDelegate {
public:
    using NextScene = std::function<engine::Scene*()>;
    static engine::Scene* scene(NextScene next = IntroLayer::scene);
    bool init(NextScene next);

    void curentResProcess(int index, int count, unsigned long received, unsigned long expected) override;
    void updateResEnd() override;
    void updateErrorInfo(const std::string& text) override;
    void updateError() override;

private:
    void startUpdate();

    NextScene next_;
    engine::Ref<engine::Label> status_;
    engine::Ref<engine::ProgressTimer> progress_;
    engine::Ref<UpdateRes> update_;
};
