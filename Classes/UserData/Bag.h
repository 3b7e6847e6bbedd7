#pragma once

#include "UserData/RZItemUserData.h"

#include <string_view>

class RZWareUserData;

namespace RZ {

/// The player's bag: one entry for each item that he has or has had. The hub owns it.
class Bag {
public:
    Bag();
    ~Bag();

    const Records<RZItemUserData>& getItemDatas() const { return items_; }
    /// Never null: makes an entry with none of the item.
    RZItemUserData* getItemUserDataById(int id);
    /// Null for none.
    RZItemUserData* getItemUserDataByGuid(std::string_view guid) const;
    /// How many of the bag's item the player has. Money counts with his role, whatever the server says of it here.
    static int countOf(const RZItemUserData& item);
    /// The same by its number, without making an entry.
    int countOf(int id) const;

    Records<RZItemUserData> fragmentItemDatas;  // those of the bag that make something
    Records<RZWareUserData> openBoxItems;       // what was in the last box

    /// For the hub: all that the player has. Entries that were made before stay the same records.
    void setItemDatas(const Records<RZItemUserData>& items);

private:
    Records<RZItemUserData> items_;
};

Bag& bag();

}  // namespace RZ
