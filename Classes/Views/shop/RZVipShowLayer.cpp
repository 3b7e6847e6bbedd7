#include "Component/Follow.h"
#include "Component/Stack.h"
#include "Data/Tips.h"
#include "Protocol/LoadPayListRequest.h"
#include "Protocol/LoadPayListResponse.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Text.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/shop/Openers.h"
#include "Views/shop/VipBadge.h"

namespace {

/// Tells what each VIP level brings, and how far the player is from the next one.
class RZVipShowLayer : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init("bg1.png", "VIP特权", "main_topbar.png", ""); }

    void build() override {
        const Layout page(background_.get());
        const float top = 1 - topBar_->getContentSize().height / background_->getContentSize().height;
        engine::Node* plate = page.plate("cardmake_log.png", {0.98f, kBandHeight}, {0.5f, top}, {0.5f, 1});
        const Layout band(plate);
        auto* words = engine::Node::create();
        words->setContentSize(plate->getContentSize());
        plate->addChild(words);
        follow(
            words, [] { return std::pair(RZ::player().VIP, vipNotice()); },
            [](engine::Node* changed, const auto&) { fillBand(changed); });
        band.add(createButton({.title = getLanguageText(500051), .stretch = 3},
                              [this] { LoadingLayer::showSingleLayer(LoadingPayInfoData::create(), this); }),
                 {0.97f, 0.5f}, {1, 0.5f});

        const auto [width, height] = background_->getContentSize();
        std::vector<engine::Node*> levels;
        for (int id = 1; const auto* row = RZDataCache::sharedRZDataCache()->row<RZVIPInfoData>(id); ++id) {
            levels.push_back(createLevel(*row, width * 0.96f));
        }
        page.add(createStack({width, height * (top - kBandHeight - 0.01f)}, levels), {}, {});
    }

private:
    static constexpr float kBandHeight = 0.13f;

    static void fillBand(engine::Node* words) {
        words->removeAllChildren();
        const Layout panel(words);
        const auto addLine = [&panel](const std::string& text, int level, float height) {
            const Layout::TextLook look{.size = 25, .color = engine::kWhite, .anchor = {0, 0.5f}};
            const engine::Node* label = panel.text(text, {0.04f, height}, look);
            panel.picture(vipFrame(level), panel.on(label, {1, 0.5f}), {-0.1f, 0.5f});
        };
        const std::string notice = vipNotice();
        addLine(notice.empty() ? getLanguageText(501527) : "您是", RZ::player().VIP, notice.empty() ? 0.5f : 0.7f);
        if (!notice.empty()) addLine(notice, vipLevelInSight(), 0.3f);
    }

    static engine::Node* createLevel(const RZVIPInfoData& row, float width) {
        constexpr engine::Color kOtherLevel{255, 123, 85};
        const float head = width * 0.12f, lineWidth = width * 0.86f;
        const auto size = static_cast<float>(scaledFontSize(25));
        std::vector<engine::Label*> lines;
        float height = head + width * 0.06f;
        for (const std::string& text : splitToVector(row.getDescription(), '\n')) {
            auto* line =
                engine::Label::create(text, kTextFont, size, {lineWidth, 0}, engine::HorizontalAlignment::Left);
            if (text.find("VIP") != text.npos) line->setColor(kOtherLevel);
            lines.push_back(line);
            height += line->getContentSize().height;
        }

        auto* level = engine::Node::create();
        level->setContentSize({width, height});
        const Layout panel(level);
        const float title = 1 - head * 0.4f / height;
        panel.plate("cardmake_log.png", {1, title - 0.02f}, {0.5f, 0.02f}, {0.5f, 0});
        panel.picture("rank_des_log.png", {0.3f, title});
        panel.picture("rank_des_log.png", {0.7f, title})->setFlipX(true);
        panel.picture(vipFrame(row.getVIP()), {0.5f, title});
        float top = height - head;
        for (engine::Label* line : lines) {
            panel.add(line, {0.07f, top / height}, {0, 1});
            top -= line->getContentSize().height;
        }
        return level;
    }
};

}  // namespace

LoadingData* LoadingVipShowData::create() {
    return LoadingData::create({.name = "LoadingVipShowData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-start"), spriteSheet("ui-cardmake"),
                                          serverRequest<RZ::LoadPayListResponse>(RZ::LoadPayListRequest{})},
                                .view = makeScreen<RZVipShowLayer>()});
}
