#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/Stack.h"
#include "Data/Tips.h"
#include "Login/Payments.h"
#include "Protocol/LoadPayListRequest.h"
#include "Protocol/LoadPayListResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recharge.h"
#include "Utils/Text.h"
#include "Utils/Time.h"
#include "Views/dialogs/ThingInfo.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/Openers.h"
#include "Views/shop/VipBadge.h"

#include <cmath>
#include <map>
#include <optional>

namespace {

enum Words { TimeLeft = 502037 };

constexpr engine::Color kOrange{255, 127, 0}, kYellow{255, 255, 0}, kRed{200, 20, 10};
constexpr auto kLeft = engine::HorizontalAlignment::Left;

/// Sells the paid currency.
class RZPayInfoLayer : public RZBaseLayer {
public:
    bool init() override { return RZBaseLayer::init(getLanguageText(Tip::Recharge)); }

    void build() override {
        follow(
            background_.get(), [] { return std::pair(RZ::recharge().payInfoUserDatas, RZ::recharge().isFirst); },
            [this](engine::Node*, const auto&) { showOffers(); });
        schedule(
            "countDown", [](float) { countDown(); }, 1);
    }

private:
    using Offer = engine::Ref<RZPayInfoUserData>;

    /// The server says what it has to offer in place of what has run out.
    static void countDown() {
        bool hasEnded = false;
        for (const Offer& entry : RZ::recharge().payInfoUserDatas) {
            if (entry->timeLeft.takeEnd()) hasEnded = true;
        }
        if (hasEnded) RZ::sendMsg(RZ::LoadPayListRequest{});
    }

    void showOffers() {
        if (content_) content_->removeFromParent();
        content_ = engine::Node::create();
        content_->setContentSize(background_->getContentSize());
        background_->addChild(content_.get());
        const Layout panel(content_.get());
        float top = 0.82f;
        if (RZ::recharge().isFirst) top = panel.under(addGifts(panel, top)).y;
        const float listTop = panel.under(addNotice(panel, top - 0.005f)).y - 0.01f;

        const auto [width, height] = content_->getContentSize();
        constexpr float kBottom = 0.06f, kMargin = 0.01f;
        panel.plate("pay_panels9_2.png", {0.8f, listTop - kBottom}, {0.5f, kBottom}, {0.5f, 0});
        const std::map<int, float> placesBefore = placesOfOffers();
        std::vector<engine::Node*> cells;
        cells_.clear();
        for (const Offer& entry : RZ::recharge().payInfoUserDatas) {
            cells.push_back(createCell(entry, width * 0.78f));
            cells_[entry->getResIDC()] = cells.back();
        }
        list_ = panel.add(createStack({width * 0.78f, height * (listTop - kBottom - 2 * kMargin)}, cells),
                          {0.5f, kBottom + kMargin}, {0.5f, 0});
        if (cells.empty()) panel.text(nothingText(Tip::Nothing), {0.5f, listTop / 2}, {});
        keepPlace(placesBefore);
    }

    /// Where the upper edge of each stands in the list's window.
    std::map<int, float> placesOfOffers() const {
        std::map<int, float> places;
        for (const auto& [id, cell] : cells_) places[id] = cell->getPositionY() + list_->getContentOffset().y;
        return places;
    }

    /// A thumb may be about to pay: of what is still for sale, the offer in the middle of the list doesn't move.
    void keepPlace(const std::map<int, float>& placesBefore) {
        const float middle = list_->getViewSize().height / 2;
        std::optional<float> kept;
        for (const auto& [id, cell] : cells_) {
            const auto before = placesBefore.find(id);
            if (before == placesBefore.end()) continue;
            if (kept && std::abs(*kept - middle) <= std::abs(before->second - middle)) continue;
            kept = before->second;
            list_->setContentOffset({0, *kept - cell->getPositionY()});
        }
    }

    /// What comes with the first recharge.
    engine::Node* addGifts(const Layout& panel, float top) {
        engine::Node* strip = panel.picture("pay_title.png", {0.5f, top}, {0.5f, 1});
        const Layout row(strip);
        row.text("首次充值即送", {0.04f, 0.5f},
                 {.font = kTitleFont, .size = 25, .color = kYellow, .box = {0.16f, 0}, .anchor = {0, 0.5f}});
        std::vector<engine::Node*> gifts;
        for (const auto* gift : RZDataCache::sharedRZDataCache()->rows<RZPayFirstData>()) {
            const std::vector<int> thing = splitToNumbers(gift->getAwardItem(), ',');
            if (thing.size() < 2) continue;
            gifts.push_back(createReward(*RZWareUserData::createWithCount(thing[0], thing[1], 1)));
        }
        row.add(createLine(strip->getContentSize().width * 0.76f, gifts, 0.1f), {0.21f, 0.5f}, {0, 0.5f});
        return strip;
    }

