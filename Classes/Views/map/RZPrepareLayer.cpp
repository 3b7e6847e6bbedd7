#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/RZConfirmSprite.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZListSelSprite.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/BreakLootRequest.h"
#include "Protocol/CheckQueueRequest.h"
#include "Protocol/CheckQueueResultResponse.h"
#include "Protocol/EndLootRequest.h"
#include "Protocol/EndLootResultResponse.h"
#include "Protocol/EndPatrolRequest.h"
#include "Protocol/JoinLootRequest.h"
#include "Protocol/LoadGameNoticeDataRequest.h"
#include "Protocol/PatrolViewRequest.h"
#include "Protocol/PatrolViewResponse.h"
#include "Protocol/StartLootDataResponse.h"
#include "Protocol/StartLootRequest.h"
#include "Protocol/StartPatrolRequest.h"
#include "Protocol/SwitchDefaultQueueRequest.h"
#include "Protocol/UpdateNumbericValueResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Mail.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Utils/Text.h"
#include "Utils/Time.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/forge/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/map/Openers.h"
#include "engine/drawing/NineSliceSprite.h"

#include <algorithm>
#include <array>

using engine::NineSliceSprite;
using engine::Ref;
using engine::Size;

namespace {

constexpr int kSceneTag = 605;
/// All that is asked for a team, before it goes and while it is out.
constexpr auto kOuting = "outing";
constexpr int kHoursPerStep = 3;  ///< the server counts in these

enum Words {
    Preparation = 500025,
    Team = 500029,
    Recruit = 501006,
    Forge = 501007,
    Fight = 501008,
    Hours = 502016,
    AskForRecall = 502019
};
// Functions of the buttons.
enum ButtonFunction { ToMap = 70012001, ToTeam = 70012002 };

/// What differs between looting and patrolling: the words, and where the role keeps the time.
struct Errand {
    int fightType;
    int title;
    int start;  ///< on the button
    int ready;  ///< while the team is at home
    int recall;
    int chooseTime;
    int underWay;
    int counter;  ///< what the server may tell of alone
    SecondsLeft RZRoleUserData::*secondsLeft;
    int RZRoleUserData::*hours;
};
constexpr Errand kLoot{1,
                       500057,
                       502009,
                       502011,
                       502017,
                       502021,
                       502023,
                       Counter::LootingTime,
                       &RZRoleUserData::PVPLootingTime,
                       &RZRoleUserData::PVPLootTableTndex};
constexpr Errand kPatrol{2,
                         500058,
                         502010,
                         502012,
                         502018,
                         502022,
                         502024,
                         Counter::PatrolingTime,
                         &RZRoleUserData::PVPPatrolingTime,
                         &RZRoleUserData::PVPPatrolTableIndex};

float rowsOf(const RZFormationUserData& formation) {
    int rows = 1;
    for (int place = 1; place <= formation.getCfgdata()->getMaxUnitCount(); ++place) {
        rows = std::max(rows, formation.getPositionByIndex(place));
    }
    return static_cast<float>(rows);
}

/// A team before it sets out: to a stage, or on an errand that goes on without the player.
class RZPrepareLayer : public RZBaseScene {
public:
    explicit RZPrepareLayer(Ref<RZMapUserData> stage) : stage_(std::move(stage)) {}
    explicit RZPrepareLayer(PrepareTypeEnum type) : errand_(type == PrepareTypeEnum::Loot ? &kLoot : &kPatrol) {}

    bool init() override {
        return RZBaseScene::init("bg1.png", getLanguageText(errand_ ? errand_->title : Preparation), "main_topbar.png",
                                 "main_bottombar.png");
    }

    void build() override {
        addHeadline();
        addTeam();
        addButtons();
        errand_ ? addErrand() : addFight();
    }

private:
    void goHome() override {
        isLeaving_ = true;
        LoadingLayer::replaceScene(LoadingAreaData::create());
    }

    // --- The team

    int teamNumber() const { return errand_ ? errand_->fightType + 1 : 1; }
    RZQueueUserData* team() const { return RZ::teams().getQueue(teamNumber()); }

    void addHeadline() {
        headline_ = RZLabelTTF::createCaption(errand_ ? getLanguageText(errand_->ready) : stageTitle(), 30);
        Layout(background_.get()).add(headline_.get(), {0.5f, 0.85f});
    }

