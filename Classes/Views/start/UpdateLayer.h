#pragma once

#include "Update/UpdateRes.h"
#include "engine/drawing/ProgressTimer.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"

/// Updates the game's files and shows the progress. The first screen, before the intro. Also opens before a player who
/// has left his server sees the start screen again, since a maintenance may have changed the files.
class UpdateLayer : public engine::Layer, public UpdateResDelegate {
public:
    enum class Before { Intro, StartScreen };
    static engine::Scene* scene(Before next = Before::Intro);
    bool init(Before next);

    void curentResProcess(int index, int count, unsigned long received, unsigned long expected) override;
    void updateResEnd() override;
    void updateErrorInfo(const std::string& text) override;
    void updateError() override;

    /// Asks the web server for the address that tells the game's current version, and updates from there. Nothing calls
    /// it yet: `startUpdate` makes the address from the configuration.
    void connectionWebServer();

private:
    void connectionWebCallBack(const engine::HttpResponse& response);
    void startUpdate();
    /// Whether the player can go on without the update service: he has just played with his files, and the service
    /// hasn't told of newer ones.
    bool isOptional() const { return next_ == Before::StartScreen && !isOutdated_ && !update_->hasNewerFiles(); }
    void openNext();

    Before next_ = Before::Intro;
    bool isOutdated_ = false;  ///< an earlier attempt has found newer files, and may have loaded only some of them
    engine::Ref<engine::Label> status_;
    engine::Ref<engine::ProgressTimer> progress_;
    engine::Ref<UpdateRes> update_;
};
