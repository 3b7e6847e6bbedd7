#pragma once

#include "Update/UpdateRes.h"
#include "engine/drawing/ProgressTimer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"

/// The first screen: brings the game's files up to date, shows how that goes, and hands over to the intro.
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
