/*
 * Starts effects by name and keeps the drawn ones for later plays. The table row's kind decides
 * the path: a drawn effect comes from the cache, while a scene file or a series of frames is
 * created anew each time. The start methods return whether `end` is still to come, and playSkill()
 * relies on this to call `end` itself otherwise. A cached effect counts as free when it has no
 * parent.
 */
#include "Component/effects/RZElementCache.h"

#include "Component/Layout.h"
#include "Component/effects/EffectRow.h"
#include "Component/effects/RZComponent.h"
#include "Component/effects/RZSkillSprite.h"
#include "Utils/Scales.h"
#include "Utils/Sounds.h"
#include "engine/actions/Calls.h"
#include "engine/actions/Composed.h"
#include "engine/base/Log.h"
#include "engine/drawing/TimelineScene.h"

using engine::CallFunc;
using engine::DelayTime;
using engine::Node;
using engine::Point;
using engine::Sequence;

namespace {

/// Where an effect of the kind `Frames` is placed on its parent, as fractions of the parent's size.
Point placeOf(const EffectRow& row) {
    // A missing field counts as 1, which gives the middle, as does every value except 0 and 2.
    switch (row.whole(6, 1)) {
        case 0:
            return {0.5f, 1};
        case 2:
            return {0.5f, 0};
        default:
            return {0.5f, 0.5f};
    }
}

}  // namespace

RZElementCache* RZElementCache::sharedInstance() {
    // Created at the first call and never deleted, so the cached effects stay until clear().
    static auto* instance = new RZElementCache;
    return instance;
}

void RZElementCache::clear() {
    components_.clear();
}

void RZElementCache::playSkill(const std::string& name, Node* parent, int z, const EffectEnd& end, int tag, bool flip) {
    // startSkill() receives its own copy of `end`, so this one can still be called after the other
    // was moved away. For a drawn effect that loops, the answer is false and `end` runs at once
    // while the effect goes on.
    if (!startSkill(name, parent, z, end, tag, flip) && end) end();
}

bool RZElementCache::startSkill(const std::string& name, Node* parent, int z, EffectEnd end, int tag, bool flip) {
    if (name.empty()) {
        engine::log("Error  RZElementCache::playSkill effectName is NULL");
        return false;
    }
    const EffectRow row(name);
    // The colons choose the global sound function, since the member playEffect() hides it. The
    // sound comes before the check of the parameters, so a row without them is heard too.
    if (row.number() >= 1002 && row.number() <= 1009) ::playEffect("audio/skill_start_sound.mp3");
    if (!row.hasParameters()) {
        engine::log("Error  RZElementCache::playSkill getResParam");
        return false;
    }
    switch (row.kind()) {
        case EffectKind::Drawn:
            return playEffect(row.resName(), row.fraction(3), parent, std::move(end),
                              {.index = row.whole(1), .loop = row.whole(2) > 0, .tag = tag});
        case EffectKind::SceneFile:
            return playSceneFileEffect(std::to_string(row.number()) + ".ccbi", parent, z, std::move(end),
                                       row.fraction(1));
        // Leaves the switch for the code below, which handles frames only. An unknown kind starts
        // nothing.
        case EffectKind::Frames:
            break;
        default:
            return false;
    }
    // A new play replaces the child with the same tag, so that they don't pile up on the parent.
    if (tag != Node::kNoTag) parent->removeChildByTag(tag);
    auto* sprite =
        RZSkillSprite::create(name, {.plays = row.whole(5, 1), .scale = row.fraction(4, 1), .end = std::move(end)});
    sprite->setTag(tag);
    if (flip) sprite->setRotation(180);
    Layout(parent).add(sprite, placeOf(row), engine::parsePoint(row.text(7, "{0.5,0.5}")))->setZOrder(z);
    return sprite->endsByItself();
}

void RZElementCache::prepareSkill(const std::string& name) {
    const EffectRow row(name);
    if (!row.hasParameters() || row.kind() != EffectKind::Drawn) return;
    // The result isn't needed. The effect stays in the cache without a parent, so the next play
    // finds it free and needn't read the file.
    componentFor(row.resName(), row.fraction(3), {.index = row.whole(1), .tag = 0});
}

RZComponent& RZElementCache::componentFor(const std::string& name, float timeFactor, const EffectPlay& how) {
    int index = how.index;
    // Looks for the first index that is unused or whose effect has no parent. If 0 and 1 are
    // playing, a request for 0 gets 2, so one effect can be shown several times at once.
    while (const RZComponent* busy = getComponent(name, index)) {
        if (!busy->getParent()) break;
        ++index;
    }
    // For a new key this adds an empty entry, which is filled just below.
    engine::Ref<RZComponent>& component = components_[{name, index}];
    if (!component) {
        component = RZComponent::create("effect/" + name + ".json", timeFactor);
        component->setScale(how.scale);
        component->setTag(how.tag);
    }
    return *component;
}

bool RZElementCache::playEffect(const std::string& name, float timeFactor, Node* parent, EffectEnd end,
                                const EffectPlay& how) {
    RZComponent* component = &componentFor(name, timeFactor, how);
    // Happens when the file can't be read or describes no layers. The effect isn't added to the
    // parent, and `end` is left to the caller.
    if (component->getChildrenCount() == 0) return false;
    Layout(parent).add(component, component->getComponentAnchor(), component->getComponentAnchor());
    component->play(how.loop, std::move(end));
    return !how.loop && component->endsByItself();
}

bool RZElementCache::playSceneFileEffect(const std::string& file, Node* parent, int z, EffectEnd end, float scale) {
    auto* scene = engine::TimelineScene::create(file);
    if (!scene) return false;
    scene->setScale(getContentScale() * scale);
    Layout(parent).add(scene, {0.5f, 0.5f}, {0, 0})->setZOrder(z);
    // The wait is half a second whatever the scene's length, and it runs on the parent, so `end`
    // depends on the parent's actions going on.
    if (end) parent->runAction(Sequence::create(DelayTime::create(0.5f), CallFunc::create(std::move(end))));
    return true;
}

bool RZElementCache::playFrames(const FolderFrames& frames, Node* parent, int z, EffectEnd end, int times, int tag,
                                float scale) {
    const bool loops = times == 0;
    // The sprite is removed before `end` runs, so the callback finds the parent without it. When
    // `times` is 0 this function isn't used, and the false result says that `end` won't be called.
    const auto leave = [end = std::move(end)](Node* sprite) {
        sprite->removeFromParent();
        if (end) end();
    };
    engine::Sprite* sprite = loops ? createLoopAnimationSprite(frames, scale)
                                   : createEffectSprite(frames, scale, times, CallFunc::create(leave));
    if (!sprite) {
        engine::log("Error  RZElementCache::playFrames %s Is NULL", frames.folder.c_str());
        return false;
    }
    sprite->setTag(tag);
    Layout(parent).add(sprite, {0.5f, 0.5f})->setZOrder(z);
    return !loops;
}

RZComponent* RZElementCache::getComponent(const std::string& name, int index) const {
    // Uses find() because the index operator would leave an empty entry for each index that
    // componentFor() tries.
    const auto found = components_.find({name, index});
    return found == components_.end() ? nullptr : found->second.get();
}
