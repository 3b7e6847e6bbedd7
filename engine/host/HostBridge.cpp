#include "engine/host/HostBridge.h"

#include "engine/actions/Calls.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"

namespace engine {

HostBridge& HostBridge::shared() {
    static auto* instance = new HostBridge;
    return *instance;
}

void HostBridge::send(const std::string& message, const Value& parameters) {
    if (!handler_) {
        log("No host for the message %s", message.c_str());
        return;
    }
    handler_(message, parameters);
}

void HostBridge::registerReply(const std::string& group, const std::string& name, Node* target, Reply reply) {
    groups_[group][name] = {target, std::move(reply)};
}

const HostBridge::Registered* HostBridge::find(const std::string& group, const std::string& name) const {
    const auto replies = groups_.find(group);
    if (replies == groups_.end()) return nullptr;
    const auto found = replies->second.find(name);
    return found == replies->second.end() ? nullptr : &found->second;
}

void HostBridge::postReply(std::string group, std::string name, Value data) {
    Director::shared().scheduler().performOnMainThread([this, group = std::move(group), name = std::move(name),
                                                        data = std::move(data)] { deliver(group, name, data); });
}

void HostBridge::deliver(const std::string& group, const std::string& name, const Value& data) {
    const Registered* registered = find(group, name);
    Node* target = registered ? registered->target.get() : nullptr;
    if (!target) {
        log("Nobody waits for the host's reply %s", name.c_str());
        return;
    }
    target->runAction(CallFunc::create([this, group, name, data] {
        // Looked up again: an earlier reply of the same frame may have removed the group. The copy outlives a
        // removal from inside the call.
        const Registered* registered = find(group, name);
        if (!registered) return;
        const Reply reply = registered->reply;
        reply(data);
    }));
}

}  // namespace engine
