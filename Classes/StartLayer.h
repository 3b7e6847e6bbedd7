#pragma once

#include "engine/scene/Layer.h"
#include "engine/scene/Scene.h"

/// The start screen: logs the player in, lets him choose a server and brings him there.
class StartLayer : public engine::Layer {
public:
    static engine::Scene* scene();
    static StartLayer* create();
    bool init() override;
};
