/*
 * Checks the bytes that outgoing requests turn into. One table pairs each request object with its
 * code and its field bytes written out by hand. The loop at the end serializes each object through
 * RZClientRequest::toMessage() and compares the result with frame(), which adds the header to the
 * expected bytes. The expected side never asks a request class for its code or field order, so a
 * change there shows up as a failing row.
 */
#include "Protocol/AcceptAnExchangeRequest.h"
#include "Protocol/ActivityStatusRequest.h"
#include "Protocol/AllPatrolViewRequest.h"
#include "Protocol/ArrivedAtTheLocationRequest.h"
#include "Protocol/AutoSortCardsRequest.h"
#include "Protocol/BreakLootRequest.h"
#include "Protocol/ButtonPressMissionRequest.h"
#include "Protocol/CaptureCardsRequest.h"
#include "Protocol/CardExtrRequest.h"
#include "Protocol/CardExtrSaveRequest.h"
#include "Protocol/ChangeCardPositionRequest.h"
#include "Protocol/ChangeFightCardPositionRequest.h"
#include "Protocol/CheckQueueRequest.h"
#include "Protocol/ChoosePVPTargetRequest.h"
#include "Protocol/ChoosePatrolRequest.h"
#include "Protocol/ContinueLoginAwardRecRequest.h"
#include "Protocol/ContinueLoginAwardViewRequest.h"
#include "Protocol/CreateRoleRequest.h"
#include "Protocol/DrawCardRequest.h"
#include "Protocol/DrawableCardListRequest.h"
#include "Protocol/EatChickenRequest.h"
#include "Protocol/EatChickenViewRequest.h"
#include "Protocol/EatExpRequest.h"
#include "Protocol/EmpowerRequest.h"
#include "Protocol/EndFightRequest.h"
#include "Protocol/EndLootRequest.h"
#include "Protocol/EndPVPFightRequest.h"
#include "Protocol/EndPatrolRequest.h"
#include "Protocol/EvolveRequest.h"
#include "Protocol/ExchangeItemRequest.h"
#include "Protocol/GMRequest.h"
#include "Protocol/GetFriendDetailsRequest.h"
#include "Protocol/GiftExchangeRequest.h"
#include "Protocol/GiveUpMissionRequest.h"
#include "Protocol/GoForwardRequest.h"
#include "Protocol/GollumAwardRecRequest.h"
#include "Protocol/GollumAwardViewRequest.h"
#include "Protocol/GutFinishRequest.h"
#include "Protocol/ItemFragmentsRequest.h"
#include "Protocol/JoinLootRequest.h"
#include "Protocol/KeyCodeRequest.h"
#include "Protocol/KeyCodeRewardReceiveRequest.h"
#include "Protocol/LeaveZoneSceneRequest.h"
#include "Protocol/LevelAwardRecieveRequest.h"
#include "Protocol/LevelAwardViewRequest.h"
#include "Protocol/LoadAllianceRankRequest.h"
#include "Protocol/LoadCardImagesRequest.h"
#include "Protocol/LoadExCardDetailDataRequest.h"
#include "Protocol/LoadExCardTermsRequest.h"
#include "Protocol/LoadExchangeListRequest.h"
#include "Protocol/LoadFriendListRequest.h"
#include "Protocol/LoadGameCardDataRequest.h"
#include "Protocol/LoadGameContainerDataRequest.h"
#include "Protocol/LoadGameFragmentsDataRequest.h"
#include "Protocol/LoadGameNoticeDataRequest.h"
#include "Protocol/LoadGameQueueDataRequest.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameWarehouseDataRequest.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadMissionDataRequest.h"
#include "Protocol/LoadPVPRankingListRequest.h"
#include "Protocol/LoadPVPStateDataRequest.h"
#include "Protocol/LoadPayListRequest.h"
#include "Protocol/LoadRankAwardOnceRequest.h"
#include "Protocol/LoadSceneDataFinishedRequest.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/LockBoxAwardRecRequest.h"
#include "Protocol/LoginAwardRecieveRequest.h"
#include "Protocol/LoginAwardViewRequest.h"
#include "Protocol/LoginServerRequest.h"
#include "Protocol/MysteryShopBuyRequest.h"
#include "Protocol/MysteryShopReflashRequest.h"
#include "Protocol/MysteryShopRemainTimeRequest.h"
#include "Protocol/MysteryShopViewRequest.h"
#include "Protocol/OnlineAwardRecieveRequest.h"
#include "Protocol/OnlineAwardViewRequest.h"
#include "Protocol/OpenPVPFightAganstRequest.h"
#include "Protocol/PVPAvengeRequest.h"
#include "Protocol/PVPReplayRequest.h"
#include "Protocol/PatrolViewRequest.h"
#include "Protocol/PayItemRequest.h"
#include "Protocol/ProcessFriendRelationRequest.h"
#include "Protocol/PurchaseItemRequest.h"
#include "Protocol/RaidsViewRequest.h"
#include "Protocol/ReadGameNoticeDataRequest.h"
#include "Protocol/ReadMissionDataRequest.h"
#include "Protocol/ReadyAllianceRankRequest.h"
#include "Protocol/ReciveAwardRequest.h"
#include "Protocol/ReincarnateInitRequest.h"
#include "Protocol/ReincarnateRequest.h"
#include "Protocol/SellCardsRequest.h"
#include "Protocol/ServantAddOrUpdateRequest.h"
#include "Protocol/ServantOpenPositionRequest.h"
#include "Protocol/ServantViewRequest.h"
#include "Protocol/SetUpViewRequest.h"
#include "Protocol/SkillUpgradeRequest.h"
#include "Protocol/StartAnExchangeRequest.h"
#include "Protocol/StartLootRequest.h"
#include "Protocol/StartPatrolRequest.h"
#include "Protocol/StartRaidsRequest.h"
#include "Protocol/StartToFightRequest.h"
#include "Protocol/StartToPVERequest.h"
#include "Protocol/SwitchDefaultQueueRequest.h"
#include "Protocol/SwitchFormationRequest.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "Protocol/SynchroGameRoleRequest.h"
#include "Protocol/TakeOutNoticeItemRequest.h"
#include "Protocol/TakeOutWarehouseItemRequest.h"
#include "Protocol/UploadMapInfoRequest.h"
#include "Protocol/UseItemRequest.h"
#include "Protocol/WatchTeamRequest.h"
#include "Protocol/WeixinAwardRequest.h"
#include "Protocol/WorldBossAwardRecRequest.h"
#include "Protocol/WorldBossFailViewRequest.h"
#include "Protocol/WorldBossFightStartRequest.h"
#include "Protocol/WorldBossJoinViewRequest.h"
#include "Protocol/WorldBossLastFightViewRequest.h"
#include "Protocol/WorldBossViewRequest.h"
#include "Socket/LogoutServerRequest.h"
#include "Socket/RZClientRequest.h"
#include "tests/protocol/Wire.h"

