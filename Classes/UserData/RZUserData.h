#pragma once

#include "Protocol/WorldBossHurtUnit.h"
#include "Socket/RZMessageDelegate.h"
#include "UserData/RZActivityUserData.h"
#include "UserData/RZAllianceRankUserData.h"
#include "UserData/RZArenaAwardsOnceUserData.h"
#include "UserData/RZBulletinUserData.h"
#include "UserData/RZDrawoffUserData.h"
#include "UserData/RZFormationUserData.h"
#include "UserData/RZInviteAwardUserData.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZJoinBossUserData.h"
#include "UserData/RZLevelAwardsUserData.h"
#include "UserData/RZLoginAwardUserData.h"
#include "UserData/RZMissionUserData.h"
#include "UserData/RZMysteryShopUserData.h"
#include "UserData/RZNoticeUserData.h"
#include "UserData/RZPayInfoUserData.h"
#include "UserData/RZQueueUserData.h"
#include "UserData/RZRivalUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZShopUserData.h"
#include "UserData/RZWareUserData.h"
#include "UserData/RZWorldBossUserData.h"

#include <array>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace RZ {

struct ActivityStatusResponse;
struct AllPatrolViewResponse;
struct GollumAwardViewResponse;
struct LoadAllianceRankResponse;
struct LoadCardImagesResultResponse;
struct LoadEnbaledFunctionsResponse;
struct LoadGameFragmentsDataResponse;
struct LoadGameNoticeDataResponse;
struct LoadGameWarehouseDataResponse;
struct LoadMissionDataResponse;
struct LoadPayListResponse;
struct LoadShopListResponse;
struct LockBoxAwardRecResponse;
struct LoginAwardViewResponse;
struct MysteryShopViewResponse;
struct OnlineAwardViewResponse;
struct RankAwardOnceResponse;
struct ReincarnateInitResultResponse;
struct SetUpViewResponse;
struct UpdateShopResponse;
struct WorldBossHurtResponse;
struct ItemUnit;

/// The hub of the player's state: all that is known of the player who is logged in, but for the places that he has
/// reached, which RZZoneUserData has. Screens read it. It takes the server's news by itself, whichever screen is
/// showing, and the lists that a screen has asked for from that screen.
///
/// It owns what it holds; a screen that shows a record longer than it stays here keeps a Ref.
class RZUserData : public RZMessageDelegate {
public:
    static RZUserData* sharedInstance();
    /// Forgets the player, before another login.
    static void clearSharedInstance();

    RZUserData();
    ~RZUserData() override;

    /// Begins to listen to the server.
    void startServer();
    bool isProcesssMsgCode(int) override { return true; }
    void process(RZServerResponse* response) override;

    // --- The role, with its cards. The first one of a login stays until the next login.
    /// The places that the player has reached have to be there.
    void setRoleData(RZRoleUserData* role);
    RZRoleUserData* getRoleData() const { return role_.get(); }
    RZCardUserData* getMainCard() const { return role_ ? role_->getMainCard() : nullptr; }
    void putReincarnateInitDataWithMessage(const ReincarnateInitResultResponse& response);
    /// No card takes part in a reincarnation any more.
    void clearReincarnateData();

    // --- The teams, 1 to 3. Look-ups give null for a team that there isn't.
    /// Replaces all teams. The role has to be there, since its cards fill them.
    void setQueueUserDatas(const Records<RZQueueUserData>& teams, std::string_view defaultGuid);
    RZQueueUserData* getQueue(int number) const;
    RZQueueUserData* getQueueByGuid(std::string_view guid) const;
    /// The default team is the one that goes out. Another one takes its place there.
    RZQueueUserData* getDefaultQueue() const { return getQueue(defaultQueueIndex_); }
    int getDefaultQueueIndex() const { return defaultQueueIndex_; }  // -1 for none
    void setDefaultQueueIndex(int number);
    RZQueueUserData* setDefaultQueueByGUID(std::string_view guid);

    // --- The formations. Those of a login are taken once.
    void setFormationDatas(const Records<RZFormationUserData>& formations);
    const Records<RZFormationUserData>& getFormationDatas() const { return formations_; }
    /// A formation for another number of cards replaces all that the player had.
    RZFormationUserData* addNewFormationWithId(int id);
    RZFormationUserData* getDefaultformation() const;
    int getDefaultFormationIndex() const { return defaultFormationIndex_; }  // -1 for none
    void setDefaultFormationId(int id);

