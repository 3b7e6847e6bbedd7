#pragma once

#include "UserData/RZFormationUserData.h"
#include "UserData/RZQueueUserData.h"

#include <array>
#include <string_view>

namespace RZ {

/// The player's three teams and his formations. Owned by RZUserData. Look-ups return null if there is no such team.
class Teams {
public:
    /// Teams are numbered from 1.
    RZQueueUserData* getQueue(int number) const;
    RZQueueUserData* getQueueByGuid(std::string_view guid) const;
    /// The default team is the one that goes on adventures. The player can choose another one.
    RZQueueUserData* getDefaultQueue() const { return getQueue(defaultQueueIndex_); }
    int getDefaultQueueIndex() const { return defaultQueueIndex_; }  // -1 for none
    void setDefaultQueueIndex(int number) { defaultQueueIndex_ = number; }
    RZQueueUserData* setDefaultQueueByGUID(std::string_view guid);

    const Records<RZFormationUserData>& getFormationDatas() const { return formations_; }
    /// The team's own formation, or the player's first one if the team has none. Null if he has no formations.
    RZFormationUserData* getFormation(const RZQueueUserData* team) const;
    RZFormationUserData* getDefaultformation() const { return getFormation(getDefaultQueue()); }
    /// Adds a formation, or returns null if the tables lack it. One for another number of cards replaces all others.
    RZFormationUserData* addNewFormationWithId(int id);

    /// Whether a team is out: the first on an adventure map, the second looting, the third patrolling.
    bool isAway(int number) const;
    /// Whether the card is out with one of the teams, and can't be used elsewhere.
    bool isAway(const RZCardUserData* card) const;

    // --- For code that changes the player's cards, teams or formations.
    void setQueueUserDatas(const Records<RZQueueUserData>& teams, std::string_view defaultGuid);
    /// Stores the list of formations. Does nothing if formations are already stored.
    void setFormationDatas(const Records<RZFormationUserData>& formations);
    /// Finds the cards of all teams in the player's role.
    void findCards();

private:
    std::array<engine::Ref<RZQueueUserData>, 3> teams_;
    int defaultQueueIndex_ = -1;
    Records<RZFormationUserData> formations_;
};

Teams& teams();

}  // namespace RZ
