#pragma once

#include "Component/Animations.h"
#include "Component/effects/RZElementCache.h"

/// How often and how large an effect plays. With 0 `plays`, it repeats for ever.
struct PlayOptions {
    int plays = 1;
    float scale = 1;
    EffectEnd end;
};

/// An effect made of frames, in one or more layers: "FOLDER/1.png" and so on, and "FOLDER/1-1.png" for the next layer.
/// The owner places the effect. After the last play, it leaves its parent and calls `end`.
class RZSkillSprite : public engine::Node {
public:
    /// Creates an effect of the effect table, such as "effect1003". Returns null and writes a log line when the table
    /// has no parameters for it.
    static RZSkillSprite* create(const std::string& effectName, const PlayOptions& options = {});
    /// Without its first frame, the effect stays empty and never ends.
    static RZSkillSprite* create(const std::string& folder, int layers, int frames, float delay,
                                 const PlayOptions& options = {});

    /// Whether the effect will leave its parent and call `end` by itself.
    bool endsByItself() const { return plays_ > 0 && getChildrenCount() > 0; }
    /// Ends the effect in the next frame, if `scheduleUpdate` is called. Nobody calls that yet.
    void update(float /*elapsed*/) override { onEndSkill(); }

private:
    void onEndSkill();

    int plays_ = 0;
    EffectEnd end_;
};
