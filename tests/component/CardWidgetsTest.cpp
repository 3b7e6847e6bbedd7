/*
 * Builds card, event and announcement widgets on a scene, changes their state or touches them, and
 * reads the result from the nodes that they show. The fixture loads two more sprite sheets than
 * its base class, so a widget can find its pictures as soon as a test creates it. Where a widget
 * moves or reports back, the test lets frames pass before it looks, and collects the callbacks in
 * a string whose order is then checked. Touches go to 320, 480, where place() puts a widget unless
 * told otherwise.
 */
#include "Component/cards/RZActivtyPlateSprite.h"
#include "Component/cards/RZAnnounceSprite.h"
#include "Component/cards/RZCPropSprite.h"
#include "Component/cards/RZCardBoxSprite.h"
#include "Component/cards/RZCardListSprite.h"
#include "engine/text/BitmapLabel.h"
#include "tests/component/ComponentTest.h"
#include "tests/support/Nodes.h"

#include <cmath>

using namespace engine;

namespace {

class CardWidgetsTest : public ComponentTest {
protected:
    CardWidgetsTest() {
        for (const char* sheet : {"iphone/ui/ui-cardform.plist", "iphone/ui/ui-main.plist"}) {
            SpriteFrameCache::shared().addSpriteFramesWithFile(sheet);
        }
    }
};

/// The numbers that a row shows, from left to right.
std::string numbersOn(const Node* row) {
    std::string all;
    for (const auto& child : row->getChildren()) {
        // Looks at direct children only and keeps their order. The brackets make an empty label
        // visible in the result: labels with "100" and "+20" give "[100][+20]", while one empty
        // label gives "[]" and a row without labels gives an empty text.
        if (const auto* number = dynamic_cast<BitmapLabel*>(child.get())) all += "[" + number->getString() + "]";
    }
    return all;
}

}  // namespace

TEST_F(CardWidgetsTest, ACardBoxShowsOnlyOneOfItsStates) {
    const auto card = RZCardUserData::createFromRow(12010001);
    auto* box = place(RZCardBoxSprite::create(card.get()));
    // Counts visible parts instead of naming them, so the checks below compare with the plain box
    // and don't depend on how many parts a plain box has.
    const auto shown = [&] {
        return std::ranges::count_if(box->getChildren(), [](const auto& part) { return part->isVisible(); });
    };
    const auto plain = shown();
    box->setIsPressed(true);
    EXPECT_EQ(shown(), plain + 1);
    // The box is still pressed here. The count must stay the same, so the look of a selected card
    // has to replace the pressed look, not join it.
    box->setIsSelected(true);
    EXPECT_EQ(shown(), plain + 1) << "a selected card also looks pressed";

    box->setIsSelected(false);
    box->setIsFocused(true);
    EXPECT_EQ(shown(), plain + 1);
    box->setIsSelected(true);
    EXPECT_EQ(shown(), plain + 1) << "a selected card also blinks";
    // The focus was never taken away while the card was selected, so its look must come back
    // without another call to setIsFocused.
    box->setIsSelected(false);
    EXPECT_EQ(shown(), plain + 1) << "the card no longer blinks after it was selected";
    box->setIsFocused(false);

    box->setIsPressed(true);
    box->setIsEnabled(true);
    EXPECT_EQ(shown(), plain + 1) << "a disabled card also looks pressed";
    // Asks for three states at once. Even then just one part more than on the plain box may be
    // visible.
    box->setIsSelected(true);
    box->setIsPressed(true);
    box->setIsFocused(true);
    EXPECT_EQ(shown(), plain + 1);
    box->setUnenableIsSelected(true);
    EXPECT_TRUE(box->getIsSelected());
}

TEST_F(CardWidgetsTest, ACardBoxFollowsTheLevelOfItsCard) {
    const auto card = RZCardUserData::createFromRow(12010001);
    auto* box = place(RZCardBoxSprite::create(card.get()));
    // The level is written to the record after the box was built, and the test doesn't tell the
    // box about it. One frame must be enough for the label to catch up.
    card->level = 9;
    frames(1);
    EXPECT_TRUE(findNode<Label>(*box, [](const Label& label) { return label.getString() == "LV 9"; }));
}

