#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/RZConfirmSprite.h"
#include "Component/RZLabelTTF.h"
#include "Component/Stack.h"
#include "Data/Tips.h"
#include "Login/Payments.h"
#include "Protocol/LoadPayListRequest.h"
#include "Protocol/LoadPayListResponse.h"
#include "Protocol/PayResultResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recharge.h"
#include "Utils/Colors.h"
#include "Utils/Text.h"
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

constexpr auto kOffersDisabled = "offers disabled";
constexpr engine::Color kOrange{255, 127, 0}, kYellow{255, 255, 0};

/// Sells the paid currency for real money.
class RZPayInfoLayer : public RZBaseLayer {
public:
    bool init() override { return RZBaseLayer::init(getLanguageText(Tip::Recharge)); }

    void build() override {
        follow(
            background_.get(), [] { return std::pair(RZ::recharge().payInfoUserDatas, RZ::recharge().isFirst); },
            [this](engine::Node*, const auto&) { showOffers(); });
        schedule(
            "countDown", [](float) { countDown(); }, 1);
        // A payment may end an offer, for example a bonus that counts only once.
        hear([](const RZ::PayResultResponse& payment) {
            if (payment.isSuccess) RZ::sendMsg(RZ::LoadPayListRequest{});
        });
    }

private:
    using Offer = engine::Ref<RZPayInfoUserData>;

    /// When an offer runs out, asks the server for the current ones.
    static void countDown() {
        bool hasEnded = false;
        for (const Offer& entry : RZ::recharge().payInfoUserDatas) {
            if (entry->timeLeft.hasJustEnded()) hasEnded = true;
        }
        if (hasEnded) RZ::sendMsg(RZ::LoadPayListRequest{});
    }

    void showOffers() {
        if (content_) content_->removeFromParent();
        content_ = engine::Node::create();
        content_->setContentSize(background_->getContentSize());
        background_->addChild(content_.get());
        const Layout panel(content_.get());
        const bool isFirst = RZ::recharge().isFirst;
        if (isFirst) addGifts(panel);
        // Without the gifts, the notice and the list move up.
        const float shift = isFirst ? 0 : 0.15f;
        const float top = panel.under(addNotice(panel, 0.62f + shift)).y;

        const auto [width, height] = content_->getContentSize();
        const float viewHeight = 0.47f + 0.8f * shift;
        // The list ends above the lower edge of the frame.
        panel.plate("pay_panels9_2.png", {0.9f, viewHeight + 0.04f}, {0.5f, top}, {0.5f, 1});
        const std::map<int, float> placesBefore = placesOfOffers();
        std::vector<engine::Node*> cells;
        cells_.clear();
        for (const Offer& entry : RZ::recharge().payInfoUserDatas) {
            // Without a table row, the offer has no price and can't be sold.
            if (!entry->getCfgdata()->isBound()) continue;
            cells.push_back(createCell(entry, width * 0.85f));
            cells_[entry->getResIDC()] = cells.back();
        }
        list_ = panel.add(createStack({width * 0.85f, height * viewHeight}, cells), {0.5f, top - kNoticeHeight / 2.5f},
                          {0.5f, 1});
        keepPlace(placesBefore);
    }

    /// The upper edge of each offer, in the coordinates of the list's window, by the offer's id.
    std::map<int, float> placesOfOffers() const {
        std::map<int, float> places;
        for (const auto& [id, cell] : cells_) places[id] = cell->getPositionY() + list_->getContentOffset().y;
        return places;
    }

    /// Scrolls the new list so that one of the old offers keeps its place on the screen: the one that was nearest to
    /// the middle. The player may be about to press its button.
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

    /// Adds the gifts that come with the first recharge.
    void addGifts(const Layout& panel) {
        engine::Node* strip = panel.picture("pay_title.png", {0.5f, 0.74f});
        std::vector<engine::Node*> gifts;
        for (const auto* gift : RZDataCache::sharedRZDataCache()->rows<RZPayFirstData>()) {
            const std::vector<int> thing = splitToNumbers(gift->getAwardItem(), ',');
            if (thing.size() < 2) continue;
            const auto ware = RZWareUserData::createWithCount(thing[0], thing[1], 1);
            gifts.push_back(createThing(createItemCellByType(*ware, {.scale = 0.7f}), *ware));
        }
        if (gifts.empty()) return;
        const float width = strip->getContentSize().width;
        const float edge = 0.18f * gifts.front()->getContentSize().width;
        Layout(strip).add(createLine(width - 2 * edge, gifts, -0.1f), {edge / width, 0.4f}, {0, 0.5f});
    }

