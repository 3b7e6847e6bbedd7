#pragma once

#include "Component/effects/RZElementCache.h"
#include "engine/drawing/ParticleSystem.h"

#include <json/value.h>

/// One layer of a drawn effect: a picture, an animation of frames or particles, with the script that moves it.
class RZElement : public engine::Sprite {
public:
    /// `script` may be null.
    static RZElement* create(const Json::Value& description, const Json::Value& script, engine::Size stage,
                             float timeFactor);

    /// The length of its script in whole seconds, before the time factor.
    int getMaxDuration() const { return maxDuration_; }
    bool hasScript() const { return static_cast<bool>(script_); }

    /// Restores the layer's initial state and plays it.
    void play(bool loop);
    /// Plays the script once and then calls `onEnd`. Without a script, only particles play, and `onEnd` is never
    /// called.
    void playOnce(EffectEnd onEnd);

private:
    void addPicture(const Json::Value& description);
    void addParticles(const std::string& file, const std::string& texture);
    void setScript(const Json::Value& script, engine::Size stage, float timeFactor);
    void restore();
    void playAnimation();

    engine::Ref<engine::Animation> animation_;
    engine::Ref<engine::ParticleSystem> particles_;
    engine::Ref<engine::FiniteAction> script_;
    int maxDuration_ = 0;

    // --- The state in which each play begins, for a layer with a script.
    engine::Point beginPosition_;
    float beginScale_ = 1;
    std::uint8_t beginOpacity_ = 255;
    bool beginVisible_ = true;
};
