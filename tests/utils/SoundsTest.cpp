#include "Utils/Sounds.h"

#include "RZDirector.h"
#include "engine/sound/Sound.h"

#include <gtest/gtest.h>

TEST(Sounds, ComeBackToThePausedMusic) {
    const RZDirector* director = RZDirector::sharedDirector();
    playMusic("map");
    pauseMusic();
    playMusic("fight");
    resumeMusic();
    EXPECT_EQ(director->getBackgroundMusic(), "map");
    EXPECT_FALSE(director->getIsPause());
    engine::Sound::shared().close();
}
