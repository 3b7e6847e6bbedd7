/*
 * Fills a gallery page with buttons that open reward popups, and with an animated creature below
 * its own buttons. Popup data is made at the press and goes to the loading layer with the page as
 * its parent. The creature's buttons drive the one puppet that is placed on the page at the end.
 */
#include "UserData/Reward.h"
#include "Utils/Scales.h"
#include "Views/awards/Openers.h"
#include "engine/drawing/Puppet.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "tests/gallery/Gallery.h"

/// The popups with rewards, and the greedy creature with a button for each of its animations.
GalleryShelf awardsShelf() {
    return {
        "awards", [](GalleryPage& page) {
            const auto showPopup = [&page](const std::string& caption, const std::function<LoadingData*()>& opener) {
                // The opener is copied into the button, because the reference passed to showPopup
                // is gone by the time of a press. It runs anew at each press, so no popup gets
                // used data.
                page.showButton(caption, {.title = caption, .stretch = 4},
                                [&page, opener] { LoadingLayer::showLayer(opener(), &page); });
            };
            showPopup("mission", [] { return LoadingStreamerData::create(kStreamerMission); });
            showPopup("chest", [] { return LoadingStreamerData::create(kStreamerChest); });
            showPopup("gift", [] { return LoadingStreamerData::create(kStreamerGiftBox); });
            showPopup("box", [] { return LoadingOpenBoxData::create(readRewards("2,30014401,1200;1,12011010,1")); });

            engine::SpriteFrameCache::shared().addSpriteFramesWithFile("iphone/ui/ui-strongskill.plist");
            auto* creature = engine::Puppet::create("GuLu.json", getResourceScale());
            for (const char* motion : {"Click1", "Click2"}) {
                page.showButton(motion, {.title = motion, .stretch = 4}, [creature, motion] {
                    creature->play(motion);
                    // Idle follows the clicked motion, so the creature returns to its loop.
                    creature->playNext("Idle", true);
                });
            }
            creature->play("Idle", true);
            page.setCells(1, 0.4f);
            auto* room = engine::Node::create();
            room->setAnchorPoint(0.5f, 0.5f);
            // The room is scaled like the puppet and gives it a size to be laid out by. The
            // creature stands at half the width, 200 scaled points from the left.
            room->setContentSize({400 * getResourceScale(), 340 * getResourceScale()});
            creature->setPositionX(room->getContentSize().width / 2);
            room->addChild(creature);
            page.show("creature", room);
        }};
}
