/*
 * Turns each piece of news from the server into a screen, a message or nothing. showNews() picks
 * the show() overload for the kind of news. The overloads for stories, awards, rivals, battles and
 * replays first build a key and ask isShown(), so that a repeat opens nothing, and then enter
 * their screen in the shared map `screens`. Many of the screens go through openNews(), which
 * chooses the way by whether an adventure map exists; rivals and battles go to the host of the
 * fight instead.
 */
#include "Views/news/NewsScreens.h"

#include "Component/RZConfirmSprite.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/FightScriptResponse.h"
#include "Protocol/ReadyToFightResponse.h"
#include "UserData/Missions.h"
#include "UserData/RZCardUserData.h"
#include "Views/arena/FightHosts.h"
#include "Views/awards/Openers.h"
#include "Views/battle/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/NewsMap.h"
#include "Views/map/Openers.h"
#include "Views/shop/Openers.h"

#include <map>
#include <string>
#include <utility>

namespace {

std::function<void(LoadingData*, NewsWay)> testOpener;

// OnMap and AfterStage use the map without a check, so they may come here only while one exists.
// openNews() sees to that, provided its `elsewhere` is neither of the two.
void open(LoadingData* opener, NewsWay way) {
    switch (way) {
        case NewsWay::AtOnce:
            return LoadingLayer::showLayer(opener);
        case NewsWay::Page:
            return LoadingLayer::pushScene(opener);
        case NewsWay::Popup:
            return LoadingLayer::pushLayer(opener, false);
        case NewsWay::OnMap:
            return getNewsMap()->insertWaitingData(opener);
        case NewsWay::AfterStage:
            return getNewsMap()->insertPassWaitingData(opener);
    }
}

void openNews(LoadingData* opener, NewsWay onMap, NewsWay elsewhere) {
    const NewsWay way = getNewsMap() ? onMap : elsewhere;
    if (testOpener) {
        testOpener(opener, way);
    } else {
        open(opener, way);
    }
}

// --- News that the server sends twice.

/// The screens that news have opened or will open. The key says what the news are about. No screen outlives a logout,
/// so nothing here does.
std::map<std::string, engine::WeakRef<LoadingData>> screens;

/// Whether the screen for these news is still waiting or open. Then they are a repeat, and open nothing. Once the
/// player has closed the screen, the same news are new.
bool isShown(const std::string& news) {
    // Closed screens go first. Otherwise their keys would still be found, and news that come again
    // after closing would be dropped as repeats.
    std::erase_if(screens, [](const auto& each) { return hasClosed(each.second); });
    return screens.contains(news);
}

// --- Missions.

constexpr int kFormationGained = 140017;

bool waitsForStage(const RZMissionUserData& mission) {
    return mission.getCfgdata()->getPlayType() == 1;
}

NewsWay onMapOf(const RZMissionUserData& mission) {
    return waitsForStage(mission) ? NewsWay::AfterStage : NewsWay::OnMap;
}

/// Opens a mission's story. The story counts as told only when it opens: if the player leaves the page before that, it
/// comes again with the next news of the mission.
void show(const RZ::StoryToTell& news) {
    const engine::Ref<RZMissionUserData> mission = news.mission;
    // The status is part of the key, so a mission's next story isn't taken for a repeat: "story m7
    // 1" and "story m7 2" are different news.
    const std::string story = "story " + mission->guid + " " + std::to_string(mission->status);
    if (isShown(story)) return;
    LoadingData* opener = LoadingGutData::create(news.script);
    screens[story] = opener;
    // Wraps the function that builds the view, since it runs only when the screen opens. The
    // status is copied now, because the mission may have moved on by then, and `toldStatus` must
    // name the story that was told.
    opener->plan.view = [mission, status = mission->status, view = std::move(opener->plan.view)] {
        mission->toldStatus = status;
        return view();
    };
    openNews(opener, onMapOf(*mission), NewsWay::Popup);
}

void show(const RZ::FormationGained& news) {
    openNews(LoadingWaringData::create({.kind = kWarningFormation,
                                        .title = getLanguageText(Tip::Hint),
                                        .message = getLanguageText(kFormationGained),
                                        .data = news.formation,
                                        .okButton = getLanguageText(Tip::Confirm),
                                        .cancelButton = ""}),
             NewsWay::OnMap, NewsWay::Popup);
}

// Goes by the award's actual type: a card is marked as new and shown in a list of one, and
// anything else is passed on as an item.
LoadingData* openerOf(RZBaseUserData* award) {
    if (auto* card = dynamic_cast<RZCardUserData*>(award)) {
        card->isNew = true;
        return LoadingCardData::create(RZ::Records<RZCardUserData>{card});
    }
    return LoadingItemInfoData::create(dynamic_cast<RZItemUserData*>(award), kItemInfoItem);
}

void show(const RZ::AwardsGained& news) {
    // A single award of coins opens no screen. Coins that come along with other awards are shown
    // like the rest.
    if (news.awards.size() == 1 && news.awards[0]->resIDC == Item::Coins) return;
    std::string awards = "awards " + news.mission->guid;
    for (const auto& award : news.awards) awards += " " + std::to_string(award->resIDC);
    if (isShown(awards)) return;
    // Queued before the awards, so that it comes ahead of their popups.
    if (!getNewsMap()) openNews(LoadingStreamerData::create(kStreamerMission), NewsWay::Popup, NewsWay::Popup);
    for (const auto& award : news.awards) {
        LoadingData* opener = openerOf(award.get());
        // Several awards share one key, and each overwrites the entry of the one before. In the
        // end the last award's screen decides how long the news count as a repeat.
        screens[awards] = opener;
        openNews(opener, onMapOf(*news.mission), NewsWay::Popup);
    }
}

/// Removes ended missions. On an adventure map they stay visible for a while, so the map removes them itself.
void show(const RZ::MissionEnded&) {
    if (!getNewsMap()) RZ::missions().clearFinishedMissions();
}

// --- Fights.

void show(const RZ::RivalsOffered& news) {
    std::string offer = "rivals " + std::to_string(news.rivals->PVPType);
    for (const auto& rival : news.rivals->rivalDatas) offer += " " + rival->guid;
    if (isShown(offer)) return;
    // The check for a repeat comes before takeFight(), so a repeated offer never reaches a host.
    // Without a host, the offer is dropped and no key is entered.
    if (const FightHost* host = takeFight(news.rivals->isNext).host) screens[offer] = host->offer(news.rivals);
}

void show(const RZ::RivalRefused& news) {
    if (const FightHost* host = takeFight().host) host->refuse(news.reason);
}

void show(const RZ::BattleAnnounced& news) {
    std::string battle = "battle " + news.battle.enemyName;
    for (const RZ::FightUnit& unit : news.battle.unitDatas) {
        // An enemy "A" with one unit g1 of resource 12 and 300 hit points gives "battle A g1 12
        // 300". A change in any of these makes it another battle.
        battle += " " + unit.guid + " " + std::to_string(unit.resourceID) + " " + std::to_string(unit.hpMax);
    }
    if (isShown(battle)) return;
    const auto [host, isChosen] = takeFight();
    if (!host) return;
    LoadingData* opener = LoadingFightData::create(news.battle);
    screens[battle] = opener;
    host->open(opener, isChosen);
}

void show(const RZ::ReplayToWatch& news) {
    const std::string replay = "replay";
    // The key is the same for all replays, so a second one is ignored while one is waiting or
    // open. takeReplay() isn't called in that case, because the first condition already decides.
    if (isShown(replay) || !takeReplay()) return;
    if (!news.script || news.script->isDamaged()) return RZConfirmSprite::show(kNoAnswerText);
    LoadingData* opener = LoadingFightData::create(news.script);
    screens[replay] = opener;
    openNews(opener, NewsWay::Page, NewsWay::Page);
}

// --- Other news.

void show(const RZ::PaymentEnded& news) {
    if (!news.offer) return RZTipHelper::rise(news.reason, LoadingLayer::getTopScene());
    openNews(LoadingOpenBoxData::create(news.offer), NewsWay::AtOnce, NewsWay::AtOnce);
}

void show(const RZ::UrgentBulletin& news) {
    RZConfirmSprite::show(news.text);
}

void show(const RZ::Refusal& news) {
    if (news.reason.hasText()) RZTipHelper::ShowErrorMessageUnit(news.reason, LoadingLayer::getTopScene());
}

}  // namespace

void showNews(const RZ::News& news) {
    // A kind of news for which no show() fits doesn't compile, so a new kind needs its own
    // overload above.
    std::visit([](const auto& one) { show(one); }, news);
}

void setNewsOpener(std::function<void(LoadingData*, NewsWay)> opener) {
    testOpener = std::move(opener);
}
