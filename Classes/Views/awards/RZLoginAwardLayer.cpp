/*
 * Shows awards that the player can take, in one of three forms chosen by `type_`: a list for login
 * days, a list for levels, or a single award with a countdown. Both lists go through `showList`,
 * and their rows are put together by `addTitle`, `addLine` and `addOutcome`. All three forms send
 * their requests through `take`, which shows the answer in the popup or, if that has closed, on
 * the running scene. The widgets follow the shared data in `RZ::awards()`, so a fresh answer from
 * the server changes them without a rebuild of the popup.
 */
#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/Pictures.h"
#include "Component/RecordList.h"
#include "Component/Stack.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Protocol/LevelAwardRecieveRequest.h"
#include "Protocol/LevelAwardRecieveResponse.h"
#include "Protocol/LevelAwardViewRequest.h"
#include "Protocol/LevelAwardViewResponse.h"
#include "Protocol/LoginAwardRecieveRequest.h"
#include "Protocol/LoginAwardRecieveResponse.h"
#include "Protocol/LoginAwardViewRequest.h"
#include "Protocol/LoginAwardViewResponse.h"
#include "Protocol/OnlineAwardRecieveRequest.h"
#include "Protocol/OnlineAwardRecieveResponse.h"
#include "Protocol/OnlineAwardViewRequest.h"
#include "Protocol/OnlineAwardViewResponse.h"
#include "UserData/Awards.h"
#include "Utils/Text.h"
#include "Views/awards/AwardPopup.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "engine/scene/Director.h"

using engine::Node;

namespace {

enum Words {
    ForLogins = 150025,
    ForStaying = 502076,
    NextIn = 150021,
    NoneLeft = 150023,
    Taken = 150024,
    Day = 502077,
    Level = 100027
};
// The status fields of the award records are compared with these numbers, so the order must not
// change.
enum Status { NotYet, Ready, Received };
// One key for all awards: while one is being requested, the buttons of the other rows are disabled
// too.
constexpr auto kAward = "award";

constexpr engine::Color kOrange{255, 124, 3}, kYellow{255, 255, 0}, kRed{255, 0, 0};
constexpr float kRow = 0.9f;  ///< width of a row, as a fraction of the panel's width
// How far the button is stretched. `addLine` uses it as well, to keep the rewards clear of the
// button.
constexpr float kButton = 2.5f;

/// A list of the awards for login days or for levels, or the next award for staying online.
class RZLoginAwardLayer : public AwardPopup {
public:
    explicit RZLoginAwardLayer(LoginAwardTypeEnum type)
        : AwardPopup(type == kLoginAwardOnline ? ForStaying : ForLogins), type_(type) {}

    void build() override {
        Layout(background_.get()).move(closeButton_.get(), {0.87f, type_ == kLoginAwardOnline ? 0.8f : 0.85f});
        if (type_ == kLoginAwardDaily) showLoginAwards();
        if (type_ == kLoginAwardLevel) showLevelAwards();
        if (type_ == kLoginAwardOnline) showOnlineAward();
    }

private:
    // --- Lists.
    void showLoginAwards() {
        // Reads the shared data anew at each call, so that the list can pick up records that have
        // been loaded again.
        const auto read = [] { return RZ::awards().loginAwardDatas; };
        showList<RZLoginAwardUserData>(read, [this](const Layout& row, RZLoginAwardUserData* award) {
            // The title counts within the list: with 7 records, day 10 is shown as (10 - 1) % 7 +
            // 1 = 3. The request below still sends the real day, 10. The divisor can't be zero
            // here, because a row exists only if there is a record.
            const int day = award->getLoginDays(), days = static_cast<int>(RZ::awards().loginAwardDatas.size());
            const auto* title = addTitle(row, fillFormat(getLanguageText(Day), (day - 1) % days + 1));
            const float ornament = row.sizeOf("loginAward_titlelog.png").width;
            const engine::Point left = row.on(title, {0, 0.5f}), right = row.on(title, {1, 0.5f});
            row.picture("loginAward_titlelog.png", {left.x - ornament / 2, left.y}, {1, 0.5f});
            // The half turn goes around the anchor at the picture's left edge, so the picture then
            // reaches to the left of its position. That is why it is placed a whole width beyond
            // the title.
            row.picture("loginAward_titlelog.png", {right.x + ornament, right.y}, {0, 0.5f})->setRotation(180);
            addLine(row, award->encourageItem);
            addOutcome(
                row, [award] { return award->statue; },
                [this, day] {
                    take<RZ::LoginAwardRecieveResponse>(RZ::LoginAwardRecieveRequest{day}, RZ::LoginAwardViewRequest{});
                });
        });
    }

