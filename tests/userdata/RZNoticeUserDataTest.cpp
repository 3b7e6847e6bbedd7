/*
 * Checks letters with attachments: which icon and rank they show, where their text comes from,
 * their order and the count of new ones. The fixture writes one card, two items and a tip, and
 * notice() fills a letter directly from a unit. The counting test instead sends whole messages
 * with hear() and reads the shared mail, so it has to clear that state at the end.
 */
#include "UserData/RZNoticeUserData.h"

#include "Protocol/LoadGameNoticeDataResponse.h"
#include "Protocol/UpdateNoticeItemResponse.h"
#include "UserData/Mail.h"
#include "tests/support/Hear.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

namespace {

class Mail : public testing::Test {
protected:
    void SetUp() override {
        tables_.write("CardPropInfo", "FID Name ResName Quality Rank RankLimit\n1001 Wolf wolf.png 3 2 4\n");
        tables_.write("ItemInfo",
                      "FID Name IconName ItemType ItemSubType ShardCardID\n"
                      "1 Soup soup.png 8 2 1001\n"
                      "2 Tooth tooth.png 8 3 1001\n");
        tables_.write("TipsInfo", "FID Word\n9 %d/%d\n");
    }

    static RZ::NoticeUnit unit(int type, int id, bool isRead = false) {
        RZ::NoticeUnit result;
        result.itemType = static_cast<std::int16_t>(type);
        result.itemCfgID = id;
        result.isRead = isRead;
        return result;
    }
    static engine::Ref<RZNoticeUserData> notice(const RZ::NoticeUnit& from) {
        const auto result = RZNoticeUserData::create();
        result->putDataWithUnit(from);
        return result;
    }

    Tables tables_;
};

}  // namespace

TEST_F(Mail, ShowsWhatIsAttached) {
    // Type 1 is a card and type 2 an item. Both items name card 1001, but only the one with
    // ItemSubType 3 is a chip: it is drawn like a card, with the card's rank, and keeps its own
    // picture. Type 3 has no icon at all.
    const struct {
        int type, id, icoType;
        bool isChip;
        const char* icon;
        int rank;
    } cases[] = {
        {1, 1001, 1, false, "/ico/wolf.png", 2},
        {2, 1, 2, false, "soup.png", 0},
        {2, 2, 1, true, "/ico/tooth.png", 2},
        {3, 0, 0, false, "", 0},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.icon);
        const auto letter = notice(unit(expected.type, expected.id));
        EXPECT_EQ(letter->icoType, expected.icoType);
        EXPECT_EQ(letter->isChip, expected.isChip);
        EXPECT_TRUE(letter->resName.ends_with(expected.icon));
        EXPECT_EQ(letter->rank, expected.rank);
        EXPECT_EQ(letter->rankMax, expected.rank * 2);
        EXPECT_EQ(letter->raritypng.empty(), expected.rank == 0);
    }
}

TEST_F(Mail, ShowsItsOwnTextOrATipWithValues) {
    RZ::NoticeUnit letter = unit(2, 1);
    letter.tipId = 9;
    letter.tipsParam = "3;5";
    EXPECT_EQ(notice(letter)->content, "3/5");
    // One value can't fill two marks, so the tip stays as it is and isn't filled halfway.
    letter.tipsParam = "3";
    EXPECT_EQ(notice(letter)->content, "%d/%d");
    // A text of its own goes before the tip, and its %d isn't replaced although a value was sent.
    letter.noteContent = "50%d";
    EXPECT_EQ(notice(letter)->content, "50%d");
}

TEST_F(Mail, ListsLettersWithCardsFirst) {
    RZ::LoadGameNoticeDataResponse response;
    response.noticeUnits = {unit(2, 1), unit(1, 1001), unit(2, 2)};
    std::string order;
    // The card moves to the front and the two items keep the order in which they came. The chip,
    // item 2, doesn't count as a card.
    for (const auto& letter : RZNoticeUserData::putDatasWithMessage(response))
        order += letter->getCfgdata()->getIdKey() + " ";
    EXPECT_EQ(order, "1001 1 2 ") << "the letter with the card 1001 isn't the first one";
}

TEST_F(Mail, CountsOnlyNewLettersThatItShows) {
    RZ::UpdateNoticeItemResponse letters;
    letters.updateType = 1;
    // Each tab gets one letter, and two of the four count as new.
    for (const int tab : {0, 1, 3, 4}) {
        letters.addNoticeUnits.push_back(unit(2, 1));
        letters.addNoticeUnits.back().noticetype = tab;
        letters.addNoticeUnits.back().guid = std::to_string(tab);
    }
    // The copy has a guid of its own, so it isn't taken for the letter it was copied from. The
    // expiry alone keeps it out of the count.
    letters.addNoticeUnits.push_back(letters.addNoticeUnits[1]);
    letters.addNoticeUnits.back().guid = "expired";
    letters.addNoticeUnits.back().isLifetime = true;  // an expired letter: its `lifetime` is 0
    hear(letters);
    EXPECT_EQ(RZ::mail().getNewNoticeCount(), 2);
    // Loading replaces the whole list, so an empty response sets the count to 0. The same letters
    // count as new again when they come back.
    hear(RZ::LoadGameNoticeDataResponse());
    EXPECT_EQ(RZ::mail().getNewNoticeCount(), 0);
    hear(letters);
    EXPECT_EQ(RZ::mail().getNewNoticeCount(), 2);
    RZ::RZUserData::clearSharedInstance();
}
