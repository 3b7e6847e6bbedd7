/*
 * Fills two gallery pages, one with bars, menus and lists, the other with cards of heroes, rivals,
 * rewards and gems. The helpers above the shelves build the widgets that need several steps. Both
 * shelves first write sample values into the shared player or bag and then create the widgets that
 * show them. Those values stay changed after the page has closed, since they aren't copies.
 */
#include "Component/MarkLayer.h"
#include "Component/Pictures.h"
#include "Component/RZFuncSprite.h"
#include "Component/RZListSelSprite.h"
#include "Component/RZProgressBar.h"
#include "Component/RZRadioMenu.h"
#include "Component/RZRunningSprite.h"
#include "Component/RZZoneTopBar.h"
#include "Component/cards/RZGemSprite.h"
#include "Component/cards/RZRivalSprite.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Component/cards/RZTurnCardSprite.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "engine/actions/Actions.h"
#include "tests/gallery/Gallery.h"

using namespace engine;

namespace {

constexpr int kSorceress = 12010002, kPaladin = 12011017, kEmerald = 30011301;

// The level is set after initWithIDC, so the one given here is what remains. The caller has to
// hold the Ref for as long as it uses the plain pointer inside.
Ref<RZCardUserData> card(int id, int level) {
    const auto made = RZCardUserData::create();
    made->initWithIDC(id);
    made->level = level;
    return made;
}

// A button that opens a list above itself and closes it again. The node around them has no size,
// so both are placed relative to the middle of the cell. The button is added first, and the code
// below relies on finding it at the front of the children.
Node* dropDown() {
    auto* place = Node::create();
    place->setContentSize({0, 0});
    auto* button = createStrokeButton(
        {.title = "地图", .stretch = 4},
        {place, [place] {
             // The tag tells whether the list is open. A second tap on the button then closes it
             // without a choice.
             if (place->getChildByTag(RZListSelSprite::kTag)) return place->removeChildByTag(RZListSelSprite::kTag);
             std::vector<RZSelData> entries;
             for (const char* name : {"西墙", "灯街", "盐市", "旧桥", "钟楼", "渡口", "墓园"}) {
                 // The size is read before the entry is added, so values run from 0 to 6, and the
                 // entry with value 1 starts out selected.
                 entries.push_back(
                     {.value = static_cast<int>(entries.size()), .text = name, .isSelected = entries.size() == 1});
             }
             // The title is set before the list is removed, while the entry that was passed in is
             // still sure to be there.
             auto* list = RZListSelSprite::createWithData(entries, [place](const RZSelData& entry) {
                 dynamic_cast<RZControlButton*>(place->getChildren().front().get())->setTitle(entry.text);
                 place->removeChildByTag(RZListSelSprite::kTag);
             });
             list->setPosition(0, place->getChildren().front()->getContentSize().height / 2);
             place->addChild(list, 100);
         }});
    place->addChild(button);
    return place;
}

Node* radioMenu() {
    std::vector<MenuItem*> items;
    for (const char* title : {"一", "二", "三"}) {
        auto* item = MenuItemSprite::create(createLabelFrame(title, "btn_bg_en.png", false),
                                            createLabelFrame(title, "btn_bg_sel.png", false), {});
        // The three items land at -70, 0 and 70, around the middle of the cell. As the size is
        // read before push_back, the first item counts as 0.
        item->setPosition(70 * (static_cast<float>(items.size()) - 1), 0);
        items.push_back(item);
    }
    auto* menu = RZRadioMenu::create(items);
    menu->setSelectedItem(items[1]);
    return menu;
}

// The bar starts with 20 of 60 seconds left, which the page captions as "20 s left" in one mode
// and "40 s passed" in the other. The settings come before startAnimation.
Node* progressBar(RZShowTimeTypeEnum type) {
    auto* bar = RZProgressBar::create("xp_bg", "xp_bar", true);
    bar->setIsShowTime(true, type);
    bar->setAnimationDuration(20, 60);
    bar->setMaxTimes(1000);
    bar->startAnimation();
    return bar;
}

}  // namespace