    void showLevelAwards() {
        // A picture takes the place of the title.
        titleLabel_->setVisible(false);
        Layout(background_.get()).picture("levelaward_title_log.png", {0.5f, 0.95f});
        const auto read = [] { return RZ::awards().levelAwardDatas; };
        showList<RZLevelAwardsUserData>(read, [this](const Layout& row, RZLevelAwardsUserData* award) {
            addTitle(row, fillFormat(getLanguageText(Level), award->getLevel()));
            addLine(row, award->awardItems);
            addOutcome(
                row, [award] { return award->status; },
                [this, id = award->resIDC] {
                    // Here the server expects the record's `resIDC`, not the level shown in the
                    // title.
                    take<RZ::LevelAwardRecieveResponse>(RZ::LevelAwardRecieveRequest{id}, RZ::LevelAwardViewRequest{});
                });
        });
    }

    template <class Award, class Read>
    void showList(Read read, std::function<void(const Layout& row, Award* award)> fill) {
        const auto [width, height] = background_->getContentSize();
        const engine::Size size{width * kRow, height * 0.7f};
        // Three rows fill the height of the list.
        auto* list = createRecordList<Award>(size, size.height / 3, read, std::move(fill));
        list->setEmptyText(nothingText(Tip::Nothing), engine::kBlack);
        Layout(background_.get()).add(list, {0.5f, 0.1f}, {0.5f, 0});
    }

    static const Node* addTitle(const Layout& row, const std::string& text) {
        row.plate("loginAward_cellbg.png", {1, 1}, {0.5f, 0.5f});
        addCorners(row, "loginAward_celllog.png");
        return row.text(text, {0.3f, 0.85f}, {.color = kOrange});
    }

    /// Adds the rewards in one line that ends before the button.
    void addLine(const Layout& row, const RZ::Records<RZWareUserData>& rewards) {
        std::vector<Node*> cells;
        for (const auto& reward : rewards) cells.push_back(createReward(*reward, CellBorder::None, 0.94f));
        // If the stretched button takes 0.3 of the row, 0.6 is left for the rewards. They start at
        // 0.05 and end at 0.65, just where the button begins, as its right edge is at 0.95.
        const float room = 0.9f - row.sizeOf("btn_bg.png").width * kButton;
        row.add(createLine(background_->getContentSize().width * kRow * room, cells), {0.05f, 0.4f}, {0, 0.5f});
    }

    /// Adds the button to take the award, and the stamp that replaces it once the award is taken.
    void addOutcome(const Layout& row, const std::function<int()>& status, std::function<void()> take) {
        constexpr engine::Point kPlace{0.95f, 0.5f}, kEnd{1, 0.5f};
        auto* button =
            createStrokeButton({.title = getLanguageText(Tip::Receive), .stretch = kButton}, {this, std::move(take)});
        // A received award passes this test too, but then the button is hidden by the code below.
        disableWhileAsked(row.add(button, kPlace, kEnd), kAward, [status] { return status() != NotYet; });
        // The stamp and the button share one place, so exactly one of them is visible for any
        // status.
        follow(row.picture("received_sp.png", kPlace, kEnd), status, [button](engine::Sprite* stamp, int now) {
            stamp->setVisible(now == Received);
            button->setVisible(now != Received);
        });
    }

