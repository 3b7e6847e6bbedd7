#pragma once

#include "engine/base/Object.h"
#include "engine/files/Value.h"

#include <functional>
#include <map>
#include <string>

namespace engine {

class Node;

/// Carries named messages between the game and the program that hosts it. The game sends; the host answers when
/// it likes, by the name of a reply that the game has registered in a group.
class HostBridge {
public:
    using Handler = std::function<void(const std::string& message, const Value& parameters)>;
    using Reply = std::function<void(const Value& data)>;

    static HostBridge& shared();

    // --- The host's side.
    void setHandler(Handler handler) { handler_ = std::move(handler); }
    /// Runs the registered reply as an action on its target, in a later frame. From any thread.
    void postReply(std::string group, std::string name, Value data = {});

    // --- The game's side, on the main thread.
    void send(const std::string& message, const Value& parameters = {});
    /// A name that is registered already gets the new target and handler. The target isn't kept alive;
    /// a reply for one that is gone is dropped.
    void registerReply(const std::string& group, const std::string& name, Node* target, Reply reply);
    /// Also from inside a reply of the group.
    void removeGroup(const std::string& group) { groups_.erase(group); }

private:
    struct Registered {
        WeakRef<Node> target;
        Reply reply;
    };
    const Registered* find(const std::string& group, const std::string& name) const;
    void deliver(const std::string& group, const std::string& name, const Value& data);

    Handler handler_;
    std::map<std::string, std::map<std::string, Registered>> groups_;
};

}  // namespace engine
