#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"

#include <string>

/// The story before the game: pictures that pass behind a frame while captions tell it, then the game's name. Ends at
/// the start screen, or there at once with the first touch. The game comes back to it when it loses its server.
class IntroLayer : public engine::ColorLayer {
public:
    static engine::Scene* scene();
    bool init() override;

    void onEnter() override;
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
    void onNext();
    bool hasNotice() const;

    engine::Sprite* addPicture(const std::string& name, engine::Point position);
    void scroll(float distance, float seconds, int next);

    engine::Ref<engine::Label> commentary_;
    engine::Ref<engine::Node> pictures_;  ///< their holder
    engine::Ref<engine::Sprite> upper_, lower_;
    bool touched_ = false;
    bool handedOver_ = false;
};
