/*
 * Plays map scenes against a practice server that answers differently than usual. Each row of the
 * table at the end names a page to open, a script of taps and waits, and, where needed, a change
 * to the server and a last check of the client. The functions before the table are such changes:
 * they replace an answer by its name, alter the player's record on the server or push a message.
 * What a change has to remember from one answer to the next lives in the captures of its lambda,
 * so it lasts as long as the server keeps that lambda.
 */
#include "Data/RZDataCache.h"
#include "UserData/RZRoleUserData.h"
#include "Views/awards/Openers.h"
#include "Views/map/Openers.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Lists.h"
#include "tests/choices/ChoicesTest.h"

#include <memory>
#include <optional>
#include <utility>

namespace {

// Most rows open this page. The stage has the same id as the one that announceSecondFight and the
// rows with LoadingPrepareData use.
LoadingData* firstMap() {
    constexpr int kStage = 22010101;
    return RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(kStage));
}

// The area goes into the player's record on the server and is told to the client in the same step.
// `emplace_back` returns the stored entry, so both sides get the same data. The session is
// dereferenced, so the player must be connected by now.
void openNextArea(practice::Server& server) {
    constexpr int kForge = 21010005;
    server.with("player", [](practice::Player& player) {
        practice::tellArea(*player.session, player.areas.emplace_back(practice::Area{.id = kForge}), true);
    });
}

/// The server refuses to let the player into the towers, an event. So he stays on his map.
void closeTowers(practice::Server& server) {
    // The clock is set first, so the journey is read and the new scene is created under the
    // changed time.
    server.runCommand("clock 1930");
    // The journey is copied here, while the player is still on his map. The answer below needs it
    // after the request to switch has come.
    std::optional<practice::Journey> journey;
    server.with("player", [&](practice::Player& player) { journey = player.journey; });
    // The lambda holds the journey by value because it runs after closeTowers has returned. It
    // puts the map flag and the journey back and replaces the whole answer with a notice. Without
    // the two assignments the server could have him in the towers while the client is told that he
    // may not enter. The row then checks that he still counts as being at war.
    server.choose("SwitchGameZoneData", [journey](practice::Session& to, practice::Messages& answer) {
        to.player().isOnEventMap = false;
        to.player().journey = journey;
        answer = {practice::Fields().block(practice::tip::notYet, practice::reason).frame(message::Notice)};
    });
    LoadingLayer::replaceScene(LoadingActivityShowData::create());
}

/// Announces a second fight as soon as the first one has ended.
void announceSecondFight(practice::Server& server) {
    // `std::exchange` returns the old flag and clears it: true at the end of the first fight,
    // false after that. Without it the end of the second fight would announce a third one, and so
    // on. The lambda is mutable because the flag is part of it.
    server.choose("EndFight", [isFirst = true](practice::Session& to, practice::Messages&) mutable {
        if (std::exchange(isFirst, false)) practice::meet(to, 22010101, 3);
    });
}

/// The server refuses the player's next return to his stage, but has him there still. `tip` is the id of the reason.
auto refuseOneReturn(int tip) {
    // Returns the change instead of making it, so that a row can choose the tip. With `notYet` the
    // script waits for "条件还不满足" and taps "稍后". With 0 it waits for "没有成功", taps "放弃" and expects
    // that the player is no longer at war.
    return [tip](practice::Server& server) {
        server.choose("StartToPVE", [tip, isFirst = true](practice::Session&, practice::Messages& answer) mutable {
            // From the second request on, the answer stays as the server has written it, so a
            // later return succeeds.
            if (!std::exchange(isFirst, false)) return;
            answer = {practice::Fields().flag(false).block(tip, practice::reason).byte(0).frame(message::LoadMapInfo)};
        });
    };
}

/// The server tells the place 0 until the player has walked.
void tellNoPlace(practice::Server& server) {
    server.choose("UploadMapInfo", [](practice::Session&, practice::Messages& answer) {
        // The place is the last four bytes of the first message. They are overwritten by as many
        // zeros, so the length of the message and all the fields before them stay the same. The
        // answer must hold a message of at least four bytes, or the position would be out of
        // range.
        constexpr std::size_t kPlace = 4;
        std::string& places = answer.front();
        places.replace(places.size() - kPlace, kPlace, kPlace, '\0');
    });
}

