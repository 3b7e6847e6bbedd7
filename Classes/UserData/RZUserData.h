#pragma once

#include "Socket/RZMessageDelegate.h"

#include <memory>

class RZRoleUserData;

namespace RZ {

struct PlayerState;

/// All that the game knows about the current player. Handles the server's messages before any screen does, so the state
/// is up to date when a screen handles the same message.
///
/// The state has an area for each topic, with a header beside this one and a function that returns it:
/// `RZ::player().coin` (RZRoleUserData.h), `RZ::bag().getItemUserDataById(id)` (Bag.h). RZZoneUserData contains the
/// zones and stages. To follow a value, read it in each frame: that is cheap, and changes aren't announced. What the
/// player should see at once is reported as news (News.h).
///
/// This class owns all records except the zones and stages. A screen that shows a record for longer must keep a Ref to
/// it.
class RZUserData : public RZMessageDelegate {
public:
    static RZUserData* sharedInstance();
    /// Forgets the player, before another login.
    static void clearSharedInstance();

    RZUserData();
    ~RZUserData() override;

    /// Starts to handle the server's messages.
    void startServer();
    bool isProcesssMsgCode(int) override { return true; }
    void process(RZServerResponse* response) override;
    /// Whether an area stores messages of this class.
    static bool keeps(const RZServerResponse& response);

    /// Null until the role has been loaded. `player()` is never null.
    RZRoleUserData* getRoleData() const;
    /// Stores the role after a login. Does nothing if a role is already stored.
    void setRoleData(RZRoleUserData* role);
    /// Updates the areas that depend on the role.
    void spreadRoleData();

    PlayerState& state() { return *state_; }

private:
    std::unique_ptr<PlayerState> state_;
};

}  // namespace RZ
