/*
 * Offers a button for each kind of warning dialog, and two more for the message strip and the
 * chooser. The contents of the warnings are put together while the page is built and wait inside
 * their buttons. A press wraps them in loading data and shows the layer on the page. The chooser
 * and the message are made at the press and bypass the loading layer.
 */
#include "Component/Buttons.h"
#include "Component/RZChooseSprite.h"
#include "Component/RZConfirmSprite.h"
#include "UserData/RZFormationUserData.h"
#include "UserData/RZInviteAwardUserData.h"
#include "UserData/RZItemUserData.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "tests/gallery/Gallery.h"

namespace {

constexpr int kSoup = 30013101, kKnightCard = 30013501, kFormation = 14010002, kInvitation = 1;

// Fills in a dialog about a cost. Just the kind with a balance gets coins, 12500 of them; for
// kWarningCost payCoin is 0. The message is the caller's, while the title and the question are the
// same for both.
RZWaingUIData price(WarningDialogTypeEnum kind, Money payType, const char* message) {
    return {.kind = kind,
            .title = "强化",
            .message = message,
            .question = "确定要强化吗？",
            .payCoin = kind == kWarningCostWithBalance ? 12500 : 0,
            .payType = payType};
}

}  // namespace

GalleryShelf dialogsShelf() {
    return {
        "Dialogs", [](GalleryPage& page) {
            page.setCells(2, 0.1f);
            const auto add = [&page](const char* title, const RZWaingUIData& content) {
                // The content is captured by value, because the callers pass temporaries that end
                // with the call to add. The page is captured by reference and has to outlive its
                // buttons.
                page.showButton("", {.title = title, .stretch = 5}, [&page, content] {
                    LoadingLayer::showLayer(LoadingWaringData::create(content), &page);
                });
            };
            // One item shared by the dialogs for using, buying and rewarding. They differ in their
            // kind and texts.
            const auto knightCard = RZItemUserData::createWithIDC(kKnightCard);
            // No kind is given, so this one shows the default of the structure. Fields left out of
            // the other contents keep their defaults as well.
            add("警告", {.title = "放弃战斗",
                         .message = "现在离开，你的队伍就会空手而归，走过的路也要从头再走。确定要放弃吗？"});
            add("体力", {.kind = kWarningNoEnergy,
                         .title = "体力不足",
                         .message = "你的体力已经用完了。喝一碗热汤，就能继续前进。",
                         .data = RZItemUserData::createWithIDC(kSoup)});
            add("余额", price(kWarningCostWithBalance, Money::UnionDollers, "这张卡牌的等级会回到一级。"));
            add("花费", price(kWarningCost, Money::Gold, "材料卡牌会消失。"));
            add("阵形", {.kind = kWarningFormation,
                         .title = "新的阵形",
                         .message = "你的队伍学会了新的阵形。",
                         .data = RZFormationUserData::createWithIDC(kFormation)});
            add("使用", {.kind = kWarningUseKnightCard,
                         .title = "骑士令",
                         .message = "挑战次数已经用完了",
                         .question = "使用一个骑士令吗？",
                         .data = knightCard});
            add("购买", {.kind = kWarningBuyKnightCard,
                         .title = "骑士令",
                         .message = "挑战次数已经用完了",
                         .question = "去买一个骑士令吗？",
                         .data = knightCard});
            // The message is a bare number here, where the other kinds pass a sentence.
            add("奖励", {.kind = kWarningRewardItem,
                         .title = "排名奖励",
                         .message = "12",
                         .question = "现在就领取吗？",
                         .data = knightCard});
            add("充值",
                {.kind = kWarningNoUnionDoller, .title = "联盟币不足", .message = "你的联盟币不够了，要去充值吗？"});
            // Has neither title nor message: its kind and its data are all this dialog is given.
            add("邀请", {.kind = kWarningInviteAward, .data = RZInviteAwardUserData::createWithIDC(kInvitation)});
            page.showButton("", {.title = "消息", .stretch = 5},
                            [] { RZConfirmSprite::show("今晚八点，城门会关上一个时辰，请各位旅人提前回城。"); });
            page.showButton("", {.title = "选择", .stretch = 5}, [&page] {
                RZChooseSprite::Options options;
                for (const char* text :
                     {"等级（升序）", "等级（降序）", "品质（升序）", "品质（降序）", "战力（升序）", "战力（降序）"}) {
                    // The value is the option's index, read before the option is added: 0 for the
                    // first, 5 for the last. The flag is true for value 1 alone, so the second
                    // option starts out marked.
                    const int value = static_cast<int>(options.size());
                    // Adopting takes over the reference that new creates, so the vector ends up as
                    // the owner and nobody has to release the option.
                    options.push_back(engine::Ref<RZChooseData>::adopt(new RZChooseData(value, text, value == 1)));
                }
                // Choosing an option shows its text as a message, which proves that the callback
                // got the right one.
                auto* chooser = RZChooseSprite::createWithChooseData(
                    options, [](RZChooseData* option) { RZConfirmSprite::show(option->text); });
                chooser->setPosition(page.getContentSize().width / 2, page.getContentSize().height / 2);
                // The chooser has no background of its own, and here it lies over buttons.
                Layout(chooser).plate("cellbg.png", {1, 1}, {0.5f, 0.5f})->setZOrder(-1);
                // The high order puts the chooser above the page's buttons. Its plate has order -1
                // and stays behind the chooser's own parts, yet still covers the buttons.
                page.addChild(chooser, 1000);
            });
        }};
}