    engine::Node* addNotice(const Layout& panel, float top) {
        engine::Node* plate = panel.plate("pay_panels9_1.png", {0.8f, 0.06f}, {0.5f, top}, {0.5f, 1});
        const Layout row(plate);
        follow(row.text("", {0.78f, 0.5f}, {.size = 25, .color = engine::kWhite, .anchor = {1, 0.5f}}), vipNotice);
        auto* badge =
            createButton({.frame = vipFrame(0)}, [] { LoadingLayer::pushScene(LoadingVipShowData::create()); });
        followVipLevel(row.add(badge, {0.89f, 0.5f}), vipLevelInSight);
        return plate;
    }

    engine::Node* createReward(const RZWareUserData& ware) {
        return createItemCell(ware,
                              {.border = CellBorder::None, .scale = 0.8f, .count = ware.count > 1 ? ware.count : -1},
                              whenPressed(tellOf(ware, this)));
    }

    engine::Node* createCell(const Offer& entry, float width) {
        const RZ::PayUnit& offer = entry->offer;
        std::vector<engine::Node*> rows{createPrice(entry, createRow(width, 0.15f))};
        if (!offer.description.empty()) {
            auto* words =
                engine::Label::create(offer.description, kTextFont, scaledFontSize(25), {width * 0.9f, 0}, kLeft);
            words->setColor(engine::kBlack);
            rows.push_back(words);
        }
        if (offer.endTime > 0) {
            rows.push_back(createRow(width, 0.08f));
            follow(Layout(rows.back()).text("", {0.05f, 0.5f}, {.size = 25, .color = kRed, .anchor = {0, 0.5f}}),
                   [entry] { return getLanguageText(TimeLeft) + formatDuration(entry->timeLeft); });
        }
        constexpr int kInRow = 5;
        for (int i = 0; i < std::ssize(entry->encourageItems); ++i) {
            if (i % kInRow == 0) rows.push_back(createRow(width, 0.18f));
            Layout(rows.back())
                .add(createReward(*entry->encourageItems[i]), {0.12f + 0.17f * static_cast<float>(i % kInRow), 0.5f});
        }
        rows.push_back(createRow(width, 0.02f));
        engine::Node* cell = createColumn(width, rows);
        Layout(cell).plate("pay_bas9.png", {0.98f, 0.97f}, {0.5f, 0.5f})->setZOrder(-1);
        return cell;
    }

    static engine::Node* createRow(float width, float height) {
        auto* row = engine::Node::create();
        row->setContentSize({width, width * height});
        return row;
    }

    engine::Node* createPrice(const Offer& entry, engine::Node* node) {
        const RZPayInfoData& info = *entry->getCfgdata();
        const Layout row(node);
        constexpr float kMiddle = 0.42f;
        row.text(formatString("￥%d", info.getMoney()), {0.04f, kMiddle},
                 {.font = kNumberFont, .size = 28, .color = kOrange, .anchor = {0, 0.5f}});
        row.text("=", {0.23f, kMiddle}, {.color = {110, 100, 90}});
        addPoints(row, info.getPoint(), {0.26f, kMiddle});
        if (const int bonus = entry->offer.unionDoller; bonus > 0) {
            row.picture("pay_send.png", {0.485f, kMiddle});
            addPoints(row, bonus, {0.52f, kMiddle});
        }
        auto* button = createButton({.title = getLanguageText(Tip::Recharge), .fontSize = 30, .stretch = 2.2f},
                                    [entry] { RZ::buyOffer(*entry->getCfgdata(), RZ::player().guid); });
        row.add(button, {0.97f, kMiddle}, {1, 0.5f});
        // Until the server has said what comes next, nobody knows what the money would buy.
        const auto isOn = [entry] { return entry->offer.endTime <= 0 || entry->timeLeft > 0; };
        follow(button, isOn, &RZControlButton::setEnabled);
        return node;
    }

    static void addPoints(const Layout& panel, int points, engine::Point at) {
        const Layout box(panel.plate("value_bg.png", {0.19f, panel.fromWidth(0.075f)}, at, {0, 0.5f}));
        box.picture("ico_lmb.png", {0.16f, 0.5f})->setScale(0.5f);
        box.text(std::to_string(points), {0.92f, 0.5f},
                 {.font = kNumberFont, .size = 25, .color = engine::kWhite, .anchor = {1, 0.5f}});
    }

    engine::Ref<engine::Node> content_;
    engine::Ref<engine::ScrollView> list_;
    std::map<int, engine::Ref<engine::Node>> cells_;  ///< by the number of their offer
};

}  // namespace

LoadingData* LoadingPayInfoData::create() {
    return LoadingData::create(
        {.name = "LoadingPayInfoData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay"),
                   serverRequest<RZ::LoadPayListResponse>(RZ::LoadPayListRequest{})},
         .view = makeScreen<RZPayInfoLayer>()});
}
