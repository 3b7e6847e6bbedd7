/*
 * Lists buttons that open the detail popups for a card or an item, one button for each way of
 * opening them. The same two cards and one item serve all of them. A press builds the popup's data
 * and hands it to the loading layer above the page.
 */
#include "Views/cards/Openers.h"
#include "Views/shop/Openers.h"
#include "tests/gallery/Gallery.h"

GalleryShelf detailsShelf() {
    return {"details", [](GalleryPage& page) {
                const auto card = RZCardUserData::createFromRow(12011017);
                const auto other = RZCardUserData::createFromRow(12011076);
                const auto item = RZItemUserData::create();
                item->initWithIDC(30018001);
                // The opener is a template parameter because each lambda has its own type. It is
                // copied into the button together with the counted references it captured, which
                // keeps the cards and the item alive until a press.
                const auto add = [&page](const char* title, auto opener) {
                    page.showButton("", {.title = title, .stretch = 5},
                                    [&page, opener] { LoadingLayer::showLayer(opener(), &page); });
                };
                add("卡牌", [card] { return LoadingCardData::create(card); });
                add("自己的", [card] { return LoadingCardData::create(card, kCardViewOwn); });
                add("长大了", [card] { return LoadingCardData::create(card, kCardViewUpgraded); });
                add("选他吗", [card] { return LoadingCardData::create(card, kCardViewCompact); });
                // Empty actions still choose the overload for a card that has a place in a team.
                add("在队里", [card] { return LoadingCardData::create(card, LoadingCardData::PlaceActions{}); });
                add("几张", [card, other] { return LoadingCardData::create({card, other}); });
                // Opens from the card's configuration row and not from a player's card.
                add("图鉴", [card] { return LoadingCardData::create(card->getCfgdata()); });
                add("道具", [item] { return LoadingItemInfoData::create(item); });
                add("得到", [item] { return LoadingItemInfoData::create(item, kItemInfoItem); });
            }};
}
