/*
 * Replays a recorded login and checks what it and later messages do to the player. The player's
 * whole state is written as text, so that one comparison covers the cards, teams, bag, zones,
 * missions and mail together. After the login a test sends single messages and compares only the
 * lines that changed, which also reveals side effects elsewhere. Screens that the news would open
 * are noted in a shared string instead. All this state is global, so the fixture sets it up before
 * each test and resets it afterwards.
 */
#include "UserData/PlayerState.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZSkillUserData.h"
#include "UserData/RZUserData.h"
#include "UserData/RZZoneUserData.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/NewsMap.h"
#include "Views/news/NewsScreens.h"
#include "Views/start/StartOver.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "engine/scene/Director.h"
#include "sample/server/answers/Records.h"
#include "tests/support/Receive.h"
#include "tests/support/RecordedLogin.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

namespace {

using practice::Fields;

// --- Writes the player's data as text

void print(std::ostream& out, const RZCardUserData& card) {
    out << "  " << card.guid << ' ' << card.getName() << (card.isMainCard ? " (hero)" : "") << " level " << card.level
        << " exp " << card.exp << '/' << card.expMax << " hp " << card.currentHP << '/' << card.HP << " values "
        << card.attack << ' ' << card.defense << ' ' << card.intelligence << ' ' << card.agile << " power "
        << card.combatPower;
    // A card may have no skill, and then this part is left out.
    if (card.skill) out << ", " << card.skill->getName() << ' ' << card.skill->level;
    for (const auto& gem : card.gemUnits) out << ", " << gem->name << '*' << gem->count;
    out << '\n';
}

void print(std::ostream& out, const RZQueueUserData& team) {
    // The default team is recognised by its address, so this needs the stored record and not a
    // copy of it.
    out << "team " << team.index << (&team == RZ::teams().getDefaultQueue() ? " (default)" : "")
        << (RZ::teams().isAway(team.index) ? " (away)" : "") << " in formation " << team.formationID << ':';
    for (const RZQueueTypeEnum type : {RZQueueTypeEnum::MainCard, RZQueueTypeEnum::Replacer}) {
        // Each row has five places, and an empty one is written as "-". A team with one card in
        // its second place gives "- 塞缪尔 - - - | - - - - -", so a card that moves to another place
        // changes the text.
        for (int i = 0; i < 5; ++i) {
            const RZCardUserData* card = team.getCardByIndex(type, i);
            out << ' ' << (card ? card->getName() : "-");
        }
        if (type == RZQueueTypeEnum::MainCard) out << " |";
    }
    out << '\n';
}

// Writes only the zones inside the given one, so the root itself never appears. Each level of the
// recursion is indented by two more spaces. A "-" after a stage means that it is locked.
void print(std::ostream& out, const RZZoneUserData& zone, const std::string& indent) {
    for (const auto& inner : zone.zoneUserDatas) {
        out << indent << inner->getName() << (inner->isUnLock ? "" : " (locked)") << (inner->isPass ? " (cleared)" : "")
            << ':';
        for (const auto& map : inner->mapUserDatas) {
            out << ' ' << map->resIDC << (map->isUnLock ? "" : "-");
        }
        out << '\n';
        print(out, *inner, indent + "  ");
    }
}

std::string describePlayer() {
    std::ostringstream out;
    // The role can be missing, for example when a login is cut off early. The role's line and the
    // cards are then left out, and the rest is still written.
    if (const RZRoleUserData* role = RZ::RZUserData::sharedInstance()->getRoleData()) {
        out << role->name << " level " << role->level << " exp " << role->exp << '/' << role->expMax << " vip "
            << role->VIP << " coins " << role->coin << '+' << role->unionDoller << '\n';
        for (const auto& card : role->cardUserDatas) print(out, *card);
    }
    for (int i = 1; i <= 3; ++i) {
        // Teams that the player doesn't have are skipped, so a new team appears as an added line.
        if (const RZQueueUserData* team = RZ::teams().getQueue(i)) print(out, *team);
    }
    out << "formations:";
    for (const auto& formation : RZ::teams().getFormationDatas()) {
        out << ' ' << formation->getName()
            << (formation.get() == RZ::teams().getDefaultformation() ? " (default)" : "");
    }
    out << "\nbag:\n";
    // The count comes from the bag and not from the item, because some counts follow the role's
    // properties. When the role's cash becomes 5, the line for 金币 must show 5 too.
    for (const auto& item : RZ::bag().getItemDatas())
        out << "  " << item->name << '*' << RZ::Bag::countOf(*item) << '\n';
    out << "warehouse:";
    for (const auto& ware : RZ::warehouse().warehouseItems) out << ' ' << ware->name << '*' << ware->count;
    out << "\nzones:\n";
    print(out, *RZZoneUserData::sharedInstance(), "  ");
    out << "missions:\n";
    for (const auto& mission : RZ::missions().missionDatas) {
        // The main mission is found by comparing pointers, so it is marked only if the list holds
        // the very same record. If it has left the list, no line is marked.
        out << "  " << mission->getCfgdata()->getQuestTitle() << " status " << mission->status
            << (mission->isNew ? " (new)" : "") << (mission.get() == RZ::missions().mainMission.get() ? " (main)" : "")
            << " gives " << mission->awardExp << ' ' << mission->awardCoin << '\n';
    }
    out << "mail:";
    for (const auto& letter : RZ::mail().noticeItems)
        out << ' ' << letter->content << (letter->isRead ? "" : " (unread)");
    out << "\nnew: " << RZ::missions().getNewMissionCount() << " missions, " << RZ::mail().getNewNoticeCount()
        << " letters, " << RZ::warehouse().getNewItemCount() << " wares\n";
    out << "announced: " << RZ::announcements().announceTitle << "\nturns cards: " << RZ::awards().canTurnCardNumber
        << " of " << RZ::awards().continueLoginAwardItems.size() << '\n';
    return out.str();
}

/// The openers of all screens that were opened because of the server's news, one on each line.
std::string opened;

// The way is used as an index, so the names must stay in the order of the values of NewsWay, and a
// new value needs a name here.
std::string textOf(LoadingData& opener, NewsWay way) {
    static constexpr const char* ways[] = {"at once", "as a page", "in turn", "on the map", "after the stage"};
    return opener.plan.name + ' ' + ways[static_cast<int>(way)] + '\n';
}

/// Replaces the adventure map, and notes which screens the game asks it to open.
class TestMap : public engine::Layer, public NewsMap {
public:
    void insertWaitingData(LoadingData* opener) override { opened += textOf(*opener, NewsWay::OnMap); }
    void insertPassWaitingData(LoadingData* opener) override { opened += textOf(*opener, NewsWay::AfterStage); }
};

/// The lines that are only in `before`, then the lines that are only in `after`.
std::string changes(const std::string& before, const std::string& after) {
    // Only asks whether a line occurs at all. A line that merely moves, or that occurs twice
    // instead of once, isn't reported.
    const auto missing = [](const std::string& from, const std::string& in, char sign) {
        std::string lines, line;
        for (std::istringstream all(from); std::getline(all, line);) {
            // The line breaks on both sides make sure that whole lines are compared. Without them
            // "warehouse:" would be found inside "warehouse: 金币*50", and its removal would go
            // unnoticed. The last line is found only because the text ends with a line break.
            if (("\n" + in).find("\n" + line + "\n") == std::string::npos) lines += sign + line + '\n';
        }
        return lines;
    };
    return missing(before, after, '-') + missing(after, before, '+');
}

class RecordedLogin : public testing::Test {
protected:
    RecordedLogin() {
        engine::setLogSink([](std::string_view) {});
        engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
        // Tables that an earlier test left in the cache would otherwise be used in place of those
        // in the sample world.
        RZDataCache::purgeSharedRZDataCache();
        opened.clear();
        // The game's own listener stays in use, so the tests cover its choice of screens and their
        // order. Only the last step, the opening, is replaced by a note.
        RZ::setNewsListener(showNews);
        setNewsOpener([](LoadingData* opener, NewsWay way) { opened += textOf(*opener, way); });
    }
    // Takes back each global setting of the constructor, so that tests of other fixtures don't run
    // with the sample world or with these callbacks.
    ~RecordedLogin() override {
        forgetGame();
        setNewsOpener({});
        RZ::setNewsListener({});
        engine::Files::shared().setSearchPaths({});
        engine::setLogSink({});
    }

