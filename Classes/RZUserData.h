#pragma once

#include "UserData/RZFormationUserData.h"
#include "UserData/RZQueueUserData.h"
#include "UserData/RZRoleUserData.h"

#include <array>
#include <string_view>

namespace RZ {

/// The hub of the player's state: all that is known of the player who is logged in. Screens read it and the server's
/// messages change it. It owns what it holds; a screen that shows a record longer than it stays here keeps a Ref.
class RZUserData {
public:
    static RZUserData* sharedInstance();
    /// Forgets the player. A hub that hasn't got his role yet stays.
    static void clearSharedInstance();

    // --- The role, with its cards. The first one of a login stays until the next login.
    void setRoleData(RZRoleUserData* role);
    RZRoleUserData* getRoleData() const { return role_.get(); }
    RZCardUserData* getMainCard() const { return role_ ? role_->getMainCard() : nullptr; }
    /// No card takes part in a reincarnation any more.
    void clearReincarnateData();

    // --- The teams, 1 to 3. Look-ups give null for a team that there isn't.
    /// Replaces all teams. The role has to be there, since its cards fill them.
    void setQueueUserDatas(const Records<RZQueueUserData>& teams, std::string_view defaultGuid);
    RZQueueUserData* getQueue(int number) const;
    RZQueueUserData* getQueueByGuid(std::string_view guid) const;
    /// The default team is the one that goes out. Another one takes its place there.
    RZQueueUserData* getDefaultQueue() const { return getQueue(defaultQueueIndex_); }
    int getDefaultQueueIndex() const { return defaultQueueIndex_; }  // -1 for none
    void setDefaultQueueIndex(int number);
    RZQueueUserData* setDefaultQueueByGUID(std::string_view guid);

    // --- The formations. Those of a login are taken once.
    void setFormationDatas(const Records<RZFormationUserData>& formations);
    const Records<RZFormationUserData>& getFormationDatas() const { return formations_; }
    /// A formation for another number of cards replaces all that the player had.
    RZFormationUserData* addNewFormationWithId(int id);
    RZFormationUserData* getDefaultformation() const;
    int getDefaultFormationIndex() const { return defaultFormationIndex_; }  // -1 for none
    void setDefaultFormationId(int id);

private:
    engine::Ref<RZRoleUserData> role_;
    std::array<engine::Ref<RZQueueUserData>, 3> teams_;
    int defaultQueueIndex_ = -1;
    Records<RZFormationUserData> formations_;
    int defaultFormationIndex_ = -1;
};

}  // namespace RZ