    /// Wraps the picture of a ware in a button that opens its description.
    engine::Node* createThing(engine::Node* picture, const RZWareUserData& ware) {
        auto* button = engine::ControlButton::create();
        button->setContentSize(picture->getContentSize());
        Layout(button).add(picture, {0.5f, 0.5f});
        // When the description closes, the offers are disabled for a moment. Otherwise, a double tap on its close
        // button would order the offer behind it.
        PressAction(this, infoAction(ware, this, [this] { disableOffersBriefly(); })).addTo(button);
        return button;
    }

    /// Adds the line that says how much money the player still has to spend to reach the next VIP level.
    engine::Node* addNotice(const Layout& panel, float height) {
        engine::Node* plate = panel.plate("pay_panels9_1.png", {0.9f, kNoticeHeight}, {0.5f, height});
        const Layout row(plate);
        auto* badge =
            createButton({.frame = vipFrame(0)}, [] { LoadingLayer::pushScene(LoadingVipShowData::create()); });
        followVipLevel(row.add(badge, {}), vipLevelInSight);
        follow(
            row.text("", {0.4f, 0.5f}, {.color = engine::kWhite}), [] { return RZ::recharge().upVipMoney; },
            [row, badge, format = "再充值%d￥，您就可成为"](engine::Label* shown, int missing) mutable {
                shown->setString(missing > 0 ? fillFormat(format, missing) : "");
                row.move(badge, row.on(shown, {1, 0.5f}), {0, 0.5f});
                format = "再充值%d元，你就可成为";
            });
        return plate;
    }

    engine::Node* createCell(const Offer& entry, float width) {
        std::vector<engine::Node*> rows{createPrice(entry, width)};
        const std::string& description = entry->offer.description;
        if (!description.empty()) {
            const auto fontSize = static_cast<float>(scaledFontSize(25));
            const float height = measureText(kTextFont, fontSize, description, width * kTextWidth).height;
            rows.push_back(createRow(width, height * 1.2f));
            Layout(rows.back())
                .text(description, {0.03f, 0.5f},
                      {.size = 25,
                       .box = {kTextWidth, 0},
                       .horizontal = engine::HorizontalAlignment::Left,
                       .anchor = {0, 0.5f}});
        }
        if (!entry->encourageItems.empty()) rows.push_back(createRewards(entry->encourageItems, width));
        if (!description.empty() && entry->offer.endTime > 0) rows.push_back(createCountdown(entry, width));
        engine::Node* cell = createColumn(width, rows);
        Layout(cell).plate("pay_bas9.png", {1, 1}, {0.5f, 0.5f})->setZOrder(-1);
        return cell;
    }

    static engine::Node* createRow(float width, float height) {
        auto* row = engine::Node::create();
        row->setContentSize({width, height});
        return row;
    }

    /// Bright text with an outline, since it is unreadable on the parchment without one.
    static RZLabelTTF* createOutlined(const std::string& text, const char* font, int size, engine::Color color) {
        return RZLabelTTF::createWithStrokeSize(text, font, static_cast<float>(scaledFontSize(size)), color,
                                                engine::kBlack, 1);
    }

    engine::Node* createPrice(const Offer& entry, float width) {
        const RZPayInfoData& info = *entry->getCfgdata();
        engine::Node* node =
            createRow(width, engine::Sprite::createWithSpriteFrameName("pay_bas9.png")->getContentSize().height);
        const Layout row(node);
        const engine::Node* sign = row.picture("pay_money.png", {0.03f, 0.5f}, {0, 0.5f});
        const engine::Node* money = row.add(createOutlined(std::to_string(info.getMoney()), kNumberFont, 25, kOrange),
                                            row.on(sign, {1.2f, 0.5f}), {0, 0.5f});
        row.add(createOutlined("=", kTextFont, 30, {166, 166, 166}), {0.235f, 0.5f});
        const float boxHeight = 1.1f * (row.on(money, {0, 1}).y - row.on(money, {0, 0}).y);
        addPoints(row, info.getPoint(), {0.17f * kPanelWidthInCells, boxHeight}, 0.265f);
        if (const int bonus = entry->offer.unionDoller; bonus > 0) {
            row.picture("pay_send.png", {0.51f, 0.5f});
            addPoints(row, bonus, {0.15f * kPanelWidthInCells, boxHeight}, 0.555f);
        }
        const auto [panelWidth, panelHeight] = background_->getContentSize();
        auto* button = createButton({.title = getLanguageText(Tip::Recharge),
                                     .fontSize = 30,
                                     .size = {panelWidth * 0.18f, panelHeight * 0.07f},
                                     .costs = true},
                                    [this, entry] { order(*entry->getCfgdata()); });
        row.add(button, {kRowEnd, 0.5f}, {1, 0.5f});
        // Disabled for a moment after an order, and when the offer has run out: the server may replace it by another
        // one.
        button->enableWhile([this, entry] { return !isScheduled(kOffersDisabled) && !entry->hasEnded(); });
        return node;
    }

