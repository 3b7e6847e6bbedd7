/*
 * Opens warning dialogs over a sample world, taps them by script and compares what they report.
 * `open` hooks the dialog's close function and `onConfirm` into `story`, `play` runs the taps and
 * waits for the closing to finish, and `told` hands over the story and empties it. A result of 10
 * stands for a confirmed dialog and 1 for one that was refused or closed otherwise. The last tests
 * stack a dialog or message over another one, and drive the chooser, which reports through a
 * callback of its own.
 */
#include "Component/RZChooseSprite.h"
#include "Component/RZConfirmSprite.h"
#include "Data/RZResourceManager.h"
#include "Data/Tips.h"
#include "Protocol/UpdateContainerItemResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "UserData/RZInviteAwardUserData.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/shop/Openers.h"
#include "host/driver/SceneTree.h"
#include "host/driver/Script.h"
#include "host/driver/Targets.h"
#include "tests/support/GameStage.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

namespace {

constexpr int kSoup = 30013101;

/// Opens dialogs with the sample world's pictures, and taps their buttons.
class Dialogs : public testing::Test {
protected:
    void open(RZWaingUIData content) { open(LoadingWaringData::create(std::move(content), onConfirm)); }
    void open(LoadingData* opener) {
        // Must be set before the layer is shown. No separator follows the number, so a dialog that
        // reported twice would read "closed 1closed 1" and fail the comparison.
        opener->closeFunc = [this](int result) { story += "closed " + std::to_string(result); };
        LoadingLayer::showLayer(opener);
        stage.settle();
    }
    // The added 0.6 s let a closing dialog disappear before the test looks at labels or at the
    // story.
    void play(const std::string& script) { host::play(stage, script + "\nwait 0.6"); }
    static bool shows(const std::string& text) {
        return host::findLabel([&](const std::string& label) { return label == text; }).has_value();
    }
    /// What the dialogs have reported since the last call.
    std::string told() { return std::exchange(story, ""); }

