#include "UserData/Missions.h"

#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadMissionDataResponse.h"
#include "Protocol/UpdateMissionDataResponse.h"
#include "Socket/SentRequests.h"
#include "UserData/Filing.h"
#include "UserData/Functions.h"
#include "UserData/News.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "UserData/Reward.h"
#include "UserData/Teams.h"
#include "Utils/Containers.h"

#include <algorithm>
#include <iterator>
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
    if (!mission) {
        const engine::Ref<RZMissionUserData> former = eraseInVector(missions().formerMissions, unit.guid);
        mission = missions().missionDatas.emplace_back(former ? former : RZMissionUserData::create()).get();
    }
    const bool wasRead = mission->isRead;
    mission->putDataWithUnit(unit);
    mission->isRead |= wasRead;
    if (const RZRoleUserData* role = RZUserData::sharedInstance()->getRoleData()) {
        mission->calcMissionAward(role->level);
    }
    return mission;
}

/// The current main mission is the last one that hasn't ended. If all have ended, it is the last one.
void followMainLine(RZMissionUserData* mission) {
    engine::Ref<RZMissionUserData>& current = missions().mainMission;
    if (isOfMainLine(*mission) && (!mission->hasEnded() || !current || current->hasEnded())) current = mission;
}

/// Whether this is the first list since the game has asked for the player's data.
bool isFirstOfAnswer() {
    const int asked = countSent(LoadGameRoleDataRequest::code);
    return std::exchange(missions().timesAsked, asked) != asked;
}

/// Handles a list of missions, which may include some that ended long ago. The server may send them in several lists.
/// It may also send a list without a request, which then adds to the others.
void loadMissions(const LoadMissionDataResponse& response) {
    std::vector<int>& awaited = functions().missionFunctions;
    if (isFirstOfAnswer()) {
        // The game may have missed the message that a mission has ended.
        missions().formerMissions = std::exchange(missions().missionDatas, {});
        missions().mainMission = nullptr;
        awaited.clear();
    }
    for (const MissionUnit& unit : response.missionUnits) followMainLine(fileMission(unit));
    if (RZMissionUserData* mainMission = missions().mainMission.get()) {
        mainMission->isHaveNew =
            std::ranges::any_of(missions().missionDatas, [](const auto& mission) { return mission->isNew; });
    }
    missions().clearFinishedMissions();
    std::ranges::copy_if(response.functionIDs, std::back_inserter(awaited),
                         [&](int id) { return !isContainsInVector(awaited, id); });
}

void takeNewMission(RZMissionUserData* mission) {
    const engine::Ref<RZMissionUserData>& mainMission = missions().mainMission;
    const bool hadNew = mainMission && mainMission->isHaveNew;
    followMainLine(mission);
    if (mainMission) mainMission->isHaveNew = hadNew || mission->isNew;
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
    if (mission->hasEnded()) tellNews(MissionEnded{});
    if (!isShown) return;
    RZFormationUserData* formation =
        response.isAchieveNewFormation ? teams().addNewFormationWithId(response.newFormationId) : nullptr;
    if (formation) tellNews(FormationGained{formation});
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
