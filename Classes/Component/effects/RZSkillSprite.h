#pragma once

#include "Component/Animations.h"
#include "Component/effects/RZElementCache.h"

/// `plays` of 0 goes on for ever.
struct SkillPlay {
    int plays = 1;
    float scale = 1;
    EffectEnd end;
};

/// An effect of frames, in one layer or several: "FOLDER/1.png" and so on, further layers "FOLDER/1-1.png". Its owner
/// places it; after its last play it calls back and leaves the stage.
class RZSkillSprite : public engine::Node {
public:
    /// What the effect table has for "effect1003"; null, with a log line, when that is nothing.
    static RZSkillSprite* create(const std::string& effectName, const SkillPlay& play = {});
    /// Without its first frame it stays empty and never ends.
    static RZSkillSprite* create(const std::string& folder, int layers, int frames, float delay,
                                 const SkillPlay& play = {});

    /// Whether it will leave the stage, and call back, on its own.
    bool endsByItself() const { return plays_ > 0 && getChildrenCount() > 0; }

private:
    void onEndSkill();

    int plays_ = 0;
    EffectEnd end_;
};
