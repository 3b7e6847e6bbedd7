#include "Component/Follow.h"
#include "Component/RZListSelSprite.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/BreakLootRequest.h"
#include "Protocol/EndLootRequest.h"
#include "Protocol/EndLootResultResponse.h"
#include "Protocol/EndPatrolRequest.h"
#include "Protocol/JoinLootRequest.h"
#include "Protocol/PatrolViewRequest.h"
#include "Protocol/PatrolViewResponse.h"
#include "Protocol/StartLootDataResponse.h"
#include "Protocol/StartLootRequest.h"
#include "Protocol/StartPatrolRequest.h"
#include "Protocol/UpdateNumbericValueResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Text.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/Openers.h"
#include "Views/map/RZPrepareLayer.h"

namespace {

constexpr int kHoursPerStep = RZ::StartLootRequest::kHoursPerStep;

enum Words { Hours = 502016, AskForRecall = 502019 };

/// What differs between looting and patrolling: texts, and the fields of the player's role.
struct Errand {
    PrepareTypeEnum type;
    int title;
    int start;  ///< title of the button that starts
    int ready;  ///< shown while the team can be sent out
    int recall;
    int chooseTime;
    int underWay;
    int counter;  ///< id of the counter for the remaining time; sometimes the server answers with it alone
    SecondsLeft RZRoleUserData::*secondsLeft;
    int RZRoleUserData::*hours;
};
constexpr Errand kLoot{PrepareTypeEnum::Loot,
                       500057,
                       502009,
                       502011,
                       502017,
                       502021,
                       502023,
                       Counter::LootingTime,
                       &RZRoleUserData::PVPLootingTime,
                       &RZRoleUserData::PVPLootTableTndex};
constexpr Errand kPatrol{PrepareTypeEnum::Patrol,
                         500058,
                         502010,
                         502012,
                         502018,
                         502022,
                         502024,
                         Counter::PatrolingTime,
                         &RZRoleUserData::PVPPatrolingTime,
                         &RZRoleUserData::PVPPatrolTableIndex};

/// Sends a team to loot or to patrol for some hours, without the player. The team is out until the time ends or the
/// player calls it back.
class ErrandPreparation : public RZPrepareLayer {
public:
    explicit ErrandPreparation(const Errand* errand) : RZPrepareLayer(errand->title, errand->type), errand_(*errand) {}

    void build() override {
        RZPrepareLayer::build();
        // Scheduled first, so that the buttons follow the new state in the same frame.
        schedule("countdown", [this](float) { countDown(); });
        follow(addCaption(0.86f), [this] {
            const int left = secondsLeft();
            return left > 0 ? formatDuration(left) : getLanguageText(errand_.ready);
        });
        follow(addCaption(0.24f), [this] { return getLanguageText(isAway() ? errand_.underWay : errand_.chooseTime); });

        RZControlButton* time = addChoiceButton("", [this] { toggleTimes(); });
        follow(
            time, [this] { return isAway() ? RZ::player().*errand_.hours : hours_; },
            [](RZControlButton* button, int hours) { button->setTitle(fillFormat(getLanguageText(Hours), hours)); });
        RZControlButton* main = addMainButton(errand_.start, [this] {
            if (isAway()) return recall();
            checkTeam([this] { start(); });
        });
        // The tutorial can keep the player from sending the team out, but not from calling it back.
        disableWhileAsked(main, kOuting, [this] {
            return isAway() || !isLedTo({Function::Recruits, Function::Forge});
        });
        // While the team is out, no lesson's arrow points to this button, since the button would call the team back.
        follow(
            main, [this] { return !isAway(); }, &RZControlButton::setIsUIArrowCond);
        follow(
            main, [this] { return getLanguageText(isAway() ? errand_.recall : errand_.start); },
            [](RZControlButton* button, const std::string& title) {
                button->setTitle(title);
                button->disableUntilSeen();
            });
        for (auto* button : {time, teamButton_.get()}) {
            disableWhileAsked(button, kOuting, [this] { return !isAway(); });
        }
    }

private:
    bool isLoot() const { return errand_.type == PrepareTypeEnum::Loot; }
    SecondsLeft& secondsLeft() const { return RZ::player().*errand_.secondsLeft; }
    bool isAway() const { return secondsLeft() > 0; }

    void countDown() {
        if (!secondsLeft().hasJustEnded()) return;
        askErrand(isLoot() ? RZ::RZClientRequest(RZ::EndLootRequest{}) : RZ::EndPatrolRequest{});
    }

    void toggleTimes() {
        std::vector<RZSelData> entries;
        for (int hours = kHoursPerStep; hours <= 3 * kHoursPerStep; hours += kHoursPerStep) {
            entries.push_back({hours, fillFormat(getLanguageText(Hours), hours), hours == hours_});
        }
        RZListSelSprite::toggle(this, 0, std::move(entries), [this](const RZSelData& entry) { hours_ = entry.value; });
    }

    /// Sends a request about the errand. The server may answer with the new state, or not at all, so the state is
    /// requested as well. The page shows how long the team will be out.
    void askErrand(const RZ::RZClientRequest& request) {
        if (isAsked(kOuting)) return;
        const auto tellRefusal = [](const RZ::EndLootResultResponse& result) {
            if (!result.isSuccess && result.errorUnit.hasText()) RZTipHelper::confirm(result.errorUnit);
        };
        const auto isTime = [this](const RZ::UpdateNumbericValueResponse& news) { return news.tag == errand_.counter; };
        const auto isState = [](const RZ::PatrolViewResponse&) {};
        const auto isCountdown = [](const RZ::StartLootDataResponse&) {};
        ask(request, {.key = kOuting,
                      .answers = isLoot() ? std::vector<RZ::MessageHandler>{isCountdown, tellRefusal, isTime}
                                          : std::vector<RZ::MessageHandler>{isState, isTime},
                      .patience = kShortPatience});
        RZ::sendMsg(isLoot() ? RZ::RZClientRequest(RZ::JoinLootRequest{}) : RZ::PatrolViewRequest{});
    }

    void start() {
        const int steps = hours_ / kHoursPerStep;
        RZ::player().*errand_.hours = hours_;
        askErrand(isLoot() ? RZ::RZClientRequest(RZ::StartLootRequest{.timeIdx = steps})
                           : RZ::StartPatrolRequest{.timeIdx = steps});
    }

    void recall() {
        if (!isLoot()) return askErrand(RZ::EndPatrolRequest{});
        LoadingLayer::showLayer(
            LoadingWaringData::create(
                {.kind = kWarningCost, .title = getLanguageText(Tip::Hint), .question = getLanguageText(AskForRecall)},
                whileAlive(this, [this] { askErrand(RZ::BreakLootRequest{}); })),
            this);
    }

    const Errand& errand_;
    int hours_ = kHoursPerStep;
};

}  // namespace

LoadingData* LoadingPrepareData::create(PrepareTypeEnum errand) {
    return RZPrepareLayer::openerOf(makeScreen<ErrandPreparation>(errand == PrepareTypeEnum::Loot ? &kLoot : &kPatrol));
}
