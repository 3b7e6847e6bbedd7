/*
 * Shows a team before it sets out and provides the buttons and captions around it. The opener asks
 * the server for the times of both kinds of outing, init() sets up the frame, and build() fills it
 * with the cards, the combat power and the ways to other pages. The line-up is watched, so the
 * cards are drawn anew from the current team. checkTeam() lets the server decide whether the team
 * may leave, and isLedTo() decides whether a mission currently points to one of the given
 * functions. Without a team, the page shows no cards and a combat power of 0.
 */
#include "Views/map/RZPrepareLayer.h"

#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/CheckQueueRequest.h"
#include "Protocol/CheckQueueResultResponse.h"
#include "Protocol/EndLootResultResponse.h"
#include "Protocol/JoinLootRequest.h"
#include "Protocol/PatrolViewRequest.h"
#include "Protocol/PatrolViewResponse.h"
#include "Protocol/UpdateNumbericValueResponse.h"
#include "UserData/Functions.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/forge/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/Openers.h"

#include <algorithm>

using engine::Size;

namespace {

constexpr int kSceneTag = 605;
enum Words { Team = 500029, Recruit = 501006, Forge = 501007 };
enum ButtonFunction { ToMap = 70012001, ToTeam = 70012002 };

/// Asks how long a team will be out. Some servers answer only with the counter.
template <class Reply>
LoadingDataUnit timeRequest(RZ::RZClientRequest request, int counter) {
    // The unit's own test for the reply is replaced below, so that either form of answer completes
    // it.
    LoadingDataUnit unit = serverRequest<Reply>(std::move(request));
    unit.reply = [counter](const RZ::RZServerResponse& response) {
        const auto* news = dynamic_cast<const RZ::UpdateNumbericValueResponse*>(&response);
        // A cast to the wrong type gives null, so other messages are passed over. The tag must
        // match too: the looting counter doesn't complete the request for the patrol time.
        return dynamic_cast<const Reply*>(&response) || (news && news->tag == counter);
    };
    return unit;
}

}  // namespace

// The caller supplies the function that makes the scene. Both times are requested, whichever scene
// that is.
LoadingData* RZPrepareLayer::openerOf(std::function<engine::Node*()> view) {
    return LoadingData::create({
        .name = "LoadingPrepareData",
        .units = {spriteSheet("ui-cardform"), spriteSheet("ui-cardmake"), spriteSheet("ui-common"),
                  spriteSheet("ui-infoeffect"),
                  timeRequest<RZ::EndLootResultResponse>(RZ::JoinLootRequest{}, Counter::LootingTime),
                  timeRequest<RZ::PatrolViewResponse>(RZ::PatrolViewRequest{}, Counter::PatrolingTime)},
        .view = std::move(view),
        .sceneTag = kSceneTag,
    });
}

// titleTip_ must be set before this call, since the title is made from it here.
bool RZPrepareLayer::init() {
    return RZBaseScene::init("bg1.png", getLanguageText(titleTip_), "main_topbar.png", "main_bottombar.png");
}

void RZPrepareLayer::goHome() {
    // Set before the scene is replaced, so that code running during the change already sees it.
    isLeaving_ = true;
    LoadingLayer::replaceScene(LoadingAreaData::create());
}

