/*
 * Keeps the list of offers, the first-purchase flag and the money missing for the next VIP level
 * in step with the server. When a payment ends, endPayment looks up the bought offer in the list
 * loaded before and tells the result as news.
 */
#include "UserData/Recharge.h"

#include "Login/Payments.h"
#include "Protocol/LoadPayListResponse.h"
#include "Protocol/PayItemResponse.h"
#include "Protocol/PayResultResponse.h"
#include "Protocol/UpdateVipLevelResponse.h"
#include "UserData/Filing.h"
#include "UserData/News.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "engine/base/Log.h"

#include <algorithm>

namespace RZ {

namespace {

void loadOffers(const LoadPayListResponse& response) {
    recharge().isFirst = response.isFirst;
    recharge().upVipMoney = response.rmb;
    recharge().payInfoUserDatas = makeRecords<RZPayInfoUserData>(response.payUnits);
}

void updateVip(const UpdateVipLevelResponse& response) {
    recharge().upVipMoney = response.rmb;
    // The money is stored even without a role; the level needs one.
    if (RZRoleUserData* role = RZUserData::sharedInstance()->getRoleData()) role->VIP = boundedNumber(response.vip);
}

void beginPayment(const PayItemResponse&) {
    engine::log("订单生成");
}

void endPayment(const PayResultResponse& response) {
    engine::log("充值反馈消息: %s", response.isSuccess ? "credited" : "refused");
    // Called for successes too, before the branch; its result matters only for a refusal.
    const bool isRefusalNews = notePaymentResult();
    if (!response.isSuccess) {
        if (isRefusalNews) tellNews(PaymentEnded{.reason = response.errorUnit});
        return;
    }
    // Cleared before the search, so it holds even if the product isn't in the list. In that case
    // no news is told.
    recharge().isFirst = false;
    // If the server lists the product twice, the last entry counts.
    const auto& offers = recharge().payInfoUserDatas;
    const auto found =
        std::find_if(offers.rbegin(), offers.rend(), [&](const auto& each) { return each->resIDC == response.itemID; });
    if (found == offers.rend()) return;
    // This reference keeps the offer alive even if the list is replaced while the news is told.
    const engine::Ref<RZPayInfoUserData> offer = *found;
    // The offer's bonus may have ended while the player was paying. Then it must not be displayed as received.
    if (offer->hasEnded()) offer->offer.unionDoller = 0;
    tellNews(PaymentEnded{.offer = offer});
}

}  // namespace

Filing fileRecharge() {
    return {on(loadOffers), on(updateVip), on(beginPayment), on(endPayment)};
}

}  // namespace RZ
