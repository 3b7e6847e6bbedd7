#pragma once

#include "Data/CardTables.h"
#include "Data/ItemTables.h"
#include "Data/ThingKind.h"
#include "Data/ThingLook.h"
#include "UserData/RZBaseUserData.h"

/// Base of the records that can be a card or an item. `type` says which, and so in which table the row is.
template <class Self>
class ThingUserData : public RowUserData<Self, RZBaseData>, public ThingLook {
public:
    int type = 0;  // a ThingKind; other values also mean an item, but one that isn't shown as a card's fragment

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
        if (const auto* card = getCardCfgdata()) setCard(*card);
        if (const auto* item = getItemCfgdata()) setItem(*item, type == ThingKind::Item);
    }
};
