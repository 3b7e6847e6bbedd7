#include "UserData/RZBulletinUserData.h"

#include "Data/Tips.h"
#include "Protocol/BulletinResponse.h"
#include "Utils/Text.h"
#include "Utils/Time.h"

void RZBulletinUserData::putDataWithMessage(const RZ::BulletinResponse& response) {
    level = response.color;
    lifeTime = getTimeMillis();
    description = response.content;
    if (response.isTip && response.tipID > 0) {
        fillPlaceholders(description, getLanguageText(response.tipID), response.replaceChars);
    }
}