GalleryShelf listsShelf() {
    return {"Lists", [](GalleryPage& page) {
                // This is a reference to the game's player, and it's filled before the bar over
                // the map is created.
                auto& role = RZ::player();
                role.act = 42, role.actMax = 120, role.energy = 7, role.energyMax = 12, role.exp = 40,
                role.expMax = 100;
                role.level = 23, role.coin = 1234567, role.bag1 = 18, role.bag2 = 104;
                page.setCells(1, 0.14f);
                page.show("over the map", RZZoneTopBar::create());
                page.setCells(1, 0.1f);
                page.show("news", RZRunningSprite::create(page.getContentSize().width * 0.6f));
                page.setCells(2, 0.1f);
                page.show("fills, 20 s left", progressBar(kShowTimeLeft));
                page.show("fills, 40 s passed", progressBar(kShowTimePassed));
                page.show("one of three", radioMenu());
                page.show("messages wait", Menu::create({RZFuncSprite::createWithData("btn_shop.png", {}, 5)}));
                page.show("drops a list", dropDown());
                page.showButton("two seconds without touches", {.title = "等待", .stretch = 4}, [&page] {
                    // The timer is scheduled on the layer itself, so it can't fire after the layer
                    // has gone.
                    auto* veil = MarkLayer::createMarkLayer(kBlack, 120);
                    page.addChild(veil);
                    veil->scheduleOnce(
                        "end", [veil](float) { veil->removeFromParent(); }, 2);
                });
            }};
}

GalleryShelf heroesShelf() {
    return {"Heroes", [](GalleryPage& page) {
                // These two variables keep the cards alive until the function returns, while plain
                // pointers to them are passed on.
                const auto sorceress = card(kSorceress, 12), paladin = card(kPaladin, 35);
                // Sets both flags to true: the sorceress becomes the main card and the paladin the
                // perfect one.
                sorceress->isMainCard = paladin->isPerfect = true;
                // Four things fill this row, one fills the next and four the last. The heights
                // 0.27, 0.36 and 0.2 bring the lower edge from 0.87 down to 0.04, so another row
                // wouldn't fit.
                page.setCells(4, 0.27f);
                constexpr float kScale = 0.46f;
                page.show("the hero", RZTeamCardSprite::create(sorceress.get(), kScale));
                page.show("perfect", RZTeamCardSprite::create(paladin.get(), kScale));
                // Without card data the sprite is the blank place of a team.
                auto* chosen = RZTeamCardSprite::create(nullptr, kScale);
                chosen->setIsSeleced(true);
                page.show("blank, chosen", chosen);
                const FighterLook fighter{paladin->getResName(), paladin->getCardRarityName(), 700, 1260};
                page.show("fighter",
                          RZTeamCardSprite::createWithUnit(fighter, kScale, FighterSigns::RarityAndHitPoints));

                page.setCells(1, 0.36f);
                page.show("", RZRivalSprite::create(*RZRivalUserData::createSample(0), 2));

                page.setCells(4, 0.2f);
                for (const bool picked : {true, false}) {
                    const auto reward = picked ? RZWareUserData::createWithCount(2, 30013101, 3)
                                               : RZWareUserData::createWithCount(1, kPaladin, 1);
                    auto* turning = RZTurnCardSprite::createWithSpriteFileName("unknow_item_bg.png", *reward);
                    // The card turns a second after the page is built. The action runs on the
                    // sprite that it captures, so the pointer holds while the action does.
                    turning->runAction(Sequence::create(
                        DelayTime::create(1), CallFunc::create([turning, picked] { turning->openCard(picked); })));
                    page.show(picked ? "picked" : "not picked", turning);
                }
                // The count must be set before the sprite is created, for the picture to agree
                // with its caption.
                RZ::bag().getItemUserDataById(kEmerald)->count = 5;
                page.show("gems, 5 left", RZGemSprite::create(2));
                page.show("no gems", RZGemSprite::create(0));
            }};
}