using namespace RZ;
using namespace wire;

namespace {

/// Has the types of fields that no request of the game has yet.
struct RareFieldsRequest {
    // Its base class goes together with the unit() wrapper around str("a") in the last row of the
    // table. List entries are expected without such a wrapper: the gem of EmpowerRequest is just
    // str("gem") + u8(3), and the points of UploadMapInfoRequest are bare as well.
    struct Block : RZUnitResponse {
        std::string text = "a";
        // Writes the content alone, so whatever unit() puts around it has to be added by the code
        // that writes the block.
        void fields(FieldWriter& out) const { out(text); }
    };

    // Has to match the number in the last row of the table.
    static constexpr std::int32_t code = 1;
    // A negative byte goes out in two's complement: -2 becomes 256 - 2 = 254, the u8(254) of the
    // last row.
    std::int8_t small = -2;
    // 0.5 has an exact binary form that can be worked out by hand. As an IEEE 754 single its
    // exponent field is 127 - 1 = 126, and 126 shifted left by 23 bits is 0x3F000000.
    float single = 0.5f;
    // In double precision the exponent field is 1023 - 1 = 1022, or 0x3FE, followed by 52 zero
    // bits. The value takes eight bytes, hence the i64() on the expected side.
    double twice = 0.5;
    Block block;
    // The order of the arguments is the order on the wire. The width follows from the C++ type of
    // each argument: 1, 4 and 8 bytes for the three numbers, so changing a member's type changes
    // the message too.
    void fields(FieldWriter& out) const { out(small, single, twice, block); }
};

}  // namespace

