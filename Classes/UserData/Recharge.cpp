#include "UserData/Recharge.h"

#include "Protocol/LoadPayListResponse.h"
#include "Protocol/UpdateVipLevelResponse.h"
#include "UserData/Filing.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"

namespace RZ {

namespace {

void loadOffers(const LoadPayListResponse& response) {
    recharge().isFirst = response.isFirst;
    recharge().upVipMoney = response.rmb;
    recharge().payInfoUserDatas = makeRecords<RZPayInfoUserData>(response.payUnits);
}

void updateVip(const UpdateVipLevelResponse& response) {
    recharge().upVipMoney = response.rmb;
    if (RZRoleUserData* role = RZUserData::sharedInstance()->getRoleData()) role->VIP = response.vip;
}

}  // namespace

Filing fileRecharge() {
    return {on(loadOffers), on(updateVip)};
}

}  // namespace RZ
