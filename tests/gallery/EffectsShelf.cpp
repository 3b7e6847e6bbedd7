/*
 * Builds the gallery page on which the effects of the table can be tried, and the targets that
 * they play on. EffectsStand loads the sprite sheet, then makes a button for each row of the
 * table. A tap passes "effect" and the row's key to play(), which swaps the old target for a new
 * one and gives that to RZElementCache. createEffectTarget stays outside the unnamed namespace,
 * because the effects test builds its targets with it too.
 */
#include "tests/gallery/EffectsShelf.h"

#include "Component/effects/RZElementCache.h"
#include "Data/CardTables.h"
#include "Data/RZDataCache.h"
#include "Utils/Fonts.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "engine/controls/ControlButton.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TimelineScene.h"
#include "tests/gallery/Gallery.h"

using namespace engine;

// Skips the six letters of "effect" and reads the digits after them, so "effect5002" gives 5002. A
// name without digits there counts as 0 and gets a card, and one shorter than six characters makes
// substr throw.
Node* createEffectTarget(const std::string& effectName) {
    const int number = std::atoi(effectName.substr(6).c_str());
    const bool isCard = number < 1000 || (number >= 5002 && number <= 5003) || number == 5011;
    const bool isInRing = (number >= 5004 && number <= 5006) || number == 5010 || number == 5012;
    auto* picture = Sprite::create(getResourcePath("card/hero_pyromancer.png"));
    if (isCard) {
        picture->setScale(0.45f);
        return picture;
    }
    picture->setScale(isInRing ? 0.3f : 0.36f);
    // The scale stays on the picture, and the node around it keeps scale 1 with the size of the
    // scaled picture. Children added to the target are therefore not shrunk along with the
    // picture. A card is returned as the scaled sprite itself.
    auto* target = Node::create();
    target->setContentSize(picture->getContentSize() * picture->getScale());
    target->setAnchorPoint(0.5f, 0.5f);
    picture->setPosition(target->getContentSize().width / 2, target->getContentSize().height / 2);
    target->addChild(picture);
    return target;
}

namespace {

constexpr int kColumns = 7;
constexpr Size kButton{76, 44};

/// A button for each effect. The effect plays above the buttons, on a target that fits it.
class EffectsStand : public Node {
public:
    bool init() override {
        SpriteFrameCache::shared().addSpriteFramesWithFile(getResourcePath("ui/ui-effect.plist"));
        auto* light = TimelineScene::create("Loading.ccbi");
        light->setPosition(0, 160 * getResourceScale());
        addChild(light);
        const float unit = getResourceScale();
        int place = 0;
        for (const auto* row : RZDataCache::sharedRZDataCache()->rows<RZEffectInfoData>()) {
            const std::string number = row->getIdKey();
            auto* button = ControlButton::create(Label::create(number, kTextFont, 18 * unit),
                                                 NineSliceSprite::createWithSpriteFrameName("btn_bg.png"));
            button->setContentSize(kButton * unit);
            // Columns are counted from the middle one: place 0 gives x = -3, place 6 gives 3, and
            // place 7 starts the next row at -3 again. With a step of 82, the first button is 246
            // units left of the middle.
            const Point cell{static_cast<float>(place % kColumns) - (kColumns - 1) / 2.0f,
                             static_cast<float>(place / kColumns)};
            button->setPosition(Point{cell.x * (kButton.width + 6), -60 - cell.y * (kButton.height + 4)} * unit);
            // Copies the number, because the button is tapped long after the loop's variable has
            // gone.
            button->addTarget([this, number](auto*, auto) { play("effect" + number); }, ControlEvent::TouchUpInside);
            addChild(button);
            ++place;
        }
        play("effect5002");
        return true;
    }

private:
    void play(const std::string& name) {
        // There is no target yet on the first call, which comes from init().
        if (target_) target_->removeFromParent();
        target_ = createEffectTarget(name);
        target_->setPosition(0, 160 * getResourceScale());
        addChild(target_.get(), 1);
        RZElementCache::sharedInstance()->playSkill(name, target_.get(), 20);
    }

    Ref<Node> target_;
};

}  // namespace

GalleryShelf effectsShelf() {
    return {"Effects", [](GalleryPage& page) {
                page.setCells(1, 0.8f);
                page.show("", createObject<EffectsStand>());
            }};
}
