#include "Component/Buttons.h"
#include "Component/RZChooseSprite.h"
#include "Component/RZConfirmSprite.h"
#include "UserData/RZFormationUserData.h"
#include "UserData/RZItemUserData.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "tests/gallery/Gallery.h"

namespace {

constexpr int kSoup = 30013101, kKnightCard = 30013501, kFormation = 14010002, kInvitation = 1;

template <class Record>
engine::Ref<Record> recordOf(int id) {
    const auto record = Record::create();
    record->initWithIDC(id);
    return record;
}

engine::Ref<RZWaingUIData> warning(const char* title, const char* message, const char* question = "",
                                   const engine::Ref<RZBaseUserData>& about = {}) {
    const auto data = RZWaingUIData::create(title, message);
    data->question = question;
    data->data = about;
    return data;
}

engine::Ref<RZWaingUIData> price(int payType, const char* message) {
    const auto data = warning("强化", message, "确定要强化吗？");
    data->payCoin = 12500;
    data->payType = payType;
    return data;
}

template <class Shown>
void addDialog(GalleryPage& page, const char* title, WarningDialogTypeEnum kind, std::function<Shown()> make) {
    page.showButton("", {.title = title, .stretch = 5}, [&page, kind, make] {
        LoadingData* opener = LoadingWaringData::create(kind);
        opener->setUserData(make());
        LoadingLayer::showLayer(opener, &page);
    });
}

}  // namespace

GalleryShelf dialogsShelf() {
    return {
        "Dialogs", [](GalleryPage& page) {
            page.setCells(2, 0.1f);
            using Data = engine::Ref<RZWaingUIData>;
            const auto add = [&page](const char* title, WarningDialogTypeEnum kind, std::function<Data()> make) {
                addDialog(page, title, kind, std::move(make));
            };
            add("警告", kWarningPlain, [] {
                return warning("放弃战斗", "现在离开，你的队伍就会空手而归，走过的路也要从头再走。确定要放弃吗？");
            });
            add("体力", kWarningNoEnergy, [] {
                return warning("体力不足", "你的体力已经用完了。喝一碗热汤，就能继续前进。", "",
                               recordOf<RZItemUserData>(kSoup));
            });
            add("余额", kWarningCostWithBalance, [] { return price(1, "这张卡牌的等级会回到一级。"); });
            add("花费", kWarningCost, [] { return price(2, "材料卡牌会消失。"); });
            add("阵形", kWarningFormation, [] {
                return warning("新的阵形", "你的队伍学会了新的阵形。", "", recordOf<RZFormationUserData>(kFormation));
            });
            add("使用", kWarningUseKnightCard, [] {
                return warning("骑士令", "挑战次数已经用完了", "使用一个骑士令吗？",
                               recordOf<RZItemUserData>(kKnightCard));
            });
            add("购买", kWarningBuyKnightCard, [] {
                return warning("骑士令", "挑战次数已经用完了", "去买一个骑士令吗？",
                               recordOf<RZItemUserData>(kKnightCard));
            });
            add("奖励", kWarningRewardItem,
                [] { return warning("排名奖励", "12", "现在就领取吗？", recordOf<RZItemUserData>(kKnightCard)); });
            add("充值", kWarningNoUnionDoller, [] { return warning("联盟币不足", "你的联盟币不够了，要去充值吗？"); });
            addDialog<engine::Ref<RZInviteAwardUserData>>(page, "邀请", kWarningInviteAward,
                                                          [] { return recordOf<RZInviteAwardUserData>(kInvitation); });
            page.showButton("", {.title = "消息", .stretch = 5},
                            [] { RZConfirmSprite::show("今晚八点，城门会关上一个时辰，请各位旅人提前回城。"); });
            page.showButton("", {.title = "选择", .stretch = 5}, [&page] {
                RZChooseSprite::Options options;
                for (const char* text :
                     {"等级（升序）", "等级（降序）", "品质（升序）", "品质（降序）", "战力（升序）", "战力（降序）"}) {
                    const int value = static_cast<int>(options.size());
                    options.push_back(engine::Ref<RZChooseData>::adopt(new RZChooseData(value, text, value == 1)));
                }
                auto* chooser = RZChooseSprite::createWithChooseData(
                    options, [](RZChooseData* option) { RZConfirmSprite::show(option->text); });
                chooser->setPosition(page.getContentSize().width / 2, page.getContentSize().height / 2);
                page.addChild(chooser, 1000);
            });
        }};
}
