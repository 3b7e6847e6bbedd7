#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/RZControlSlider.h"
#include "Data/Tips.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/Openers.h"

#include <algorithm>

namespace {

/// Asks how many pieces of an offer the player wants, and buys them.
class RZBuyItemLayer : public RZBaseLayer {
public:
    RZBuyItemLayer(engine::Ref<RZShopUserData> offer, std::function<void(const RZ::PurchaseItemRequest&)> buy)
        : offer_(std::move(offer)), buy_(std::move(buy)) {}

    bool init() override { return RZBaseLayer::init(offer_->name); }

    void build() override {
        const Layout panel(background_.get());
        panel.add(createItemCellByType(*offer_, {.scale = 1.5f}), {0.5f, 0.73f});
        addSlider(panel);
        panel.text("数量:", {0.46f, 0.61f}, {.font = kTitleFont, .size = 36, .anchor = {1, 0.5f}});
        follow(panel.text("", {0.52f, 0.61f}, {.font = kTitleFont, .size = 36, .anchor = {0, 0.5f}}),
               [this] { return getCount(); });

        const Layout total(panel.picture("price_panel.png", {0.5f, 0.43f}));
        total.picture("ico_lmb.png", {0.88f, 0.5f})->setScale(0.6f);
        follow(total.text("", {0.74f, 0.5f}, {.font = kTitleFont, .color = engine::kWhite, .anchor = {1, 0.5f}}),
               [this, price = offer_->getCfgdata()->getItemPrice()] { return price * getCount(); });

        panel.text(offer_->description, {0.5f, 0.31f},
                   {.size = 25, .box = {0.76f, 0.14f}, .vertical = engine::VerticalAlignment::Center});
        auto* button = createButton({.title = getLanguageText(Tip::Buy), .stretch = 6}, [this] { buy(); });
        panel.add(button, {0.5f, 0.17f});
        closeWhileAsked(button, kPurchase);
    }

private:
    void addSlider(const Layout& panel) {
        slider_ = panel.add(RZControlSlider::create(
                                static_cast<float>(getMost()), 1, [this] { step(1); }, [this] { step(-1); }, {}),
                            {0.5f, 0.52f});
        const bool isLast = offer_->getCfgdata()->getIsLimitNum() && offer_->allowTimes == 1;
        slider_->setVisible(!isLast);
        slider_->setEnable(!isLast);
    }

    int getMost() const {
        constexpr int kUsual = 100, kMostAtOnce = 255;
        return offer_->allowTimes > 1 ? std::min(offer_->allowTimes, kMostAtOnce) : kUsual;
    }
    int getCount() const { return slider_->isEnable() ? static_cast<int>(slider_->getCurr()) : 1; }
    void step(int pieces) { slider_->setCurr(static_cast<float>(std::clamp(getCount() + pieces, 1, getMost()))); }

    void buy() {
        buy_({offer_->resIDC, static_cast<std::uint8_t>(getCount())});
        doLeave(Closing::Confirmed);
    }

    engine::Ref<RZShopUserData> offer_;
    const std::function<void(const RZ::PurchaseItemRequest&)> buy_;
    RZControlSlider* slider_ = nullptr;
};

}  // namespace

LoadingData* LoadingBuyItemData::create(engine::Ref<RZShopUserData> offer,
                                        std::function<void(const RZ::PurchaseItemRequest&)> buy) {
    return LoadingData::create(
        {.name = "LoadingBuyItemData",
         .units = {spriteSheet("ui-cardform"), spriteSheet("ui-common"), spriteSheet("ui-cardmake")},
         .view = makeScreen<RZBuyItemLayer>(std::move(offer), buy ? std::move(buy) : buyOffer)});
}