/// Refuses the chosen rival, and offers the same rivals again at once, for the seconds that are left.
void refuseRival(practice::Session& to, practice::Messages& answer) {
    constexpr int kSecondsLeft = 57;
    const auto write = [&](auto& out, const auto& each) { practice::rival(out, each, to.world.tables); };
    // The offer is read from the player's record, so there must be one when he chooses. Its rivals
    // are written into the second message unchanged.
    const practice::Offer& offer = *to.player().offer;
    answer = {
        practice::Fields().flag(false).block(practice::tip::notYet, practice::reason).frame(message::ChoosePVPTarget),
        practice::Fields()
            .byte(0)
            .blocks8(offer.rivals, write)
            .int32(kSecondsLeft)
            .flag(false)
            .frame(message::ReadyToPVP)};
}

/// Tells a story at the player's next place. He arrives there only when he has read the story.
void tellStoryOnTheWay(practice::Server& server) {
    constexpr int kLeaving = 61010101;
    // Both lambdas below share the messages that are held back, and they outlive this function. So
    // the messages belong to a shared pointer and not to a local variable.
    const auto arrival = std::make_shared<practice::Messages>();
    // The server's own answer moves into `arrival`, and the start of the story takes its place.
    server.choose("ArrivedAtTheLocation", [arrival](practice::Session&, practice::Messages& answer) {
        *arrival = std::exchange(answer, {practice::Fields().int32(kLeaving).frame(message::GutStart)});
    });
    // The end of the story releases the messages and leaves an empty list. If the client reports
    // the end twice, the second answer is empty, and he doesn't arrive again.
    server.choose("GutFinish",
                  [arrival](practice::Session&, practice::Messages& answer) { answer = std::exchange(*arrival, {}); });
}

