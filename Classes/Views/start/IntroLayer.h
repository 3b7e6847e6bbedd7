#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"

#include <string>

/// The intro: pictures scroll by behind a frame while captions tell a story, then the game's name appears. A touch
/// skips it. Leads to the start screen. Also opens when the connection to the server is lost.
class IntroLayer : public engine::ColorLayer {
public:
    static engine::Scene* scene();
    bool init() override;

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { touched_ = false; }

private:
    void addFrame();
    void onPlayCommentary(std::size_t index);
    void onPlayMovie();
    void onPlayMovieNext(int number);
    void onPlaySceneEnd();
    void onPlayLogo();
    /// Opens the next screen in a few seconds.
    void nextScene();
    void onNext();
    bool hasNotice() const;

    engine::Sprite* addPicture(const std::string& name, engine::Point position);
    void scroll(float distance, float seconds, int next);

    engine::Ref<engine::Label> commentary_;
    engine::Ref<engine::Node> pictures_;  ///< parent of the pictures
    engine::Ref<engine::Sprite> upper_, lower_;
    bool touched_ = false;
    bool handedOver_ = false;
};
