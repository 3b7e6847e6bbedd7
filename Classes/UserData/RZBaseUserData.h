#pragma once

#include "Data/RZDataCache.h"
#include "Utils/Numbers.h"
#include "Utils/RZObject.h"
#include "engine/base/Object.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

/// Base of every record of the player's state: the row of a static table that says what it is, the server's id of
/// it, and the members that the server may change by name.
///
/// Records are counted, like the engine's objects, and never autoreleased. Who has one for good holds a
/// `Ref<T>`: a list is a `std::vector<Ref<T>>`, a single record a `Ref<T>` member, and a new one comes from `create`
/// as a `Ref<T>`. Arguments and results of look-ups are plain pointers, good for the length of a call. So a record
/// that the player no longer has goes when the last screen that still shows it does, and taking one out of a list
/// is all that its owner ever does. What points back to an owner (a card to its role) is a plain pointer that the
/// owner clears when it lets go or is destroyed.
///
/// A record of table rows derives from `RowUserData` below, and needs this much:
///
///     class RZSkillUserData : public RowUserData<RZSkillUserData, RZSkillInfoData> {
///     public:
///         int level = 0;                             // plain members are public where nothing hangs on a change
///         int stuntRate = 0;
///         void init() override {
///             RZBaseUserData::init();
///             bind("level", level);                  // the name on the wire; the member starts anew
///             bind("stuntrate", stuntRate);
///         }
///         std::string getName() const { return getCfgdata()->getName(); }
///         void putDataWithUnit(const RZ::SkillUnit& unit);
///     };
class RZBaseUserData : public RZObject, public engine::Object {
public:
    static const RZTypeInfo& GetTypeInfo();
    bool IsKindOf(const RZTypeInfo& info) const override;

    /// Binds the names and puts their members back to where they start. Runs again whenever the record is bound to
    /// a row by one of the two functions below; other members keep what they have.
    virtual void init();
    /// Makes it a record of row `id`. An id of 0 or less is stored and binds no row.
    void initWithIDC(int id);
    /// The same for a row in hand; false without one.
    bool initWithData(RZBaseData* row);
    /// Takes another row without starting anew.
    void changeCfgData(int id);
    /// Copies from the row what the record shows of it.
    virtual void putData() {}

    /// Sets a member by the name and the number that the server sent. They are amounts, which the game adds up.
    void putProperty(std::string_view name, int value) { setValue(boundedNumber(value), name); }
    template <class Units>
    void putProperties(const Units& units) {
        for (const auto& unit : units) putProperty(unit.name, unit.value);
    }

    /// The table whose rows it takes.
    virtual std::string getAliasName() const { return RZBaseData::getAliasName(); }
    /// Never null: without a row, one that reads as zero and empty.
    virtual RZBaseData* getCfgdata() const;
    /// Only stores the row.
    void setCfgData(RZBaseData* row) { row_ = row; }

    int getResIDC() const { return resIDC; }
    void setResIDC(int id) { resIDC = id; }
    const std::string& getGUID() const { return guid; }
    void setGUID(std::string text) { guid = std::move(text); }

    /// The id of the row and that of the server, as JSON.
    std::string JSONString() const;
    void objectWithString(const std::string& text);

    static bool sortComp(const RZBaseUserData* a, const RZBaseUserData* b) { return a->resIDC < b->resIDC; }

    std::string guid;  // empty for what exists only here
    int resIDC = -1;   // -1 for none
    int tag = 0;       // for whoever hands the record to a screen

private:
    RZBaseData* row_ = nullptr;
};

/// Base of the records that take the rows of one table. Those without a table, or with several, give RZBaseData; the
/// latter override getAliasName.
template <class Self, class Row>
class RowUserData : public RZBaseUserData {
public:
    template <class... Arguments>
    static engine::Ref<Self> create(Arguments&&... arguments) {
        auto record = engine::Ref<Self>::adopt(new Self(std::forward<Arguments>(arguments)...));
        record->init();
        return record;
    }

    std::string getAliasName() const override { return Row::getAliasName(); }
    Row* getCfgdata() const override { return static_cast<Row*>(RZBaseUserData::getCfgdata()); }
    // Only rows of this table, so that the cast above holds.
    bool initWithData(Row* row) { return RZBaseUserData::initWithData(row); }
    void setCfgData(Row* row) { RZBaseUserData::setCfgData(row); }
};

/// A few names with a number each.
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

/// A record for each of the server's units, filled by `fill(record, unit)`.
template <class T, class Units, class Fill>
Records<T> makeRecords(const Units& units, Fill fill) {
    Records<T> list;
    for (const auto& unit : units) {
        list.push_back(T::create());
        fill(*list.back(), unit);
    }
    return list;
}

/// The same for records that take a unit by themselves.
template <class T, class Units>
Records<T> makeRecords(const Units& units) {
    return makeRecords<T>(units, [](T& record, const auto& unit) { record.putDataWithUnit(unit); });
}

/// Lets go of every record of a list, the last first.
template <class T>
void deleteInVector(Records<T>& list) {
    while (!list.empty()) list.pop_back();
}

/// Takes the first record with this id of the server out of the list and hands it over; null when there is none.
template <class T>
engine::Ref<T> eraseInVector(Records<T>& list, std::string_view guid) {
    const auto found = std::ranges::find_if(list, [&](const auto& record) { return record->guid == guid; });
    if (found == list.end()) return nullptr;
    const engine::Ref<T> record = *found;
    list.erase(found);
    return record;
}

/// The first record with this id of the server, or null.
template <class T>
T* findByGUID(const Records<T>& list, std::string_view guid) {
    const auto found = std::ranges::find_if(list, [&](const auto& record) { return record->guid == guid; });
    return found == list.end() ? nullptr : found->get();
}

/// The first record of this row, or null.
template <class T>
T* findByIDC(const Records<T>& list, int id) {
    const auto found = std::ranges::find_if(list, [&](const auto& record) { return record->resIDC == id; });
    return found == list.end() ? nullptr : found->get();
}

/// Sorts by one of the records' own comparisons; equal ones keep their order.
template <class T, class Comparison>
void sortInVector(Records<T>& list, Comparison isBefore) {
    std::ranges::stable_sort(list, [&](const auto& a, const auto& b) { return isBefore(a.get(), b.get()); });
}

}  // namespace RZ
