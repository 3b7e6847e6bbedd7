/*
 * Builds one gem slot as a stack of pictures and labels, and keeps its count, its shade and the
 * forge's value label in step with the gems about to be added. `create` derives the gem and its
 * pictures from the slot index; after that, `show` stores a new state and `refresh` redraws from
 * it. The count is worked out from the bag's stock minus the placed gems, so placing gems changes
 * only the display here and not the bag.
 */
#include "Component/cards/RZGemSprite.h"

#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "engine/drawing/NineSliceSprite.h"

#include <algorithm>

using engine::Size;
using engine::Sprite;

namespace {
constexpr int kFirstIcon = 1101, kIconsPerColour = 100;
constexpr int kMostPlaced = 7, kHighestValue = 998;
constexpr int kOwned = 501768;
constexpr float kLeft = 0.1f, kRight = 0.85f;  ///< where the caption begins and the count ends
}  // namespace

RZGemSprite* RZGemSprite::create(int slotIndex) {
    auto* made = engine::createObject<RZGemSprite>();
    made->initWithSpriteFrameName("strong_panel.png");
    made->resIDC_ = Item::gem(slotIndex);
    // Slot 2 gives 1101 + 2 * 100 = 1301, so its pictures are "item1301.png" and
    // "strong_1301.png".
    const std::string icon = std::to_string(kFirstIcon + slotIndex * kIconsPerColour) + ".png";

    const Layout panel(made);
    const Size size = made->getContentSize();
    Sprite* picture = panel.picture("item" + icon, {0.5f, 0.43f});
    picture->setScale(size.width * 0.95f / picture->getContentSize().width);
    panel.picture("strong_" + icon, {0.5f, 0}, {0.5f, 0});
    const Layout::TextLook look{.size = 25, .color = engine::kWhite, .anchor = {0, 0.5f}};
    made->caption_ = panel.text(getLanguageText(kOwned), {kLeft, 0.85f}, look);
    made->countLabel_ = panel.text("", {kRight, 0.85f}, {.size = look.size, .color = look.color, .anchor = {1, 0.5f}});

    auto* highlight = engine::NineSliceSprite::createWithSpriteFrameName("head_border.png");
    highlight->setPreferredSize(size);
    highlight->setTag(kHighlightTag);
    highlight->setVisible(false);
    panel.add(highlight, {0.5f, 0.5f});
    made->shade_ = panel.add(createColorRect(size, {50, 50, 50}, 100), {0.5f, 0.5f});
    // Runs before any `show`, so the slot starts with the full stock and leaves the value label
    // alone.
    made->refresh();
    return made;
}

RZItemUserData* RZGemSprite::stock() const {
    return RZ::bag().getItemUserDataById(resIDC_);
}

void RZGemSprite::show(RZItemUserData* gem, int placed, int placedInAll) {
    gem_ = gem;
    placed_ = placed;
    placedInAll_ = placedInAll;
    refresh();
}

bool RZGemSprite::hasRoom() const {
    const int value = gem_ ? gem_->count : 0;
    // The limits apply before the next gem is added: at a value of 998 there is still room, and
    // that gem makes it 999.
    return placedInAll_ <= kMostPlaced && stock()->count > placed_ && value + placed_ <= kHighestValue;
}

void RZGemSprite::refresh() {
    countLabel_->setString(std::to_string(stock()->count - placed_));
    // Shrinks caption and count when a long count needs the room.
    const float length = caption_->getContentSize().width + countLabel_->getContentSize().width;
    // On a panel 200 wide, the texts have 0.75 * 200 = 150. A joint length of 180 gives a scale of
    // about 0.83; shorter texts are never enlarged.
    const float scale = std::min(1.0f, getContentSize().width * (kRight - kLeft) / length);
    caption_->setScale(scale);
    countLabel_->setScale(scale);
    shade_->setVisible(!hasRoom());
    if (!gem_ || !valueLabel_) return;
    // A value of 12 with 3 placed gems reads "12+3", and without placed gems just "12".
    valueLabel_->setString(std::to_string(gem_->count) + (placed_ > 0 ? "+" + std::to_string(placed_) : ""));
}
