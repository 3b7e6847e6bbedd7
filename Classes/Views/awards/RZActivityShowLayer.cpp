/*
 * Lists the events from `RZ::activities()` and sends the player to the one he picks. The opener
 * asks the server for the statuses, `build` makes the list, and `fillRow` ties a button to its
 * activity's status. A press goes through `enter`, which opens a screen, changes worlds or starts
 * sharing, depending on the type. Sharing takes two steps: the host replies first, and only a good
 * reply makes the page ask the server for the award.
 */
#include "Component/Follow.h"
#include "Component/RZConfirmSprite.h"
#include "Component/RecordList.h"
#include "Data/Tips.h"
#include "Protocol/ActivityStatusRequest.h"
#include "Protocol/ActivityStatusResponse.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/WeixinAwardRequest.h"
#include "Protocol/WeixinAwardResponse.h"
#include "UserData/Activities.h"
#include "UserData/RZRoleUserData.h"
#include "Views/arena/Openers.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/map/Openers.h"
#include "Views/map/WayBack.h"
#include "Views/map/WorldSwitch.h"
#include "engine/host/HostBridge.h"

namespace {

enum Words {
    Title = 500056,
    Enter = 501525,
    Closed = 501526,
    ShareText = 501536,
    ShareLink = 501537,
    ShareTitle = 501538,
    NotShared = 501539,
    Shared = 501540,
    ThanksSent = 501541,
    LeavesStage = 501619
};
// `enter` and `fillRow` compare these with `getType`. The values count up from 1, so Meal is 5; an
// entry added in the middle would shift the later ones and open the wrong screens.
enum ActivityType { WorldBoss = 1, Greedy, Towers, Share, Meal };

constexpr auto kReplies = "platforminfo", kShareReply = "sendWxShareBack";
// Key of the award request. The Share button gets the same key in `fillRow`, which ties it to that
// request.
constexpr auto kThanks = "thanks for sharing";

/// The list of timed events, with a button for each.
class RZActivityShowLayer : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init("bg1.png", getLanguageText(Title), "main_topbar.png", ""); }

    void build() override {
        const auto [width, height] = background_->getContentSize();
        // Works on a copy, so the bound activities are left out of this list only and stay in the
        // shared data.
        const auto read = [] {
            RZ::Records<RZActivityUserData> known = RZ::activities().activityDatas;
            std::erase_if(known, [](const auto& activity) { return !activity->getCfgdata()->isBound(); });
            return known;
        };
        // The list is 0.85 of the page high and a row 0.16, so a little more than five rows are
        // visible at once.
        auto* list = createRecordList<RZActivityUserData>(
            {width * 0.95f, height * 0.85f}, height * 0.16f, read,
            [this](const Layout& row, RZActivityUserData* activity) { fillRow(row, activity); });
        list->setEmptyText(nothingText(Tip::Nothing));
        Layout(background_.get()).add(list, {0.5f, 0.02f}, {0.5f, 0});
        hear([this](const RZ::LoadGameZoneDataResponse&) {
            // If the server sends the zones without a request, the player has to go to them. So the page with the areas
            // opens.
            if (RZ::activities().isCalledToPlaces) LoadingLayer::replaceOnceRead(this, LoadingAreaData::create());
        });
    }

