#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/RecordList.h"
#include "Component/effects/RZElementCache.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Protocol/LevelAwardRecieveRequest.h"
#include "Protocol/LevelAwardRecieveResponse.h"
#include "Protocol/LevelAwardViewRequest.h"
#include "Protocol/LoginAwardRecieveRequest.h"
#include "Protocol/LoginAwardRecieveResponse.h"
#include "Protocol/LoginAwardViewRequest.h"
#include "Protocol/OnlineAwardRecieveRequest.h"
#include "Protocol/OnlineAwardRecieveResponse.h"
#include "Protocol/OnlineAwardViewRequest.h"
#include "Protocol/OnlineAwardViewResponse.h"
#include "UserData/Awards.h"
#include "Utils/Sounds.h"
#include "Utils/Text.h"
#include "Utils/Time.h"
#include "Views/awards/AwardPopup.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "engine/actions/Actions.h"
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
enum Status { NotYet, Ready, Received };
constexpr auto kAward = "award";

constexpr engine::Color kOrange{200, 84, 0}, kYellow{255, 255, 0}, kRed{255, 0, 0};

/// Awards to be taken: one for each day of logins or each level, or the next one for staying.
class RZLoginAwardLayer : public AwardPopup {
public:
    explicit RZLoginAwardLayer(LoginAwardTypeEnum type)
        : AwardPopup(type == kLoginAwardOnline ? ForStaying : ForLogins), type_(type) {}

    void build() override {
        if (type_ == kLoginAwardDaily) showLoginAwards();
        if (type_ == kLoginAwardLevel) showLevelAwards();
        if (type_ == kLoginAwardOnline) showOnlineAward();
    }

private:
    // --- Lists.
    void showLoginAwards() {
        const auto read = [] { return RZ::awards().loginAwardDatas; };
        showList<RZLoginAwardUserData>(read, [this](const Layout& row, RZLoginAwardUserData* award) {
            const int day = award->getLoginDays(), days = static_cast<int>(RZ::awards().loginAwardDatas.size());
            const auto* title = addTitle(row, fillFormat(getLanguageText(Day), (day - 1) % days + 1));
            row.picture("loginAward_titlelog.png", row.on(title, {-0.1f, 0.5f}), {1, 0.5f});
            row.picture("loginAward_titlelog.png", row.on(title, {1.1f, 0.5f}), {0, 0.5f})->setFlipX(true);
            addRewards(row, award->encourageItem);
            addOutcome(
                row, [award] { return award->statue; },
                [this, day] {
                    take<RZ::LoginAwardRecieveResponse>(RZ::LoginAwardRecieveRequest{day},
                                                        {RZ::LoginAwardViewRequest{}});
                });
        });
    }

    void showLevelAwards() {
        titleLabel_->setVisible(false);
        Layout(background_.get()).picture("levelaward_title_log.png", {0.5f, 0.85f});
        const auto read = [] { return RZ::awards().levelAwardDatas; };
        showList<RZLevelAwardsUserData>(read, [this](const Layout& row, RZLevelAwardsUserData* award) {
            addTitle(row, fillFormat(getLanguageText(Level), award->getLevel()));
            addRewards(row, award->awardItems);
            addOutcome(
                row, [award] { return award->status; },
                [this, id = award->resIDC] {
                    take<RZ::LevelAwardRecieveResponse>(RZ::LevelAwardRecieveRequest{id},
                                                        {RZ::LevelAwardViewRequest{}});
                });
        });
    }

    template <class Award, class Read>
    void showList(Read read, std::function<void(const Layout& row, Award* award)> fill) {
        const auto [width, height] = background_->getContentSize();
        const engine::Size size{width * 0.9f, height * 0.7f};
        auto* list = createRecordList<Award>(size, size.height / 3, read, std::move(fill));
        list->setEmptyText(nothingText(Tip::Nothing), engine::kBlack);
        Layout(background_.get()).add(list, {0.5f, 0.08f}, {0.5f, 0});
    }

    static const Node* addTitle(const Layout& row, const std::string& text) {
        row.plate("loginAward_cellbg.png", {1, 0.97f}, {0.5f, 0.5f});
        constexpr struct {
            engine::Point at;
            float turn;
        } kCorners[] = {{{0, 0.97f}, 0}, {{1, 0.97f}, 90}, {{1, 0.03f}, 180}, {{0, 0.03f}, 270}};
        for (const auto& [at, turn] : kCorners) {
            const engine::Point inside{at.x + (at.x > 0 ? -0.032f : 0.032f), at.y + (at.y > 0.5f ? -0.13f : 0.13f)};
            row.picture("loginAward_celllog.png", inside)->setRotation(turn);
        }
        return row.text(text, {0.33f, 0.81f}, {.color = kOrange});
    }

