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

enum Words { HighestLevel = 501527 };

/// Tells what each VIP level brings, and how far the player is from the next one.
class RZVipShowLayer : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init("bg1.png", "VIP特权", "main_topbar.png", ""); }

    void build() override {
        const Layout page(background_.get());
        const float top = contentTop();
        engine::Node* plate = page.plate("cardmake_log.png", {0.98f, kBandHeight}, {0.5f, top}, {0.5f, 1});
        const Layout band(plate);
        auto* words = engine::Node::create();
        words->setContentSize(plate->getContentSize());
        plate->addChild(words);
        follow(
            words, [] { return std::pair(RZ::player().VIP, vipNotice()); },
            [](engine::Node* changed, const auto&) { fillBand(changed); });
        band.add(createButton({.title = getLanguageText(Tip::Recharge), .stretch = 3},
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
        addLine(notice.empty() ? getLanguageText(HighestLevel) : "您是", RZ::player().VIP,
                notice.empty() ? 0.5f : 0.7f);
        if (!notice.empty()) addLine(notice, vipLevelInSight(), 0.3f);
    }

    static engine::Node* createLevel(const RZVIPInfoData& row, float width) {
        constexpr engine::Color kOtherLevel{255, 123, 85};
        auto* head = engine::Node::create();
        head->setContentSize({width, width * 0.14f});
        auto* foot = engine::Node::create();
        foot->setContentSize({width, width * 0.05f});
        std::vector<engine::Node*> lines{head};
        for (const std::string& text : splitToVector(row.getDescription(), '\n')) {
            auto* line = engine::Label::create(text, kTextFont, scaledFontSize(25), {width * 0.86f, 0},
                                               engine::HorizontalAlignment::Left);
            if (text.find("VIP") != text.npos) line->setColor(kOtherLevel);
            lines.push_back(line);
        }
        lines.push_back(foot);

        engine::Node* level = createColumn(width, lines);
        const Layout panel(level);
        const float title = 1 - panel.fromWidth(0.05f);
        panel.plate("cardmake_log.png", {1, title}, {0.5f, 0}, {0.5f, 0})->setZOrder(-1);
        panel.picture("rank_des_log.png", {0.3f, title});
        panel.picture("rank_des_log.png", {0.7f, title})->setFlipX(true);
        panel.picture(vipFrame(row.getVIP()), {0.5f, title});
        return level;
    }
};

}  // namespace

LoadingData* LoadingVipShowData::create() {
    return LoadingData::create({.name = "LoadingVipShowData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-start"), spriteSheet("ui-cardmake"),
                                          serverRequest<RZ::LoadPayListResponse>(RZ::LoadPayListRequest{})},
                                .view = makeScreen<RZVipShowLayer>(),
                                .isPlace = true});
}