    /// Receives a message. Returns the lines of the player's text that have changed.
    static std::string push(std::int32_t code, const Fields& fields) {
        // The text must be taken before the message arrives, because receiving it changes the
        // player in place.
        const std::string before = describePlayer();
        receive(fields.frame(code));
        return changes(before, describePlayer());
    }

    // Members are initialised before the constructor's body runs, so the login is recorded before
    // the search path is set. That is why the folder is passed here.
    const std::vector<std::string> frames = recordLogin(SAMPLE_WORLD);
};

}  // namespace

TEST_F(RecordedLogin, LoadsTheExpectedPlayer) {
    for (const std::string& frame : frames) receive(frame);
    // The path is relative, so the tests have to run in the folder that contains "tests". If the
    // file can't be opened, the expected text is empty and the comparison fails.
    std::ifstream file("tests/userdata/RecordedLogin.txt");
    EXPECT_EQ(describePlayer(), std::string(std::istreambuf_iterator(file), {}))
        << "the player isn't the one in RecordedLogin.txt. If the practice server has changed him, change the file.";
    // A login may bring missions and letters, but must not open a screen for any of them.
    EXPECT_EQ(opened, "");
}

TEST_F(RecordedLogin, UpdatesChangeOnlyTheValuesThatTheyContain) {
    using namespace practice;
    constexpr int kAdded = 1, kRemoved = 2, kChanged = 3;
    // Packs an area into bytes, which the cases send as a single field of the message. With
    // openStage 1 only stage 22010501 is open, and with 2 also 22010502. Opening the area also
    // brings the next one into the list as locked.
    const auto area = [](int id, int openStage) {
        return Fields().text("").int32(id).flag(false).byte(2).int32(21000002).byte(openStage).int32(0).bytes();
    };
    // The login already contains a stack with this guid, so the message changes its count from 3
    // to 9 and adds no second stack. Removing it leaves the line with a count of 0.
    const Stack soup{"new", 30013101, 9};
    // Two wares raise the count of new ones from 3 to 5. Once the list itself is loaded, the count
    // is taken from it and becomes 2. The same wares sent again change nothing, and removing "w1"
    // leaves 1.
    const std::vector wares{Stored{"w1", {Kind::Card, 12010002, 1}}, Stored{"w2", {Kind::Item, item::coin, 50}}};
    // Works like the wares: the letter first raises the count from 3 to 4, then the loaded list
    // sets it to 1, and a repetition has no effect.
    const std::vector letters{Letter{.guid = "m1", .text = "你好", .ware = {Kind::Item, item::coin, 5}}};
    // The login contains this card at level 1. The values that aren't given here are sent as 0 and
    // replace the old ones, so its four values and its power drop to 0, while its skill stays.
    const practice::Card wolf{
        .guid = "card-40", .id = 12030001, .level = 2, .exp = 1, .expMax = 55, .hp = 7, .hpMax = 9};
    // The position in the list is the place in the team. The empty text keeps the first place
    // free, so the card stands in the second.
    const Team patrol{.guid = "team-12", .number = 3, .formation = 14010003, .cards = {"", "card-30"}};
    // The cases run one after another on the same player, and each one starts from what the
    // earlier ones left. The card's experience, for instance, is compared with coins that the
    // first case has set to 5. A case that is moved, removed or inserted can change what later
    // ones expect.
    const struct {
        std::int32_t code;
        Fields fields;
        // An empty text means that the message must not change the player, as with an unknown guid
        // or a ware that he already has.
        const char* changes;
    } cases[] = {
        {message::UpdateRoleProp, Fields().blocks16(Properties{{"cash", 5}, {"quantity", 7}, {"name", 1}}, property),
         "-守灯的乌尔里 level 24 exp 156/470 vip 3 coins 86400+1680\n"
         "-  苦参丸*42\n"
         "-  金币*86400\n"
         "+守灯的乌尔里 level 24 exp 156/470 vip 3 coins 5+1680\n"
         "+  苦参丸*7\n"
         "+  金币*5\n"},
        {message::UpdateContainerItem, Fields().byte(kChanged).block(soup, stack),
         "-  热汤*3\n"
         "+  热汤*9\n"},
        {message::UpdateContainerItem, Fields().byte(kRemoved).text("new"),
         "-  热汤*9\n"
         "+  热汤*0\n"},
        {message::UpdateContainerItem, Fields().byte(kRemoved).text("nothing"), ""},
        // The things in the warehouse and in the mail are only counted until the player opens these pages.
        {message::UpdateWarehouseItem, Fields().byte(kAdded).blocks16(wares, stored),
         "-new: 3 missions, 3 letters, 3 wares\n"
         "+new: 3 missions, 3 letters, 5 wares\n"},
        {message::LoadGameWarehouseData, Fields().blocks16(wares, stored),
         "-warehouse:\n"
         "-new: 3 missions, 3 letters, 5 wares\n"
         "+warehouse: 伊瑟琳*1 金币*50\n"
         "+new: 3 missions, 3 letters, 2 wares\n"},
        {message::UpdateWarehouseItem, Fields().byte(kAdded).blocks16(wares, stored), ""},
        {message::UpdateWarehouseItem, Fields().byte(kRemoved).texts16({"w1", "nothing"}),
         "-warehouse: 伊瑟琳*1 金币*50\n"
         "-new: 3 missions, 3 letters, 2 wares\n"
         "+warehouse: 金币*50\n"
         "+new: 3 missions, 3 letters, 1 wares\n"},
        {message::UpdateNoticeItem, Fields().byte(kAdded).blocks16(letters, letter),
         "-new: 3 missions, 3 letters, 1 wares\n"
         "+new: 3 missions, 4 letters, 1 wares\n"},
        {message::LoadGameNoticeData, Fields().blocks16(letters, letter),
         "-mail:\n"
         "-new: 3 missions, 4 letters, 1 wares\n"
         "+mail: 你好 (unread)\n"
         "+new: 3 missions, 1 letters, 1 wares\n"},
        {message::UpdateNoticeItem, Fields().byte(kAdded).blocks16(letters, letter), ""},
        {message::UpdateCards, Fields().byte(kRemoved).texts8({"card-16"}),
         "-  card-16 叶歌 level 3 exp 0/84 hp 998/998 values 117 89 99 151 power 752, 林语 1\n"},
        {message::AddCardExp, Fields().text("card-1").int32(200),
         "-守灯的乌尔里 level 24 exp 156/470 vip 3 coins 5+1680\n"
         "-  card-1 乌尔里 (hero) level 24 exp 156/470 hp 5670/5670 values 562 575 279 357 power 3359, 举灯 1, "
         "血红石*3, 虎牙石*1\n"
         "+守灯的乌尔里 level 24 exp 200/470 vip 3 coins 5+1680\n"
         "+  card-1 乌尔里 (hero) level 24 exp 200/470 hp 5670/5670 values 562 575 279 357 power 3359, 举灯 1, "
         "血红石*3, 虎牙石*1\n"},
        {message::AddCardExp, Fields().text("nothing").int32(200), ""},
        {message::CardUpgrade, Fields().block(wolf, card).byte(0),
         "-  card-40 灰背狼 level 1 exp 0/50 hp 480/480 values 70 36 18 84 power 350, 群猎 1\n"
         "+  card-40 灰背狼 level 2 exp 1/55 hp 7/9 values 0 0 0 0 power 0, 群猎 1\n"},
        {message::UpdateQueueData, Fields().flag(true).block(patrol, team),
         "-team 3 in formation 14010001: - - - - - | - - - - -\n"
         "+team 3 in formation 14010003: - 塞缪尔 - - - | - - - - -\n"},
        {message::UpdateZoneData, Fields().byte(kAdded).text(area(21010005, 1)),
         "-    熄火炉城 (locked):\n"
         "+    熄火炉城: 22010501 22010502- 22010503-\n"
         "+    末代灯塔 (locked):\n"},
        {message::UpdateZoneData, Fields().byte(kChanged).text(area(21010005, 2)),
         "-    熄火炉城: 22010501 22010502- 22010503-\n"
         "+    熄火炉城: 22010501 22010502 22010503-\n"},
        {message::Announce, Fields().text("告示").text("x"),
         "-announced: 城头告示\n"
         "+announced: 告示\n"},
        {message::UpdateVipLevel, Fields().int32(4).int32(0),
         "-守灯的乌尔里 level 24 exp 200/470 vip 3 coins 5+1680\n"
         "+守灯的乌尔里 level 24 exp 200/470 vip 4 coins 5+1680\n"},
        {message::Bulletin, Fields().int16(2).flag(false).text("x").int16(0), ""},
    };
    for (const std::string& frame : frames) receive(frame);
    for (const auto& expected : cases) EXPECT_EQ(push(expected.code, expected.fields), expected.changes);
}

