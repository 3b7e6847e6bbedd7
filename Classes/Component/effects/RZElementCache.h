#pragma once

#include "Component/Animations.h"

#include <functional>
#include <map>
#include <string>
#include <utility>

class RZComponent;

/// What follows an effect. Give it `whileAlive` when the one who waits may be gone by then.
using EffectEnd = std::function<void()>;

/// How a drawn effect plays. All but `loop` counts for the first play of each instance, which is kept as it was made.
struct EffectPlay {
    int index = 0;  ///< the instance to take, or the next one that is free
    bool loop = false;
    int tag = 1000;
    float scale = 1;
};

/// Plays every effect of the game on top of what it happens to, in the place that the effect itself chooses.
///
///     auto goOn = whileAlive(this, [this] { nextAttack(); });
///     if (!RZElementCache::sharedInstance()->playSkill("effect1003", unit, 20, goOn)) goOn();
///
/// Each call tells whether the effect will end by itself and then call `end`. One that isn't there, or that goes on
/// for ever, doesn't: whoever waits goes on at once. An effect that goes with its parent, or
/// is replaced, never calls.
class RZElementCache {
public:
    static RZElementCache* sharedInstance();

    /// Plays what the effect table has for "effect1003". One of frames replaces the parent's child with its tag;
    /// `flip` turns it upside down, for the team above.
    bool playSkill(const std::string& name, engine::Node* parent, int z = 0, EffectEnd end = {}, int tag = 0,
                   bool flip = false);
    /// Makes a drawn effect that `playSkill` will soon play, and lets its pictures be read meanwhile.
    void prepareSkill(const std::string& name);
    /// Plays the drawn effect "effect/NAME.json". Its lengths are multiplied by `timeFactor`.
    bool playEffect(const std::string& name, float timeFactor, engine::Node* parent, EffectEnd end = {},
                    const EffectPlay& how = {});
    /// Plays a small scene from a file. `end` comes after half a second, however long the scene lasts.
    bool playSceneFileEffect(const std::string& file, engine::Node* parent, int z = 0, EffectEnd end = {},
                             float scale = 1);
    /// Plays the frames of a folder so many times; 0: for ever.
    bool playFrames(const FolderFrames& frames, engine::Node* parent, int z = 0, EffectEnd end = {}, int times = 1,
                    int tag = 0, float scale = 1);

    /// Null when there is no such instance yet.
    RZComponent* getComponent(const std::string& name, int index) const;
    /// Forgets the drawn effects that were kept for another play. Those on the stage play on.
    void clear();

private:
    RZComponent& componentFor(const std::string& name, float timeFactor, const EffectPlay& how);

    std::map<std::pair<std::string, int>, engine::Ref<RZComponent>> components_;
};