    // Declared before the stage, so it already exists while the stage is being built and until the
    // stage is gone.
    const LogLines log;
    GameStage stage;
    std::string story;
    const std::function<void()> onConfirm = [this] { story += "confirmed, "; };
};

TEST_F(Dialogs, CloseWithThePlayersAnswer) {
    struct Case {
        WarningDialogTypeEnum kind;
        std::string refuse, confirm;  // titles
        std::string press, told;
    };
    // An empty title leaves out its button, and without both buttons the dialog is closed by its
    // picture button, which counts as a refusal. `kWarningNoEnergy` shows "购买" on its confirming
    // button instead of the title it is given. The value 12 behaves like a plain dialog.
    // Confirming runs `onConfirm` first and `closeFunc` after it.
    const Case cases[] = {
        {kWarningPlain, "否", "是", "tap \"是\"", "confirmed, closed 10"},
        {kWarningPlain, "否", "是", "tap \"否\"", "closed 1"},
        {kWarningPlain, "", "好", "tap \"好\"", "confirmed, closed 10"},
        {kWarningPlain, "否", "", "tap \"否\"", "closed 1"},
        {WarningDialogTypeEnum(12), "", "好", "tap \"好\"", "confirmed, closed 10"},
        {kWarningNoEnergy, "否", "是", "tap \"购买\"", "confirmed, closed 10"},
        {kWarningPlain, "", "", "tap \"btn_close.png\"", "closed 1"},
        {kWarningNoEnergy, "", "", "tap \"btn_close.png\"", "closed 1"},
        {kWarningCost, "否", "是", "tap \"是\"", "confirmed, closed 10"},
        {kWarningUseKnightCard, "", "是", "tap \"btn_close.png\"", "closed 1"},
    };
    for (const auto& [kind, refuse, confirm, press, expected] : cases) {
        // Handed to each kind, including those that don't show an item.
        const auto item = RZItemUserData::create();
        item->initWithIDC(kSoup);
        open({.kind = kind,
              .title = "title",
              .message = "message",
              .data = item,
              .okButton = confirm,
              .cancelButton = refuse});
        play(press);
        EXPECT_EQ(told(), expected) << kind << " " << press;
        EXPECT_FALSE(shows("title")) << kind;
    }
    // Checked once after the loop, so it covers the pictures of every kind opened above.
    EXPECT_FALSE(log.mention("No sprite frame"));
}

TEST_F(Dialogs, ShowWhetherAnAmountIsPaidOrReceived) {
    constexpr int kSpends = 501303, kGains = 501304;
    for (const bool isIncome : {false, true}) {
        // The button titles are left out, and the default refusal is "否", which the script taps
        // below. The dialog has to close before the next round, or its label would still be found
        // there.
        open({.kind = kWarningCostWithBalance, .payCoin = 500, .isIncome = isIncome});
        EXPECT_EQ(shows(getLanguageText(kSpends)), !isIncome);
        EXPECT_EQ(shows(getLanguageText(kGains)), isIncome);
        play("tap \"否\"");
    }
}

TEST_F(Dialogs, MissingAllianceCoinsLeadToTheRecharge) {
    open({.kind = kWarningNoUnionDoller, .title = "title"});
    play("tap \"是\"\nwait 0.1");
    EXPECT_TRUE(log.mention("StartLoading: LoadingPayInfoData"));
    // Confirming opens the recharge on top and leaves this dialog open, so neither `onConfirm` nor
    // `closeFunc` may have run yet.
    EXPECT_EQ(told(), "") << "the dialog closed behind the recharge";
}

TEST_F(Dialogs, AnInvitationsDialogShowsItsRewards) {
    const auto award = RZInviteAwardUserData::create();
    award->encorageItemData = {RZWareUserData::createWithCount(1, 12030001, 1),
                               RZWareUserData::createWithCount(2, kSoup, 3)};
    open({.kind = kWarningInviteAward, .data = award});
    // Tapping a reward's picture opens its description; `until` waits for the text, and "确定"
    // closes only the description. If it closed the dialog too, the story at the end would hold
    // more than one confirmation.
    play("tap \"hero_dwarf.png\"\nuntil \"只会三招\"\ntap \"确定\"\nwait 0.5");
    play("tap \"item3101.png\"\nuntil \"热汤\"\ntap \"确定\"\nwait 0.5");
    play("tap \"领取\"");
    EXPECT_EQ(told(), "confirmed, closed 10");
}

TEST_F(Dialogs, DialogsAboutAnItemCloseWhenTheBagChanges) {
    RZ::UpdateContainerItemResponse change;
    for (const auto kind : {kWarningUseKnightCard, kWarningBuyKnightCard}) {
        open({.kind = kind, .title = "title"});
        // Any change of the bag is enough, as the message carries no content here. The dialog
        // closes with 1 and without `onConfirm`, as if he had refused.
        RZ::deliver(change);
        stage.run(60);
        EXPECT_EQ(told(), "closed 1") << "the dialog is still open after the purchase, so he could pay twice";
    }
}

TEST_F(Dialogs, AKnightsOrderCostsWhatTheShopTakes) {
    const auto item = RZItemUserData::create();
    item->initWithIDC(kSoup);
    open({.kind = kWarningBuyKnightCard, .data = item});
    // The dialog was given no price, only the item, so it must find the 50 by itself.
    EXPECT_TRUE(shows("50联盟币"));
}

TEST_F(Dialogs, TakeNoTouchesUnderANewerDialog) {
    open({.title = "title"});
    // Finding the button before the second dialog opens gives the rear one's place. If there is no
    // such button, `value()` throws and the test ends here.
    const engine::Point button = host::findTarget("否").value();
    // Shown without `open`, so the front dialog writes nothing into the story, and whatever
    // appears there comes from the rear one.
    LoadingLayer::showLayer(LoadingWaringData::create({.title = "above", .okButton = "好", .cancelButton = ""}));
    stage.settle();
    // Taps the rear dialog's button at a point where no button of the front dialog covers it.
    play("tap " + std::to_string(button.x - 50) + " " + std::to_string(button.y));
    EXPECT_EQ(told(), "") << "the dialog was touched through the one above it";
    play("tap \"好\"");
    play("tap \"否\"");
    // With the front dialog gone, the rear one takes touches again; it has reported once and only
    // now.
    EXPECT_EQ(told(), "closed 1");
}

TEST_F(Dialogs, AMessageOverADialogTakesAllTouches) {
    open({.title = "title"});
    // The message isn't opened through `LoadingLayer`, yet it must block the dialog below just as
    // another dialog would, and give the touches back once it has been read.
    RZConfirmSprite::show("news", [this] { story += "read"; });
    play("tap \"否\"");
    EXPECT_EQ(told(), "");
    play("tap \"确定\"");
    EXPECT_EQ(told(), "read");
    EXPECT_FALSE(shows("news"));
    play("tap \"否\"");
    EXPECT_EQ(told(), "closed 1");
}

TEST_F(Dialogs, AChooserReturnsTheChosenOption) {
    const auto sheet =
        RZResourceManager::sharedInstance()->loadResourceData("iphone/ui/ui-common.pvr.ccz", kUnitSpriteSheet, "");
    // The same options are used for each chooser below, so a selection made in one is still there
    // in the next.
    RZChooseSprite::Options options;
    for (int i = 0; i < 6; ++i) {
        options.push_back(engine::Ref<RZChooseData>::adopt(new RZChooseData(i, "option " + std::to_string(i), false)));
    }
    const auto choose = [&](const std::string& script) {
        auto* chooser = RZChooseSprite::createWithChooseData(
            options, [this](RZChooseData* option) { story += option ? option->text : "none"; });
        chooser->setPosition(320, 480);
        engine::Director::shared().getRunningScene()->addChild(chooser);
        stage.run(2);
        play(script);
        // However it was left, the chooser must be gone, or the next script could tap the old one.
        EXPECT_FALSE(shows("确定"));
        return told();
    };
    EXPECT_EQ(choose("tap \"确定\""), "none");
    // A second tap on the selected option doesn't deselect it.
    EXPECT_EQ(choose("tap \"option 1\"\ntap \"option 1\"\ntap \"确定\""), "option 1");
    // A tap outside closes the chooser without calling back, but the selection stays: option 3 is
    // now selected, and option 1 from the round before no longer is.
    EXPECT_EQ(choose("tap \"option 3\"\ntap 10 10"), "");
    EXPECT_TRUE(options[3]->isSelected && !options[1]->isSelected);
    // The drag scrolls the list up to bring option 5 into reach. "取消" reports the selected option
    // too, just as "确定" does.
    EXPECT_EQ(choose("drag \"option 2\" \"option 0\" 0.5\nwait 1\ntap \"option 5\"\ntap \"取消\""), "option 5");
}

}  // namespace
