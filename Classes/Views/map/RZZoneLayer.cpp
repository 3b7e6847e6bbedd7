/*
 * Lets the player choose a world, either on a map or from a row of names below it. Both are built
 * from the list in the shared RZZoneUserData, and the index in that list is also the page number
 * and the tag of a name. Turning a page only moves the pin on the map. A tap on a name goes
 * straight to choose(), while a tap on the map passes through visit(), which sends the arena to
 * its own page. choose() stores the world in the shared data, runs the callback and removes the
 * layer.
 */
#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/RZTableView.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Utils/RZDirector.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "Views/arena/Openers.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/map/Needle.h"
#include "Views/map/Openers.h"
#include "Views/map/WayBack.h"
#include "engine/actions/Eases.h"
#include "engine/actions/Moves.h"

using engine::Point;
using engine::Ref;
using engine::Size;
using engine::Sprite;

namespace {

constexpr int kTitle = 501501;
// World buttons are added without an order of their own, so the panel covers them, and the pin
// lies above both.
constexpr int kPanelOrder = 3;
constexpr int kPinOrder = 100;

// The table's coordinates are for unscaled pictures: at a scale of 0.5, the point (100, 200)
// becomes (50, 100). Buttons and pin both use this, so the pin meets its world.
Point placeOf(const RZZoneUserData& zone) {
    return engine::parsePoint(zone.getCfgdata()->getAreaCoordinate()) * getResourceScale();
}

/// The map of all worlds, and below it their names, one per page. A tap on either chooses a world.
class RZZoneLayer : public RZBaseLayer, engine::TableViewDataSource {
public:
    explicit RZZoneLayer(std::function<void(RZZoneUserData*)> onSelected) : onSelected_(std::move(onSelected)) {}

    bool init() override {
        const Size size = RZDirector::sharedDirector()->getResource().contentSize;
        return RZBaseLayer::init(createColorRect(size, {50, 50, 50}, 0), "", true);
    }

    void build() override {
        closeButton_->setScale(1.5f);
        const Layout page(background_.get());
        page.add(Sprite::create(getResourcePath("map/zone_world1.png")), {0.5f, 1}, {0.5f, 1});
        for (const auto& zone : root_->zoneUserDatas) addZone(zone);
        addPages();
    }

private:
    void addZone(const Ref<RZZoneUserData>& zone) {
        // The world's id selects its pictures: world 3 uses p3.png for the land and w3.png for the
        // other picture.
        const std::string number = std::to_string(zone->resIDC) + ".png";
        const Point at = placeOf(*zone);

        Sprite* picture = Sprite::create(getResourcePath("map/p" + number));
        const Size size = picture->getContentSize();
        // A button of this kind ignores a swipe over the map.
        auto* button = RZControlButton::create(nullptr, nullptr, 0);
        // The button has no frame of its own to give it a size, so it takes that of the picture,
        // which then fills it.
        button->setContentSize(size);
        button->setPosition(at);
        background_->addChild(button);
        // The lambda holds a reference of its own to the world, so the pointer given to visit() is
        // valid at any tap.
        PressAction(this, [this, zone] { visit(zone.get()); }).addTo(button);

        const Layout on(button);
        on.add(picture, {0.5f, 0.5f});
        if (!zone->isUnLock) on.picture("zoneico_lock.png", {0.5f, 0.5f})->setScale(0.6f);
        on.add(Sprite::create(getResourcePath("map/w" + number)), {0.5f, 0});
    }

