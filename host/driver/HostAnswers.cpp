#include "host/driver/HostAnswers.h"

#include "HostEntries.h"
#include "engine/base/Log.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"

#include <map>
#include <utility>

using engine::Dictionary;
using engine::HostBridge;

namespace host {

namespace {
const Dictionary kPlayer{
    {"channelString", "desktop"}, {"sessionid", "desktop-session"}, {"nickname", "Player"}, {"userid", "player"}};

/// What the game sends, and the reply with its data.
const std::map<std::string, std::pair<std::string, engine::Value>> kAnswers{
    {"initSdk", {"initSdkComplete", {}}},
    {"getResourceUrl", {"getResourceUrlCall", Dictionary{{"appVersion", "1.0.0"}}}},
    {"login", {"loginformCall", kPlayer}},
};
}  // namespace

void answerGame() {
    HostBridge::shared().setHandler([](const std::string& message, const engine::Value&) {
        if (message == "relogin") {
            // The player would choose an account here, which takes a while. Then the game starts over.
            engine::Director::shared().getRunningScene()->scheduleOnce(
                message, [](float) { Java_com_tamberly_platform_PlatFormHelper_appRefresh(nullptr, nullptr); }, 1);
            return;
        }
        const auto answer = kAnswers.find(message);
        if (answer == kAnswers.end()) {
            // Without its parameters: they may hold receipts and the like.
            engine::log("Message to the host: %s", message.c_str());
            return;
        }
        HostBridge::shared().postReply("platforminfo", answer->second.first, answer->second.second);
    });
}

}  // namespace host
