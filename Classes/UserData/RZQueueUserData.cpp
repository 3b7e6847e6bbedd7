/*
 * Keeps a team as two parallel arrays, in which the same position of fighter and reserve forms one
 * place. The server's unit fills in the ids, and a second step looks up the cards in the role.
 * Most queries go through getCards, which skips places without a card, so the team looks empty to
 * them until that second step.
 */
#include "UserData/RZQueueUserData.h"

#include "Data/Tips.h"
#include "Protocol/QueueUnit.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Numbers.h"

#include <algorithm>

namespace {
// The names have consecutive text ids, so team 3 uses 501506 + 3 - 1 = 501508.
constexpr int kNameOfFirstTeam = 501506;
}

void RZQueueUserData::putDataWithUnit(const RZ::QueueUnit& unit) {
    guid = unit.guid;
    index = unit.index;
    formationID = unit.formationID;
    place(cards_, unit.positionUnits);
    place(replacers_, unit.replacerPositionUnits);
}

void RZQueueUserData::place(Members& members, const std::vector<RZ::PositionUnit>& units) {
    // Drops the old cards together with their ids, so a place that the server leaves out becomes
    // empty.
    members = {};
    for (const auto& unit : units) {
        // The server counts places from 1 and the array from 0. An index of 0 or 6 is ignored.
        if (unit.index >= 1 && unit.index <= members.size()) members[unit.index - 1].guid = unit.cardID;
    }
}

// With a null role the cards are released but their ids stay, so a later call can find them again.
void RZQueueUserData::processCardDataWithGUID(const RZRoleUserData* role) {
    for (Members* members : {&cards_, &replacers_}) {
        for (Member& member : *members) {
            if (!member.guid.empty()) member.card = role ? role->getCardUserData(member.guid) : nullptr;
        }
    }
}

std::string RZQueueUserData::getName() const {
    return getLanguageText(kNameOfFirstTeam + index - 1);
}

RZCardUserData* RZQueueUserData::getCardByIndex(RZQueueTypeEnum type, int position) const {
    const Members& members = type == RZQueueTypeEnum::MainCard ? cards_ : replacers_;
    if (position < 0 || position >= static_cast<int>(members.size())) return nullptr;
    return members[position].card.get();
}

std::vector<const RZCardUserData*> RZQueueUserData::getCards(int exceptPlace) const {
    std::vector<const RZCardUserData*> found;
    for (const Members* members : {&cards_, &replacers_}) {
        for (std::size_t i = 0; i < members->size(); ++i) {
            const auto& card = (*members)[i].card;
            // Places count from 1 here, so the default `exceptPlace` of 0 leaves out nothing.
            if (card && static_cast<int>(i) + 1 != exceptPlace) found.push_back(card.get());
        }
    }
    return found;
}

// Compares objects, not ids. Null is never found, since getCards leaves out empty places.
bool RZQueueUserData::containOf(const RZCardUserData* card) const {
    return std::ranges::count(getCards(), card) > 0;
}

bool RZQueueUserData::containOfCardId(std::string_view id) const {
    return std::ranges::count(getCards(), id, &RZCardUserData::id) > 0;
}

// Heroes are compared by getFeed(), and a value of 0 never conflicts. If place 2 has a card with
// feed 7, another card with feed 7 may go to place 2 but not to place 3. A card that is already in
// the team is refused everywhere, even at its own place.
bool RZQueueUserData::canTake(const RZCardUserData& card, int place) const {
    const auto isSameHero = [&](const RZCardUserData* other) {
        return card.getFeed() > 0 && other->getFeed() == card.getFeed();
    };
    return !card.isDrillMaster() && !card.isServant && !containOf(&card) &&
           std::ranges::none_of(getCards(place), isSameHero);
}

int RZQueueUserData::countOfCards() const {
    return static_cast<int>(getCards().size());
}

int RZQueueUserData::getCombatPower() const {
    int power = 0;
    for (std::size_t i = 0; i < cards_.size(); ++i) {
        const auto& card = cards_[i].card ? cards_[i].card : replacers_[i].card;
        // Adds in 64 bits, so the sum can't overflow before boundedNumber gets it.
        if (card) power = boundedNumber(std::int64_t{power} + card->combatPower);
    }
    return power;
}
