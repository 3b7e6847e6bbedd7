#include "UserData/News.h"

#include "Protocol/NoticeResponse.h"
#include "Protocol/ZLoadFightScriptResponse.h"
#include "UserData/Filing.h"

#include <utility>

namespace RZ {

namespace {

std::function<void(const News&)> newsListener;

void loadReplay(const ZLoadFightScriptResponse& response) {
    ReplayToWatch replay;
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
    if (newsListener) newsListener(news);
}

Filing fileNews() {
    return {on(loadReplay), on(loadNotice)};
}

}  // namespace RZ
