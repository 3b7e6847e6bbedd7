/*
 * Fills two gallery pages with small widgets: buttons in their different states on one, and item
 * cells, pictures, stars and styled labels on the other. The shelves are plain lists of calls, and
 * the page places the things in the order of those calls. A new thing in the middle therefore
 * moves those after it. Captions name the state or style that is shown, so a wrong look can be
 * told at a glance.
 */
#include "Component/Animations.h"
#include "Component/Buttons.h"
#include "Component/FloatingText.h"
#include "Component/ItemCells.h"
#include "Component/Pictures.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZStarSprite.h"
#include "Utils/Colors.h"
#include "Utils/Fonts.h"
#include "Utils/Resources.h"
#include "Views/dialogs/RZTipHelper.h"
#include "tests/gallery/Gallery.h"

using namespace engine;

namespace {

constexpr int kClosedFunction = 1;

// A sample card with the given rank out of 5. The same portrait is used for every rank and rarity,
// so cells differ just by their signs.
ThingLook card(int rank, const char* rarity) {
    return {
        .resName = getResourcePath("ico/hero_elf.png"), .icoType = 1, .raritypng = rarity, .rank = rank, .rankMax = 5};
}

}  // namespace

GalleryShelf buttonsShelf() {
    return {"Buttons", [](GalleryPage& page) {
                // Makes the callback for a button. It keeps the pointer to the text and not a
                // copy, so the text must be a literal or live as long as the button.
                const auto say = [&page](const char* text, Color color) {
                    return [&page, text, color] { showFloatingText(text, &page, color); };
                };
                page.showButton("floating text", {.title = "领取", .stretch = 3}, say("获得木牌 x 3", {0, 255, 0}));
                page.showButton("long floating text", {.title = "出售", .stretch = 3},
                                say("这张卡牌正在队伍中，先把它换下来，然后才能出售它。", {255, 0, 0}));
                page.showButton("warning", {.title = "警告", .stretch = 3},
                                [&page] { RZTipHelper::warning("你的背包已经满了，先清理一下再来吧。", &page); });
                // No callback is given here or for the next two buttons. showButton accepts that,
                // and returns the button so that its state can be set in the same line.
                page.showButton("disabled", {.title = "领取", .stretch = 3})->setEnabled(false);
                page.showButton("closed function", {.title = "公会", .stretch = 3, .functionId = kClosedFunction});
                page.showButton("new things", {.title = "卡牌", .stretch = 3})->setNewCount(12);
                // The six buttons before this fill three rows of 0.1, so this row starts at 0.57.
                // One row of 0.14 and two of 0.2 then end at 0.03, close to the page's lower edge.
                page.setCells(4, 0.14f);
                const char* frames[] = {"btn_shop.png", "btn_home.png", "btn_return.png", "btn_close.png"};
                for (const char* frame : frames) page.showButton("picture", {.frame = frame});
                page.setCells(2, 0.2f);
                const std::pair<const char*, RZUIArrowPostionEnum> arrows[] = {
                    {"上", kUIArrowAbove}, {"下", kUIArrowBelow}, {"左", kUIArrowLeft}, {"右", kUIArrowRight}};
                for (const auto& [title, side] : arrows) {
                    // The style says on which side the arrow goes, and the call at the end creates
                    // it.
                    page.showButton("", {.title = title, .stretch = 3, .arrow = side})->createUIArraw();
                }
            }};
}

GalleryShelf thingsShelf() {
    return {"Things", [](GalleryPage& page) {
                // Eight cells in two rows of 0.16 and then eight in four rows of 0.12 use 0.8 of
                // the height, which leaves 0.07 below them.
                page.setCells(4, 0.16f);
                const ThingLook potion{.resName = "item6001.png", .icoType = 2};
                page.show("item", createItemCellByType(potion));
                // Border and count are separate options: this cell passes a count of 0, the next
                // one a count of 128 without a border.
                page.show("fine", createItemCellByType(potion, {.border = CellBorder::Fine, .count = 0}));
                page.show("no border", createItemCellByType(potion, {.border = CellBorder::None, .count = 128}));
                page.show("card", createItemCellByType(card(3, "rarity_epic.png")));
                // A copy that can be changed, because the helper has no parameter for the chip
                // flag.
                ThingLook part = card(1, "rarity_rare.png");
                part.isChip = true;
                page.show("part of a card", createItemCellByType(part, {.count = 7}));
                // Unlike createItemCellByType in the calls above, createItemCell is given a target
                // and a callback here, so this cell can be tapped.
                auto* pressable =
                    createItemCell(card(5, "rarity_legendary.png"), {.border = CellBorder::Fine, .count = 2},
                                   {&page, [&page] { showFloatingText("卡牌", &page); }});
                page.show("a button", pressable);
                // Halves the scale and hands the same node back, so it can wrap an argument of
                // show(). It takes any Node, which lets pictures, stars and icons share it.
                const auto half = [](Node* node) {
                    node->setScale(0.5f);
                    return node;
                };
                // The cell is drawn into a single sprite with a shade over it. This and the next
                // one are still pictures of a cell and don't react to taps.
                page.show("pressed", renderToSprite(createItemCellByType(potion), Shade::Lighter));
                page.show("out of use", renderToSprite(createItemCellByType(potion), Shade::Grey));
                page.setCells(2, 0.12f);
                page.show("picture", half(createPicture(card(4, "rarity_uncommon.png"))));
                auto* stars = RZStarSprite::create("star_normal.png", 3, 5);
                page.show("3 stars of 5", half(stars));
                page.show("an icon's level", half(RZCardIcoSprite::create("star_normal.png", 2, 3)));
                page.show("title, grey", createLabelFrame("进入", "countdown_bg.png", true));
                // The labels below share this size, the font and the text, so that nothing but
                // their outline, shadow and colour differs.
                const auto size = scaledFontSize(40);
                page.show("outline",
                          RZLabelTTF::createWithDefaultStroke("暮堡 Dusk 128", kTitleFont, size, kWhite, kBlack));
                page.show("thin outline", RZLabelTTF::createWithStrokeSize("暮堡 Dusk 128", kTitleFont, size,
                                                                           getGoldColor(), {180, 13, 13}, 1));
                page.show("shadow", RZLabelTTF::createWithShadow("暮堡 Dusk 128", kTitleFont, size, 200, 2));
                auto* both =
                    RZLabelTTF::createWithShadowAndStroke("暮堡 Dusk 128", kTitleFont, size, kWhite, kBlack, 200, 2);
                page.show("outline and shadow", both);
            }};
}
