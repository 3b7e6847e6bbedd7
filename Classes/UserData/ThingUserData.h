#pragma once

#include "Data/CardTables.h"
#include "Data/ItemTables.h"
#include "Data/ThingKind.h"
#include "Data/ThingLook.h"
#include "UserData/RZBaseUserData.h"

/// Base of the records that stand for a card or an item; their type says which, and so in which table their row is.
template <class Self>
class ThingUserData : public RowUserData<Self, RZBaseData>, public ThingLook {
public:
    int type = 0;  // a ThingKind; more than those two also stand for items, but for no part of a card

    std::string getAliasName() const override {
        return type == ThingKind::Card ? RZCardPropInfoData::getAliasName() : RZItemInfoData::getAliasName();
    }
    /// Null for an item.
    const RZCardPropInfoData* getCardCfgdata() const {
        return dynamic_cast<const RZCardPropInfoData*>(this->getCfgdata());
    }
    /// Null for a card.
    const RZItemInfoData* getItemCfgdata() const { return dynamic_cast<const RZItemInfoData*>(this->getCfgdata()); }

    void putData() override {
        if (!this->getCfgdata()->isBound()) return;
        if (const auto* card = getCardCfgdata()) takeCard(*card);
        if (const auto* item = getItemCfgdata()) takeItem(*item, type == ThingKind::Item);
    }
};
