#include "UserData/RZQueueUserData.h"

#include "Data/Tips.h"
#include "Protocol/QueueUnit.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Containers.h"
#include "Utils/Numbers.h"

#include <algorithm>

namespace {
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
    members = {};
    for (const auto& unit : units) {
        if (unit.index >= 1 && unit.index <= members.size()) members[unit.index - 1].guid = unit.cardID;
    }
}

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

bool RZQueueUserData::containOf(const RZCardUserData* card) const {
    const auto isIt = [&](const Member& member) { return member.card == card; };
    return card && (std::ranges::any_of(cards_, isIt) || std::ranges::any_of(replacers_, isIt));
}

bool RZQueueUserData::canTake(const RZCardUserData& card) const {
    std::vector<int> kinds;
    setContainAllID(kinds);
    return !card.isDrillMaster() && !card.isServant && !RZ::isContainsInVector(kinds, card.getFeed()) &&
           !containOf(&card);
}

int RZQueueUserData::countOfCards() const {
    const auto isFilled = [](const Member& member) { return bool(member.card); };
    return static_cast<int>(std::ranges::count_if(cards_, isFilled) + std::ranges::count_if(replacers_, isFilled));
}

int RZQueueUserData::getCombatPower() const {
    int power = 0;
    for (std::size_t i = 0; i < cards_.size(); ++i) {
        const auto& card = cards_[i].card ? cards_[i].card : replacers_[i].card;
        if (card) power = boundedNumber(std::int64_t{power} + card->combatPower);
    }
    return power;
}

void RZQueueUserData::setContainAllID(std::vector<int>& ids) const {
    for (const Members* members : {&cards_, &replacers_}) {
        for (std::size_t i = 0; i < members->size(); ++i) {
            const auto& card = (*members)[i].card;
            if (card && static_cast<int>(i) + 1 != selIndex) ids.push_back(card->resIDC);
        }
    }
}
