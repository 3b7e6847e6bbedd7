/*
 * Shows bars, flying numbers, clocks, a cooling button and a count picker on one gallery page.
 * Small helpers build each component in a given state and hand it back, so that it can go straight
 * into the page. Timers that the helpers or the shelf schedule on the nodes keep the moving ones
 * in motion. The picker ties a slider and a number together through callbacks.
 */
#include "Component/RZControlSlider.h"
#include "Component/RZCoolingSprite.h"
#include "Component/RZCountdownSprite.h"
#include "Component/RZFlyNumber.h"
#include "Component/RZPropNumber.h"
#include "Component/RZTableView.h"
#include "Utils/Time.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "tests/gallery/Gallery.h"

using namespace engine;

namespace {

// The maximum is 120 for each bar made here, so a value of 35 fills a bit less than a third and
// 120 fills it. The label type is set before the value.
RZPropNumber* bar(const char* background, const char* filling, int value, RZPropNumberLabelType label) {
    auto* made = RZPropNumber::create(background, filling, "", kPropNumberBar, 120);
    made->setLabelType(label);
    made->setValue(value);
    return made;
}

/// Shows a number that flies up, and repeats this for ever.
Node* flying(const char* icon, int value, RZFlyNumberTypeEnum type) {
    auto* place = Node::create();
    // The lambda copies the bare icon pointer and uses it at each later run, so the text must
    // outlive the node. String literals do.
    const auto fly = [=](float) {
        auto* number = RZFlyNumber::create(icon, value, true, type, {0.5f, 0.5f});
        number->setNumberScale(1.2f);
        place->addChild(number);
        number->startAnimation(0.4f);
    };
    place->schedule("fly", fly, 2, Node::kForever, 0.1f);
    return place;
}

// A template, because the two clocks are different classes that share only the call to start. The
// pointer comes back with its own type.
template <class Countdown>
Countdown* running(Countdown* countdown) {
    countdown->start(deadlineMillis(3725));
    return countdown;
}

/// The slider, its steps, and the count above it.
class CountPicker : public Node {
public:
    // The number and the slider both start at 3, so they agree before the first touch. The
    // callbacks hold a bare pointer to the picker and reach both parts through its members.
    bool init() override {
        count_ = RZNumberSprite::create(3);
        count_->setPosition(0, count_->getContentSize().height);
        slider_ = RZControlSlider::create(
            10, 3, [this] { step(1); }, [this] { step(-1); },
            [this] { count_->setValue(static_cast<int>(slider_->getCurr())); });
        addChild(slider_.get());
        addChild(count_.get());
        return true;
    }

private:
    // Moves the slider and leaves the number to the slider's third callback, the one place that
    // writes it. That callback cuts off fractions: with the slider at 3.7 the number is 3, and a
    // step up sets the slider to 4.
    void step(int way) { slider_->setCurr(static_cast<float>(count_->getValue() + way)); }

    Ref<RZNumberSprite> count_;
    Ref<RZControlSlider> slider_;
};

}  // namespace

GalleryShelf barsShelf() {
    return {"Bars", [](GalleryPage& page) {
                page.show("experience, 35 of 120", bar("xp_bg.png", "xp_bar.png", 35, kPropNumberValueOfMax));
                page.show("hit points, no label", bar("hp_bg.png", "hp_bar2.png", 90, kPropNumberNoLabel));
                page.show("full, value", bar("propinfo_bg.png", "propinfo_rbar.png", 120, kPropNumberValue));
                page.show("missing", bar("propinfo_bg.png", "propinfo_bbar.png", 35, kPropNumberMissing));
                auto* pips = RZPropNumber::create("xp_bg.png", "star_normal.png", "", kPropNumberPips, 5);
                pips->setValue(3);
                page.show("pips, 3 of 5", pips);
                auto* rolling = RZNumberSprite::create(100);
                // The change waits two seconds, so that 100 can be seen before the number rolls to
                // 250.
                rolling->schedule(
                    "roll", [rolling](float) { rolling->changeCurValue(250); }, 2);
                page.show("rolling", rolling);
                page.show("flies, with an icon", flying("ico_exp.png", 25, kFlyNumberRise));
                page.show("flies from its icon", flying("ico_exp.png", -25, kFlyNumberOnIcon));
                page.show("drifts", flying("", -7, kFlyNumberDrift));
                page.show("pops", flying("", 700, kFlyNumberPop));
                // This sprite is made just to measure the background, whose size both clocks get.
                const Size clock = Sprite::createWithSpriteFrameName("countdown_bg.png")->getContentSize();
                page.show("countdown", running(RZCountdownSprite::create(clock)));
                page.show("clock", running(RZTimeSprite::create(clock)));
                auto* cooling = RZCoolingSprite::create(3, "btn_home.png", "btn_home_sel.png", {});
                // Activated by code, so that the rest shows without a click.
                cooling->activate();
                page.show("rests after a click", Menu::create({cooling}));
                page.setCells(1, 0.16f);
                page.show("how many", createObject<CountPicker>());
            }};
}
