#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Data/WorldTables.h"
#include "Protocol/CheckQueueResultResponse.h"
#include "Protocol/RaidsViewRequest.h"
#include "Protocol/RaidsViewResponse.h"
#include "Protocol/StartRaidsRequest.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Colors.h"
#include "Utils/Time.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/SmallPopup.h"
#include "Views/map/Openers.h"
#include "Views/shop/Openers.h"
#include "engine/drawing/NineSliceSprite.h"

using engine::Ref;
using engine::Size;

namespace {

enum Words {
    Explanation = 501782,
    Warning = 501783,
    AskForCapture = 501784,
    TimeLeft = 501785,
    Start = 501786,
    Title = 501787
};

constexpr auto kSweep = "sweep";

/// Sweeps a stage, or tells how long it takes until the next sweep.
class RZSweepLayer : public SmallPopup {
public:
    explicit RZSweepLayer(int mapId) : SmallPopup(Title), mapId_(mapId) {}

    void build() override {
        const Layout panel(background_.get());
        const Size size = background_->getContentSize();
        auto* box = engine::NineSliceSprite::createWithSpriteFrameName("announcement_scale_bg.png");
        box->setPreferredSize({size.width * 0.4f, size.height * 0.64f});
        panel.add(box, {0.08f, 0.76f}, {0, 1});
        Layout(box).text(getLanguageText(Explanation), {0.5f, 0.5f},
                         {.size = 25, .box = {0.8f, 0.88f}, .horizontal = engine::HorizontalAlignment::Left});
        panel.text(getLanguageText(Warning), {0.71f, 0.7f}, {.size = 25, .color = kWarningRed, .box = {0.4f, 0.13f}});

        RZControlButton* start =
            createButton({.title = getLanguageText(Start), .fontSize = 30, .stretch = 4}, [this] { sweep(); });
        panel.add(start, {0.71f, 0.17f});
        const auto isResting = [] { return RZ::player().sweepRemainTime > 0; };
        closeWhileAsked(start, kSweep, [isResting] { return !isResting(); });
        follow(this, isResting, &RZSweepLayer::initWithSweepingData);
    }

private:
    /// It costs stamina, so he is told how it went also when he has closed this.
    void sweep() {
        const auto show = [mapId = mapId_](const RZ::StartRaidsResponse& result) {
            if (result.isSuccess) return LoadingLayer::showLayer(LoadingSweepingResultData::create(result));
            // Nobody is sold a drink that doesn't help.
            const auto* stage = RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(mapId);
            const bool isTired = stage && RZ::player().act < stage->getPhysicalConsume();
            isTired ? LoadingLayer::showLayer(LoadingLackPhysicalPowerData::create(mapId))
                    : RZTipHelper::confirm(result.errorUnit);
        };
        const auto tellWhyNot = [](const RZ::CheckQueueResultResponse& result) {
            if (!result.isSuccess) RZTipHelper::confirm(result.errorUnit);
            return !result.isSuccess;
        };
        askServer(RZ::StartRaidsRequest{.mapId = mapId_, .isAutoCapture = isAutoCapture_},
                  {.key = kSweep, .answers = {show, tellWhyNot}, .view = {RZ::RaidsViewRequest{}}});
    }

    /// What the player reads or chooses above the start button.
    void initWithSweepingData(bool isResting) {
        if (state_) state_->removeFromParent();
        state_ = engine::Node::create();
        state_->setContentSize(background_->getContentSize());
        background_->addChild(state_.get());

        const Layout panel(state_.get());
        if (isResting) {
            panel.text(getLanguageText(TimeLeft), {0.71f, 0.5f}, {.size = 25});
            follow(panel.text("", {0.71f, 0.4f}, {.size = 30}),
                   [] { return formatDuration(RZ::player().sweepRemainTime); });
            return;
        }
        panel.text(getLanguageText(AskForCapture), {0.71f, 0.53f}, {.size = 25, .box = {0.36f, 0.12f}});
        isAutoCapture_ = true;
        addChoice(true, getLanguageText(Tip::Yes), 0.61f);
        addChoice(false, getLanguageText(Tip::No), 0.81f);
    }

    void addChoice(bool captures, const std::string& name, float x) {
        const Layout panel(state_.get());
        RZControlButton* box = createButton({.frame = "prop_border.png", .stretch = 1.5f},
                                            [this, captures] { isAutoCapture_ = captures; });
        panel.add(box, {x, 0.4f});
        panel.text(name, {x, 0.32f}, {.font = kBoldFont, .size = 25});
        follow(
            Layout(box).picture("ico_seletced.png", {0.5f, 0.5f}),
            [this, captures] { return isAutoCapture_ == captures; }, &engine::Node::setVisible);
    }

    const int mapId_;
    bool isAutoCapture_ = true;
    Ref<engine::Node> state_;
};

}  // namespace

LoadingData* LoadingSweepData::create(int mapId) {
    return LoadingData::create({
        .name = "LoadingSweepData",
        .units = {spriteSheet("ui-common"), serverRequest<RZ::RaidsViewResponse>(RZ::RaidsViewRequest{})},
        .view = makeScreen<RZSweepLayer>(mapId),
    });
}