    void addRewards(const Layout& row, const RZ::Records<RZWareUserData>& rewards) {
        Node* cells =
            createRewards(rewards, background_->getContentSize().width * 0.9f * 0.6f, CellBorder::None, false);
        cells->setScale(cells->getScale() * 0.9f);
        row.add(cells, {0.05f, 0.35f}, {0, 0.5f});
    }

    /// The button to take an award, until a stamp comes down in its place.
    void addOutcome(const Layout& row, const std::function<int()>& status, std::function<void()> take) {
        auto* button = createButton({.title = getLanguageText(Tip::Receive), .stretch = 2.5f}, std::move(take));
        row.add(button, {0.96f, 0.5f}, {1, 0.5f});
        closeWhileAsked(button, kAward, [status] { return status() != NotYet; });
        auto* stamp = row.picture("received_sp.png", {0.84f, 0.5f});
        follow(stamp, status, [button, wasReady = false](engine::Sprite* shown, int now) mutable {
            shown->setVisible(now == Received);
            button->setVisible(now != Received);
            if (now == Received && wasReady) strike(shown);
            wasReady = now == Ready;
        });
    }

    static void strike(engine::Sprite* stamp) {
        stamp->setScale(2.6f);
        stamp->setOpacity(0);
        stamp->runAction(engine::FadeIn::create(0.12f));
        stamp->runAction(engine::Sequence::create(
            engine::EaseIn::create(engine::ScaleTo::create(0.16f, 0.9f), 2),
            engine::CallFunc::create([stamp] { RZElementCache::sharedInstance()->playSkill("effect5016", stamp, 1); }),
            engine::ScaleTo::create(0.1f, 1)));
    }

    // --- The award for staying.
    void showOnlineAward() {
        const Layout panel(background_.get());
        const Layout clock(panel.plate("announcement_scale_bg.png", {0.76f, 0.11f}, {0.5f, 0.7f}));
        const auto* caption = clock.text(getLanguageText(NextIn), {0.6f, 0.5f}, {.anchor = {1, 0.5f}});
        follow(clock.text("", clock.on(caption, {1.02f, 0.5f}), {.color = kOrange, .anchor = {0, 0.5f}}),
               [] { return formatDuration(RZ::awards().onlineAwaredCountDownTime); });

        auto* button = createButton({.title = getLanguageText(Tip::Receive), .stretch = 4}, [this] {
            // The answer doesn't say which comes next.
            take<RZ::OnlineAwardRecieveResponse>(RZ::OnlineAwardRecieveRequest{RZ::awards().onlineAwardType}, {},
                                                 {RZ::OnlineAwardViewRequest{}});
        });
        panel.add(button, {0.5f, 0.16f});
        closeWhileAsked(button, kAward,
                        [] { return RZ::awards().isOnlineAwardLeft() && RZ::awards().onlineAwaredCountDownTime <= 0; });

        const float room = background_->getContentSize().width * 0.6f;
        auto* place = panel.add(Node::create(), {0.5f, 0.43f});
        follow(
            place, [] { return RZ::awards().onlineAwardType; },
            [this, room](Node* holder, int award) {
                const auto* row = RZDataCache::sharedRZDataCache()->row<RZOnlineAwardData>(award);
                holder->removeAllChildren();
                if (!row) return;
                Node* cells = createRewards(readRewards(row->getAwardItem()), room, CellBorder::Fine);
                cells->setScale(cells->getScale() * 1.3f);
                Layout(holder).add(cells, {});
            });

        hear([this](const RZ::OnlineAwardViewResponse&) {
            if (RZ::awards().isOnlineAwardLeft()) return;
            doLeave(Closing::Cancelled);
            RZTipHelper::warning(getLanguageText(NoneLeft), engine::Director::shared().getRunningScene());
        });
    }

    using Requests = std::vector<RZ::RZClientRequest>;
    /// `lookAgain` finds out what he can really take, where he couldn't take this.
    template <class Answer>
    void take(const RZ::RZClientRequest& request, Requests lookAgain, Requests view = {}) {
        ask(request, {.key = kAward,
                      .answers = {[this](const Answer& answer) { showAnswer(answer); }},
                      .view = std::move(view),
                      .lookAgain = std::move(lookAgain)});
    }
    void showAnswer(const RZ::ResultResponse& answer) {
        if (!answer.isSuccess) return RZTipHelper::rise(answer.errorUnit, background_.get());
        playEffect("audio/loot.mp3");
        const bool isLast = type_ == kLoginAwardOnline;  // the next one is a while away
        showFloatingText(getLanguageText(Taken),
                         isLast ? engine::Director::shared().getRunningScene() : background_.get(), kYellow);
        if (isLast) doLeave(Closing::Cancelled);
    }

    const LoginAwardTypeEnum type_;
};

}  // namespace

LoadingData* LoadingLoginAwardData::create(LoginAwardTypeEnum type) {
    return LoadingData::create(
        {.name = "LoadingLoginAwardData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay")},
         .view = makeScreen<RZLoginAwardLayer>(type)});
}
