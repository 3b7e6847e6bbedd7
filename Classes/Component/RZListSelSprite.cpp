/*
 * Builds a drop-down list on a panel of its own, in layers from the back: background, shield, rows
 * and frame. `RowList` calls `fillRow` for the content of a row and `choose` for a touched one,
 * both with the row's index. `choose` only reports the entry; removing the list is left to the
 * callback, as `toggle` does it. `toggle` recognises an open list by its tag.
 */
#include "Component/RZListSelSprite.h"

#include "Component/RowList.h"
#include "Component/TouchBeside.h"
#include "Component/TouchShield.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/scene/Director.h"

#include <algorithm>

using engine::Size;
using engine::Sprite;

namespace {
/// Empty rows at the end, which also fill a short list.
constexpr std::size_t kBlankRows = 2;
// Rows are one and a half bar heights apart, so there is a gap of half a bar between them.
constexpr float kRowPitch = 1.5f;
}  // namespace

RZListSelSprite* RZListSelSprite::createWithData(std::vector<RZSelData> entries, OnSelected onSelected) {
    auto* made = engine::createObject<RZListSelSprite>();
    made->entries_ = std::move(entries);
    made->onSelected_ = std::move(onSelected);
    made->setTag(kTag);
    made->setContentSize({});

    // Created first because its size determines the panel's, but added last so that it covers the
    // edges of the rows.
    Sprite* frame = Sprite::createWithSpriteFrameName("sel_panel.png");
    const Size size = frame->getContentSize();
    made->panel_ = engine::Node::create();
    made->panel_->setContentSize(size);
    made->panel_->setPosition(-size.width / 2, 0);
    made->addChild(made->panel_.get());
    // TouchBeside closes the list after a touch outside of its parent. It is added to the panel, since the list node
    // itself has no size.
    made->panel_->addChild(TouchBeside::create([made] { made->removeFromParent(); }));

    const Layout panel(made->panel_.get());
    auto* background = engine::NineSliceSprite::createWithSpriteFrameName("sel_panel_bg.png");
    background->setPreferredSize(size);
    panel.add(background, {0.5f, 0.5f});
    // This sprite only serves to measure the bar.
    const Size row = Sprite::createWithSpriteFrameName("sel_panel_bar.png")->getContentSize();
    auto* list = RowList::create({row.width, size.height * 0.85f}, row.height * kRowPitch,
                                 [made](const Layout& place, int index) { made->fillRow(place, index); });
    list->setRowTouched([made](int index) { made->choose(index); });
    list->show(made->entries_.size() + kBlankRows);
    // Has the same size and place as the list and is added before it, so it lies directly behind
    // the rows.
    panel.add(TouchShield::create(list->getViewSize()), {0.5f, 0.07f}, {0.5f, 0});
    panel.add(list, {0.5f, 0.07f}, {0.5f, 0});
    panel.add(frame, {0.5f, 0.5f});
    return made;
}

void RZListSelSprite::toggle(engine::Node* panel, float height, std::vector<RZSelData> entries, OnSelected onSelected) {
    constexpr int kOrder = 100;
    // The new entries and the callback are dropped if a list is already open.
    if (panel->getChildByTag(kTag)) return panel->removeChildByTag(kTag);
    auto* list =
        createWithData(std::move(entries),
                       engine::whileAlive(panel, [panel, onSelected = std::move(onSelected)](const RZSelData& entry) {
                           // `entry` refers to an element of the list's own `entries_`, so the
                           // list may be removed only after the caller's function has returned.
                           onSelected(entry);
                           panel->removeChildByTag(kTag);
                       }));
    const Size size = panel->getContentSize();
    list->setPosition(size.width / 2, size.height * height);
    panel->addChild(list, kOrder);
    // Cancels all touches, since the list may cover a button that another finger is pressing.
    engine::Director::shared().touchDispatcher().cancelTouches();
}

void RZListSelSprite::fillRow(const Layout& row, int index) const {
    row.picture("sel_panel_bar.png", {0.5f, 0.5f});
    // With 3 entries the list has 5 rows: rows 0 to 2 have a text, rows 3 and 4 show only the bar.
    if (!isEntry(index)) return;
    const RZSelData& entry = entries_[static_cast<std::size_t>(index)];
    const engine::Node* text = row.text(entry.text, {0.5f, 0.5f}, {.size = 40, .width = 0.8f});
    if (!entry.isSelected) return;
    // The tick stands further left if the text is long.
    Sprite* tick = row.picture("ico_seletced.png", {0.3f, 0.5f});
    // The tick's centre keeps 0.6 of its width from the text, which leaves a gap of a tenth. If
    // the text starts at 0.25 and the tick is 0.1 wide, it moves to 0.19; if the text starts at
    // 0.4, it stays at 0.3.
    row.move(tick, {std::min(0.3f, row.on(text, {0, 0}).x - row.widthOf(tick) * 0.6f), 0.5f});
}

void RZListSelSprite::choose(int index) {
    // The callback may remove the list, which would otherwise destroy `entries_` and the running
    // function during the call.
    const engine::Ref<RZListSelSprite> alive(this);
    if (isEntry(index) && onSelected_) onSelected_(entries_[static_cast<std::size_t>(index)]);
}
