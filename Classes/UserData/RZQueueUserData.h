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

/// One of the player's three teams: five places, each with a card and one that replaces it. The first fights on the
/// adventure maps, the second loots, the third patrols. The cards are the role's; the team knows them by their ids
/// until `processCardDataWithGUID` finds them.
class RZQueueUserData : public RowUserData<RZQueueUserData, RZBaseData> {
public:
    int index = 0;  // 1 to 3
    int formationID = 0;

    int selIndex = -1;  // the place that the player is filling: 1 to 5. -1 for none

    /// Takes the ids of the cards. The cards themselves have to be found anew.
    void putDataWithUnit(const RZ::QueueUnit& unit);
    void processCardDataWithGUID(const RZRoleUserData* role);

    std::string getName() const;
    /// `position` counts from 0. Null for an empty place, and for one that there isn't.
    RZCardUserData* getCardByIndex(RZQueueTypeEnum type, int position) const;
    bool containOf(const RZCardUserData* card) const;
    /// The card could join. No team takes two of a kind.
    bool canTake(const RZCardUserData& card) const;
    int countOfCards() const;
    /// A replacer counts only where there is no card to replace.
    int getCombatPower() const;
    /// Appends the rows of its cards, without those of the place that is being filled.
    void setContainAllID(std::vector<int>& ids) const;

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
