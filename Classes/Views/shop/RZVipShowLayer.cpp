/*
 * Shows the VIP levels as a list with their descriptions, below a band with the player's own
 * level, the amount missing for the next one, and a button for recharging. build() creates one
 * node for each table row through createLevel() and stacks them. The band is filled by fillBand(),
 * which follow() calls again when the level or the missing amount changes. The pay list is
 * requested as one of the loading units, next to the sprite sheets.
 */
#include "Component/Follow.h"
#include "Component/Stack.h"
#include "Data/Tips.h"
#include "Protocol/LoadPayListRequest.h"
#include "Protocol/LoadPayListResponse.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recharge.h"
#include "Utils/Text.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/shop/Openers.h"
#include "Views/shop/VipBadge.h"

#include <utility>

namespace {

enum Words { OwnLevel = 501527, Missing = 501528 };

/// The advantages of each VIP level, and how much money the player still has to spend to reach the next one.
class RZVipShowLayer : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init("bg1.png", "VIP特权", "main_topbar.png", ""); }

    void build() override {
        const Layout page(background_.get());
        const auto [width, height] = background_->getContentSize();
        std::vector<engine::Node*> levels;
        // Ids start at 1 and must have no gaps, since the first missing row ends the loop. With
        // rows 1, 2 and 4, level 4 would not be shown.
        for (int id = 1; const auto* row = RZDataCache::sharedRZDataCache()->row<RZVIPInfoData>(id); ++id) {
            levels.push_back(createLevel(*row));
        }
        // The list takes the lowest 78% of the page and the band the part from 80% up, which
        // leaves 2% between them.
        page.add(createStack({width, height * 0.78f}, levels), {}, {});
        addBand(page, {width, height * 0.2f});
        page.add(createButton({.title = getLanguageText(Tip::Recharge), .stretch = 4},
                              [this] { LoadingLayer::showSingleLayer(LoadingPayInfoData::create(), this); }),
                 {0.8f, 0.87f});
    }

private:
    /// Adds the strip with the player's own VIP level and the next one.
    static void addBand(const Layout& page, engine::Size size) {
        auto* ground = page.add(engine::ColorLayer::create({35, 32, 30}, 255, size), {0, 0.8f}, {});
        const Layout band(ground);
        engine::Node* edge = band.picture("create_bottom.png", {0.5f, 0});
        // Stretches the picture to the band's full width: one that covers a quarter of it is
        // scaled by 4.
        edge->setScale(1 / band.widthOf(edge), 2);
        edge->setRotation(180);

        // The changing parts get a node of their own, because fillBand() removes all children of
        // the node it fills. The edge has to survive that.
        auto* words = band.add(engine::Node::create(), {}, {});
        words->setContentSize(size);
        follow(
            words, [] { return std::pair(RZ::player().VIP, RZ::recharge().upVipMoney); },
            [hasChanged = false](engine::Node* shown, const auto&) mutable {
                // exchange() returns the old value, so the first call passes false and the later
                // ones true. fillBand() takes its built-in texts the first time and those of
                // getLanguageText afterwards. The followed values only trigger the call, since
                // fillBand() reads them itself.
                fillBand(shown, std::exchange(hasChanged, true));
            });
    }

    static void fillBand(engine::Node* words, bool hasChanged) {
        words->removeAllChildren();
        const Layout band(words);
        const auto addLine = [&band](const std::string& text, int size, float height) {
            return band.text(text, {0.02f, height}, {.size = size, .color = engine::kWhite, .anchor = {0, 0.5f}});
        };
        const engine::Node* own = addLine(hasChanged ? getLanguageText(OwnLevel) : "您是", 25, 0.35f);
        band.picture(vipFrame(RZ::player().VIP), band.on(own, {1, 0.5f}), {0, 0.5f});

        // At 0 the second line is empty, and vipLevelInSight() returns the player's own level for
        // the picture beside it. Above 0, the picture is that of the level after it.
        const int missing = RZ::recharge().upVipMoney;
        const std::string format = hasChanged ? getLanguageText(Missing) : "再充值%d￥，您就可成为";
        const engine::Node* next = addLine(missing > 0 ? fillFormat(format, missing) : "", 30, 0.15f);
        band.picture(vipFrame(vipLevelInSight()), band.on(next, {1, 0.5f}), {0.1f, 0.5f});
    }

    // Creates the labels before the node, since the node's height depends on how the texts wrap,
    // and every position in it is a fraction of that height.
    engine::Node* createLevel(const RZVIPInfoData& row) const {
        constexpr engine::Color kOtherLevel{255, 123, 85};
        const auto [width, pageHeight] = background_->getContentSize();
        const auto fontSize = static_cast<float>(scaledFontSize(25));
        std::vector<engine::Label*> lines;
        // Starts with room for the title and the margins. With a width of 600 and three lines of
        // 30, the level is 90 + 90 = 180 high.
        float height = width * 0.15f;
        for (const std::string& text : splitToVector(row.getDescription(), '\n')) {
            // The width is fixed and the height is 0, so a label grows with its wrapped text, and
            // its size can be added up below.
            lines.push_back(
                engine::Label::create(text, kTextFont, fontSize, {width * 0.9f, 0}, engine::HorizontalAlignment::Left));
            if (text.find("VIP") != text.npos) lines.back()->setColor(kOtherLevel);
            height += lines.back()->getContentSize().height;
        }

        auto* level = engine::Node::create();
        level->setContentSize({width, height});
        const Layout panel(level);
        const float title = 1 - panel.sizeOf("rank_des_log.png").height / 2;
        panel.picture("rank_des_log.png", {0.3f, title});
        panel.picture("rank_des_log.png", {0.7f, title})->setFlipX(true);
        // Turns 5% of the page's height into a fraction of this level's height. On a page of 1000,
        // a level of 250 gets 1 - 50 / 250 = 0.8, so the gap is equally high on all levels.
        const float groundTop = 1 - 0.05f * pageHeight / height;
        auto* ground = panel.plate("cardmake_log.png", {1, groundTop}, {0.5f, 0}, {0.5f, 0});
        // Stretches only the middle: the upper and lower edges of the frame keep their height.
        const engine::Size frame = ground->getOriginalSize();
        ground->setCapInsets({{frame.width / 2, frame.height * 0.3f}, {1, 1}});
        panel.picture(vipFrame(row.getVIP()), {0.5f, title});
        float top = groundTop - 0.5f * fontSize / height;
        // The lower edge of each label is the top of the next, so wrapped texts don't overlap.
        for (engine::Label* line : lines) top = panel.under(panel.add(line, {0.1f, top}, {0, 1})).y;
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