    // --- The bag: one entry for each item that the player has or has had.
    /// The bag of a login is taken once. Entries that were made before it stay the same records.
    void setItemDatas(const Records<RZItemUserData>& items);
    const Records<RZItemUserData>& getItemDatas() const { return items_; }
    /// Never null: makes an entry with none of the item.
    RZItemUserData* getItemUserDataById(int id);
    RZItemUserData* getItemUserDataByGuid(std::string_view guid) const;
    Records<RZItemUserData> fragmentItemDatas;  // those of the bag that make something
    void putFragmentsItemdataWithMessage(const LoadGameFragmentsDataResponse& response);

    // The warehouse, and below the mail, are empty until the player first opens them, which loads them whole. From
    // then on the server's news keep them current; before, only their numbers of new things.
    Records<RZWareUserData> warehouseItems;
    bool isWarehouseLoaded = false;
    void putWarehouseDataWithMessage(const LoadGameWarehouseDataResponse& response);

    Records<RZWareUserData> openBoxItems;  // what was in the last box
    void putOpenBoxItemsWithMessage(const LockBoxAwardRecResponse& response);

    // --- The missions, from the oldest to the newest.
    Records<RZMissionUserData> missionDatas;
    engine::Ref<RZMissionUserData> mainMission;  // of the main line
    std::vector<int> missionFunctions;           // the buttons that a mission waits for
    void putMissionDataWithMessage(const LoadMissionDataResponse& response);
    /// A mission that is new or has changed.
    RZMissionUserData* putMissionDataWithUnit(const MissionUnit& unit);
    RZMissionUserData* getMissionByGuid(std::string_view guid) const { return findByGUID(missionDatas, guid); }
    RZMissionUserData* getMissionById(int id) const { return findByIDC(missionDatas, id); }
    /// The one that points to buttons now; null for none.
    RZMissionUserData* getCtrlMission() const;
    /// This one, when it does.
    RZMissionUserData* getCtrlMissionContainOfID(int id) const;
    /// A mission leads the player to this function's button.
    bool getIsFunctionPointedTo(int functionId) const;
    /// The main mission does.
    bool getMainMissionContainOfFuncID(int functionId) const;
    void clearFinishedMissions();
    /// Tells the server that a button was pressed, when a mission waits for it.
    void pressMissionFunctionStatus(int functionId) const;

    // --- What is open to the player, by the function ids of buttons. A negative id is always open.
    bool getFunctionStatus(int functionId) const { return functionId < 0 || functions_.contains(functionId); }
    void addFunctionStatus(int functionId);
    void putFunctionsDataWithMessage(const LoadEnbaledFunctionsResponse& response);

    // --- What the player hasn't looked at yet, also shown on the buttons.
    int getNewItemCount() const { return newItemCount_; }
    int getNewMissionCount() const { return newMissionCount_; }
    int getNewNoticeCount() const { return newNoticeCount_; }
    void setNewItemCount(int count);
    void setNewMissionCount(int count);
    void setNewNoticeCount(int count);

    Records<RZNoticeUserData> noticeItems;  // the mail
    bool isMailLoaded = false;
    void putNoticeDataWithMessage(const LoadGameNoticeDataResponse& response);
    int countUnreadNotices() const;

    Records<RZBulletinUserData> bulletins;  // the newest first
    std::string announceTitle;
    std::string announceContext;
    bool isReadAnnounce = true;

    // --- Buying.
    Records<RZShopUserData> shopItems;
    void putShopUserDatasWithMessage(const LoadShopListResponse& response);
    void putUpdateShopUserDatasWithMessage(const UpdateShopResponse& response);
    /// Never null: makes the entry.
    RZShopUserData* getShopUserDataById(int id);

    Records<RZMysteryShopUserData> mesteryShopItems;
    int mysteryShopRemainTime = 0;  // seconds until it offers other things
    int mysteryFreeRefaushTime = 0;
    bool isShowMysteryFreeLimit = false;
    void putMysteryShopUserDatasWithMessage(const MysteryShopViewResponse& response);
    RZMysteryShopUserData* getMysteryShopItemByUId(int uid) const;

    Records<RZPayInfoUserData> payInfoUserDatas;
    bool isFirst = false;  // the offer for the first recharge stands
    int upVipMoney = 0;    // still missing to the next VIP level
    void putPayInfoUserDatasWithMessage(const LoadPayListResponse& response);