    // --- The award for staying online.
    void showOnlineAward() {
        const Layout panel(background_.get());
        panel.plate("announcement_scale_bg.png", {0.8f, panel.fromWidth(0.1f)}, {0.5f, 0.7f});
        const auto* caption = panel.text(getLanguageText(NextIn), {0.4f, 0.7f}, {.color = engine::kWhite});
        // The countdown starts where the caption ends, however long the translated text is. If
        // that is at 0.6 of the panel, the countdown gets the 0.28 that remain up to 0.88.
        const engine::Point at = panel.on(caption, {1, 0.5f});
        follow(panel.text("", at, {.color = engine::kWhite, .width = 0.88f - at.x, .anchor = {0, 0.5f}}),
               [] { return formatDuration(RZ::awards().onlineAwaredCountDownTime); });

        auto* button = createButton({.title = getLanguageText(Tip::Confirm), .stretch = 4}, [this] {
            // The award is read at the press, so the request names the one that is current then.
            take<RZ::OnlineAwardRecieveResponse>(RZ::OnlineAwardRecieveRequest{RZ::awards().onlineAwardType},
                                                 RZ::OnlineAwardViewRequest{});
        });
        panel.add(button, {0.5f, 0.16f});
        // Both conditions are needed: a countdown at zero doesn't mean that there is still an
        // award to take.
        disableWhileAsked(button, kAward, [] {
            return RZ::awards().isOnlineAwardLeft() && RZ::awards().onlineAwaredCountDownTime <= 0;
        });

        // A node of its own for the rewards, so that they can be cleared without touching the rest
        // of the panel. It is as large as the panel, so fractions mean the same places in both.
        auto* rewards = panel.add(Node::create(), {}, {});
        rewards->setContentSize(background_->getContentSize());
        follow(
            rewards, [] { return RZ::awards().onlineAwardType; },
            [this](Node* shown, int award) {
                shown->removeAllChildren();
                // An award without a row in the table leaves the space empty.
                const auto* row = RZDataCache::sharedRZDataCache()->row<RZOnlineAwardData>(award);
                if (row) addRewards(Layout(shown), readRewards(row->getAwardItem()), {0.2f, 0.45f});
            });

        // The awards may run out while the popup is open. The message goes to the running scene,
        // since the popup is closing.
        hear([this](const RZ::OnlineAwardViewResponse&) {
            if (RZ::awards().isOnlineAwardLeft()) return;
            doLeave(Closing::Cancelled);
            RZTipHelper::warning(getLanguageText(NoneLeft), engine::Director::shared().getRunningScene());
        });
    }

    /// Sends the request for an award. The answer is shown even if the player has closed this popup by then.
    /// `lookAgain`: the request that loads the awards again after a refusal.
    template <class Answer>
    void take(const RZ::RZClientRequest& request, const RZ::RZClientRequest& lookAgain) {
        // Holds the popup weakly, because the answer may come after it is gone. The next online
        // award is loaded before the popup is looked up, so this happens whether or not it is
        // still open.
        const auto tell = [list = engine::WeakRef(this)](const Answer& answer) {
            // The answer doesn't contain the next award for staying online.
            if (std::is_same_v<Answer, RZ::OnlineAwardRecieveResponse> && answer.isSuccess)
                loadAnew<RZ::OnlineAwardViewResponse>(kAward, RZ::OnlineAwardViewRequest{});
            RZLoginAwardLayer* open = list.get();
            if (open && !open->isLeaving_) return open->showAnswer(answer);
            showOutcome(answer, engine::Director::shared().getRunningScene());
        };
        // The key must be the one given to `disableWhileAsked`, or the buttons would stay enabled
        // during the request.
        askServer(request, {.key = kAward, .answers = {tell}, .lookAgain = {lookAgain}});
    }
    void showAnswer(const RZ::ResultResponse& answer) {
        const bool isOnline = type_ == kLoginAwardOnline;
        // An online award closes the popup on success, so its text is put on the running scene,
        // where it can outlast the popup. The lists stay open and show the text on their own
        // panel.
        showOutcome(answer, isOnline ? engine::Director::shared().getRunningScene() : background_.get(),
                    background_->getContentSize().height);
        // Closes the popup after an award for staying online, since the next one can't be taken yet.
        if (answer.isSuccess && isOnline) doLeave(Closing::Cancelled);
    }
    // Static, so that `take` can still use it when the popup no longer exists.
    static void showOutcome(const RZ::ResultResponse& answer, Node* under, float height = 0) {
        const std::string text =
            answer.isSuccess ? getLanguageText(Taken) : RZTipHelper::getErrorMessageWithErrorUnit(answer.errorUnit);
        showFloatingText(text, under, answer.isSuccess ? kYellow : kRed, {0.5f, 0.65f}, height);
    }

    const LoginAwardTypeEnum type_;
};

}  // namespace

LoadingData* LoadingLoginAwardData::create(LoginAwardTypeEnum type) {
    // The online form adds no request to these units; it shows what `RZ::awards()` already holds.
    std::vector<LoadingDataUnit> units{spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay")};
    // The hub loads the awards. If the player has gone on without them, they are requested again.
    if (type == kLoginAwardDaily && RZ::awards().loginAwardDatas.empty())
        units.push_back(serverRequest<RZ::LoginAwardViewResponse>(RZ::LoginAwardViewRequest{}));
    if (type == kLoginAwardLevel && RZ::awards().levelAwardDatas.empty())
        units.push_back(serverRequest<RZ::LevelAwardViewResponse>(RZ::LevelAwardViewRequest{}));
    return LoadingData::create(
        {.name = "LoadingLoginAwardData", .units = std::move(units), .view = makeScreen<RZLoginAwardLayer>(type)});
}
