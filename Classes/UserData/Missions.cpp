#include "UserData/Missions.h"

#include "Protocol/LoadMissionDataResponse.h"
#include "Protocol/UpdateMissionDataResponse.h"
#include "UserData/Filing.h"
#include "UserData/Functions.h"
#include "UserData/News.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "UserData/Reward.h"
#include "UserData/Teams.h"

#include <algorithm>
#include <utility>

namespace RZ {

namespace {

constexpr int kMainLine = 1, kLesson = 6;
constexpr int kNightWatch = 60050121;

/// Whether the stories and rewards of the mission open by themselves. They do for main missions, lessons and one other
/// mission.
bool showsItself(const RZMissionUserData& mission) {
    const int type = mission.getCfgdata()->getQuestType();
    return type == kMainLine || type == kLesson || mission.resIDC == kNightWatch;
}

bool isOfMainLine(const RZMissionUserData& mission) {
    return mission.getCfgdata()->getQuestType() == kMainLine;
}

bool isUnread(const RZMissionUserData& mission) {
    return !mission.isRead && !mission.hasEnded();
}

/// Adds the mission, or updates the existing one.
RZMissionUserData* fileMission(const MissionUnit& unit) {
    RZMissionUserData* mission = missions().getMissionByGuid(unit.guid);
    const bool wasRead = mission && mission->isRead;
    if (!mission) mission = missions().missionDatas.emplace_back(RZMissionUserData::create()).get();
    mission->putDataWithUnit(unit);
    mission->isRead |= wasRead;
    if (const RZRoleUserData* role = RZUserData::sharedInstance()->getRoleData()) {
        mission->calcMissionAward(role->level);
    }
    return mission;
}

/// Handles the list of all missions, which may include some that ended long ago.
void loadMissions(const LoadMissionDataResponse& response) {
    // The game may have missed the message that a mission has ended.
    std::erase_if(missions().missionDatas, [&](const auto& mission) {
        return std::ranges::find(response.missionUnits, mission->guid, &MissionUnit::guid) ==
               response.missionUnits.end();
    });
    // The last main mission that hasn't ended. If all have ended, the last main mission.
    RZMissionUserData* last = nullptr;
    for (const MissionUnit& unit : response.missionUnits) {
        RZMissionUserData* mission = fileMission(unit);
        if (!isOfMainLine(*mission)) continue;
        if (!mission->hasEnded() || !last || last->hasEnded()) last = mission;
    }
    if (last) missions().mainMission = last;
    if (RZMissionUserData* mainMission = missions().mainMission.get()) {
        mainMission->isHaveNew =
            std::ranges::any_of(missions().missionDatas, [](const auto& mission) { return mission->isNew; });
    }
    missions().clearFinishedMissions();
    functions().missionFunctions.assign(response.functionIDs.begin(), response.functionIDs.end());
}

void takeNewMission(RZMissionUserData* mission) {
    engine::Ref<RZMissionUserData>& mainMission = missions().mainMission;
    if (isOfMainLine(*mission)) {
        mission->isHaveNew = mainMission && mainMission->isHaveNew;
        mainMission = mission;
    }
    if (mission->isNew && mainMission) mainMission->isHaveNew = true;
}

/// Reports the story for the mission's current status, unless the player has already seen it. If he leaves the game
/// before the story opens, the server sends it again.
void tellStory(RZMissionUserData* mission) {
    if (mission->toldStatus == mission->status) return;
    const int scripts[] = {0, mission->acceptScript, mission->awardScript, mission->failScrpit};
    const int script = mission->status < std::ssize(scripts) ? scripts[mission->status] : 0;
    if (script > 0) tellNews(StoryToTell{mission, script});
}

void tellAwards(RZMissionUserData* mission, const std::vector<AwardUnit>& units) {
    AwardsGained news{mission};
    for (const AwardUnit& unit : units) {
        if (auto award = makeReward(unit)) news.awards.push_back(std::move(award));
    }
    if (!news.awards.empty()) tellNews(news);
}

void updateMission(const UpdateMissionDataResponse& response) {
    const bool isKnown = missions().getMissionByGuid(response.missionUnit.guid);
    const engine::Ref<RZMissionUserData> mission = fileMission(response.missionUnit);
    if (!isKnown) takeNewMission(mission.get());
    const bool isShown = showsItself(*mission);
    if (isShown) tellStory(mission.get());
    if (mission->hasEnded()) tellNews(MissionEnded{mission});
    if (!isShown) return;
    RZFormationUserData* formation =
        response.isAchieveNewFormation ? teams().addNewFormationWithId(response.newFormationId) : nullptr;
    if (formation) tellNews(FormationGained{mission, formation});
    tellAwards(mission.get(), response.finishAwards);
}

}  // namespace

RZMissionUserData* Missions::getCtrlMission() const {
    const auto points = [](const auto& mission) { return !mission->getUIArrowFuncIDs().empty(); };
    if (mainMission && points(mainMission)) return mainMission.get();
    const auto found = std::ranges::find_if(missionDatas, points);
    return found == missionDatas.end() ? nullptr : found->get();
}

RZMissionUserData* Missions::getCtrlMissionContainOfID(int id) const {
    RZMissionUserData* mission = getMissionById(id);
    return mission && !mission->getUIArrowFuncIDs().empty() ? mission : nullptr;
}

bool Missions::getIsFunctionPointedTo(int functionId) const {
    return std::ranges::any_of(missionDatas, [&](const auto& mission) { return mission->checkUIArrow(functionId); });
}

bool Missions::getMainMissionContainOfFuncID(int functionId) const {
    return mainMission && mainMission->checkUIArrow(functionId);
}

int Missions::getNewMissionCount() const {
    return static_cast<int>(std::ranges::count_if(missionDatas, [](const auto& each) { return isUnread(*each); }));
}

void Missions::readMissions() {
    for (const auto& mission : missionDatas) mission->isRead = true;
}

void Missions::clearFinishedMissions() {
    std::erase_if(missionDatas, [](const auto& mission) { return mission->hasEnded(); });
}

Filing fileMissions() {
    return {on(loadMissions), on(updateMission)};
}

}  // namespace RZ