// The parts that a row leaves out keep their defaults. A row without `isRight` has no check of its
// own besides its script. The texts in the scripts must match what the client shows, so a changed
// label or picture name has to be changed here too.
const AnswerChoice kChoices[] = {
    {.name = "AWayHomeThatOpensLater",
     .page =
         [] {
             // The type is set before the page is created, so the page already finds it when it
             // opens.
             RZ::player().mainSceneType = 2;
             return LoadingAreaData::create();
         },
     .choose =
         [](practice::Server& server) {
             constexpr int kMainScene = 21;
             // The client starts with 2 as its scene type, while this message carries 0. The home
             // button must lead to "远征" all the same.
             server.push("player", message::UpdateNumbericValue, practice::Fields().int16(kMainScene).int32(0));
         },
     .script = "wait 0.5\ntap \"btn_home.png\"\nuntil \"远征\""},
    {.name = "APlayerWhoBeginsOnTheAreas",
     .page =
         [] {
             RZ::player().mainSceneType = 2;
             return LoadingPrepareData::create(RZZoneUserData::sharedInstance()->getMapByResID(22010101));
         },
     .script = "until \"备战\"\nwait 0.5\ntap \"btn_home.png\"\nuntil \"石像广场\""},
    {.name = "AnUrgentBulletinOverAStory",
     .page = firstMap,
     .choose =
         [](practice::Server& server) {
             constexpr int kLeaving = 61010101;
             // The story starts by a push here, without an arrival. The bulletin comes while its
             // first text is shown. The tap on "确定" must close the bulletin and must not bring up
             // the story's line "人们管这个叫长暮", so the check looks for both texts.
             server.push("player", message::GutStart, practice::Fields().int32(kLeaving));
         },
     .script = "until \"太阳停在地平线上\"\nwait 1\nserver push player bulletin 2 城门关了\nuntil \"城门关了\"\n"
               "wait 0.5\ntap \"确定\"\nwait 1",
     .isRight = [] { return !PlayerTest::shows("城门关了") && !PlayerTest::shows("人们管这个叫长暮"); }},
    {.name = "RivalsWhoStopHimAgainAfterARefusedChoice",
     .page = firstMap,
     .choose = [](practice::Server& server) { server.choose("ChoosePVPTarget", refuseRival); },
     .script = "server rivals player\nuntil \"对战 1/3\"\nwait 1\ntap \"挑战\"\nwait 1.5\nuntil \"对战 1/3\""},
    {.name = "AStoryThatIsReadSlowlyOnTheWay",
     .page = firstMap,
     .choose = tellStoryOnTheWay,
     .script = "until \"太阳停在地平线上\" \"mbtn_go.png\"\nwait 25",
     .isRight = LoadingLayer::isAnythingToRead},
    {.name = "AStageThatLeadsNowhere",
     .page = firstMap,
     .choose =
         [](practice::Server& server) {
             // Two ways onward are closed: the message about the next zone is taken out of the
             // answer, and the list of what still waits on the journey is emptied. The journey is
             // dereferenced, so the player must be on one.
             server.choose("ArrivedAtTheLocation", practice::without({message::NextZone}));
             server.with("player", [](practice::Player& player) { player.journey->waiting.clear(); });
         },
     .script = "until \"远征\" \"mbtn_go.png\" \"mbtn_battle.png\" \"btn_bg.png\""},
    {.name = "AnAreaThatOpensLate",
     .page = LoadingAreaData::create,
     .choose = openNextArea,
     // This area comes after the new one, and appears only once the new one is unlocked.
     .script = "until \"末代灯塔\""},
    {.name = "TowersThatAreClosedByANotice",
     .page = firstMap,
     .choose = closeTowers,
     .script = "until \"十二灯塔\"\nwait 1\ntap \"进入\"\nuntil \"是\"\nwait 1\ntap \"是\"\nuntil \"条件还不满足\"",
     .isRight = [] { return RZ::player().getIsAtWar(); }},
    {.name = "AFightRightBehindAnother",
     .page = firstMap,
     .choose = announceSecondFight,
     .script = "wait 2\nuntil \"离开\" \"mbtn_go.png\"\nwait 1\ntap \"离开\"\nwait 3\nuntil \"离开\""},
    {.name = "AReturnToTheStageThatIsRefusedOnce",
     .page = firstMap,
     .choose = refuseOneReturn(practice::tip::notYet),
     .script = "wait 2\ntap \"btn_home.png\"\nuntil \"继续冒险\"\nwait 1\ntap \"继续冒险\"\nuntil \"条件还不满足\"\n"
               "wait 1\ntap \"稍后\"\nwait 1\ntap \"btn_home.png\"\nuntil \"继续冒险\"\nwait 1\ntap \"继续冒险\"\n"
               "until \"离开\" \"mbtn_go.png\""},
    {.name = "AStageThatCantBeReturnedTo",
     .page = firstMap,
     .choose = refuseOneReturn(0),
     .script = "wait 2\ntap \"btn_home.png\"\nuntil \"继续冒险\"\nwait 1\ntap \"继续冒险\"\nuntil \"没有成功\"\n"
               "wait 1\ntap \"放弃\"\nwait 1\ntap \"btn_home.png\"\nuntil \"出发\"",
     .isRight = [] { return !RZ::player().getIsAtWar(); }},
    {.name = "AnArrivalThatIsRefusedByANotice",
     .page = firstMap,
     .choose =
         [](practice::Server& server) {
             // This refusal holds until the script sets the answer back to `usual`. After that the
             // script taps nothing, so the client has to get on by itself within the wait of 22
             // seconds.
             server.choose(
                 "ArrivedAtTheLocation",
                 practice::instead(message::Notice, practice::Fields().block(practice::tip::notYet, practice::reason)));
         },
     .script = "wait 2\nuntil \"条件还不满足\" \"mbtn_go.png\"\nserver choose ArrivedAtTheLocation usual\nwait 22\n"
               "until \"离开\" \"mbtn_go.png\""},
    {.name = "AWalkThatIsRefusedByABulletin",
     .page = firstMap,
     .choose =
         [](practice::Server& server) {
             // The script makes GoForward usual again before it taps "确定". So a walk that the
             // client asks for after the bulletin has closed gets a normal answer.
             const auto reason = practice::Fields().int16(2).flag(false).text("前面的桥断了").int16(0);
             server.choose("GoForward", practice::instead(message::Bulletin, reason));
         },
     .script = "wait 2\nuntil \"前面的桥断了\" \"mbtn_go.png\"\nserver choose GoForward usual\nwait 0.5\ntap \"确定\"\n"
               "wait 22\nuntil \"离开\" \"mbtn_go.png\""},
    {.name = "ANewStageWhosePlaceIsToldAs0",
     .page = [] { return LoadingPrepareData::create(RZZoneUserData::sharedInstance()->getMapByResID(22010101)); },
     .choose = tellNoPlace,
     .script = "wait 1\ntap \"出战\"\nuntil \"任务目标\"\nwait 2\ntap \"btn_home.png\"\nuntil \"继续冒险\"\nwait 1\n"
               "tap \"继续冒险\"\nuntil \"离开\" \"mbtn_go.png\""},
};

// The prefix tells these tests from those of other tables for the same suite. GoogleTest wants the
// names from `nameOfChoice` to be unique and made of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Map, OtherServers, testing::ValuesIn(kChoices), nameOfChoice);

}  // namespace