TEST_F(CardWidgetsTest, APanelShowsEachValueWithItsMaximumAndItsChange) {
    // A record gives the new value and then its change, but the row shows the old value: 120 with
    // a change of 20 reads 100 and +20, and 95 with -5 reads 95 + 5 = 100 and -5. Without a change
    // the second label is missing. A cost of 0 shows an empty text, and a level stands with its
    // maximum, as in 7/50.
    struct Case {
        RZCardPropertyRecord record;
        const char* numbers;
        const char* numbersAfterUpdate;
    };
    const Case cases[] = {{{"propico_hp.png", 120, 20, kCardPropertyHP}, "[100][+20]", "[100][(+20)]"},
                          {{"propico_hp.png", 95, -5, kCardPropertyHP}, "[100][-5]", "[100][(-5)]"},
                          {{"propico_hp.png", 120, 0, kCardPropertyHP}, "[120]", "[120]"},
                          {{"propico_jz.png", 0, 0, kCardPropertyCost}, "[]", "[]"},
                          {{"level", 7, 0, 50, kCardPropertyLevel}, "[7/50]", "[7/50]"}};
    for (const auto& [record, numbers, numbersAfterUpdate] : cases) {
        const auto* fresh = RZCPropSprite::createWithData("prop7_border.png", {record});
        EXPECT_EQ(numbersOn(fresh->getChildByTag(record.kind)), numbers);
        // The same row is first built with other numbers, 3 and 1, which the update has to
        // overwrite. The update also brings an attack record, a kind that the panel was not built
        // with, and this must not disturb the row under test.
        auto* updated = RZCPropSprite::createWithData("prop7_border.png", {{"propico_hp.png", 3, 1, record.kind}});
        updated->updateDatas({record, {"propico_gj.png", 1, 0, kCardPropertyAttack}});
        EXPECT_EQ(numbersOn(updated->getChildByTag(record.kind)), numbersAfterUpdate);
    }
}

TEST_F(CardWidgetsTest, OnceAValueHasChangedAllChangesStandInBrackets) {
    RZCPropSprite::Records records{{"propico_hp.png", 120, 20, kCardPropertyHP},
                                   {"propico_gj.png", 10, 2, kCardPropertyAttack}};
    auto* panel = RZCPropSprite::createWithData("prop7_border.png", records);
    // The row is looked up once, by its kind as the tag, and read after both updates. The panel
    // therefore has to keep this node and change its labels in place.
    const Node* attack = panel->getChildByTag(kCardPropertyAttack);
    // Passing equal records is no change, so the attack row still reads 10 - 2 = 8 and +2 without
    // brackets.
    panel->updateDatas(records);
    EXPECT_EQ(numbersOn(attack), "[8][+2]");
    // Only the first record gets another value, 101 instead of 120. The attack record stays as it
    // was, yet its change is now in brackets too.
    records.front().value = 101;
    panel->updateDatas(records);
    EXPECT_EQ(numbersOn(attack), "[8][(+2)]");
}

TEST_F(CardWidgetsTest, ALongValueDoesntOverlapItsChange) {
    // The row shows 12840 - 1280 = 11560 and +1280, so five digits stand in front of the change.
    const auto* panel =
        RZCPropSprite::createWithData("prop7_border.png", {{"propico_hp.png", 12840, 1280, kCardPropertyHP}});
    std::vector<Rect> numbers;
    const Node* row = panel->getChildByTag(kCardPropertyHP);
    for (const auto& child : row->getChildren()) {
        if (dynamic_cast<BitmapLabel*>(child.get())) numbers.push_back(child->getBoundingBox());
    }
    ASSERT_EQ(numbers.size(), 2u);
    // Both boxes are in the coordinates of the same row, so their edges can be compared directly.
    EXPECT_LT(numbers[0].maxX(), numbers[1].minX());
}

TEST_F(CardWidgetsTest, AListOfManyCardsBuildsOnlyTheVisibleCards) {
    RZCardListSprite::Cards many;
    // The records repeat four table rows, 12010001 to 12010004. The first and third cards, which
    // are compared below, come from different rows.
    for (int i = 0; i < 500; ++i) many.push_back(RZCardUserData::createFromRow(12010001 + i % 4));
    std::string story;
    auto* list = place(
        RZCardListSprite::createWithData(many, 0.6f, [&](int page) { story += "page " + std::to_string(page) + ";"; }));
    list->setSelectedFunc([&](const auto& picked) { story += std::to_string(picked.size()) + " picked;"; });
    // At most two cards may exist as nodes although the list holds 500, so the others have to be
    // built when their page comes up.
    EXPECT_LE(list->getContentView()->getContainer()->getChildrenCount(), 2);

    tap({320, 480});
    EXPECT_EQ(story, "") << "a tap picked a card from a list that is only for looking";
    list->setCanChecked(true);
    list->selecedCurrent();
    // The argument is a step, not a page number: 3 leads from page 0 to page 3, and -1 from there
    // to page 2. The tap then picks many[2] in addition to many[0], which selecedCurrent() picked
    // on the first page.
    list->pageView(3);
    list->pageView(-1);
    frames(1);
    tap({320, 480});
    EXPECT_EQ(story, "1 picked;page 3;page 2;2 picked;");
    EXPECT_EQ(list->getSelectDatas(), (RZCardListSprite::Cards{many[0], many[2]}));
    // Nine pages back from page 2 would be page -7, so the list stops at page 0. The tap there
    // meets a card that is already picked and takes it out of the selection again.
    list->pageView(-9);
    waitForNextTap();
    tap({320, 480});
    EXPECT_EQ(list->getSelectDatas(), RZCardListSprite::Cards{many[2]});

    auto* empty = place(RZCardListSprite::createWithData({}, 0.6f));
    // With no cards there is no current one, and the call must leave the selection empty.
    empty->selecedCurrent();
    EXPECT_TRUE(empty->getSelectDatas().empty());
}