    void order(const RZPayInfoData& offer) {
        if (!RZ::startPayment(offer, RZ::player().guid)) return RZConfirmSprite::show(kNoRoomText);
        // The platform's payment page takes a moment to appear. A second tap would order again.
        disableOffersBriefly();
    }

    void disableOffersBriefly() { markFor(kOffersDisabled, 2); }

    static void addPoints(const Layout& row, int points, engine::Size size, float place) {
        const Layout box(row.plate("value_bg.png", size, {place, 0.5f}, {0, 0.5f}));
        box.picture("item7001.png", {0, 0.5f}, {0, 0.5f})->setScale(0.6f);
        box.text(std::to_string(points), {0.95f, 0.5f},
                 {.font = kNumberFont, .size = 25, .color = engine::kWhite, .width = 0.55f, .anchor = {1, 0.5f}});
    }

    engine::Node* createRewards(const RZ::Records<RZWareUserData>& rewards, float width) {
        std::vector<engine::Node*> things;
        for (const auto& ware : rewards) {
            auto* frame = engine::Sprite::createWithSpriteFrameName("ico_sborder3_bg.png");
            const Layout panel(frame);
            panel.add(createItemCellByType(*ware, {.scale = 0.6f}), {0.5f, 0.5f});
            if (ware->count > 1) {
                auto* count = createOutlined("X" + std::to_string(ware->count), kNumberFont, 25, kYellow);
                shrinkToFit(panel.add(count, {0.9f, 0.2f}, {1, 0.5f}), {frame->getContentSize().width * 0.85f, 0});
            }
            things.push_back(createThing(frame, *ware));
        }
        const engine::Size frame = things.front()->getContentSize();
        engine::Node* row = createRow(width, frame.height * 1.15f);
        Layout(row).add(createLine(width - 0.2f * frame.width, things), {0.1f * frame.width / width, 0.5f}, {0, 0.5f});
        return row;
    }

    static engine::Node* createCountdown(const Offer& entry, float width) {
        const auto lineHeight = engine::Label::measure("0", kTextFont, static_cast<float>(scaledFontSize(30))).height;
        engine::Node* node = createRow(width, lineHeight);
        const Layout row(node);
        auto* caption = row.text(getLanguageText(TimeLeft), {}, {.size = 25, .color = kWarningRed});
        follow(
            row.text("", {kRowEnd, 0.65f},
                     {.font = kNumberFont, .size = 25, .color = kWarningRed, .anchor = {1, 0.5f}}),
            [entry] { return int{entry->timeLeft}; },
            [row, caption](engine::Label* shown, int seconds) {
                shown->setString(formatDuration(seconds));
                row.move(caption, row.on(shown, {0, 0.5f}), {1, 0.5f});
            });
        return node;
    }

    static constexpr float kNoticeHeight = 0.07f;
    /// The panel's width, in widths of a cell. Converts fractions of the one to fractions of the other.
    static constexpr float kPanelWidthInCells = 1 / 0.85f;
    static constexpr float kTextWidth = 0.8f * kPanelWidthInCells;
    static constexpr float kRowEnd = 0.975f;

    engine::Ref<engine::Node> content_;
    engine::Ref<engine::ScrollView> list_;
    std::map<int, engine::Ref<engine::Node>> cells_;  ///< by the id of their offer
};

}  // namespace

LoadingData* LoadingPayInfoData::create() {
    return LoadingData::create(
        {.name = "LoadingPayInfoData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay"),
                   serverRequest<RZ::LoadPayListResponse>(RZ::LoadPayListRequest{})},
         .view = makeScreen<RZPayInfoLayer>()});
}
