/*
 * Fills the gallery page of the forge: a gem panel for a chosen card, and two buttons that play
 * the forge's animations. Both buttons go through play(), which lays a transparent layer over the
 * page, lets the animation build on it, and removes the layer when the animation calls atEnd.
 */
#include "Component/cards/RZTeamCardSprite.h"
#include "Utils/Resources.h"
#include "Views/forge/ForgeShows.h"
#include "Views/forge/GemPanel.h"
#include "Views/framework/RZGMessageMarkLayer.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "tests/gallery/Gallery.h"

namespace {

/// Plays an animation over the whole page.
void play(GalleryPage& page, const std::function<void(engine::ColorLayer* veil, std::function<void()> atEnd)>& show) {
    // The page holds the layer once it is added, so the callback can keep a plain pointer. An
    // animation has to call atEnd, or the layer stays on top of the page.
    auto* veil = RZGMessageMarkLayer::create();
    veil->setOpacity(0);
    page.addChild(veil, 200);
    show(veil, [veil] { veil->removeFromParent(); });
}

engine::Sprite* picture(int id) {
    return RZTeamCardSprite::create(RZCardUserData::createFromRow(id).get(), 1, true);
}

}  // namespace

GalleryShelf forgeShelf() {
    return {"Forge", [](GalleryPage& page) {
                for (const char* sheet : {"ui/ui-cardmake.plist", "ui/ui-strongskill.plist"}) {
                    engine::SpriteFrameCache::shared().addSpriteFramesWithFile(getResourcePath(sheet));
                }
                const engine::Size size = page.getContentSize();
                // The row is 0.33 of the page high and the panel 0.275, which leaves room for the
                // caption.
                page.setCells(1, 0.33f);
                const auto card = RZCardUserData::createFromRow(12011017);
                auto* gems = GemPanel::create({size.width, size.height * 0.275f}, [](int) {});
                gems->setAnchorPoint(0.5f, 0.5f);
                ForgeChoice choice(kCardMakeEmpower);
                // The card goes into the choice before the panel shows it.
                choice.toggle(card.get());
                gems->show(choice);
                page.show("GemPanel", gems);

                page.setCells(2, 0.12f);
                page.showButton("playEvolution", {.title = "进阶", .stretch = 4}, [&page] {
                    play(page, [](auto* veil, auto atEnd) {
                        playEvolution(veil, nullptr, nullptr, picture(12011110), std::move(atEnd));
                    });
                });
                page.showButton("playArrival", {.title = "合成", .stretch = 4}, [&page] {
                    play(page, [](auto* veil, auto atEnd) {
                        playArrival(veil, picture(12011017), "effect5003", std::move(atEnd));
                    });
                });
            }};
}
