/*
 * Checks letters, bulletins and other announcements, whose layouts change with flag bytes inside
 * the message. One letter with its optional parts left out and one with them filled in are read
 * from a single list, so that a wrong step in the first would disturb the second. The other tests
 * cover list updates and short fixed messages.
 */
#include "Protocol/AddItemNoticeResponse.h"
#include "Protocol/AnnounceResponse.h"
#include "Protocol/BulletinResponse.h"
#include "Protocol/LoadGameNoticeDataResponse.h"
#include "Protocol/NoticeResponse.h"
#include "Protocol/UpdateNoticeItemResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

TEST(MailMessages, ALetterHasOnlyTheFieldsThatItsFlagsName) {
    // The first flag is 0, so the letter carries its own text. The two zeros at the end say that
    // neither a lifetime nor an opponent to avenge follows.
    const std::string plain =
        unit(str("n") + i32(1) + u8(0) + str("text") + i16(2) + i32(30) + i32(4) + u8(1) + u8(0) + u8(0));
    // The first flag is 1, so a tip id and its parameters take the place of the text. Near the
    // end, one flag brings the lifetime 90 and the next brings the opponent's id, name, resource
    // id and level.
    const std::string report = unit(str("r") + i32(3) + u8(1) + i32(700) + str("1;2") + i16(3) + i32(0) + i32(0) +
                                    u8(0) + u8(1) + i32(90) + u8(1) + str("a") + str("Ana") + i32(1001) + i32(8));
    const auto mail = read<LoadGameNoticeDataResponse>(i16(2) + plain + report);

    const NoticeUnit& gift = mail.noticeUnits[0];
    EXPECT_EQ(std::tie(gift.guid, gift.noticetype, gift.noteContent, gift.itemType, gift.itemCfgID, gift.itemCount,
                       gift.isRead),
              std::tuple("n", 1, "text", 2, 30, 4, true));
    const NoticeUnit& fight = mail.noticeUnits[1];
    // The content must stay empty, because this letter names a tip instead.
    EXPECT_EQ(std::tie(fight.tipId, fight.tipsParam, fight.noteContent, fight.itemType, fight.isRead, fight.lifetime),
              std::tuple(700, "1;2", "", 3, false, 90));
    EXPECT_EQ(std::tie(fight.avengeId, fight.targetName, fight.avengeResourId, fight.avengeLevel),
              std::tuple("a", "Ana", 1001, 8));

    // Type 1 is followed by whole letters and type 2 by ids alone, both after an int16 count. Type
    // 3 has nothing more.
    EXPECT_EQ(read<UpdateNoticeItemResponse>(u8(1) + i16(1) + plain).addNoticeUnits[0].guid, "n");
    EXPECT_EQ(read<UpdateNoticeItemResponse>(u8(2) + i16(1) + str("n")).deleteNoticeUIDs[0], "n");
    EXPECT_EQ(read<UpdateNoticeItemResponse>(u8(3)).updateType, 3);
}

TEST(MailMessages, AnnouncementResponsesAreParsed) {
    // With the flag 1 a tip id follows, with 0 the text itself. The int16 count of replacements
    // comes in both forms, even when it's zero.
    const auto tip = read<BulletinResponse>(i16(2) + u8(1) + i32(700) + i16(2) + str("a") + str("b"));
    EXPECT_EQ(std::tie(tip.color, tip.tipID, tip.content, tip.replaceChars[1]), std::tuple(2, 700, "", "b"));
    EXPECT_EQ(read<BulletinResponse>(i16(1) + u8(0) + str("text") + i16(0)).content, "text");

    const auto announcement = read<AnnounceResponse>(str("title") + str("text"));
    EXPECT_EQ(std::tie(announcement.title, announcement.content), std::tuple("title", "text"));
    // The error unit is the whole message here, with no flag before it.
    EXPECT_EQ(read<NoticeResponse>(error(42)).infoUnit.errorID, 42);
    const auto award = read<AddItemNoticeResponse>(i32(1) + i32(2) + i32(3));
    EXPECT_EQ(std::tie(award.value, award.num, award.rank), std::tuple(1, 2, 3));
}
