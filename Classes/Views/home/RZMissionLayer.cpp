/*
 * Builds a scrolling page of missions and the loading data that opens it. The missions come from
 * the opener or else from the player's data, and are filtered, sorted and freed of duplicates
 * before rows are made from them. A row works out the awards for the player's level, then places
 * its parts from left to right, measuring each from the one before. Building the page also sends a
 * message to the server, whichever list is shown.
 */
#include "Component/ItemCells.h"
#include "Component/RowList.h"
#include "Data/Tips.h"
#include "Protocol/ReadMissionDataRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZWareUserData.h"
#include "Utils/Text.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/home/Openers.h"

#include <algorithm>
#include <optional>

namespace {

constexpr int kSceneTag = 612;
constexpr int kTitle = 500023, kNothing = 501750;

/// The first award of a text such as "KIND,ID,COUNT;KIND,ID", where the count defaults to 1. Null if there is none.
engine::Ref<RZWareUserData> firstAward(const std::string& text) {
    for (const std::string& award : splitToVector(text, ';')) {
        const std::vector<int> numbers = splitToNumbers(award, ',');
        // An entry with fewer than two numbers is skipped and the search goes on: "7;2,30" gives
        // kind 2, id 30 and count 1.
        if (numbers.size() < 2) continue;
        return RZWareUserData::createWithCount(numbers[0], numbers[1], numbers.size() > 2 ? numbers[2] : 1);
    }
    return nullptr;
}

/// The player's missions without the ended ones, which `missionDatas` holds for the adventure map.
RZ::Records<RZMissionUserData> currentMissions() {
    // A copy, so that erasing from it leaves the shared list whole for the map.
    auto missions = RZ::missions().missionDatas;
    std::erase_if(missions, [](const auto& mission) { return mission->hasEnded(); });
    return missions;
}

/// The missions that the tables contain, sorted by id and each only once.
RZ::Records<RZMissionUserData> sortedMissions(RZ::Records<RZMissionUserData> missions) {
    std::erase_if(missions, [](const auto& mission) { return !mission->getCfgdata()->isBound(); });
    // Sorting must come before unique(), which drops equal neighbours only. It is stable, so the
    // earliest of several equal missions stays: ids 7, 3, 7 become 3, 7, 7 and then 3 and the
    // first 7.
    std::ranges::stable_sort(missions, {}, [](const auto& mission) { return mission->resIDC; });
    const auto [from, to] = std::ranges::unique(missions, {}, [](const auto& mission) { return mission->resIDC; });
    missions.erase(from, to);
    return missions;
}

/// A list of missions: the player's current ones, unless the opener has others.
class RZMissionLayer : public RZBaseScene {
public:
    explicit RZMissionLayer(std::optional<RZ::Records<RZMissionUserData>> missions = {})
        : missions_(std::move(missions)) {}
    bool init() override { return initNoneBottom(getLanguageText(kTitle)); }
    void build() override;

private:
    static void fillRow(const Layout& row, RZMissionUserData& mission);
    static const engine::Node* addAmount(const Layout& row, const char* icon, int amount, float x);

