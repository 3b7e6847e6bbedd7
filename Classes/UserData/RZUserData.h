#pragma once

#include "Socket/RZMessageDelegate.h"

#include <memory>

class RZRoleUserData;

namespace RZ {

struct PlayerState;

/// The hub of the player's state: all that is known of the player who is logged in. It hears the server before any
/// screen does and files all that it sends, so that the state is true whenever a screen hears of the same message.
///
/// Who reads the state takes it by area, each of which has a header of its own beside this one, and a function that
/// gives it: `RZ::player().coin` of RZRoleUserData.h, `RZ::bag().getItemUserDataById(id)` of Bag.h. The places that the
/// player has reached are RZZoneUserData's. To keep up with a value, ask for it in each frame: that is cheap, and no
/// change is announced. What the player is to see at once comes as News.h.
///
/// The hub owns what the areas hold; a screen that shows a record longer than it stays there keeps a Ref.
class RZUserData : public RZMessageDelegate {
public:
    static RZUserData* sharedInstance();
    /// Forgets the player, before another login.
    static void clearSharedInstance();

    RZUserData();
    ~RZUserData() override;

    /// Begins to listen to the server.
    void startServer();
    bool isProcesssMsgCode(int) override { return true; }
    void process(RZServerResponse* response) override;
    /// Whether any area takes messages of its class.
    static bool keeps(const RZServerResponse& response);

    /// Null before the role has come. `player()` is never null.
    RZRoleUserData* getRoleData() const;
    /// The first one of a login stays until the next login.
    void setRoleData(RZRoleUserData* role);
    /// Tells the other areas what the server has said of them with the role.
    void spreadRoleData();

    PlayerState& state() { return *state_; }

private:
    std::unique_ptr<PlayerState> state_;
};

}  // namespace RZ
