#pragma once

#include "Data/CardTables.h"
#include "Data/ItemTables.h"
#include "Data/ThingKind.h"
#include "Data/ThingLook.h"
#include "UserData/RZBaseUserData.h"

/// Base of the records that can be a card or an item. `type` says which of the two it is, and so which table contains
/// the row.
template <class Self>
class ThingUserData : public RowUserData<Self, RZBaseData>, public ThingLook {
public:
    int type = 0;  // 1: card; 2: item; other values: an item that is never displayed as a card's fragment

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
