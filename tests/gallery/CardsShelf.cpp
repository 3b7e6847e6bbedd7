/*
 * Builds three gallery pages about cards: single boxes with panels of values, a long list, and two
 * rings. Helpers make the cards from fixed ids and return finished nodes, and the shelves set the
 * cell layout before they show them. The rings are wired to their own methods, so taps on them
 * work as they would in a view. Pages that need a sheet of pictures load it first, because the
 * nodes look their frames up by name.
 */
#include "Component/cards/RZActivtyPlateSprite.h"
#include "Component/cards/RZAnnounceSprite.h"
#include "Component/cards/RZCPropSprite.h"
#include "Component/cards/RZCardBoxSprite.h"
#include "Component/cards/RZCardListSprite.h"
#include "Component/cards/RZEllipseSprite.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "tests/gallery/Gallery.h"

using namespace engine;

namespace {

void useSheet(const char* name) {
    SpriteFrameCache::shared().addSpriteFramesWithFile(getResourcePath(name));
}

/// The ring of cards from which a new player chooses his first card. One of the cards is in the middle.
Node* choosingRing(float width) {
    // The ring is flat: a width of 640 gives 256 and 80, a ratio of 3.2 to 1.
    auto* ring = RZEllipseSprite::create({{}, width * 0.4f, width * 0.125f});
    // The cards lie a quarter of the ring apart, at -0.05, 0.20, 0.45 and 0.70.
    for (int i = 0; i < 4; ++i) ring->addNewObject(12010001 + i, static_cast<float>(i) * 0.25f - 0.05f);
    ring->getNoneCard()->setVisible(false);
    ring->setIsCanselected(true);
    ring->setSelectFunc([ring](RZSelCard* card) { ring->centerObject(card); });
    // Puts a card in the middle before any tap. It must come after the loop, which adds the cards.
    ring->centerObject(ring->getObject(1));
    return ring;
}

// The picture carries the card's id as its tag, so it can be told apart from others once it is in
// a ring.
RZTeamCardSprite* token(int id) {
    const auto card = RZCardUserData::create();
    card->initWithIDC(id);
    auto* picture = RZTeamCardSprite::create(card.get(), 1, true);
    picture->setTag(id);
    return picture;
}

/// The forge's ring, with the main card in the middle. A tap on another card removes it.
Node* workingRing(float width) {
    auto* ring = RZEllipseSprite::create({{}, width * 0.4f, width * 0.125f});
    for (const int id : {12011001, 12011109, 12011021, 12011070, 12012002}) ring->addNewObject(token(id), 0.3f, 0.1f);
    ring->addNewCenterObject(token(12011031));
    ring->setAnimateFile("effect5003");
    // The callback has to cope with a null card. A card is removed and ends the callback there,
    // while null lets the elves fly.
    ring->setSelectFunc([ring](RZSelCard* card) {
        if (card) return ring->removeObject(card);
        ring->elfsFlying();
    });
    return ring;
}

Node* boxes() {
    auto* row = Node::create();
    const auto add = [row](int id, int level) {
        const auto card = RZCardUserData::createFromRow(id);
        card->level = level;
        auto* box = RZCardBoxSprite::create(card.get());
        // The box is placed before it is added, so the count of children is its index: the first
        // stands at 0, the second one width further, the fourth at three widths.
        box->setPosition(static_cast<float>(row->getChildrenCount()) * box->getContentSize().width, 0);
        row->addChild(box);
        return box;
    };
    add(12010001, 1)->setIsSelected(true);
    add(12010002, 35)->setIsMain(true);
    add(12010003, 120)->setIsFocused(true);
    // Enabled here means covered, as the caption on the page says. It is the reverse of a card
    // that can be chosen: the forge tests take a box as free only when this flag is off.
    add(12010004, 7)->setIsEnabled(true);
    // Three widths for four boxes, because that is the distance from the first box's position to
    // the last one's. With the anchor in the middle, the row is centred between them.
    row->setContentSize({row->getChildren()[0]->getContentSize().width * 3, 0});
    row->setAnchorPoint(0.5f, 0.5f);
    return row;
}

// The third column mixes zero, positive and negative numbers, so that a row of each sort can be
// seen.
RZCPropSprite* values() {
    return RZCPropSprite::createWithData("prop7_border.png", {{"propico_hp.png", 1320, 0, kCardPropertyHP},
                                                              {"propico_gj.png", 240, 12, kCardPropertyAttack},
                                                              {"propico_fy.png", 88, 0, kCardPropertyDefense},
                                                              {"propico_zl.png", 71, -5, kCardPropertyIntelligence},
                                                              {"propico_mj.png", 64, 0, kCardPropertyAgile},
                                                              {"propico_cz.png", 9210, 130, kCardPropertyCombatPower},
                                                              {"propico_jz.png", 0, 0, kCardPropertyCost}});
}

// Takes the size of the panel it is shown with: it becomes as wide and 0.3 times as high. The
// first row passes a word where the second passes a picture's name.
RZCPropSprite* level(Size beside) {
    return RZCPropSprite::createWithData(
        "prop_box.png", {beside.width, beside.height * 0.3f},
        {{"等级", 35, 0, 120, kCardPropertyLevel}, {"propico_xp.png", 35, 0, 120, kCardPropertyExp}});
}

}  // namespace

GalleryShelf cardsShelf() {
    return {"Cards", [](GalleryPage& page) {
                useSheet("ui/ui-main.plist");
                page.setCells(1, 0.22f);
                page.show("selected, main, focused, covered", boxes());
                page.setCells(1, 0.16f);
                page.show("activities", RZActivtyPlateSprite::createWithActivityDatas());
                page.setCells(2, 0.42f);
                // Kept in a variable because the level panel after it is sized from this one.
                auto* panel = values();
                page.show("values", panel);
                page.show("level", level(panel->getContentSize()));
            }};
}

GalleryShelf cardListShelf() {
    return {"Card list", [](GalleryPage& page) {
                RZCardListSprite::Cards cards;
                // The remainder cycles through four ids, from 12010001 to 12010004, so each of
                // them comes up 125 times among the 500 cards.
                for (int i = 0; i < 500; ++i) cards.push_back(RZCardUserData::createFromRow(12010001 + i % 4));
                // The vector is moved into the list, so cards must not be used after this line.
                auto* list = RZCardListSprite::createWithData(std::move(cards), 1);
                list->setCanChecked(true);
                list->selecedCurrent();
                page.setCells(1, 0.55f);
                page.show("500 cards", list);
                auto* panel = RZAnnounceSprite::createAnnounceWithFileFrameName("sel_panel_bg.png", "Dusk falls.", 60);
                page.setCells(1, 0.2f);
                page.show("slides out", panel);
                // Opened once it is on the page, so that the sliding can be watched there.
                panel->open();
            }};
}

GalleryShelf ringsShelf() {
    return {"Rings", [](GalleryPage& page) {
                useSheet("ui/ui-cardmake.plist");
                page.setCells(1, 0.44f);
                // Both rings are sized from the screen's content width and not from their cells.
                page.show("", choosingRing(getCurrentResource().contentSize.width));
                page.show("", workingRing(getCurrentResource().contentSize.width));
            }};
}
