/*
 * Shows a popup that either counts down to the next sweep or asks whether to capture monsters, and
 * starts the sweep. The player's sweepRemainTime decides between the two: build() follows it, and
 * initWithSweepingData() rebuilds the changing part of the popup. The answer to the question is
 * kept in isAutoCapture_, which sweep() sends along with the stage. The server's reply then leads
 * to the page with the result, to the page for missing stamina or to a message with the reason.
 */
#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Data/WorldTables.h"
#include "Protocol/CheckQueueResultResponse.h"
#include "Protocol/RaidsViewRequest.h"
#include "Protocol/RaidsViewResponse.h"
#include "Protocol/StartRaidsRequest.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Colors.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/SmallPopup.h"
#include "Views/map/Openers.h"
#include "Views/shop/Openers.h"

using engine::Ref;

namespace {

enum Words {
    Explanation = 501782,
    Warning = 501783,
    AskForCapture = 501784,
    TimeLeft = 501785,
    Start = 501786,
    Title = 501787
};

// Shared by the sweep request, the reload after it and the start button, so that the button is
// tied to both requests.
constexpr auto kSweep = "sweep";

/// A popup to sweep a stage, or to see how long the player has to wait for the next sweep.
class RZSweepLayer : public SmallPopup {
public:
    explicit RZSweepLayer(int mapId) : SmallPopup(Title), mapId_(mapId) {}

    void build() override {
        const Layout panel(background_.get());
        // There is no title: the explanation takes its place.
        titleLabel_->setVisible(false);
        panel.move(closeButton_.get(), {0.9f, 0.9f});
        // The plate's upper left corner is at (0.07, 0.85) of the panel. Positions in `box` are
        // shares of the plate, not of the panel.
        const Layout box(panel.plate("announcement_scale_bg.png", {0.42f, 0.73f}, {0.07f, 0.85f}, {0, 1}));
        // The divisions turn shares of the panel into shares of the plate: a text 0.4 of the panel
        // wide takes 0.4 / 0.42, about 0.95, of the plate.
        box.text(getLanguageText(Explanation), {0.5f, 0.5f},
                 {.size = 25,
                  .color = engine::kWhite,
                  .box = {0.4f / 0.42f, 0.7f / 0.73f},
                  .horizontal = engine::HorizontalAlignment::Left});
        panel.text(getLanguageText(Warning), {0.55f, 0.75f},
                   {.size = 25, .color = kWarningRed, .box = {0.35f, 0.2f}, .anchor = {0, 1}});

        RZControlButton* start =
            createButton({.title = getLanguageText(Start), .fontSize = 30, .stretch = 4}, [this] { sweep(); });
        panel.add(start, {0.75f, 0.22f});
        // Captures nothing and reads the player's data at each call, so its copies in the two
        // followers below stay up to date.
        const auto isResting = [] { return RZ::player().sweepRemainTime > 0; };
        disableWhileAsked(start, kSweep, [isResting] { return !isResting(); });
        // This also fills the lower right part of the popup, which build() itself leaves empty.
        follow(this, isResting, &RZSweepLayer::initWithSweepingData);
        // The answers to the game's own requests may come late, so they don't change the player's choice.
        hear([this](const RZ::RaidsViewResponse&) { isAutoCapture_ |= !RZ::player().hasAskedForSweep; });
    }

private:
    /// A sweep costs stamina, so its result shows even if the popup has been closed.
    void sweep() {
        // Copies the stage's id instead of capturing `this`, because the popup may be gone when
        // the answer arrives.
        const auto show = [mapId = mapId_](const RZ::StartRaidsResponse& result) {
            if (result.isSuccess) {
                // The result doesn't say when the next sweep is possible.
                loadAnew<RZ::RaidsViewResponse>(kSweep, RZ::RaidsViewRequest{});
                return LoadingLayer::showLayer(LoadingSweepingResultData::create(result));
            }
            // The stage's row tells whether stamina is the cause: with a cost of 6 and 5 left, the
            // player gets the page for that. If the row is missing, the server's own reason is
            // shown.
            const auto* stage = RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(mapId);
            const bool isTired = stage && RZ::player().act < stage->getPhysicalConsume();
            if (isTired) {
                LoadingLayer::showLayer(LoadingLackPhysicalPowerData::create(mapId));
            } else {
                RZTipHelper::confirm(result.errorUnit);
            }
        };
        // True only for a refusal. If the check succeeds, nothing is shown, since the sweep's
        // result comes in StartRaidsResponse.
        const auto tellWhyNot = [](const RZ::CheckQueueResultResponse& result) {
            if (!result.isSuccess) RZTipHelper::confirm(result.errorUnit);
            return !result.isSuccess;
        };
        // The choice is read at the tap, so a later change doesn't affect a request already sent.
        askServer(RZ::StartRaidsRequest{.mapId = mapId_, .isAutoCapture = isAutoCapture_},
                  {.key = kSweep, .answers = {show, tellWhyNot}});
    }

    /// Shows the time left, or the question whether to capture monsters.
    void initWithSweepingData(bool isResting) {
        const Layout panel(background_.get());
        // Removing the old node takes its labels, buttons and followers with it, so the countdown
        // and the question never overlap. On the first call there is none yet.
        if (state_) state_->removeFromParent();
        state_ = engine::Node::create();
        // A new node has no size, but the positions in `box` are shares of it, so it needs one
        // before anything is added.
        state_->setContentSize(
            {background_->getContentSize().width * 0.4f, background_->getContentSize().height * 0.4f});
        panel.add(state_.get(), {0.55f, 0.25f}, {});

        const Layout box(state_.get());
        if (isResting) {
            box.text(getLanguageText(TimeLeft), {0.5f, 0.8f}, {.size = 25});
            // Starts empty, as the follower supplies the text and renews it while the time runs
            // down.
            follow(box.text("", {0.5f, 0.6f}, {.size = 25}),
                   [] { return formatDuration(RZ::player().sweepRemainTime); });
            return;
        }
        box.text(getLanguageText(AskForCapture), {0.5f, 0.7f}, {.size = 25, .width = 1});
        // Each time the question appears, the choice starts at yes. It is set before the buttons
        // are made, as their marks follow it.
        isAutoCapture_ = true;
        addChoice(true, getLanguageText(Tip::Yes), 0.25f);
        addChoice(false, getLanguageText(Tip::No), 0.75f);
    }

    void addChoice(bool captures, const std::string& name, float x) {
        const Layout box(state_.get());
        // The two buttons work as a pair: a tap only sets the field, and each mark compares it
        // with its own value, so exactly one mark is visible.
        RZControlButton* choice = createButton({.frame = "prop_border.png", .stretch = 1.5f},
                                               [this, captures] { isAutoCapture_ = captures; });
        box.add(choice, {x, 0.5f});
        box.text(name, box.under(choice), {.font = kNumberFont, .size = 25, .color = kWarningRed, .anchor = {0.5f, 1}});
        follow(
            Layout(choice).picture("ico_seletced.png", {0.5f, 0.5f}),
            [this, captures] { return isAutoCapture_ == captures; }, &engine::Node::setVisible);
    }

    const int mapId_;
    bool isAutoCapture_ = true;
    // Null until initWithSweepingData() has run for the first time.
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