TEST_F(RecordedLogin, MissionUpdatesOpenTheirScreens) {
    using namespace practice;
    // Sends news of one mission. The guid is made from the id, so a second call with the same id
    // speaks of the same mission and not of a new one.
    const auto progress = [](int id, MissionStatus status, const Awards& awards = {}, int formation = 0) {
        const Mission news{.guid = "news-" + std::to_string(id), .id = id, .status = status};
        Fields fields = Fields().block(news, mission).blocks8(awards, award).flag(formation > 0);
        // The formation's number is in the message only if the flag before it is set.
        if (formation > 0) fields.int32(formation);
        return push(message::UpdateMissionData, fields);
    };
    constexpr int kCompanion = 60010002, kLighthouse = 60010012, kOnTheSide = 60020003, kTeaching = 60060013,
                  kGems = 60060014;
    const Awards coins{{{Kind::Item, item::coin, 5}}};
    // One card and one item, because each kind of award has a screen of its own.
    const Awards wolfAndSoup{{{Kind::Card, 12030001}}, {{Kind::Item, 30013101, 2}}};
    for (const std::string& frame : frames) receive(frame);

    // The message has already been received when this runs, because it is sent while the first
    // argument is computed. Emptying `opened` here makes each call see only the screens of its own
    // message.
    const auto expect = [&](const std::string& changes, const char* expected, const char* screens) {
        EXPECT_EQ(changes, expected);
        EXPECT_EQ(std::exchange(opened, ""), screens);
    };
    // The new mission takes over as the main one, so the line of the old one changes too.
    expect(progress(kLighthouse, MissionStatus::Accepted),
           "-  炉心 status 1 (main) gives 600 5000\n"
           "-new: 3 missions, 3 letters, 3 wares\n"
           "+  炉心 status 1 gives 600 5000\n"
           "+  灭灯者 status 1 (new) (main) gives 1000 10000\n"
           "+new: 4 missions, 3 letters, 3 wares\n",
           "LoadingGutData in turn\n");
    expect(progress(kLighthouse, MissionStatus::Accepted), "", "");
    // The opener of the story is released in the next frame, before the player has seen the story.
    engine::Director::shared().mainLoop(0);
    // The mission is already in the list, so the text stays the same. Only the story is opened
    // again, because no opener for it is waiting any more.
    expect(progress(kLighthouse, MissionStatus::Accepted), "", "LoadingGutData in turn\n");
    expect(progress(kOnTheSide, MissionStatus::Finished, wolfAndSoup), "", "");
    // The finished mission leaves the list, and no other one becomes the main mission in its
    // place. The order of the screens is part of the check: the story comes first and the rewards
    // last.
    expect(progress(kLighthouse, MissionStatus::Finished, wolfAndSoup, 14010002),
           "-formations: 品字阵 雁行阵 (default) 铁壁阵\n"
           "-  灭灯者 status 1 (new) (main) gives 1000 10000\n"
           "-new: 4 missions, 3 letters, 3 wares\n"
           "+formations: 雁行阵 (default)\n"
           "+new: 3 missions, 3 letters, 3 wares\n",
           "LoadingGutData in turn\n"
           "LoadingWaringData in turn\n"
           "LoadingStreamerData in turn\n"
           "LoadingCardData in turn\n"
           "LoadingItemInfoData in turn\n");
    // A repeated message must not show the rewards a second time.
    expect(progress(kLighthouse, MissionStatus::Finished, wolfAndSoup), "", "");
    expect(progress(kGems, MissionStatus::Finished, wolfAndSoup), "",
           "LoadingStreamerData in turn\n"
           "LoadingCardData in turn\n"
           "LoadingItemInfoData in turn\n");
    // Awards that come with an accepted mission don't open a screen.
    expect(progress(kTeaching, MissionStatus::Accepted, coins),
           "-new: 3 missions, 3 letters, 3 wares\n"
           "+  授艺 status 1 (new) gives 50 300\n"
           "+new: 4 missions, 3 letters, 3 wares\n",
           "");

    // While a map is open, the map itself opens the screens for news.
    setNewsOpener({});
    LoadingLayer::replaceScene(LoadingData::create({.name = "map", .view = engine::createObject<TestMap>}));
    // The map isn't there at once, so frames are run until it has registered itself. The limit of
    // 100 ends the test with a failure instead of an endless loop.
    for (int i = 0; i < 100 && !getNewsMap(); ++i) engine::Director::shared().mainLoop(1);
    ASSERT_NE(getNewsMap(), nullptr);
    // While a map is open, a finished mission stays in the list with status 2. It no longer counts
    // as new, so the number falls from 4 to 3.
    expect(progress(kTeaching, MissionStatus::Finished, wolfAndSoup),
           "-  授艺 status 1 (new) gives 50 300\n"
           "-new: 4 missions, 3 letters, 3 wares\n"
           "+  授艺 status 2 (new) gives 50 300\n"
           "+new: 3 missions, 3 letters, 3 wares\n",
           "LoadingCardData after the stage\n"
           "LoadingItemInfoData after the stage\n");
    // This mission wasn't in the list, and is added as a finished one. Its screens open on the
    // map, those of the mission before only after the stage.
    expect(progress(kCompanion, MissionStatus::Finished, wolfAndSoup),
           "+  第一个同伴 status 2 (new) (main) gives 80 500\n",
           "LoadingGutData on the map\n"
           "LoadingCardData on the map\n"
           "LoadingItemInfoData on the map\n");
    const std::string before = describePlayer();
    // Removes the two missions that were kept because of the map. It must not open their screens
    // again.
    RZ::missions().clearFinishedMissions();
    expect(changes(before, describePlayer()),
           "-  授艺 status 2 (new) gives 50 300\n"
           "-  第一个同伴 status 2 (new) (main) gives 80 500\n",
           "");
}

