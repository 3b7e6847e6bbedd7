#include "Views/dialogs/RZWaringLayer.h"

#include "Protocol/UseItemRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZShopUserData.h"
#include "UserData/RZUserData.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/PendingScreens.h"

using engine::Ref;

namespace {

/// Before ordinary popups.
constexpr int kTouchPriority = -129;

constexpr int kKnightCardItem = 30013501;
constexpr int kKnightCardOffer = 30020004;

}  // namespace

LoadingData* LoadingWaringData::create(int kind) {
    LoadingData* opener = LoadingData::create({.name = "LoadingWaringData",
                                               .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                               .view = makeScreen<RZWaringLayer>});
    if (kind == kWarningFormation) opener->plan.units.push_back(spriteSheet("ui-formation"));
    opener->dataType = kind;
    return opener;
}

bool RZWaringLayer::init() {
    if (!RZBaseLayer::init()) return false;
    setTouchPriority(kTouchPriority);
    return true;
}

void RZWaringLayer::setUserData(void*) {
    LoadingData& opener = *getLoadingData();
    kind_ = opener.dataType;
    if (const auto* award = opener.getUserData<RZInviteAwardUserData>()) return initWithInviteData(*award);
    dataSource_ = opener.getUserData<RZWaingUIData>();
    if (!dataSource_) dataSource_ = RZWaingUIData::create("", "");
    switch (kind_) {
        case kWarningNoEnergy:
            return initNoEnergy();
        case kWarningCostWithBalance:
        case kWarningCost:
            return initInformation();
        case kWarningFormation:
            return initFormation();
        case kWarningUseKnightCard:
        case kWarningBuyKnightCard:
            return initUseKnightFormation();
        case kWarningRewardItem:
            return initRewardItemFormation();
        case kWarningNoUnionDoller:
            return initNoUnionDoller();
        default:
            return initWaring();
    }
}

void RZWaringLayer::itemPressed(engine::Node* sender) {
    switch (sender->getTag()) {
        case kConfirmTag:
            return confirm();
        case kKnightCardTag + kWarningUseKnightCard:
            return useKnightCard();
        case kKnightCardTag + kWarningBuyKnightCard:
            return buyKnightCard();
        case kRewardTag:
            return showReward(*static_cast<RZWareUserData*>(sender->getUserObject()));
    }
}

void RZWaringLayer::confirm() {
    if (kind_ == kWarningNoUnionDoller) return LoadingLayer::showLayer(LoadingPayInfoData::create(), this);
    const Ref<RZWaringLayer> keeper(this);
    runActionFunc(dataSource_ ? dataSource_->data.get() : nullptr);
    doLeave(10);
}

/// The dialog goes once the bag has changed.
void RZWaringLayer::useKnightCard() {
    const auto* item = RZ::RZUserData::sharedInstance()->getItemUserDataById(kKnightCardItem);
    if (item) RZ::sendMsg(RZ::UseItemRequest{.itemGuid = item->guid});
}

void RZWaringLayer::buyKnightCard() {
    const auto offer = RZShopUserData::create();
    offer->initWithIDC(kKnightCardOffer);
    LoadingData* opener = LoadingBuyItemData::create();
    opener->setUserData(offer);
    LoadingLayer::showLayer(opener, this);
}

void RZWaringLayer::showReward(const RZWareUserData& reward) {
    constexpr int kCard = 1, kItem = 2;
    if (reward.type == kCard) {
        const auto card = RZCardUserData::create();
        card->initWithIDC(reward.resIDC);
        card->skill = RZSkillUserData::create();
        card->skill->initWithIDC(card->getCfgdata()->getStunt());
        LoadingData* opener = LoadingCardData::create();
        opener->dataType = 1;
        opener->setUserData(card);
        LoadingLayer::showLayer(opener, this);
    }
    if (reward.type == kItem) {
        const auto item = RZItemUserData::create();
        item->initWithIDC(reward.resIDC);
        LoadingData* opener = LoadingItemInfoData::create();
        opener->dataType = 3;
        opener->setUserData(item);
        LoadingLayer::showLayer(opener, this);
    }
}
