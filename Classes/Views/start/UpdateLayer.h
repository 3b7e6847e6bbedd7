#pragma once

#include "Update/UpdateRes.h"
#include "engine/drawing/ProgressTimer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"

/// The first screen: updates the game's files, shows the progress, and then opens the intro.
class UpdateLayer : public engine::Layer, public UpdateResDelegate {
public:
    static engine::Scene* scene();
    bool init() override;

    void curentResProcess(int index, int count, unsigned long received, unsigned long expected) override;
    void updateResEnd() override;
    void updateErrorInfo(const std::string& text) override;
    void updateError() override;

private:
    void startUpdate();

    engine::Ref<engine::Label> status_;
    engine::Ref<engine::ProgressTimer> progress_;
    engine::Ref<UpdateRes> update_;
};
