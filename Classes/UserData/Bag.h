#pragma once

#include "UserData/RZItemUserData.h"

#include <string_view>

class RZWareUserData;

namespace RZ {

/// The player's bag: one entry for each item that he has or has had, or that `getItemUserDataById` was asked for. Owned
/// by RZUserData.
class Bag {
public:
    Bag();
    ~Bag();

    const Records<RZItemUserData>& getItemDatas() const { return items_; }
    /// Never null: if there is no entry, adds one with a count of 0.
    RZItemUserData* getItemUserDataById(int id);
    /// Null if the bag has no entry with this id.
    RZItemUserData* getItemUserDataByGuid(std::string_view guid) const;
    /// Removes the entry with this row id, if there is one. No screen uses it yet: an item that the player has used up
    /// keeps its entry, with a count of 0.
    void removeItemUserDataById(int id);
    /// How many of the item the player has. For money, this is the value in his role, not the one in the bag.
    static int countOf(const RZItemUserData& item);
    /// How many of the item with this id the player has. Adds no entry to the bag.
    int countOf(int id) const;

    Records<RZItemUserData> fragmentItemDatas;  // the bag's entries that are fragments
    Records<RZWareUserData> openBoxItems;       // the content of the last opened box

    /// Replaces the bag's content by the server's. Existing entries stay the same objects. Fragments that `items`
    /// doesn't contain keep their count, since the server may send them in a separate message.
    void setItemDatas(const Records<RZItemUserData>& items);

private:
    Records<RZItemUserData> items_;
};

Bag& bag();

}  // namespace RZ