    std::string stageTitle() const {
        const RZZoneMapInfoData& row = *stage_->getCfgdata();
        const auto* area = RZZoneUserData::sharedInstance()->getZoneByResID(row.getBattleMapPointID());
        const auto stages = area ? area->mapUserDatas.size() : 0;
        return fillFormat("%s (%d/%d)", row.getName(), row.getLevel(), stages);
    }

    void addTeam() {
        const Layout page(background_.get());
        const Size size{background_->getContentSize().width, background_->getContentSize().height * 0.45f};
        auto* panel = NineSliceSprite::createWithSpriteFrameName("cardmake_log.png");
        panel->setPreferredSize(size);
        page.add(panel, {0.5f, 0.5f});
        cards_ = engine::Node::create();
        cards_->setContentSize({size.width * 0.96f, size.height});
        page.add(cards_.get(), {0.5f, 0.5f});

        auto* value = NineSliceSprite::createWithSpriteFrameName("value_bg.png");
        value->setPreferredSize({size.width * 0.22f, value->getOriginalSize().height * 1.3f});
        page.picture("combatpower_bg.png", {0.7f, 0.725f}, {1, 0.5f});
        page.add(value, {0.71f, 0.725f}, {0, 0.5f});
        follow(Layout(value).text("", {0.5f, 0.5f}, {.size = 25, .color = engine::kWhite}),
               [this] { return team() ? team()->getCombatPower() : 0; });
        follow(
            cards_.get(), [this] { return lineUp(); }, [this](auto*, const auto&) { refushQueueData(); });
    }

    /// What the cards show: who stands where, and how far each has come.
    std::vector<std::array<int, 5>> lineUp() const {
        std::vector<std::array<int, 5>> places;
        const RZQueueUserData* team = this->team();
        const RZFormationUserData* formation = RZ::teams().getFormation(team);
        for (int place = 0; team && formation && place < formation->getCfgdata()->getMaxUnitCount(); ++place) {
            const RZCardUserData* card = team->getCardByIndex(RZQueueTypeEnum::MainCard, place);
            if (card)
                places.push_back(
                    {place, formation->getPositionByIndex(place + 1), card->resIDC, card->level, card->rank});
        }
        return places;
    }

    /// Everybody stands where the formation puts him.
    void refushQueueData() {
        cards_->removeAllChildren();
        const RZQueueUserData* team = this->team();
        const RZFormationUserData* formation = RZ::teams().getFormation(team);
        if (!team || !formation) return;
        const int places = formation->getCfgdata()->getMaxUnitCount();
        const Size size = cards_->getContentSize();
        const float column = size.width / static_cast<float>(places), row = size.height * 0.94f / rowsOf(*formation);
        for (int place = 0; place < places; ++place) {
            RZCardUserData* card = team->getCardByIndex(RZQueueTypeEnum::MainCard, place);
            if (!card) continue;
            auto* picture = RZTeamCardSprite::create(card, 0.5f);
            const float fitting = column * 0.94f / picture->getContentSize().width;
            picture->setScale(std::min(fitting, 1.0f));
            const float behind = static_cast<float>(formation->getPositionByIndex(place + 1)) - 0.5f;
            picture->setPosition(column * (static_cast<float>(place) + 0.5f), size.height * 0.97f - behind * row);
            cards_->addChild(picture);
        }
    }

    // --- Where the buttons lead

    void addButtons() {
        const Layout page(background_.get());
        teamButton_ = createButton({.title = getLanguageText(Team), .stretch = 5.4f, .functionId = ToTeam}, [this] {
            if (team()) LoadingLayer::pushScene(LoadingTeamData::create(team()));
        });
        page.add(teamButton_.get(), {0.74f, 0.785f});
        page.add(createButton({.title = getLanguageText(Recruit), .stretch = 5.4f, .functionId = Function::Recruits},
                              [] { LoadingLayer::pushScene(LoadingRecruitData::create()); }),
                 {0.26f, 0.175f});
        page.add(createButton({.title = getLanguageText(Forge), .stretch = 5.4f, .functionId = Function::Forge},
                              [] { LoadingLayer::pushScene(LoadingCardMakeData::create(kCardMakeEat)); }),
                 {0.74f, 0.175f});
    }