TEST_F(CardWidgetsTest, TheEventBannersChangeByThemselvesUntilTouched) {
    // The ids are joined without a separator, so "15" below means event 1 and later event 5.
    std::string chosen;
    Ref<RZActivityUserData> last;
    auto* plate = place(RZActivtyPlateSprite::createWithActivityDatas([&](RZActivityUserData* activity) {
        chosen += std::to_string(activity->getResIDC());
        last = activity;
    }));
    const auto drop = [&](int id) {
        const auto activity = RZActivityUserData::create();
        activity->initWithIDC(id);
        plate->addActivtyData(activity.get());
    };
    drop(1);
    drop(6);  // the table doesn't show it on the hub
    const auto* strip = dynamic_cast<ScrollView*>(plate->getChildren().back().get());
    ASSERT_TRUE(strip);
    const auto pageAfter = [&](float time) {
        seconds(time);
        // The offset becomes more negative as the strip moves to the left. An offset of minus two
        // widths gives page 3, and rounding takes the nearest page.
        return std::to_string(1 + std::lround(-strip->getContentOffset().x / strip->getViewSize().width));
    };
    // Every further four seconds move the strip by one page. It runs to the fifth page and then
    // back page by page instead of jumping to the first.
    std::string pages = pageAfter(1.2f);
    for (int i = 0; i < 8; ++i) pages += pageAfter(4);
    EXPECT_EQ(pages, "123454321");

    tap({320, 480});
    EXPECT_EQ(chosen, "1");
    EXPECT_EQ(pageAfter(9), "1") << "the banners still change behind the page that the tap has opened";
    // A swipe turns one page and starts the automatic change again, which the tap had stopped. It
    // isn't a tap, so `chosen` doesn't grow.
    drag({320, 480}, {200, 480});
    release({200, 480});
    EXPECT_EQ(pageAfter(1), "2");
    EXPECT_EQ(pageAfter(4.2f), "1") << "the banners no longer change after a swipe";
    EXPECT_EQ(chosen, "1");

    plate->removeActivtyData(last.get());
    // Six swipes are more than the remaining pages need, so the strip is certain to rest on its
    // last page.
    for (int i = 0; i < 6; ++i) {
        drag({320, 480}, {200, 480});
        release({200, 480});
        seconds(1);
    }
    tap({320, 480});
    EXPECT_EQ(chosen, "15") << "the last page doesn't lead to its event after another one was removed";
    // The strip stood on its last page, and adding an event brings it back to the first.
    drop(1);
    EXPECT_EQ(pageAfter(1), "1");
}

TEST_F(CardWidgetsTest, AnEventWhosePictureIsMissingKeepsItsText) {
    const std::string text = "灯油在东门领。";
    RZActivityInfoData row;
    row.initWithDict(
        std::make_shared<Dictionary>(
            Dictionary{{"FID", 99}, {"IconName", "none.png"}, {"WarOrder", 1}, {"Description", text}}),
        std::make_shared<TableColumns>(TableColumns{
            {"IconName", ColumnType::Text}, {"WarOrder", ColumnType::Whole}, {"Description", ColumnType::Text}}));
    const auto activity = RZActivityUserData::create();
    activity->initWithData(&row);
    auto* plate = place(RZActivtyPlateSprite::createWithActivityDatas({}));
    plate->addActivtyData(activity.get());
    const auto* label = findNode<Label>(*plate, [&](const Label& each) { return each.getString() == text; });
    ASSERT_TRUE(label);
    EXPECT_GE(label->getBoundingBox().minX(), 0) << "the text begins outside the event's page";
    // The activity was given a pointer to `row`, which ends with this function, so the plate
    // leaves the scene before that.
    plate->removeFromParent();
}

TEST_F(CardWidgetsTest, AnAnnouncementSlidesOutAndBackAfterItsTime) {
    auto* panel = place(RZAnnounceSprite::createAnnounceWithFileFrameName("btn_bg.png", "Dusk falls.", 3));
    const float width = panel->getContentSize().width;
    panel->open();
    // A second call during the slide must not move the panel twice: it has to stop exactly one
    // width to the left of 320.
    panel->open();
    seconds(1);
    EXPECT_NEAR(panel->getPositionX(), 320 - width, 0.01f);
    tap(panel->getPosition());
    seconds(0.5f);
    EXPECT_NEAR(panel->getPositionX(), 320, 0.01f);
    // This time nobody taps the panel, so it has to slide back without help within the two
    // seconds.
    panel->open();
    seconds(2);
    EXPECT_NEAR(panel->getPositionX(), 320, 0.01f) << "the panel is still open after its time";
}
