#include "Component/Follow.h"
#include "Component/RecordList.h"
#include "Data/Tips.h"
#include "Protocol/AllPatrolViewRequest.h"
#include "Protocol/AllPatrolViewResponse.h"
#include "Protocol/ChoosePatrolRequest.h"
#include "Protocol/ChoosePatrolResponse.h"
#include "UserData/Patrols.h"
#include "Utils/Text.h"
#include "Views/arena/OtherPlayers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/RZBaseScene.h"

namespace {

enum Words { Title = 500018, Nobody = 501707, TimesLeft = 501840, Renewal = 501841, Challenge = 502046 };

/// The players whom a patrol can meet.
class RZPatrolLayer : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init(getLanguageText(Title)); }
    void build() override;

private:
    void fillRow(const Layout& row, RZRivalUserData* rival);
    void meet(const std::string& rival);
};

void RZPatrolLayer::build() {
    const Layout page(background_.get());
    const auto [width, height] = background_->getContentSize();
    const float bottom = bottomBar_->getContentSize().height / height, top = contentTop();
    // The last one that the server names comes first.
    const auto read = [] {
        const auto& rivals = RZ::patrols().patrolDataVector;
        return RZ::Records<RZRivalUserData>(rivals.rbegin(), rivals.rend());
    };
    auto* list =
        createRecordList<RZRivalUserData>({width * 0.95f, height * (top - bottom)}, height * 0.16f, read,
                                          [this](const Layout& row, RZRivalUserData* rival) { fillRow(row, rival); });
    list->setEmptyText(nothingText(Nobody));
    page.add(list, {0.5f, bottom}, {0.5f, 0});

    const Layout bar(bottomBar_.get());
    const auto addLine = [&](float x, engine::Color color) {
        return Layout(bar.plate("value_bg.png", {0.39f, 0.42f}, {x, 0.46f}))
            .text("", {0.5f, 0.5f}, {.size = 25, .color = color});
    };
    follow(addLine(0.22f, {120, 255, 120}),
           [] { return fillFormat(getLanguageText(TimesLeft), RZ::patrols().remainPatrolTime); });
    addLine(0.78f, {255, 170, 60})->setString(getLanguageText(Renewal));

    for (auto& handler : listenToFights(this, FightKindsEnum::OnlyFirst)) hear(std::move(handler));
}

/// The answer that counts is the rival.
void RZPatrolLayer::meet(const std::string& rival) {
    const auto isRefused = [this](const RZ::ChoosePatrolResponse& choice) {
        if (choice.isSuccess) return false;
        expectNoFight();
        RZTipHelper::rise(choice.errorUnit, background_.get());
        return true;
    };
    askForFight(this, RZ::ChoosePatrolRequest{rival},
                {.answers = {isRefused}, .lookAgain = {RZ::AllPatrolViewRequest{}}});
}

void RZPatrolLayer::fillRow(const Layout& row, RZRivalUserData* rival) {
    row.plate("cellbg.png", {1, 0.95f}, {0.5f, 0.5f});
    row.text(rival->name, {0.035f, 0.68f},
             {.font = kTitleFont, .size = 29, .color = {41, 41, 0}, .width = 0.31f, .anchor = {0, 0.5f}});
    row.text(fillFormat(getLanguageText(Tip::Level), rival->level), {0.035f, 0.33f},
             {.font = kTitleFont, .size = 28, .color = {180, 13, 13}, .anchor = {0, 0.5f}});
    addHeads(row, rival->cardUserDatas, 3, {0.35f, 0.5f}, 0.88f);
    auto* button = createButton({.title = getLanguageText(Challenge), .fontSize = 34, .stretch = 2.2f},
                                [this, guid = rival->guid] { meet(guid); });
    row.add(closeWhileAsked(button, kMeeting), {0.975f, 0.5f}, {1, 0.5f});
}

}  // namespace

LoadingData* LoadingPatrolData::create() {
    return LoadingData::create(
        {.name = "LoadingPatrolData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay"),
                   serverRequest<RZ::AllPatrolViewResponse>(RZ::AllPatrolViewRequest{})},
         .view = makeScreen<RZPatrolLayer>()});
}
