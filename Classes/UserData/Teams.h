#pragma once

#include "UserData/RZFormationUserData.h"
#include "UserData/RZQueueUserData.h"

#include <array>
#include <string_view>

namespace RZ {

/// The player's three teams, and the formations in which they can stand. The hub owns it. Look-ups give null for a team
/// that there isn't.
class Teams {
public:
    /// By its number, from 1.
    RZQueueUserData* getQueue(int number) const;
    RZQueueUserData* getQueueByGuid(std::string_view guid) const;
    /// The default team is the one that goes out. Another one takes its place there.
    RZQueueUserData* getDefaultQueue() const { return getQueue(defaultQueueIndex_); }
    int getDefaultQueueIndex() const { return defaultQueueIndex_; }  // -1 for none
    void setDefaultQueueIndex(int number) { defaultQueueIndex_ = number; }
    RZQueueUserData* setDefaultQueueByGUID(std::string_view guid);

    const Records<RZFormationUserData>& getFormationDatas() const { return formations_; }
    /// The one in which a team stands: its own, or the first where it has none. Null while the player has none at all.
    RZFormationUserData* getFormation(const RZQueueUserData* team) const;
    RZFormationUserData* getDefaultformation() const { return getFormation(getDefaultQueue()); }
    /// One for another number of cards replaces all that the player had.
    RZFormationUserData* addNewFormationWithId(int id);

    /// A team is out: the first on an adventure map, the second looting, the third on patrol.
    bool isAway(int number) const;
    /// It is out with one of them, and can't be used elsewhere.
    bool isAway(const RZCardUserData* card) const;

    // --- For the hub.
    void setQueueUserDatas(const Records<RZQueueUserData>& teams, std::string_view defaultGuid);
    /// Those of a login are taken once.
    void setFormationDatas(const Records<RZFormationUserData>& formations);
    /// Finds the cards of all teams among the role's.
    void findCards();

private:
    std::array<engine::Ref<RZQueueUserData>, 3> teams_;
    int defaultQueueIndex_ = -1;
    Records<RZFormationUserData> formations_;
};

Teams& teams();

}  // namespace RZ
