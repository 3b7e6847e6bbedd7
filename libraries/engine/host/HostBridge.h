#pragma once

#include "engine/base/Object.h"
#include "engine/files/Value.h"

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace engine {

/// Carries messages between the game and its host, the program that loads the game. A message of the game has a name
/// and parameters. The host can send a reply at any time. For each reply, the game registers a function by the reply's
/// name and group.
class HostBridge {
public:
    using Handler = std::function<void(const std::string& message, const Value& parameters)>;
    using OnReply = std::function<void(const Value& data)>;

    static HostBridge& shared();

    // --- The host's side.
    /// Sets the function that gets the game's messages, on the main thread. It first gets the messages that were sent
    /// before it was set, since a host may be ready later than the game. A host that ends sets an empty function.
    void setHandler(Handler handler);
    /// Calls the function that is registered for this reply, in a later frame, once the game has started. Any thread
    /// may call this. A reply that the game keeps is stored when this returns.
    void postReply(std::string group, std::string name, Value data = {});

    // --- The game's side, on the main thread.
    /// Sets a function that stores each reply of this name, since the process may end before a later frame.
    /// `postReply` calls it, so it must work on any thread. The game sets it before the host can reply.
    void keepReplies(const std::string& group, const std::string& name, OnReply keep) {
        keepers_[{group, name}] = std::move(keep);
    }
    void send(const std::string& message, const Value& parameters = {});
    /// Sets the function for a reply, in place of an earlier one for the same name. The owner, such as a screen, isn't
    /// kept alive, and the function doesn't run any more once the owner is gone. A function without an owner stays
    /// until it is removed. Use that for replies that must not get lost, such as that to a payment.
    void registerReply(const std::string& group, const std::string& name, Object* owner, OnReply onReply);
    /// May be called from inside the reply.
    void removeReply(const std::string& group, const std::string& name) { groups_[group].erase(name); }
    /// May be called from inside a reply of the group.
    void removeGroup(const std::string& group) { groups_.erase(group); }

private:
    void deliverLater(std::string group, std::string name, Value data);
    void deliver(const std::string& group, const std::string& name, const Value& data);

    Handler handler_;
    std::vector<std::pair<std::string, Value>> waiting_;  ///< messages that were sent while there was no handler
    std::map<std::string, std::map<std::string, OnReply>> groups_;
    std::map<std::pair<std::string, std::string>, OnReply> keepers_;  ///< by group and name
};

}  // namespace engine
