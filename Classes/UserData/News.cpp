/*
 * Turns server messages about fights, replays and refusals into news. Each handler listed in
 * `fileNews` builds one news value and passes it to `tellNews`, which calls the single listener
 * before it returns. Nothing is queued.
 */
#include "UserData/News.h"

#include "Protocol/ChoosePVPTargetResponse.h"
#include "Protocol/NoticeResponse.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Protocol/ZLoadFightScriptResponse.h"
#include "UserData/Filing.h"

#include <utility>

namespace RZ {

namespace {

std::function<void(const News&)> newsListener;

void loadOffer(const ReadyToPVPResponse& offer) {
    const auto rivals = RZPVPRivalUserData::create();
    rivals->putDataWithMessage(offer);
    tellNews(RivalsOffered{rivals});
}

void loadChoice(const ChoosePVPTargetResponse& choice) {
    // A successful choice tells nothing here.
    if (!choice.isSuccess) tellNews(RivalRefused{choice.errorUnit});
}

void loadBattle(const ReadyToFightResponse& battle) {
    // The news only refers to the message, so a listener must copy what it needs later.
    tellNews(BattleAnnounced{battle});
}

void loadReplay(const ZLoadFightScriptResponse& response) {
    ReplayToWatch replay;
    // The copy lets the replay outlive the response.
    if (response.fightScript) replay.script = std::make_shared<const FightScriptResponse>(*response.fightScript);
    tellNews(replay);
}

void loadNotice(const NoticeResponse& notice) {
    tellNews(Refusal{notice.infoUnit});
}

}  // namespace

void setNewsListener(std::function<void(const News&)> listener) {
    newsListener = std::move(listener);
}

void tellNews(const News& news) {
    // Calling an empty `std::function` would throw.
    if (newsListener) newsListener(news);
}

Filing fileNews() {
    return {on(loadOffer), on(loadChoice), on(loadBattle), on(loadReplay), on(loadNotice)};
}

}  // namespace RZ