    // Without a value, build() takes the player's missions. A list with no missions is still a
    // value, so the page then says that there is nothing.
    const std::optional<RZ::Records<RZMissionUserData>> missions_;
};

void RZMissionLayer::build() {
    const Layout page(background_.get());
    const auto missions = sortedMissions(missions_ ? *missions_ : currentMissions());
    if (missions.empty()) page.text(getLanguageText(kNothing), {0.5f, 0.5f}, {.box = {0.9f, 0}});
    const engine::Size room = background_->getContentSize();
    constexpr float kRowsInView = 4;
    // The function keeps its own copy of the missions, so it can still fill rows after build() has
    // returned.
    auto* list = RowList::create({room.width * 0.94f, room.height * 0.9f}, room.height * 0.9f / kRowsInView,
                                 [missions](const Layout& row, int index) { fillRow(row, *missions[index]); });
    list->show(missions.size());
    page.add(list, {0.03f, 0}, {});

    RZ::sendMsg(RZ::ReadMissionDataRequest{});
    RZ::missions().readMissions();
}

void RZMissionLayer::fillRow(const Layout& row, RZMissionUserData& mission) {
    // Must come before the amounts are read below, since they depend on the player's present
    // level.
    mission.calcMissionAward(RZ::player().level);
    const RZMissionInfoData* info = mission.getCfgdata();
    row.plate("cellbg.png", {1, 0.95f}, {0.5f, 0.5f});
    row.plate("cell_log_bg.png", {1, 0.95f}, {0.5f, 0.5f});
    row.text(info->getChapterNum() + "    " + info->getQuestChapter(), {0.5f, 0.9f},
             {.font = kTitleFont, .width = 0.7f, .anchor = {0.5f, 1}});

    const float gap = row.sizeOf("ico_exp.png").width / 2;
    // With a gap of 0.02, the experience plate covers 0.07 to 0.30 of the row and the coins 0.32
    // to 0.55. An item would start at 0.57, and the text would then end at 0.55 instead of 0.9.
    const auto* experience = addAmount(row, "ico_exp.png", mission.awardExp, 0.07f);
    const auto* coins = addAmount(row, "ico_g.png", mission.awardCoin, row.on(experience, {1, 0}).x + gap);
    float textEnd = 0.9f;
    if (const auto award = firstAward(info->getItemIcon())) {
        const float x = row.on(coins, {1, 0}).x + gap;
        const auto* cell = row.add(createItemCellByType(*award, {.scale = 0.5f}), {x, 0.6f}, {0, 1});
        row.text("+" + intToString(award->count), row.under(cell), {.size = 25, .anchor = {0.5f, 1}});
        textEnd = x - gap;
    }
    constexpr engine::Point kTextPlace{0.1f, 0.7f};
    row.text(info->getTagetDesc(), kTextPlace,
             {.size = 25,
              .color = {20, 20, 20},
              .box = {textEnd - kTextPlace.x, kTextPlace.y - row.on(coins, {0, 1}).y},
              .horizontal = engine::HorizontalAlignment::Left,
              .anchor = {0, 1}});
    if (mission.isNew) row.picture("pop_newtask.png", {1, 0.975f}, {1, 1});
}

const engine::Node* RZMissionLayer::addAmount(const Layout& row, const char* icon, int amount, float x) {
    auto* plate = row.plate("value_bg.png", {0.23f, row.sizeOf("value_bg.png").height * 1.5f}, {x, 0.3f}, {0, 0.5f});
    const Layout box(plate);
    const float room = 1 - box.widthOf(box.picture(icon, {0, 0.5f}, {0, 0.5f}));
    // The anchor lies a tenth of the label's width beyond its right end, which leaves a margin at
    // the plate's edge. If the icon takes 0.3 of the plate, the label may be 0.7 / 1.1 = 0.64
    // wide, and so reaches from the icon's end at 0.3 to 0.94.
    constexpr float kSide = 1.1f;
    box.text(intToString(amount), {1, 0.5f},
             {.size = 25, .color = engine::kWhite, .width = room / kSide, .anchor = {kSide, 0.5f}});
    return plate;
}

}  // namespace

LoadingData* LoadingMissionData::create() {
    return LoadingData::create({.name = "LoadingMissionData",
                                .units = {spriteSheet("ui-cardform"), spriteSheet("ui-common")},
                                .view = makeScreen<RZMissionLayer>(),
                                .sceneTag = kSceneTag});
}

LoadingData* LoadingMissionData::createWithMissions(RZ::Records<RZMissionUserData> missions) {
    LoadingData* opener = create();
    // Replaces the view alone: the sprite sheets and the scene tag stay as create() set them.
    opener->plan.view = makeScreen<RZMissionLayer>(std::move(missions));
    return opener;
}
