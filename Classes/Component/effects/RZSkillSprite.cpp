/*
 * Builds an effect from frame animations, one child sprite for each layer, stacked in one node.
 * The layers of a finite effect report their end to `onEndSkill`, which removes the node and then
 * calls the callback once.
 */
#include "Component/effects/RZSkillSprite.h"

#include "Component/effects/EffectRow.h"
#include "engine/actions/Calls.h"
#include "engine/base/Log.h"
#include "engine/drawing/SpriteFrameCache.h"

using engine::Sprite;

namespace {
/// The pictures of the frames have a third of the effect's size, so they are shown three times as large.
constexpr float kFrameScale = 3;
}  // namespace

RZSkillSprite* RZSkillSprite::create(const std::string& effectName, const PlayOptions& options) {
    const EffectRow row(effectName);
    if (!row.hasParameters()) {
        engine::log("Error  RZSkillSprite::create getResParam");
        return nullptr;
    }
    return create(row.resName(), row.whole(1), row.whole(2), row.fraction(3), options);
}

RZSkillSprite* RZSkillSprite::create(const std::string& folder, int layers, int frames, float delay,
                                     const PlayOptions& options) {
    auto* made = engine::createObject<RZSkillSprite>();
    made->setAnchorPoint(0.5f, 0.5f);
    made->plays_ = options.plays;
    made->end_ = options.end;
    // Without this frame the node is returned with no children, so `endsByItself` is false.
    const engine::SpriteFrame* first = engine::SpriteFrameCache::shared().findSpriteFrame(folder + "/1.png");
    if (!first) {
        engine::log("No sprite frame %s/1.png", folder.c_str());
        return made;
    }

    // A scale of 0.5 gives 1.5 here, for the sprites as well as the content size.
    const float scale = options.scale * kFrameScale;
    const engine::Size size = first->getOriginalSize() * scale;
    made->setContentSize(size);
    for (int layer = 0; layer < layers; ++layer) {
        const FolderFrames pictures{.folder = folder, .prefix = layer, .last = frames, .delay = delay};
        const auto end = [made] { made->onEndSkill(); };
        Sprite* sprite = options.plays == 0
                             ? createLoopAnimationSprite(pictures, scale)
                             : createEffectSprite(pictures, scale, options.plays, engine::CallFunc::create(end));
        if (!sprite) continue;
        sprite->setPosition(size.width / 2, size.height / 2);
        // Layer 0 gets z 10, layer 1 gets z 9, so earlier layers cover later ones.
        made->addChild(sprite, 10 - layer);
    }
    return made;
}

void RZSkillSprite::onEndSkill() {
    // Leaving the parent may release the last reference, and `end_` is still needed after that.
    const engine::Ref<RZSkillSprite> keeper(this);
    removeFromParent();
    // Emptying `end_` before the call keeps another layer's ending from calling it again.
    if (const EffectEnd end = std::exchange(end_, {})) end();
}