private:
    void fillRow(const Layout& row, RZActivityUserData* activity) {
        auto* picture = row.add(engine::Sprite::create(activity->getIconName()), {0.5f, 0.5f});
        // An empty picture would cause a division by zero, so it keeps its scale. Width and height
        // are scaled separately to fill the row: a picture of 300 x 50 in a row of 600 x 100 gets
        // 2 and 1.96.
        if (const auto [width, height] = picture->getContentSize(); width > 0 && height > 0) {
            const engine::Size room = picture->getParent()->getContentSize();
            picture->setScale(room.width / width, room.height * 0.98f / height);
        }
        // Fractions of the row's width. The title gets what the button leaves free: if the
        // button's image takes 0.08, that is 0.57 - 3.5 * 0.08 = 0.29.
        constexpr float kLeft = 0.4f, kRight = 0.97f, kButton = 3.5f;
        row.text(activity->getTitle(), {kLeft, 0.72f},
                 {.font = kTitleFont,
                  .color = engine::kWhite,
                  .width = kRight - kLeft - row.sizeOf("btn_bg.png").width * kButton,
                  .anchor = {0, 0.5f}});
        row.text(activity->getDescription(), {kLeft, 0.2f},
                 {.size = 18,
                  .color = engine::kWhite,
                  .box = {0.6f, 0.3f},
                  .horizontal = engine::HorizontalAlignment::Left,
                  .anchor = {0, 0.5f}});

        // The title is blank until `follow` sets it from the status. The lambdas hold a plain
        // pointer, so the activity must live as long as they can be called.
        auto* button =
            createStrokeButton({.title = " ", .stretch = kButton}, {this, [this, activity] { enter(*activity); }});
        row.add(button, {kRight, 0.6f}, {1, 0.5f});
        const auto isOn = [activity] { return activity->status != 0; };
        follow(button, isOn,
               [](RZControlButton* shown, bool isOn) { shown->setTitle(getLanguageText(isOn ? Enter : Closed)); });
        const int type = activity->getType();
        disableWhileAsked(button,
                          type == Towers  ? kWorldSwitch
                          : type == Share ? kThanks
                                          : "",
                          [activity] { return canEnter(*activity); });
    }

    // A limit of 0 lets the player in whatever the status is: status 0 with limit 0 gives true,
    // status 0 with limit 3 gives false. The button's title depends on the status alone.
    static bool canEnter(const RZActivityUserData& activity) {
        return activity.status != 0 || activity.getCfgdata()->getEnterLimit() == 0;
    }

    // A type without a case here does nothing when its button is pressed.
    void enter(const RZActivityUserData& activity) {
        switch (activity.getType()) {
            case WorldBoss:
                return openWithWayBack(LoadingWorldBossData::create());
            case Greedy:
                return openWithWayBack(LoadingGollumData::create());
            case Towers:
                return enterTowers(activity.resIDC);
            case Share:
                return share();
            case Meal:
                return openWithWayBack(LoadingEatChickenData::create());
        }
    }

    /// Takes the player to the towers. These are zones of the event: the server sends them when the player changes to
    /// the event's worlds.
    void enterTowers(int id) {
        const bool isThere = RZ::activities().isActivityMap, isAtWar = RZ::player().getIsAtWar();
        const auto showThem = [this] {
            // If the player has opened another page above this one, he stays there. If he was on a stage, the adventure
            // map below opens the areas.
            if (isRunning()) LoadingLayer::replaceOnceRead(this, LoadingAreaData::create());
        };
        // Keeps the id instead of the activity, because the list may have changed by the time the
        // dialog is answered. The search then gives null for an event that is gone, which counts
        // as closed.
        const std::function<void()> go = engine::whileAlive(this, [this, showThem, id] {
            // The event may have ended while the dialog was open. The player then stays on his stage.
            const auto* towers = RZ::findByIDC(RZ::activities().activityDatas, id);
            if (!towers || !canEnter(*towers)) return showErrorText(getLanguageText(Closed), this);
            switchWorlds(this, showThem);
        });
        // This check comes first: a player who is already in the event's worlds needs neither a
        // switch nor the warning, even if he is at war. Otherwise `go` runs at once, or is handed
        // to the dialog if he is on a stage.
        if (isThere) return openInPlaceOfAll(RZ::RZLoadingGameBattleMapData::create());
        if (!isAtWar) return go();
        LoadingLayer::showLayer(LoadingWaringData::create(
                                    {.title = getLanguageText(Tip::Hint), .message = getLanguageText(LeavesStage)}, go),
                                this);
    }

    static void showThanks(const RZ::WeixinAwardResponse& award) {
        RZConfirmSprite::show(getLanguageText(Shared) + (award.isHaveAward ? getLanguageText(ThanksSent) : ""));
    }

    // The reply is registered before the message is sent, so that even an immediate answer finds
    // its handler.
    void share() {
        auto& host = engine::HostBridge::shared();
        host.registerReply(kReplies, kShareReply, this, [](const engine::Value& answer) {
            // Without this field in the reply, the host hasn't shared anything.
            const engine::Value& installed = answer["Installed"];
            // After such a reply the handler stays registered, since only the path below removes
            // it.
            if (installed.isNull() || installed.asText() == "NO")
                return RZConfirmSprite::show(getLanguageText(NotShared));
            askServer(RZ::WeixinAwardRequest{}, {.key = kThanks, .answers = {showThanks}});
            // Removed last, from within the handler itself, so that a repeated reply doesn't ask
            // for the award again. Nothing may use the handler's state after this.
            engine::HostBridge::shared().removeReply(kReplies, kShareReply);
        });
        host.send("sendWxShare", engine::Dictionary{{"content", getLanguageText(ShareText)},
                                                    {"htmlurl", getLanguageText(ShareLink)},
                                                    {"title", getLanguageText(ShareTitle)}});
    }
};

}  // namespace

LoadingData* LoadingActivityShowData::create() {
    return LoadingData::create({.name = "LoadingActivityShowData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-main"),
                                          serverRequest<RZ::ActivityStatusResponse>(RZ::ActivityStatusRequest{})},
                                .view = makeScreen<RZActivityShowLayer>()});
}
