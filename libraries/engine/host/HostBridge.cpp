/*
 * Passes messages and replies on, and holds them back while the receiving side isn't ready.
 * Messages wait in `waiting_` for a handler; replies are posted to the main thread again until
 * there is a scene. `handler_`, `waiting_` and `groups_` have no lock and belong to the main
 * thread.
 */
#include "engine/host/HostBridge.h"

#include "engine/base/Log.h"
#include "engine/scene/Director.h"

#include <utility>

namespace engine {

HostBridge& HostBridge::shared() {
    static auto* instance = new HostBridge;
    return *instance;
}

void HostBridge::setHandler(Handler handler) {
    handler_ = std::move(handler);
    // Empties the list first, because `send` may append to it during the loop. With an empty
    // handler, the waiting messages are dropped.
    const auto messages = std::exchange(waiting_, {});
    if (!handler_) return;
    for (const auto& [message, parameters] : messages) send(message, parameters);
}

void HostBridge::send(const std::string& message, const Value& parameters) {
    if (!handler_) {
        log("No host yet for the message %s", message.c_str());
        waiting_.emplace_back(message, parameters);
        return;
    }
    handler_(message, parameters);
}

void HostBridge::registerReply(const std::string& group, const std::string& name, Object* owner, OnReply onReply) {
    groups_[group][name] = owner ? whileAlive(owner, std::move(onReply)) : std::move(onReply);
}

void HostBridge::postReply(std::string group, std::string name, Value data) {
    // Runs on the caller's thread, before the next line moves the data away. `find` never adds a
    // key, so several threads can search at once.
    if (const auto keeper = keepers_.find({group, name}); keeper != keepers_.end()) keeper->second(data);
    deliverLater(std::move(group), std::move(name), std::move(data));
}

void HostBridge::deliverLater(std::string group, std::string name, Value data) {
    Director::shared().scheduler().performOnMainThread([this, group = std::move(group), name = std::move(name),
                                                        data = std::move(data)] { deliver(group, name, data); });
}

void HostBridge::deliver(const std::string& group, const std::string& name, const Value& data) {
    // Before the game has started, nobody listens, so the reply waits.
    if (Director::shared().sceneCount() == 0) return deliverLater(group, name, data);
    // A copy, because the callback may unregister itself while it runs.
    const OnReply onReply = groups_[group][name];
    // For an unknown name, the lookup has added an empty function, so the reply is logged and
    // dropped.
    if (onReply) return onReply(data);
    log("Nobody waits for the host's reply %s", name.c_str());
}

}  // namespace engine