/// The server's list also contains finished missions. They must not become the main mission.
TEST_F(RecordedLogin, TheMainMissionStaysWhenTheMissionListArrivesAgain) {
    using namespace practice;
    const std::vector missions{Mission{.guid = "old", .id = 60010010, .status = MissionStatus::Finished},
                               Mission{.guid = "now", .id = 60010011}};
    // The second round meets a main mission that already exists. The list must still hold one
    // mission, so the finished one is dropped and the other isn't added twice.
    for (int times = 0; times < 2; ++times) {
        receive(Fields().blocks8(missions, mission).byte(0).frame(message::LoadMissionData));
        EXPECT_EQ(RZ::missions().mainMission->resIDC, 60010011);
        EXPECT_EQ(RZ::missions().missionDatas.size(), 1u);
    }
}

/// Cuts the login after each byte when the fuzz tests run long, otherwise after each 61st.
TEST_F(RecordedLogin, FuzzACutOffLoginLeavesAUsablePlayer) {
    using namespace practice;
    const std::size_t step = std::getenv("FUZZ_SECONDS") ? 1 : 61;
    const std::string news = Fields()
                                 .block(Mission{.guid = "m", .id = 60010012}, mission)
                                 .byte(0)
                                 .flag(false)
                                 .frame(message::UpdateMissionData);
    // The length counts the bytes of all frames together. With frames of 10 and 20 bytes, a length
    // of 15 gives the whole first frame and 5 bytes of the second, and later frames arrive empty.
    const auto logIn = [&](std::size_t length) {
        // Without this, data of the previous login would fill the gaps of the cut one.
        RZ::RZUserData::clearSharedInstance();
        for (const std::string& frame : frames) {
            receive(std::string_view(frame).substr(0, length));
            // The length is unsigned, so subtracting more than is left would wrap around to a huge
            // number.
            length -= std::min(length, frame.size());
        }
        return describePlayer();
    };
    std::size_t whole = 0;
    for (const std::string& frame : frames) whole += frame.size();
    const std::string complete = logIn(whole);
    for (std::size_t length = 0; length < whole; length += step) {
        // The text isn't compared, but writing it visits all parts of the half-loaded player.
        logIn(length);
        receive(news);
        // However little of the login has arrived, a new mission must still become the main one.
        EXPECT_EQ(RZ::missions().mainMission->resIDC, 60010012) << length;
    }
    // A complete login after all the broken ones must give the same player, which shows that they
    // left nothing behind.
    EXPECT_EQ(logIn(whole), complete);
}
