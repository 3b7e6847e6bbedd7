/*
 * Fills a gallery page with five buttons, each of which plays the reveal of a new card over the
 * page and removes it at the end.
 */
#include "Views/cards/CardReveal.h"
#include "tests/gallery/Gallery.h"

/// One button for each rarity.
GalleryShelf revealShelf() {
    return {"new cards", [](GalleryPage& page) {
                for (const int id : {12012001, 12011048, 12011055, 12011017, 12011076}) {
                    // The button's callback copies this Ref, which keeps the card alive for later
                    // taps after the loop has moved on.
                    const auto card = RZCardUserData::createFromRow(id);
                    page.showButton("rarity " + std::to_string(card->quality), {.title = card->getName(), .stretch = 4},
                                    [&page, card] {
                                        CardReveal* reveal = CardReveal::create(card.get());
                                        const engine::Size size = page.getContentSize();
                                        reveal->setPosition(size.width / 2, size.height / 2);
                                        page.addChild(reveal, 100);
                                        reveal->play(2, [reveal] { reveal->removeFromParent(); });
                                    });
                }
            }};
}
