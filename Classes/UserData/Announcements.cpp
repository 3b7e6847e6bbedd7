#include "UserData/Announcements.h"

#include "Data/Tips.h"
#include "Protocol/AnnounceResponse.h"
#include "Protocol/BulletinResponse.h"
#include "UserData/Filing.h"
#include "UserData/News.h"
#include "Utils/Time.h"

namespace RZ {

namespace {

constexpr int kFirstBulletin = 570011;
constexpr int kAtOnce = 2, kHint = 3;

void addBulletin(const BulletinResponse& response) {
    const auto bulletin = RZBulletinUserData::create();
    bulletin->putDataWithMessage(response);
    // The marquee drops old bulletins only after a full round. New bulletins restart it, so a round may never end. So
    // old bulletins are also dropped here.
    announcements().dropOldBulletins();
    announcements().bulletins.insert(announcements().bulletins.begin(), bulletin);
    if (bulletin->level == kAtOnce) tellNews(UrgentBulletin{bulletin->description});
}

void announce(const AnnounceResponse& response) {
    Announcements& current = announcements();
    const bool isKnown = response.title == current.announceTitle && response.content == current.announceContext;
    // The server repeats its announcement whenever the game loads the player's data again. That doesn't make it new.
    if (isKnown && current.loads.takeAnswer()) return;
    current.loads.settle(current.loads.count());
    current.announceTitle = response.title;
    current.announceContext = response.content;
    current.isReadAnnounce = response.content.empty();
}

bool isOver(const RZBulletinUserData& bulletin) {
    const int age = timeSpan(bulletin.lifeTime, getTimeMillis());
    return (bulletin.level == 0 && age > 7199) || (bulletin.level == 1 && age > 35999);
}

}  // namespace

Announcements::Announcements() : bulletins{RZBulletinUserData::create()} {
    bulletins[0]->description = getLanguageText(kFirstBulletin);
    bulletins[0]->level = kHint;
}

bool Announcements::dropOldBulletins() {
    return std::erase_if(bulletins, [](const auto& each) { return each->isShow && isOver(*each); }) > 0;
}

Filing fileAnnouncements() {
    return {on(addBulletin), on(announce)};
}

}  // namespace RZ