    template <class Pressed>
    RZControlButton* addMainButton(int title, Pressed pressed) {
        RZControlButton* button =
            createButton({.title = getLanguageText(title), .stretch = 6, .functionId = ToMap}, std::move(pressed));
        Layout(bottomBar_.get()).add(button, {0.5f, 0.42f});
        // A mission that leads elsewhere first has to be followed before the next stage. Errands don't mind it.
        return closeWhileAsked(button, kOuting, [this] {
            return errand_ || std::ranges::none_of(std::array<int, 3>{ToTeam, Function::Recruits, Function::Forge},
                                                   [](int id) { return RZ::missions().getIsFunctionPointedTo(id); });
        });
    }

    // --- To a stage

    void addFight() {
        const std::string name = team() ? team()->getName() : "";
        RZControlButton* shown = createButton({.title = name, .stretch = 5.4f}, [] {});
        Layout(background_.get()).add(shown, {0.26f, 0.785f})->setEnabled(false);
        addMainButton(Fight, [this] { fight(); });
    }

    void fight() {
        constexpr int kAccepted = 1, kReplacerPlace = 1;
        const RZQueueUserData* team = this->team();
        if (!team) return;
        const RZMissionUserData* mission = RZ::missions().getMissionById(MissionId::Reserves);
        if (mission && mission->status == kAccepted &&
            !team->getCardByIndex(RZQueueTypeEnum::Replacer, kReplacerPlace)) {
            return RZConfirmSprite::show("您的阵容不满足任务要求，请到“队列”重新自动布阵！");
        }
        RZ::sendMsg(RZ::SwitchDefaultQueueRequest{.queueUID = team->guid});
        RZ::teams().setDefaultQueueIndex(team->index);
        checkTeam([this] { enterMap(); });
    }

    /// Lets the server say whether the team can go.
    void checkTeam(std::function<void()> go) {
        const int type = errand_ ? errand_->fightType : 0;
        ask(RZ::CheckQueueRequest{.fightType = static_cast<std::uint8_t>(type)},
            {.key = kOuting, .answers = {[go = std::move(go)](const RZ::CheckQueueResultResponse& result) {
                                 result.isSuccess ? go() : RZTipHelper::confirm(result.errorUnit);
                             }}});
    }

    void enterMap() {
        // He has gone on to another page meanwhile, and can still set out from here.
        if (!isRunning()) return;
        LoadingLayer::replaceScene(RZ::RZLoadingGameBattleMapData::create(stage_->getCfgdata()));
    }

    // --- On an errand

    SecondsLeft& secondsLeft() const { return RZ::player().*errand_->secondsLeft; }
    bool isAway() const { return secondsLeft() > 0; }

    void addErrand() {
        const Layout page(background_.get());
        time_ = createButton({.stretch = 5.4f}, [this] { toggleTimes(); });
        page.add(time_.get(), {0.26f, 0.785f});
        Layout(time_.get()).picture("ico_dowmarrow.png", {0.85f, 0.5f});
        follow(
            time_.get(), [this] { return secondsLeft() > 0 ? RZ::player().*errand_->hours : hours_; },
            [](RZControlButton* button, int hours) {
                button->setTitleForState(fillFormat(getLanguageText(Hours), hours), engine::ControlState::Normal);
            });
        status_ = RZLabelTTF::createCaption("", 30);
        page.add(status_.get(), {0.5f, 0.245f});
        RZControlButton* main =
            addMainButton(errand_->start, [this] { isAway() ? recall() : checkTeam([this] { start(); }); });

        follow(
            main, [this] { return isAway(); },
            [this](RZControlButton* button, bool isAway) {
                button->setTitleForState(getLanguageText(isAway ? errand_->recall : errand_->start),
                                         engine::ControlState::Normal);
                status_->setString(getLanguageText(isAway ? errand_->underWay : errand_->chooseTime));
            });
        for (const auto& button : {time_, teamButton_}) {
            closeWhileAsked(button.get(), kOuting, [this] { return !isAway(); });
        }
        follow(headline_.get(), [this] {
            const int left = secondsLeft();
            return left > 0 ? formatDuration(left) : getLanguageText(errand_->ready);
        });
        schedule(
            "countdown", [this](float) { countDown(); }, 0.5f);
    }

