/*
 * Asks how many pieces of an offer to buy, keeps the total price in step with that number and
 * hands the finished request to a callback. The count lives in the slider alone: the buttons
 * change it through step, while the labels and buy read it through getCount. The offer is shared
 * with the rest of the game, so its limits are read from it when needed and not copied. The opener
 * loads the shop's list first where the offer's allowTimes is 0.
 */
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/RZControlSlider.h"
#include "Data/Tips.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/LoadShopListResponse.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/ItemParts.h"
#include "Views/shop/Openers.h"

#include <algorithm>
#include <cstdint>

namespace {

class RZBuyItemLayer : public RZBaseLayer {
public:
    RZBuyItemLayer(engine::Ref<RZShopUserData> offer, std::function<void(const RZ::PurchaseItemRequest&)> buy)
        : offer_(std::move(offer)), buy_(std::move(buy)) {}

    bool init() override { return RZBaseLayer::init(offer_->name); }

    void build() override {
        const Layout panel(background_.get());
        constexpr float kTitleHeight = 0.89f;
        panel.move(titleLabel_.get(), {0.5f, kTitleHeight});
        const engine::Node* picture =
            panel.add(createItemCellByType(*offer_, {.scale = 1.76f}), {0.5f, kTitleHeight}, {0.5f, 1.12f});
        const engine::Node* caption =
            panel.text("数量:", panel.on(picture, {0, 0}), {.font = kTitleFont, .size = 36, .anchor = {0, 1}});
        // Must come before the two calls of follow below: their closures read slider_ through
        // getCount, and it is null until addSlider has run.
        addSlider(panel);
        follow(panel.text("", panel.on(caption, {1.5f, 0.5f}), {.font = kTitleFont, .size = 36, .anchor = {0, 0.5f}}),
               [this] { return getCount(); });

        constexpr float kTotalHeight = 0.4f;
        const Layout total(panel.picture("price_panel.png", {0.5f, kTotalHeight}));
        total.picture("item7001.png", {0.9f, 0.5f})->setScale(0.7f);
        // The price is widened to 64 bits before it is multiplied, as the product may not fit an
        // int: 10,000,000 for each of 255 pieces makes 2,550,000,000, above 2,147,483,647.
        follow(
            panel.text("", {0.68f, kTotalHeight}, {.font = kTitleFont, .color = engine::kWhite, .anchor = {1, 0.5f}}),
            [this, price = std::int64_t{offer_->getCfgdata()->getItemPrice()}] { return price * getCount(); });

        addItemText(panel, withRemarkBelow(offer_->description), {0.5f, 0.3f}, 25);
        auto* button = createButton({.title = getLanguageText(Tip::Buy), .stretch = 9}, [this] { buy(); });
        panel.add(button, {0.5f, 0.2f});
        disableWhileAsked(button, kPurchase, [this] { return !offer_->isUndercarriage; });
    }

private:
    void addSlider(const Layout& panel) {
        slider_ = panel.add(RZControlSlider::create(
                                static_cast<float>(getMost()), 1, [this] { step(1); }, [this] { step(-1); }, {}),
                            {0.5f, 0.5f});
        // With a single piece left there is nothing to choose. Disabling the slider matters as
        // much as hiding it, since getCount returns 1 for a disabled slider whatever it holds.
        const bool isLast = offer_->getCfgdata()->getIsLimitNum() && offer_->allowTimes == 1;
        slider_->setVisible(!isLast);
        slider_->setEnable(!isLast);
    }

    // An allowTimes of 5 gives 5, and 400 gives 255, the most that the request's 8-bit count can
    // hold. With 1 or less the slider's range is the usual 100.
    int getMost() const {
        constexpr int kUsual = 100, kMostAtOnce = 255;
        return offer_->allowTimes > 1 ? std::min(offer_->allowTimes, kMostAtOnce) : kUsual;
    }
    // The slider's position is a float and is cut down, not rounded: 7.9 counts as 7.
    int getCount() const { return slider_->isEnable() ? static_cast<int>(slider_->getCurr()) : 1; }
    // Starts from the whole number that getCount gives, so a step up from 7.9 leads to 8. At
    // either end the clamp keeps the count where it is.
    void step(int pieces) { slider_->setCurr(static_cast<float>(std::clamp(getCount() + pieces, 1, getMost()))); }

    void buy() {
        // The cast loses nothing at the upper end, because getMost stays within 255. The request
        // goes out before doLeave, while the offer and the slider are still needed.
        buy_({offer_->resIDC, static_cast<std::uint8_t>(getCount())});
        doLeave(Closing::Confirmed);
    }

    engine::Ref<RZShopUserData> offer_;
    // Can be called without a check, because the opener puts buyOffer in place of an empty
    // callback.
    const std::function<void(const RZ::PurchaseItemRequest&)> buy_;
    // Set by addSlider during build; the panel holds the node, and this pointer only refers to it.
    RZControlSlider* slider_ = nullptr;
};

}  // namespace

LoadingData* LoadingBuyItemData::create(engine::Ref<RZShopUserData> offer,
                                        std::function<void(const RZ::PurchaseItemRequest&)> buy) {
    std::vector<LoadingDataUnit> units{spriteSheet("ui-cardform"), spriteSheet("ui-common"),
                                       spriteSheet("ui-cardmake")};
    // Before the shop's list has come, the game doesn't know how many pieces the player may buy. If he has bought all
    // of them, a new day may have begun.
    if (offer->allowTimes == 0) units.push_back(serverRequest<RZ::LoadShopListResponse>(RZ::LoadShopListRequest{}));
    // The offer is moved away here, so its allowTimes has to be read above.
    return LoadingData::create({.name = "LoadingBuyItemData",
                                .units = std::move(units),
                                .view = makeScreen<RZBuyItemLayer>(std::move(offer), buy ? std::move(buy) : buyOffer)});
}
