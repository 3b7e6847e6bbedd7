/*
 * Fills a bulletin from a server message and stamps its arrival time.
 */
#include "UserData/RZBulletinUserData.h"

#include "Data/Tips.h"
#include "Protocol/BulletinResponse.h"
#include "Utils/Text.h"
#include "Utils/Time.h"

void RZBulletinUserData::putDataWithMessage(const RZ::BulletinResponse& response) {
    level = response.color;
    lifeTime = getTimeMillis();
    // Without a positive tip id, the message's own content serves as the template.
    const bool isTip = response.isTip && response.tipID > 0;
    fillPlaceholders(description, isTip ? getLanguageText(response.tipID) : response.content, response.replaceChars);
}
