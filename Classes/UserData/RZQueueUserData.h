#pragma once

#include "UserData/RZBaseUserData.h"
#include "UserData/RZCardUserData.h"

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace RZ {
struct PositionUnit;
struct QueueUnit;
}  // namespace RZ

class RZRoleUserData;

enum class RZQueueTypeEnum { MainCard = 1, Replacer = 2 };

/// One of the player's three teams: five places, each with a card and a reserve. The default team fights on adventure
/// maps, the second team loots, the third patrols. The cards belong to the player's role: the team only has their ids
/// until `processCardDataWithGUID` finds them.
class RZQueueUserData : public RowUserData<RZQueueUserData, RZBaseData> {
public:
    int index = 0;  // 1 to 3
    int formationID = 0;

    /// Stores the ids of the cards. Call `processCardDataWithGUID` afterwards.
    void putDataWithUnit(const RZ::QueueUnit& unit);
    void processCardDataWithGUID(const RZRoleUserData* role);

    std::string getName() const;
    /// `position`: from 0. Null if the place is empty or doesn't exist.
    RZCardUserData* getCardByIndex(RZQueueTypeEnum type, int position) const;
    /// All cards of the team: first the fighters, then their reserves. Leaves out both cards at `exceptPlace` (1 to 5).
    std::vector<const RZCardUserData*> getCards(int exceptPlace = 0) const;
    bool containOf(const RZCardUserData* card) const;
    /// Whether a card of the team has this `id`. No screen uses it yet: screens look for the card itself.
    bool containOfCardId(std::string_view id) const;
    /// Whether the card could join the team, at `place` (1 to 5) if one is given. A team can't have the same hero in
    /// two places, even in different evolutions. The cards at `place` itself don't count: the new card may replace
    /// them.
    bool canTake(const RZCardUserData& card, int place = 0) const;
    int countOfCards() const;
    /// A reserve counts only if his place has no other card.
    int getCombatPower() const;

private:
    struct Member {
        std::string guid;
        engine::Ref<RZCardUserData> card;
    };
    using Members = std::array<Member, 5>;

    static void place(Members& members, const std::vector<RZ::PositionUnit>& units);

    Members cards_;
    Members replacers_;
};
