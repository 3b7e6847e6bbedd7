#pragma once

#include "engine/scene/Director.h"

#include <gtest/gtest.h>

/// A test with an empty scene running, and nothing left behind.
class StageTest : public testing::Test {
protected:
    StageTest() {
        director.runWithScene(engine::Scene::create());
        director.mainLoop(0);
    }
    void TearDown() override { director.purge(); }

    engine::Scene& scene() { return *director.getRunningScene(); }

    engine::Director& director = engine::Director::shared();
};
