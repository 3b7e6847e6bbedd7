#pragma once

#include "engine/base/Object.h"
#include "engine/files/Value.h"

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace engine {

/// Carries named messages between the game and the program that hosts it. The game sends; the host answers when
/// it likes, by the name of a reply that the game has registered in a group.
class HostBridge {
public:
    using Handler = std::function<void(const std::string& message, const Value& parameters)>;
    using Reply = std::function<void(const Value& data)>;

    static HostBridge& shared();

    // --- The host's side.
    /// On the main thread. The handler first gets what the game has sent while there was none: a host may be ready
    /// later than the game. An empty one ends that for a host that leaves.
    void setHandler(Handler handler);
    /// Runs the registered reply in a later frame, once the game has started. From any thread.
    void postReply(std::string group, std::string name, Value data = {});

    // --- The game's side, on the main thread.
    void send(const std::string& message, const Value& parameters = {});
    /// A name that is registered already gets the new owner and reply. The owner, a screen for example, isn't kept
    /// alive, and its reply is never run once it is gone. One without an owner stays until it is removed: for an answer
    /// that may not get lost, such as that to a payment.
    void registerReply(const std::string& group, const std::string& name, Object* owner, Reply reply);
    /// Also from inside the reply.
    void removeReply(const std::string& group, const std::string& name) { groups_[group].erase(name); }
    /// Also from inside a reply of the group.
    void removeGroup(const std::string& group) { groups_.erase(group); }

private:
    void deliver(const std::string& group, const std::string& name, const Value& data);

    Handler handler_;
    std::vector<std::pair<std::string, Value>> waiting_;  ///< for a handler
    std::map<std::string, std::map<std::string, Reply>> groups_;
};

}  // namespace engine