    void countDown() {
        if (!secondsLeft().takeEnd()) return;
        askErrand(errand_ == &kLoot ? RZ::RZClientRequest(RZ::EndLootRequest{}) : RZ::EndPatrolRequest{});
    }

    void toggleTimes() {
        std::vector<RZSelData> entries;
        for (int hours = kHoursPerStep; hours <= 3 * kHoursPerStep; hours += kHoursPerStep) {
            entries.push_back({hours, fillFormat(getLanguageText(Hours), hours), hours == hours_});
        }
        RZListSelSprite::toggle(background_.get(), 0.28f, std::move(entries),
                                [this](const RZSelData& entry) { hours_ = entry.value; });
    }

    /// The answers tell how long the team is out, which the page follows.
    void askErrand(const RZ::RZClientRequest& request) {
        const auto tellRefusal = [](const RZ::EndLootResultResponse& result) {
            if (!result.isSuccess && result.errorUnit.errorID > 0) RZTipHelper::confirm(result.errorUnit);
        };
        const auto isTime = [this](const RZ::UpdateNumbericValueResponse& news) {
            return news.tag == errand_->counter;
        };
        Question question{.key = kOuting};
        if (errand_ == &kLoot) {
            question.answers = {[](const RZ::StartLootDataResponse&) {}, tellRefusal, isTime};
            question.view = {RZ::JoinLootRequest{}};
        } else {
            question.answers = {[](const RZ::PatrolViewResponse&) {}, isTime};
            question.view = {RZ::PatrolViewRequest{}};
        }
        // The view's reply also ends the question when the deed's own is lost, and with that the team's letter.
        if (RZ::mail().isLoaded) question.view.emplace_back(RZ::LoadGameNoticeDataRequest{});
        ask(request, std::move(question));
    }

    void start() {
        const int steps = hours_ / kHoursPerStep;
        RZ::player().*errand_->hours = hours_;
        askErrand(errand_ == &kLoot ? RZ::RZClientRequest(RZ::StartLootRequest{.timeIdx = steps})
                                    : RZ::StartPatrolRequest{.timeIdx = steps});
    }

    void recall() {
        if (errand_ == &kPatrol) return askErrand(RZ::EndPatrolRequest{});
        LoadingLayer::showLayer(
            LoadingWaringData::create({.title = getLanguageText(Tip::Hint), .message = getLanguageText(AskForRecall)},
                                      whileAlive(this, [this] { askErrand(RZ::BreakLootRequest{}); })),
            this);
    }

    const Ref<RZMapUserData> stage_;        ///< null for an errand
    const Errand* const errand_ = nullptr;  ///< null for a stage
    int hours_ = kHoursPerStep;

    Ref<RZLabelTTF> headline_;
    Ref<RZLabelTTF> status_;
    Ref<RZControlButton> teamButton_;
    Ref<RZControlButton> time_;
    Ref<engine::Node> cards_;
};

/// Asks how long the team will be away. A server may tell that as the counter alone.
template <class Reply>
LoadingDataUnit timeRequest(RZ::RZClientRequest request, int counter) {
    LoadingDataUnit unit = serverRequest<Reply>(std::move(request));
    unit.reply = [counter](const RZ::RZServerResponse& response) {
        const auto* news = dynamic_cast<const RZ::UpdateNumbericValueResponse*>(&response);
        return dynamic_cast<const Reply*>(&response) || (news && news->tag == counter);
    };
    return unit;
}

template <class Outing>
LoadingData* openerOf(Outing outing) {
    return LoadingData::create({
        .name = "LoadingPrepareData",
        .units = {spriteSheet("ui-cardform"), spriteSheet("ui-cardmake"), spriteSheet("ui-common"),
                  spriteSheet("ui-infoeffect"),
                  timeRequest<RZ::EndLootResultResponse>(RZ::JoinLootRequest{}, Counter::LootingTime),
                  timeRequest<RZ::PatrolViewResponse>(RZ::PatrolViewRequest{}, Counter::PatrolingTime)},
        .view = makeScreen<RZPrepareLayer>(std::move(outing)),
        .sceneTag = kSceneTag,
    });
}

}  // namespace

LoadingData* LoadingPrepareData::create(Ref<RZMapUserData> stage) {
    return openerOf(std::move(stage));
}

LoadingData* LoadingPrepareData::create(PrepareTypeEnum type) {
    return openerOf(type);
}
