#include "RZUserData.h"

#include "Data/Tips.h"
#include "Protocol/ButtonPressMissionRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/RZZoneUserData.h"
#include "Utils/Containers.h"

#include <algorithm>
#include <memory>

namespace RZ {

namespace {

constexpr int kFirstBulletin = 570011;
constexpr int kHint = 3;

constexpr int kTeaching = 70014001;
constexpr int kCardFunctions = 70014000;  // the page with the button above

std::unique_ptr<RZUserData> instance;

}  // namespace

RZUserData* RZUserData::sharedInstance() {
    if (!instance) instance = std::make_unique<RZUserData>();
    return instance.get();
}

void RZUserData::clearSharedInstance() {
    instance.reset();
    RZZoneUserData::clearSharedInstance();
}

RZUserData::RZUserData()
    : functions_{70010000, 70010002, 70010003, 70010005, 70012003, 70012004, 70013101, 70015101, 70015102, 70016001} {
    const auto hint = RZBulletinUserData::create();
    hint->description = getLanguageText(kFirstBulletin);
    hint->level = kHint;
    bulletins = {hint};
}

RZUserData::~RZUserData() {
    unregistDelegate(this);
}

void RZUserData::startServer() {
    registDelegate(this);
}

void RZUserData::clearReincarnateData() {
    if (!role_) return;
    for (const auto& card : role_->cardUserDatas) card->isReincarnate = card->isReincarnateEnd = false;
}

// --- Teams and formations.

RZQueueUserData* RZUserData::getQueue(int number) const {
    if (number < 1 || number > static_cast<int>(teams_.size())) return nullptr;
    return teams_[number - 1].get();
}

RZQueueUserData* RZUserData::getQueueByGuid(std::string_view guid) const {
    for (const auto& team : teams_) {
        if (team && team->guid == guid) return team.get();
    }
    return nullptr;
}

void RZUserData::setDefaultQueueIndex(int number) {
    if (number != defaultQueueIndex_) {
        if (RZQueueUserData* previous = getDefaultQueue()) previous->isFight = false;
    }
    defaultQueueIndex_ = number;
    if (RZQueueUserData* next = getDefaultQueue()) next->isFight = true;
}

RZQueueUserData* RZUserData::setDefaultQueueByGUID(std::string_view guid) {
    const auto found = std::ranges::find_if(teams_, [&](const auto& team) { return team && team->guid == guid; });
    if (found == teams_.end()) return nullptr;
    setDefaultQueueIndex(static_cast<int>(found - teams_.begin()) + 1);
    return found->get();
}

RZFormationUserData* RZUserData::addNewFormationWithId(int id) {
    const auto formation = RZFormationUserData::create();
    formation->initWithIDC(id);
    const auto cardsOf = [](const auto& one) { return one->getCfgdata()->getMaxUnitCount(); };
    if (!formations_.empty() && cardsOf(formations_.front()) != cardsOf(formation)) {
        formations_.clear();
        defaultFormationIndex_ = -1;
    }
    formation->index = static_cast<int>(formations_.size());
    formations_.push_back(formation);
    if (defaultFormationIndex_ < 0 && getDefaultQueue()) setDefaultFormationId(getDefaultQueue()->formationID);
    return formation.get();
}

RZFormationUserData* RZUserData::getDefaultformation() const {
    if (defaultFormationIndex_ < 0 || defaultFormationIndex_ >= static_cast<int>(formations_.size())) return nullptr;
    return formations_[defaultFormationIndex_].get();
}

void RZUserData::setDefaultFormationId(int id) {
    if (const RZFormationUserData* formation = findByIDC(formations_, id)) defaultFormationIndex_ = formation->index;
}

// --- The bag and the shops.

RZItemUserData* RZUserData::getItemUserDataById(int id) {
    if (RZItemUserData* item = findByIDC(items_, id)) return item;
    items_.push_back(RZItemUserData::create());
    items_.back()->initWithIDC(id);
    return items_.back().get();
}

RZItemUserData* RZUserData::getItemUserDataByGuid(std::string_view guid) const {
    return guid.empty() ? nullptr : findByGUID(items_, guid);
}

RZShopUserData* RZUserData::getShopUserDataById(int id) {
    if (RZShopUserData* entry = findByIDC(shopItems, id)) return entry;
    shopItems.push_back(RZShopUserData::create());
    shopItems.back()->initWithIDC(id);
    return shopItems.back().get();
}

RZMysteryShopUserData* RZUserData::getMysteryShopItemByUId(int uid) const {
    const auto found =
        std::ranges::find_if(mesteryShopItems, [&](const auto& entry) { return entry->offer.uid == uid; });
    return found == mesteryShopItems.end() ? nullptr : found->get();
}

bool RZUserData::containsOfCardImagesDataWithCardId(int cardId) const {
    return isContainsInVector(cardImages, cardId);
}

// --- Missions and functions.

RZMissionUserData* RZUserData::getCtrlMission() const {
    const auto points = [](const auto& mission) { return !mission->getUIArrowFuncIDs().empty(); };
    if (mainMission && points(mainMission)) return mainMission.get();
    const auto found = std::ranges::find_if(missionDatas, points);
    return found == missionDatas.end() ? nullptr : found->get();
}

RZMissionUserData* RZUserData::getCtrlMissionContainOfID(int id) const {
    RZMissionUserData* mission = getMissionById(id);
    return mission && !mission->getUIArrowFuncIDs().empty() ? mission : nullptr;
}

bool RZUserData::getIsFunctionPointedTo(int functionId) const {
    return std::ranges::any_of(missionDatas, [&](const auto& mission) { return mission->checkUIArrow(functionId); });
}

bool RZUserData::getMainMissionContainOfFuncID(int functionId) const {
    return mainMission && mainMission->checkUIArrow(functionId);
}

void RZUserData::clearFinishedMissions() {
    std::erase_if(missionDatas, [&](const auto& mission) {
        if (mission->status < 2) return false;
        if (mission->isNew) setNewMissionCount(newMissionCount_ - 1);
        return true;
    });
}

void RZUserData::pressMissionFunctionStatus(int functionId) const {
    if (isContainsInVector(missionFunctions, functionId)) sendMsg(ButtonPressMissionRequest{functionId});
}

void RZUserData::addFunctionStatus(int functionId) {
    functions_.insert(functionId);
    if (functionId == kTeaching) functions_.insert(kCardFunctions);
}

// --- What is new. Screens set a number to 0 while single things still count as new.

void RZUserData::setNewItemCount(int count) {
    newItemCount_ = std::max(count, 0);
}

void RZUserData::setNewMissionCount(int count) {
    newMissionCount_ = std::max(count, 0);
}

void RZUserData::setNewNoticeCount(int count) {
    newNoticeCount_ = std::max(count, 0);
}

int RZUserData::countUnreadNotices() const {
    return static_cast<int>(std::ranges::count_if(noticeItems, [](const auto& notice) { return !notice->isRead; }));
}

}  // namespace RZ

RZRoleUserData& player() {
    if (RZRoleUserData* role = RZ::RZUserData::sharedInstance()->getRoleData()) return *role;
    static engine::Ref<RZRoleUserData> nobody;
    nobody = RZRoleUserData::create();
    return *nobody;
}