// Some requests write a value only when an earlier one calls for it, and these have a row for each
// form tested. StartToPVERequest{1, 9} sends the 9, but {2, 9} sends only the byte 2. The four
// rows of LoadExchangeListRequest differ only in their first number: 1 sends nothing more, 2 adds
// 5 and 8, 3 adds 6 and 7 as bytes, and 4 adds "x". In StartAnExchangeRequest the entry {1, 7, 8}
// drops the 7, while {2, 7, 8} keeps it. The values to be dropped are filled in, so writing one by
// mistake changes the bytes.
TEST(Requests, ConsistOfTheirCodeAndFields) {
    // The texts differ in length, so an entry written with the wrong length can't pass unnoticed.
    const List8<std::string> cards = {"a", "bc"};
    // A one-byte count comes first, then each text with its own length in front.
    const std::string cardsOnWire = u8(2) + str("a") + str("bc");
    // Members that a row doesn't set keep their defaults, and some defaults are sent.
    // ChangeCardPositionRequest names four members, yet u8(255) + u8(0) stands between its two
    // texts. With empty braces, ReadMissionDataRequest, LoadGameWarehouseDataRequest and
    // LoadGameNoticeDataRequest send 255, and EndPVPFightRequest sends 0. ExchangeItemRequest{6}
    // adds a second number, 1. Changing such a default in the request class therefore breaks its
    // row here.
    const struct {
        // Requests of different types fit into this one column because they convert to
        // RZClientRequest implicitly. The conversion can't be made explicit without rewriting the
        // rows, since braces copy-initialize the members of an aggregate.
        RZClientRequest request;
        // Given as a plain number instead of the request's own constant, so that editing the
        // constant can't change both sides at once. The numbers follow no common pattern:
        // LoginAwardViewRequest has a lower code than LoginAwardRecieveRequest, but
        // GollumAwardViewRequest has 11963 and GollumAwardRecRequest 11961.
        int code;
        // Holds what comes after the code, and is empty for a request that sends no fields. Widths
        // differ even within one request: UploadMapInfoRequest counts its points in 16 bits but
        // the values inside a point in 8. Its point 258 is i32(258) + u8(1), the count 2 and the
        // bytes 0 and 7, while point 259 ends with a count of 0. GoForwardRequest puts a flag
        // after its steps: 0 without an eventId, or 1 followed by i32(6). LoginServerRequest needs
        // 64 bits, because 5'000'000'000 is beyond the 32-bit range.
        std::string fields;
    } cases[] = {
        // Login and role
        {GMRequest{"go"}, 1001, str("go")},
        {LoginServerRequest{"id", "key", 5'000'000'000, "push"}, 10001,
         str("id") + str("key") + i64(5'000'000'000) + str("push")},
        {CreateRoleRequest{3, "Ana", "push"}, 10003, i32(3) + str("Ana") + str("push")},
        {LogoutServerRequest{}, 10005, ""},
        {LoadGameRoleDataRequest{}, 11001, ""},
        {SynchroGameRoleRequest{14}, 11063, i16(14)},

        // Zones and the adventure map
        {LoadGameZoneDataRequest{}, 11101, ""},
        {GutFinishRequest{8}, 11103, i32(8)},
        {SwitchGameZoneDataRequest{}, 11105, ""},
        {StartToPVERequest{1, 9}, 11303, u8(1) + i32(9)},
        {StartToPVERequest{2, 9}, 11303, u8(2)},
        {UploadMapInfoRequest{.points = {{258, 1, {0, 7}}, {259, 2, {}}}, .monsterPoints = {{259, 44}}}, 11305,
         i16(2) + i32(258) + u8(1) + u8(2) + u8(0) + u8(7) + i32(259) + u8(2) + u8(0) + i16(1) + i32(259) + i32(44)},
        {GoForwardRequest{.steps = {258, 259}}, 11307, u8(2) + i32(258) + i32(259) + u8(0)},
        {GoForwardRequest{.steps = {258}, .eventId = 6}, 11307, u8(1) + i32(258) + u8(1) + i32(6)},
        {ArrivedAtTheLocationRequest{259}, 11309, i32(259)},
        {LeaveZoneSceneRequest{2}, 11311, u8(2)},
        {LoadSceneDataFinishedRequest{}, 11317, ""},
        {RaidsViewRequest{}, 12021, ""},
        {StartRaidsRequest{7, true}, 12023, i32(7) + u8(1)},

        // Battles
        {StartToFightRequest{}, 11301, ""},
        {CaptureCardsRequest{"c"}, 11313, str("c")},
        {ChangeFightCardPositionRequest{4}, 11315, u8(4)},
        {EndFightRequest{}, 11319, ""},

        // Missions
        {LoadMissionDataRequest{2}, 11501, u8(2)},
        {ButtonPressMissionRequest{70}, 11503, i32(70)},
        {GiveUpMissionRequest{"m"}, 11505, str("m")},
        {ReadMissionDataRequest{}, 11509, u8(255)},

        // Cards and the forge
        {LoadGameCardDataRequest{}, 11151, ""},
        {SkillUpgradeRequest{"base", cards}, 11153, str("base") + cardsOnWire},
        {EvolveRequest{"base", "used"}, 11155, str("base") + str("used")},
        {SellCardsRequest{cards}, 11157, cardsOnWire},
        {EmpowerRequest{"base", {{"gem", 3}}}, 11159, str("base") + u8(1) + str("gem") + u8(3)},
        {EatExpRequest{"base", cards}, 11169, str("base") + cardsOnWire},
        {ReincarnateInitRequest{}, 11171, ""},
        {ReincarnateRequest{-100, cards}, 11173, i32(-100) + cardsOnWire},
        {LoadCardImagesRequest{}, 11177, ""},
        {CardExtrRequest{"c", 4}, 11179, str("c") + i32(4)},
        {CardExtrSaveRequest{true, "c"}, 11181, u8(1) + str("c")},
        {LoadGameFragmentsDataRequest{}, 11263, ""},
        {ItemFragmentsRequest{"f"}, 11265, str("f")},
        {LoadExCardDetailDataRequest{"c"}, 11455, str("c")},
        {LoadExCardTermsRequest{5}, 11457, i32(5)},

        // Teams
        {LoadGameQueueDataRequest{}, 11201, ""},
        {SwitchDefaultQueueRequest{"q"}, 11203, str("q")},
        {ChangeCardPositionRequest{.queueUID = "q", .cardGuid = "c", .toPositionIndex = 3, .toPositionIsReplace = true},
         11205, str("q") + u8(255) + u8(0) + str("c") + u8(3) + u8(1)},
        {AutoSortCardsRequest{"q"}, 11207, str("q")},
        {SwitchFormationRequest{"q", 6}, 11209, str("q") + i32(6)},
        {CheckQueueRequest{2}, 11343, u8(2)},

        // Recruiting and servants
        {DrawableCardListRequest{}, 11401, ""},
        {DrawCardRequest{31, 10}, 11403, i32(31) + u8(10)},
        {ServantViewRequest{"c"}, 12101, str("c")},
        {ServantOpenPositionRequest{"c", 6}, 12103, str("c") + i32(6)},
        {ServantAddOrUpdateRequest{"c", 6, "s"}, 12107, str("c") + i32(6) + str("s")},

        // Bag and warehouse
        {LoadGameContainerDataRequest{}, 11251, ""},
        {LoadGameWarehouseDataRequest{}, 11253, u8(255)},
        {TakeOutWarehouseItemRequest{"w"}, 11255, str("w")},
        {UseItemRequest{.itemGuid = "i", .targetGuids = cards}, 11257, str("i") + u8(1) + cardsOnWire},
        {LockBoxAwardRecRequest{"i"}, 11267, str("i")},

        // Shops and recharging
        {LoadShopListRequest{}, 11421, ""},
        {PurchaseItemRequest{3, 200}, 11423, i32(3) + u8(200)},
        {MysteryShopViewRequest{}, 11427, ""},
        {MysteryShopBuyRequest{4}, 11429, i32(4)},
        {MysteryShopReflashRequest{}, 11431, ""},
        {MysteryShopRemainTimeRequest{}, 11433, ""},
        {LoadPayListRequest{}, 11701, ""},
        {PayItemRequest{5}, 11703, i32(5)},

        // Mail
        {LoadGameNoticeDataRequest{}, 11601, u8(255)},
        {TakeOutNoticeItemRequest{"n"}, 11605, str("n")},
        {ReadGameNoticeDataRequest{2}, 11607, u8(2)},

        // Rewards
        {LoginAwardViewRequest{}, 11941, ""},
        {LoginAwardRecieveRequest{7}, 11943, i32(7)},
        {OnlineAwardViewRequest{}, 11945, ""},
        {OnlineAwardRecieveRequest{2}, 11947, i32(2)},
        {ContinueLoginAwardViewRequest{}, 11949, ""},
        {ContinueLoginAwardRecRequest{"0#"}, 11951, str("0#")},
        {LevelAwardViewRequest{}, 11955, ""},
        {LevelAwardRecieveRequest{3}, 11957, i32(3)},

        // Activities and codes
        {GollumAwardViewRequest{}, 11963, ""},
        {GollumAwardRecRequest{2}, 11961, i32(2)},
        {EatChickenViewRequest{}, 12051, ""},
        {EatChickenRequest{}, 12053, ""},
        {ActivityStatusRequest{}, 11885, ""},
        {WeixinAwardRequest{}, 11965, ""},
        {SetUpViewRequest{}, 11921, ""},
        {KeyCodeRequest{"key"}, 11901, str("key")},
        {KeyCodeRewardReceiveRequest{3}, 11903, i32(3)},
        {GiftExchangeRequest{"gift"}, 11953, str("gift")},

        // World boss
        {WorldBossViewRequest{}, 11851, ""},
        {WorldBossJoinViewRequest{}, 11853, ""},
        {WorldBossFightStartRequest{2}, 11855, u8(2)},
        {WorldBossFailViewRequest{}, 11857, ""},
        {WorldBossLastFightViewRequest{}, 11859, ""},
        {WorldBossAwardRecRequest{}, 11861, ""},

        // Fights against players
        {ChoosePVPTargetRequest{3, "rival", "q", 2, "i", "a"}, 11321,
         u8(3) + str("rival") + str("q") + u8(2) + str("i") + str("a")},
        {EndPVPFightRequest{}, 11323, u8(0)},
        {OpenPVPFightAganstRequest{1}, 11325, u8(1)},
        {LoadPVPStateDataRequest{1}, 11327, u8(1)},
        {PVPAvengeRequest{"a"}, 11329, str("a")},
        {PVPReplayRequest{"a"}, 11331, str("a")},
        {LoadPVPRankingListRequest{true, 2}, 11333, u8(1) + u8(2)},

        // Arena
        {LoadAllianceRankRequest{}, 11801, ""},
        {LoadRankAwardOnceRequest{}, 11803, ""},
        {ReadyAllianceRankRequest{"r"}, 11805, str("r")},
        {ReciveAwardRequest{5}, 11807, i32(5)},
        {ExchangeItemRequest{6}, 11809, i32(6) + i32(1)},
        {WatchTeamRequest{"r"}, 11811, str("r")},

        // Looting and patrols
        {StartLootRequest{2}, 11351, i32(2)},
        {EndLootRequest{}, 11353, ""},
        {BreakLootRequest{}, 11355, ""},
        {JoinLootRequest{}, 11357, ""},
        {PatrolViewRequest{}, 11371, ""},
        {StartPatrolRequest{2}, 11373, i32(2)},
        {EndPatrolRequest{}, 11375, ""},
        {AllPatrolViewRequest{}, 11377, ""},
        {ChoosePatrolRequest{"g"}, 11379, str("g")},

        // Friends and their exchanges
        {StartAnExchangeRequest{"x", {{1, 7, 8}, {2, 7, 8}}}, 11451,
         str("x") + u8(2) + i16(1) + i32(8) + i16(2) + i32(7) + i32(8)},
        {LoadExchangeListRequest{1, 5, 6, 7, "x", 8}, 11453, u8(1)},
        {LoadExchangeListRequest{2, 5, 6, 7, "x", 8}, 11453, u8(2) + i32(5) + i32(8)},
        {LoadExchangeListRequest{3, 5, 6, 7, "x", 8}, 11453, u8(3) + u8(6) + u8(7)},
        {LoadExchangeListRequest{4, 5, 6, 7, "x", 8}, 11453, u8(4) + str("x")},
        {AcceptAnExchangeRequest{"x"}, 11459, str("x")},
        {LoadFriendListRequest{1, "x"}, 11471, u8(1)},
        {LoadFriendListRequest{4, "x"}, 11471, u8(4) + str("x")},
        {GetFriendDetailsRequest{"x"}, 11473, str("x")},
        {ProcessFriendRelationRequest{1, "x"}, 11475, u8(1) + str("x")},

        {RareFieldsRequest{}, 1, u8(254) + i32(0x3F000000) + i64(0x3FE0000000000000) + unit(str("a"))},
    };
    // The codes 11303, 11307, 11453 and 11471 occur in more than one row. For these the printed
    // code alone doesn't identify the failing row, but the bytes printed by EXPECT_EQ do.
    for (const auto& [request, code, fields] : cases) {
        // A message is a 16-bit length that counts itself, the 32-bit code and then the fields.
        // SynchroGameRoleRequest{14} thus gives 2 + 4 + 2 = 8 bytes, and a request without fields
        // gives 6.
        const RZSocketBuffer message = request.toMessage();
        // The size is passed along because the bytes contain zeros, and a string made from the
        // pointer alone would end at the first one. EXPECT_EQ lets the loop go on after a
        // mismatch, so one run reports all failing rows.
        EXPECT_EQ(std::string(message.bodyData(), message.size()), frame(code, fields)) << code;
    }
}
