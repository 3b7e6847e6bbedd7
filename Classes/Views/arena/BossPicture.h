#pragma once

#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Sprite.h"

/// The world boss, a little wider than the page, as it lives: it breathes, blinks, roars now and then, and flinches
/// when it is hit.
class BossPicture : public engine::Node {
public:
    static BossPicture* create() { return engine::createObject<BossPicture>(); }
    bool init() override;
    void takeHit();

private:
    void addBlinking();
    void roar();

    engine::Ref<engine::Sprite> head_;
    engine::Ref<engine::ParticleSystem> breath_;
};
