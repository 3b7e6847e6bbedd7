#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Component/Stack.h"
#include "Data/Tips.h"
#include "Protocol/AllPatrolViewRequest.h"
#include "Protocol/AllPatrolViewResponse.h"
#include "Protocol/ChoosePatrolRequest.h"
#include "Protocol/ChoosePatrolResponse.h"
#include "UserData/Patrols.h"
#include "Utils/Text.h"
#include "Views/arena/FightHosts.h"
#include "Views/arena/OtherPlayers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/RZBaseScene.h"

#include <ranges>

namespace {

enum Words { Title = 500018, Nobody = 501707, TimesLeft = 501840, Renewal = 501841, Challenge = 502046 };

/// The list of players whom the player can meet on patrol and challenge.
class RZPatrolLayer : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init(getLanguageText(Title)); }
    void build() override;

private:
    void fillRow(const Layout& row, const RZRivalUserData& rival);
    void meet(const std::string& rival);

    engine::Size cell_;
};

void RZPatrolLayer::build() {
    const Layout page(background_.get());
    const auto [width, height] = background_->getContentSize();
    constexpr float kTop = 0.9f, kPitch = 1.05f;
    cell_ = {width * 0.95f, height * kTop / 5};
    // The list shows the server's order from the bottom up.
    std::vector<engine::Node*> rows;
    for (const auto& rival : RZ::patrols().patrolDataVector | std::views::reverse) {
        rows.push_back(engine::Node::create());
        rows.back()->setContentSize(cell_ * kPitch);
        fillRow(Layout(rows.back()), *rival);
    }
    // The list ends a little below the upper edge of the bar.
    const float foot = bottomBar_->getContentSize().height * 0.9f;
    auto* list = createStack({cell_.width * kPitch, height * kTop - foot}, rows);
    page.add(list, {0.5f, kTop}, {0.5f, 1});
    if (RZ::patrols().patrolDataVector.empty()) page.text(nothingText(Nobody), {0.5f, 0.5f}, {});

    const Layout bar(bottomBar_.get());
    // x of the page's left margin, as a fraction of the bar's width. The bar may be wider than the page.
    const float left = 0.5f - 0.45f / page.widthOf(bottomBar_.get());
    // The upper line lies on the rim of the bar, where it is unreadable without an outline.
    const auto addLine = [&](float y, engine::Color color) {
        return bar.add(RZLabelTTF::createWithStrokeSize("", kTextFont, scaledFontSize(25), color, engine::kBlack, 1),
                       {left, y}, {0, 1});
    };
    follow(addLine(0.95f, {0, 255, 0}),
           [] { return fillFormat(getLanguageText(TimesLeft), RZ::patrols().remainPatrolTime); });
    addLine(0.5f, {255, 127, 0})->setString(getLanguageText(Renewal));

    hostFights(this, FightKindsEnum::OnlyFirst);
}

/// Asks for a fight against this player. `ChoosePatrolResponse` ends the question only if it is a refusal. After a
/// success, the server still has to send the rivals or the battle.
void RZPatrolLayer::meet(const std::string& rival) {
    const auto isRefused = [this](const RZ::ChoosePatrolResponse& choice) {
        if (choice.isSuccess) return false;
        RZTipHelper::rise(choice.errorUnit, background_.get());
        return true;
    };
    askForFight(this, RZ::ChoosePatrolRequest{rival}, {.answers = {isRefused}});
}

void RZPatrolLayer::fillRow(const Layout& row, const RZRivalUserData& rival) {
    auto* ground = row.picture("cellbg.png", {0.5f, 0.5f});
    const engine::Size own = ground->getContentSize();
    ground->setScaleX(cell_.width / own.width);
    ground->setScaleY(cell_.height / own.height);
    auto* ornament = Layout(ground).picture("cell_log_bg.png", {0.5f, 0.5f});
    ornament->setScaleX(own.width / ornament->getContentSize().width);
    ornament->setScaleY(own.height / ornament->getContentSize().height);
    // Everything in the row is a child of the background, so that it is scaled with the background.
    auto* things = engine::Node::create();
    things->setContentSize(cell_);
    ground->addChild(things);
    const Layout cell(things);

    const float margin = 0.03f / 0.95f, above = cell.fromWidth(margin);
    cell.text(fillFormat(getLanguageText(Tip::Level), rival.level), {0.15f, 0.5f},
              {.font = kTitleFont, .color = {180, 13, 13}});
    cell.text(rival.name, {margin, 1 - above},
              {.font = kTitleFont, .color = {41, 41, 0}, .width = 0.7f, .anchor = {0, 1}});
    const float end = 1 - margin / 4;
    addHeads(cell, rival.cardUserDatas,
             {.most = 3, .at = {0.35f, above}, .end = end - 3 * cell.sizeOf("btn_bg.png").width - 0.005f});
    auto* button =
        createButton({.title = getLanguageText(Challenge), .stretch = 3}, [this, guid = rival.guid] { meet(guid); });
    cell.add(disableWhileAsked(button, kMeeting), {end, 0.83f}, {1, 0.5f});
}

}  // namespace

LoadingData* LoadingPatrolData::create() {
    return LoadingData::create(
        {.name = "LoadingPatrolData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay"),
                   serverRequest<RZ::AllPatrolViewResponse>(RZ::AllPatrolViewRequest{})},
         .view = makeScreen<RZPatrolLayer>()});
}
