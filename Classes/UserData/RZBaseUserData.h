#pragma once

#include "Data/RZDataCache.h"
#include "Utils/Numbers.h"
#include "Utils/RZObject.h"
#include "engine/base/Object.h"

#include <algorithm>
#include <map>
#include <string>
#include <string_view>
#include <vector>

/// Base of all records of the player's state. A record has the row of a static table, the server's id, and members that
/// the server can change by name.
///
/// Records are reference-counted like the engine's objects, but never autoreleased. Owners hold a `Ref<T>`: a list is a
/// `std::vector<Ref<T>>`, a single record a `Ref<T>` member, and `create` returns a `Ref<T>`. Arguments and the results
/// of look-ups are plain pointers, valid only during the call. To delete a record, its owner just removes it from the
/// list: the record then lives until the last screen that shows it releases it. A pointer back to an owner, such as a
/// card's `roleData`, must be cleared by that owner.
///
/// A record with a table row derives from `RowUserData` below, and needs this much:
///
///     class RZSkillUserData : public RowUserData<RZSkillUserData, RZSkillInfoData> {
///     public:
///         int level = 0;                             // public if no code has to react to a change
///         int stuntRate = 0;
///         void init() override {
///             RZBaseUserData::init();
///             bind("level", level);                  // the name in server messages; resets the member
///             bind("stuntrate", stuntRate);
///         }
///         std::string getName() const { return getCfgdata()->getName(); }
///         void putDataWithUnit(const RZ::SkillUnit& unit);
///     };
class RZBaseUserData : public RZObject, public engine::Object {
public:
    static const RZTypeInfo& GetTypeInfo();
    bool IsKindOf(const RZTypeInfo& info) const override;

    /// Binds the members to their names and resets them. `initWithIDC` and `initWithData` call this again. Members that
    /// aren't bound keep their values.
    virtual void init();
    /// Gives the record the table row with this id. If the id is 0 or less, the record keeps the row that it has, if
    /// any.
    void initWithIDC(int id);
    /// Gives the record this row. Returns false if `row` is null.
    bool initWithData(RZBaseData* row);
    /// Changes the row without resetting the members.
    void changeCfgData(int id);
    /// Copies values from the row. Called when the record gets its row.
    virtual void putData() {}

    /// Sets a member by the name that the server uses. Very large values are limited, so that the game can add them up
    /// without an overflow.
    void putProperty(std::string_view name, int value) { setValue(boundedNumber(value), name); }
    template <class Units>
    void putProperties(const Units& units) {
        for (const auto& unit : units) putProperty(unit.name, unit.value);
    }

    /// Name of the table that the record's row belongs to.
    virtual std::string getAliasName() const { return RZBaseData::getAliasName(); }
    /// Never null: if the record has no row, returns an unbound row, in which every column reads as zero or empty.
    virtual RZBaseData* getCfgdata() const;
    /// Sets the row without copying its values into the record; `initWithData` does both.
    void setCfgData(RZBaseData* row) { row_ = row; }

    int getResIDC() const { return resIDC; }
    void setResIDC(int id) { resIDC = id; }
    const std::string& getGUID() const { return guid; }
    void setGUID(std::string text) { guid = std::move(text); }

    /// `resIDC` and `guid`, as JSON. Nothing stores records in this form yet.
    std::string JSONString() const;
    void objectWithString(const std::string& text);

    static bool sortComp(const RZBaseUserData* a, const RZBaseUserData* b) { return a->resIDC < b->resIDC; }

    std::string guid;  // the server's id; empty for what exists only in the game
    int resIDC = -1;   // id of the row; -1 for none
    int tag = 0;       // free for the code that creates the record

private:
    RZBaseData* row_ = nullptr;
};

/// Base of the player's records. `Row` is the class of the table rows that they describe. It is RZBaseData for records
/// without a table, and for records whose rows come from several tables; those override getAliasName.
template <class Self, class Row>
class RowUserData : public RZBaseUserData {
public:
    template <class... Arguments>
    static engine::Ref<Self> create(Arguments&&... arguments) {
        auto record = engine::Ref<Self>::adopt(new Self(std::forward<Arguments>(arguments)...));
        record->init();
        return record;
    }
    /// Creates a record with the table row that has this id.
    static engine::Ref<Self> createWithIDC(int id) {
        auto record = create();
        record->initWithIDC(id);
        return record;
    }

    std::string getAliasName() const override { return Row::getAliasName(); }
    Row* getCfgdata() const override { return static_cast<Row*>(RZBaseUserData::getCfgdata()); }
    // Accepts only rows of this table, so that the cast in `getCfgdata` is safe.
    bool initWithData(Row* row) { return RZBaseUserData::initWithData(row); }
    void setCfgData(Row* row) { RZBaseUserData::setCfgData(row); }
};

/// A few integers, by name. Nothing uses it yet: the server's names and values go straight into the records.
class RZPopertyValue : public engine::Object {
public:
    void addValue(const std::string& name, int value) { values_[name] = value; }
    int getValue(const std::string& name) const {
        const auto found = values_.find(name);
        return found == values_.end() ? 0 : found->second;
    }

private:
    std::map<std::string, int> values_;
};

namespace RZ {

template <class T>
using Records = std::vector<engine::Ref<T>>;

/// Creates a record for each of the server's units, and fills it with `fill(record, unit)`.
template <class T, class Units, class Fill>
Records<T> makeRecords(const Units& units, Fill fill) {
    Records<T> list;
    for (const auto& unit : units) {
        list.push_back(T::create());
        fill(*list.back(), unit);
    }
    return list;
}

/// Makes a record for each unit, for classes that have a `putDataWithUnit`.
template <class T, class Units>
Records<T> makeRecords(const Units& units) {
    return makeRecords<T>(units, [](T& record, const auto& unit) { record.putDataWithUnit(unit); });
}

/// Removes all records from a list, the last first.
template <class T>
void deleteInVector(Records<T>& list) {
    while (!list.empty()) list.pop_back();
}

/// Removes the first record with this server id from the list and returns it. Returns null if the list has no such
/// record.
template <class T>
engine::Ref<T> eraseInVector(Records<T>& list, std::string_view guid) {
    const auto found = std::ranges::find_if(list, [&](const auto& record) { return record->guid == guid; });
    if (found == list.end()) return nullptr;
    const engine::Ref<T> record = *found;
    list.erase(found);
    return record;
}

/// The first record with this server id, or null.
template <class T>
T* findByGUID(const Records<T>& list, std::string_view guid) {
    const auto found = std::ranges::find_if(list, [&](const auto& record) { return record->guid == guid; });
    return found == list.end() ? nullptr : found->get();
}

/// The first record with this row id, or null.
template <class T>
T* findByIDC(const Records<T>& list, int id) {
    const auto found = std::ranges::find_if(list, [&](const auto& record) { return record->resIDC == id; });
    return found == list.end() ? nullptr : found->get();
}

/// Sorts with one of the records' comparison functions. Equal records keep their order.
template <class T, class Comparison>
void sortInVector(Records<T>& list, Comparison isBefore) {
    std::ranges::stable_sort(list, [&](const auto& a, const auto& b) { return isBefore(a.get(), b.get()); });
}

}  // namespace RZ