    void addPages() {
        const Layout page(background_.get());
        Sprite* panel = page.picture("zone_bottom_panel.png", {0.5f, 0}, {0.5f, 0});
        panel->setZOrder(kPanelOrder);
        const Layout on(panel);
        const Size size = panel->getContentSize();

        engine::Label* title = page.text(getLanguageText(kTitle), {1.5f, 0}, {.size = 40, .color = engine::kWhite});
        // Above the panel by 0.6 of the title's height: with a panel 100 high and a title 40 high,
        // the title's position is at 124.
        const Point place(background_->getContentSize().width / 2, size.height + title->getContentSize().height * 0.6f);
        // The title starts beyond the right edge, at 1.5 page widths. Setting its final height
        // first makes it slide in level.
        title->setPositionY(place.y);
        title->runAction(engine::EaseOut::create(engine::MoveTo::create(0.8f, place), 2));

        // Must be set before the table is made, because the table's cells take this size. As the
        // view has the same size, it shows one name at a time.
        pageSize_ = {size.width * 0.6f, size.height * 0.6f};
        table_ = RZTableView::create(this, pageSize_, [this](RZTableView*, int number) { showPage(number); });
        // The tag is the index that cellAtIndex() has put on the name.
        table_->setActionFunc([this](Sprite* name) { choose(root_->zoneUserDatas[name->getTag()].get()); });
        on.add(table_.get(), {0.2f, 0.2f}, {});

        constexpr float kScale = 0.75f;
        // Half the scaled width of the arrow is added, so its outer edge stays at 0.14 of the
        // panel whatever the picture's size.
        addPageArrows(on, table_.get(), {0.14f + on.sizeOf("arrow_l.png").width * kScale / 2, 0.5f}, "", kScale);
        // Starts on the page of the current world instead of the first.
        table_->adjustScrollView(root_->getCurrentZoneDataIndex(), false);
    }

    int numberOfCells(engine::TableView*) override { return static_cast<int>(root_->zoneUserDatas.size()); }
    Size cellSizeForIndex(engine::TableView*, int) override { return pageSize_; }
    engine::TableViewCell* cellAtIndex(engine::TableView*, int index) override {
        const RZZoneUserData& zone = *root_->zoneUserDatas[index];
        auto* cell = engine::TableViewCell::create();
        cell->setContentSize(pageSize_);
        // The tag goes on this rectangle, not on the cell, since the table's tap function receives
        // the sprite. It fills the page, so a tap beside the letters counts, too.
        Sprite* name = Layout(cell).add(createColorRect(pageSize_, engine::kBlack, 0), {0.5f, 0.5f});
        name->setTag(index);

        constexpr engine::Color kLocked{200, 200, 200};
        const Layout on(name);
        on.text(zone.getName(), {0.5f, 0.5f},
                {.size = 36, .color = zone.isUnLock ? engine::kWhite : kLocked, .width = 1});
        if (!zone.isUnLock) on.picture("zoneico_lock2.png", {0.5f, 0.5f});
        return cell;
    }

    void showPage(int number) {
        // Pages without a world are ignored: with five worlds, page 5 returns here and the pin
        // stays where it was.
        if (number >= std::ssize(root_->zoneUserDatas)) return;
        if (pin_) pin_->removeFromParent();
        pin_ = createNeedle();
        pin_->setPosition(placeOf(*root_->zoneUserDatas[number]));
        background_->addChild(pin_.get(), kPinOrder);
    }

    /// Chooses the world that the player has tapped. The arena is on this map, too, but opens its own page instead.
    void visit(RZZoneUserData* zone) {
        // Tested before choose() looks at the lock, so the arena's page opens whatever isUnLock
        // says.
        if (zone->resIDC == Zone::Arena) return openWithWayBack(LoadingRankListData::create());
        choose(zone);
    }

    void choose(RZZoneUserData* zone) {
        // Locked worlds can be tapped on the map and in the names, so both ways rely on this test.
        if (!zone->isUnLock) return;
        // Keeps the layer until the end of the method, as the callback or removeFromParent() may
        // drop the last other reference.
        const Ref<RZZoneLayer> alive(this);
        // Stored before the callback runs, so that code called from there already finds the new
        // world in the shared data.
        root_->currentZoneData = zone;
        if (onSelected_) onSelected_(zone);
        removeFromParent();
    }

    std::function<void(RZZoneUserData*)> onSelected_;
    const Ref<RZZoneUserData> root_{RZZoneUserData::sharedInstance()};
    Size pageSize_;
    Ref<RZTableView> table_;
    Ref<Sprite> pin_;
};

}  // namespace

LoadingData* LoadingZoneData::create(std::function<void(RZZoneUserData*)> onSelected) {
    return LoadingData::create({
        .name = "LoadingZoneData",
        .units = {spriteSheet("ui-zone")},
        .view = makeScreen<RZZoneLayer>(std::move(onSelected)),
    });
}