void RZPrepareLayer::build() {
    const Layout page(background_.get());
    const Size panel{1, 0.45f};
    auto* ground = page.plate("cardmake_log.png", panel, {0.5f, 0.5f});
    // Stretches only the middle: the upper and lower edges of the frame keep their height.
    const Size frame = ground->getOriginalSize();
    // For a frame 60 wide and 100 high, the part that stretches is 1 by 1 at (30, 30).
    ground->setCapInsets({{frame.width / 2, frame.height * 0.3f}, {1, 1}});
    cards_ = engine::Node::create();
    // As high as the panel behind it, so that the fractions used for the cards refer to the panel.
    cards_->setContentSize({background_->getContentSize().width, background_->getContentSize().height * panel.height});
    page.add(cards_.get(), {0.5f, 0.5f});
    // The callback ignores the value it is handed; refushQueueData() calls lineUp() again itself.
    follow(
        cards_.get(), [this] { return lineUp(); }, [this](auto*, const auto&) { refushQueueData(); });
    addCombatPower();

    // The button is kept because canAddCard() asks whether it is enabled. The team is looked up at
    // the press, not when the button is built, and without one the press does nothing.
    teamButton_ = addButton({.title = getLanguageText(Team), .functionId = ToTeam}, {0.74f, 0.79f}, [this] {
        if (team()) LoadingLayer::pushScene(LoadingTeamData::create(team()));
    });
    addButton({.title = getLanguageText(Recruit), .functionId = Function::Recruits}, {0.28f, 0.15f},
              [] { LoadingLayer::pushScene(LoadingRecruitData::create()); });
    addButton({.title = getLanguageText(Forge), .functionId = Function::Forge}, {0.72f, 0.15f},
              [] { LoadingLayer::pushScene(LoadingCardMakeData::create(kCardMakeEat)); });
}

// A scene pushed above this one makes it exit as well. After a visit to the team, recruit or forge
// page, isLedTo() therefore answers false.
void RZPrepareLayer::onExit() {
    RZBaseScene::onExit();
    hasLookedElsewhere_ = true;
}

bool RZPrepareLayer::canAddCard() const {
    // The tests run from left to right: the team comes first because the last test uses it. If the
    // player has no cards, the answer is false.
    return team() && teamButton_->isFunctionEnabled() &&
           std::ranges::any_of(RZ::player().cardUserDatas, [this](const auto& card) { return team()->canTake(*card); });
}

// True if at least one of the functions is open and a current mission points to it. An empty list
// gives false.
bool RZPrepareLayer::isLedTo(std::initializer_list<int> functions) {
    // The answer for a mission is worked out once and kept under its resIDC, even if it is false.
    // Later changes to the cards don't alter it while this object keeps the entry.
    const auto canFollow = [this](const RZMissionUserData& mission) {
        const auto [lesson, isNew] = forgeLessons_.try_emplace(mission.resIDC);
        if (isNew) lesson->second = canFollowForgeLesson(mission);
        return lesson->second;
    };
    const auto isMeant = [&](int id) {
        return std::ranges::any_of(RZ::missions().missionDatas, [&](const auto& mission) {
            // The mission must point to the function before the costlier tests run. The forge also
            // needs a lesson that can be followed, and the team page a card that can be added:
            // with no card to add, a mission that points there doesn't count.
            return mission->checkUIArrow(id) && (id != Function::Forge || canFollow(*mission)) &&
                   (id != ToTeam || canAddCard());
        });
    };
    return !hasLookedElsewhere_ &&
           std::ranges::any_of(functions, [&](int id) { return RZ::functions().getFunctionStatus(id) && isMeant(id); });
}

void RZPrepareLayer::addCombatPower() {
    const Layout page(background_.get());
    // The sign's upper edge lies at 0.5 + 0.2475 = 0.7475. The card panel is 0.45 high around 0.5
    // and ends at 0.725, so the sign rises slightly above it.
    const auto* sign = page.picture("combatpower_bg.png", {0.9f, 0.5f + 0.55f * 0.45f}, {1, 1});
    const Size plate{page.widthOf(sign) * 2, page.sizeOf("value_bg.png").height * 1.5f};
    const Layout value(page.plate("value_bg.png", plate, page.under(sign), {0.5f, 1}));
    // The text starts empty and gets its number from the watched value.
    follow(value.text("", {0.5f, 0.5f}, {.size = 25, .color = engine::kWhite}),
           [this] { return team() ? team()->getCombatPower() : 0; });
}