    // --- New cards.
    /// Replaces the pools from which cards are drawn.
    void setDrawoffDatas(const Records<RZDrawoffUserData>& pools);
    const Records<RZDrawoffUserData>& getDrawoffDatas() const { return pools_; }
    std::vector<int> cardImages;  // the cards that the player has ever had
    void putCardImagesDataWithMessage(const LoadCardImagesResultResponse& response);
    bool containsOfCardImagesDataWithCardId(int cardId) const;

    // --- Awards.
    Records<RZLoginAwardUserData> loginAwardDatas;
    int loginedDays = 0;
    void putLoginAwardUserDataWithMessage(const LoginAwardViewResponse& response);

    Records<RZLevelAwardsUserData> levelAwardDatas;

    int onlineAwardType = 0;  // the row of the next one
    int onlineAwaredCountDownTime = 0;
    bool isOnlineAwaredHaveNext = false;
    void putOnlineAwaredStatusWithMessage(const OnlineAwardViewResponse& response);

    bool isShowContinueLoginAward = false;
    int continueLoginAwardDay = 0;
    int canTurnCardNumber = 0;
    Records<RZWareUserData> continueLoginAwardItems;

    Records<RZInviteAwardUserData> inviteAwardDatas;
    std::string inviteNumber;  // the code with which the player invites
    int inviteTimes = 0;
    bool isShowInviteBox = false;  // a friend's code can still be entered
    void putInviteAwardUserDataWithMessage(const SetUpViewResponse& response);

    // --- Events.
    Records<RZActivityUserData> activityDatas;
    bool isActivityMap = false;  // the places are those of an event
    void putActivityUserDataWithMessage(const ActivityStatusResponse& response);

    int gollumFreeTimes = 0;
    int gollumGoldTimes = 0;
    int gollumUnionTimes = 0;
    void putGollumAwardViewResponse(const GollumAwardViewResponse& response);

    int eatChickenViewStatus = 0;

    // --- The arena.
    Records<RZAllianceRankUserData> allianceRankDatas;
    int myRankNumber = 0;
    int challengeTimes = 0;
    int allianceScore = 0;
    /// True when it brought only the challenges that are left and the score.
    bool putAllianceRankUserDatasWithMessage(const LoadAllianceRankResponse& response);
    Records<RZArenaAwardsOnceUserData> allianceAwardsOnceDatas;
    int allianceRemainTime = 0;  // of the season
    void putAllianceAwardUserdatasWithMessage(const RankAwardOnceResponse& response);

    // --- Patrols.
    Records<RZRivalUserData> patrolDataVector;
    int remainPatrolTime = 0;  // how many patrols are left
    void putPatrolCardDatasWithMessage(const AllPatrolViewResponse& response);

    // --- The world boss.
    engine::Ref<RZWorldBossUserData> worldBossData = RZWorldBossUserData::create();
    engine::Ref<RZJoinBossUserData> joinBossDatas = RZJoinBossUserData::create();
    std::vector<WorldBossHurtUnit> worldBossHurtData;  // blows that are still to be shown; the screen takes them out
    void putWorldBossHurtDataWithMessage(const WorldBossHurtResponse& response);
    Records<RZItemUserData> fightBossAward;
    void putDataWithFightBossAward(const std::vector<ItemUnit>& units);
    int killBossHp = 0;
    int fightBossRank = 0;
    float worldBossLastTime = -1;

    // --- How the player likes it, and what screens remember.
    bool autoForward = false;  // on the map: goes on by itself, and captures by itself
    bool autoAttract = false;
    int sweepRemainTime = 0;
    int cardMakeIndex = 5;  // the forge's tab

private:
    engine::Ref<RZRoleUserData> role_;
    std::array<engine::Ref<RZQueueUserData>, 3> teams_;
    int defaultQueueIndex_ = -1;
    Records<RZFormationUserData> formations_;
    int defaultFormationIndex_ = -1;
    Records<RZItemUserData> items_;
    bool hasBag_ = false;  // the server's list was taken
    Records<RZDrawoffUserData> pools_;
    std::set<int> functions_;
    int newItemCount_ = 0;
    int newMissionCount_ = 0;
    int newNoticeCount_ = 0;
};

}  // namespace RZ

/// The player's role. Reads as zero and empty until it has come.
RZRoleUserData& player();
