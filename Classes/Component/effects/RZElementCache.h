#pragma once

#include "Component/Animations.h"

#include <functional>
#include <map>
#include <string>
#include <utility>

class RZComponent;

/// The callback at the end of an effect. Wrap it in `whileAlive` if the object that it uses may be deleted before the
/// effect ends.
using EffectEnd = std::function<void()>;

/// How a drawn effect plays. The cache keeps each copy of an effect for later plays. A copy keeps the tag and the scale
/// of its first play.
struct EffectPlay {
    int index = 0;  ///< the copy to use; if it is playing, the next free copy plays
    bool loop = false;
    int tag = 1000;
    float scale = 1;
};

/// Plays the game's effects on a node. The effect itself says where on the node it appears.
///
///     RZElementCache::sharedInstance()->playSkill("effect1003", unit, 20,
///                                                 whileAlive(this, [this] { nextAttack(); }));
///
/// An effect that is replaced, or removed with its parent, never calls `end`.
class RZElementCache {
public:
    static RZElementCache* sharedInstance();

    /// Plays an effect of the effect table, such as "effect1003". An effect of the kind `Frames` replaces the parent's
    /// child with the same `tag`. `flip` turns it upside down, for the upper team. `end` is called when the effect
    /// ends; if the effect is missing or endless, `end` is called at once, so that the caller always goes on.
    void playSkill(const std::string& name, engine::Node* parent, int z = 0, const EffectEnd& end = {}, int tag = 0,
                   bool flip = false);
    /// Creates a drawn effect that `playSkill` will soon play, so that its pictures load in the meantime.
    void prepareSkill(const std::string& name);

    // --- These functions return whether the effect will end by itself and then call `end`. They return false for a
    // missing or an endless effect, which never calls `end`.
    /// Plays the drawn effect "effect/NAME.json". `timeFactor` multiplies the durations in its scripts. A copy that is
    /// kept for later plays also keeps its first `timeFactor`.
    bool playEffect(const std::string& name, float timeFactor, engine::Node* parent, EffectEnd end = {},
                    const EffectPlay& how = {});
    /// Plays a scene file. `end` is called after half a second, however long the scene lasts.
    bool playSceneFileEffect(const std::string& file, engine::Node* parent, int z = 0, EffectEnd end = {},
                             float scale = 1);
    /// Plays the frames of a folder `times` times; 0 repeats them for ever.
    bool playFrames(const FolderFrames& frames, engine::Node* parent, int z = 0, EffectEnd end = {}, int times = 1,
                    int tag = 0, float scale = 1);

    /// The copy of a drawn effect with this index, or null if it doesn't exist yet.
    RZComponent* getComponent(const std::string& name, int index) const;
    /// Forgets the drawn effects that are kept for later plays. Effects that are playing now continue.
    void clear();

private:
    bool startSkill(const std::string& name, engine::Node* parent, int z, EffectEnd end, int tag, bool flip);
    RZComponent& componentFor(const std::string& name, float timeFactor, const EffectPlay& how);

    std::map<std::pair<std::string, int>, engine::Ref<RZComponent>> components_;
};