// Lists what the drawing depends on: place, card, level and rank. A change in any of these gives a
// different list.
std::vector<RZPrepareLayer::Place> RZPrepareLayer::lineUp() const {
    std::vector<Place> places;
    const RZQueueUserData* team = this->team();
    const RZFormationUserData* formation = RZ::teams().getFormation(team);
    // The loop condition also covers a missing team or formation; the result is then empty.
    for (int column = 0; team && formation && column < formation->getCfgdata()->getMaxUnitCount(); ++column) {
        const RZCardUserData* card = team->getCardByIndex(RZQueueTypeEnum::MainCard, column);
        // An empty slot is skipped, but the next cards keep their own column, so the gap stays
        // visible.
        if (!card) continue;
        // Columns count from 0 and formation positions from 1: column 0 asks for position 1.
        places.push_back({column, formation->getPositionByIndex(column + 1), card->resIDC, card->level, card->rank});
    }
    return places;
}

/// Shows the cards in the places of the formation.
void RZPrepareLayer::refushQueueData() {
    // The old cards go first, as each call builds the whole line-up again.
    cards_->removeAllChildren();
    const Layout area(cards_.get());
    for (const Place& place : lineUp()) {
        // Team and formation need no test here, because lineUp() returns places only if both
        // exist.
        const int columns = RZ::teams().getFormation(team())->getCfgdata()->getMaxUnitCount();
        // The middle of the column: of five columns, the first lies at 0.1 and the last at 0.9.
        const float x = (static_cast<float>(place.column) + 0.5f) / static_cast<float>(columns);
        // A higher row number lies lower: the upper edge is at 0.9 for row 0 and at about 0.52 for
        // row 2.
        area.add(RZTeamCardSprite::create(team()->getCardByIndex(RZQueueTypeEnum::MainCard, place.column), 0.5f),
                 {x, 0.9f - static_cast<float>(place.row) / 5.3f}, {0.5f, 1});
    }
}

// The caption starts empty; the caller gets the label to fill it.
RZLabelTTF* RZPrepareLayer::addCaption(float height) {
    return Layout(background_.get()).add(RZLabelTTF::createCaption("", 30), {0.5f, height});
}

RZControlButton* RZPrepareLayer::addButton(const ButtonStyle& style, engine::Point at,
                                           std::function<void()> onPressed) {
    ButtonStyle wide = style;
    // Replaces whatever stretch the caller has set, so these buttons share one width rule.
    wide.stretch = 6;
    return Layout(background_.get()).add(createButton(wide, std::move(onPressed)), at);
}

RZControlButton* RZPrepareLayer::addChoiceButton(const std::string& title, std::function<void()> onPressed) {
    RZControlButton* button = addButton({.title = title}, {0.28f, 0.79f}, std::move(onPressed));
    // Puts 70% of the title to the left of its position, not half, which leaves room for the arrow
    // at 0.8.
    button->getTitleLabel()->setAnchorPoint({0.7f, 0.5f});
    Layout(button).picture("ico_dowmarrow.png", {0.8f, 0.5f});
    return button;
}

RZControlButton* RZPrepareLayer::addMainButton(int titleTip, std::function<void()> onPressed) {
    // This sprite only serves to measure the frame. A frame of 40 by 80 gives a button of 240 by
    // 96.
    const Size frame = engine::Sprite::createWithSpriteFrameName("btn_bg.png")->getContentSize();
    return Layout(bottomBar_.get())
        .add(createButton({.title = getLanguageText(titleTip),
                           .size = {frame.width * 6, frame.height * 1.2f},
                           .functionId = ToMap},
                          std::move(onPressed)),
             {0.5f, 0.5f});
}

// The action is moved into the answer's handler, because the answer arrives after this method has
// returned. It runs only if the server agrees; otherwise the server's reason is shown.
void RZPrepareLayer::checkTeam(std::function<void()> go) {
    ask(RZ::CheckQueueRequest{.fightType = static_cast<std::uint8_t>(type_)},
        {.key = kOuting,
         .answers = {[go = std::move(go)](const RZ::CheckQueueResultResponse& result) {
             if (result.isSuccess) {
                 go();
             } else {
                 RZTipHelper::confirm(result.errorUnit);
             }
         }},
         // The team may be out already, if the answer that said so was lost.
         .lookAgain = {RZ::JoinLootRequest{}, RZ::PatrolViewRequest{}},
         .patience = kLongPatience});
}
