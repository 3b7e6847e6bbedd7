/*
 * Checks what user data records share: values set and read by name, the reset on initializing, ids
 * carried through JSON, type lookup and lists of counted references. SampleRecord binds one member
 * of each kind and counts how often it is filled, while record() makes one with chosen ids and
 * leaves it unfilled. No tables are written here, so a record with an id finds no row and reads
 * empty values.
 */
#include "Data/ItemTables.h"
#include "UserData/RZMenuUserData.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

namespace {

enum class Mood { Calm, Angry };

class SampleRecord : public RowUserData<SampleRecord, RZItemInfoData> {
public:
    int level = 0;
    Mood mood = Mood::Calm;
    float time = 0;
    bool isAtWar = false;
    std::string name;
    engine::Ref<engine::Object> servant;
    int timesFilled = 0;

    void init() override {
        RZBaseUserData::init();
        // The third argument is the value that init() gives the member, so a new record has level
        // 1 and not the 0 of its initializer.
        bind("level", level, 1);
        bind("mood", mood);
        bind("time", time);
        bind("isatwar", isAtWar);
        bind("name", name);
        bind("servant", servant);
    }
    void putData() override { ++timesFilled; }
};

engine::Ref<SampleRecord> record(int id, std::string guid = {}) {
    auto result = SampleRecord::create();
    result->resIDC = id;
    result->guid = std::move(guid);
    return result;
}

}  // namespace

TEST(PropertyBag, AnIntegerCanSetMembersOfEveryNumberType) {
    const auto sample = record(1);
    // Floats near 1e9 lie 64 apart, so 1000000007 is stored as 1000000000 in time, while the int
    // and the enum keep every digit. The bool becomes true and reads back as 1. No member is bound
    // to "unknown", so that write has no effect.
    for (const char* name : {"level", "mood", "time", "isatwar", "unknown"}) sample->setValue(1000000007, name);
    EXPECT_EQ(sample->level, 1000000007);
    EXPECT_EQ(static_cast<int>(sample->mood), 1000000007);
    EXPECT_FLOAT_EQ(sample->time, 1e9f);
    EXPECT_TRUE(sample->isAtWar);
    EXPECT_EQ(sample->getFloatValue("level"), 1000000007.f);
    EXPECT_EQ(sample->getIntValue("isatwar"), 1);
    EXPECT_EQ(sample->getIntValue("unknown"), 0);
}

TEST(PropertyBag, TextsAndObjectsFitOnlyTheirOwnMembers) {
    const LogLines log;
    const auto sample = record(1);
    sample->setValue("夜刃", "name");
    // Numbers and texts aren't converted into each other: 5 doesn't become "5", and "5" isn't
    // parsed, so level keeps its bound 1. The mismatch is logged with the member's name.
    sample->setValue(5, "name");
    sample->setValue("5", "level");
    EXPECT_EQ(sample->getStringValue("name"), "夜刃");
    EXPECT_EQ(sample->getIntValue("name"), 0);
    EXPECT_EQ(sample->level, 1);
    EXPECT_TRUE(log.mention("name"));

    const auto other = record(2);
    sample->setValue(other, "servant");
    sample->setValue("夜刃", "servant");
    sample->setValue(other, "level");
    EXPECT_EQ(sample->getEngineObjectValue("servant"), other.get());
    EXPECT_FALSE(sample->getEngineObjectValue("level"));
    EXPECT_EQ(sample->level, 1);
}

TEST(PropertyValue, KeepsTheLastValueOfEachName) {
    RZPopertyValue values;
    values.addValue("a", 1);
    values.addValue("a", 2);
    EXPECT_EQ(values.getValue("a"), 2);
    EXPECT_EQ(values.getValue("b"), 0);
}

TEST(BaseUserData, InitializingResetsItsValues) {
    const auto sample = record(9, "a1");
    sample->level = 30;
    sample->initWithIDC(-5);
    EXPECT_EQ(sample->resIDC, -5);
    EXPECT_EQ(sample->guid, "");
    EXPECT_EQ(sample->level, 1);
    // timesFilled isn't bound, so init() doesn't reset it. A count of 1 means that initWithIDC()
    // filled the record once and create() didn't.
    EXPECT_EQ(sample->timesFilled, 1);
    EXPECT_EQ(sample->getCfgdata()->getName(), "");
    EXPECT_FALSE(sample->initWithData(nullptr));
}

TEST(BaseUserData, ARecordWhoseTableIsMissingReadsEmptyValues) {
    const LogLines log;
    const auto menu = RZMenuUserData::create();
    menu->initWithIDC(3);
    EXPECT_FALSE(menu->getCfgdata()->isBound());
}

TEST(BaseUserData, ItsIdsCanBeWrittenAndReadAsJson) {
    const auto from = record(5, "a\"1"), to = record(0);
    to->objectWithString(from->JSONString());
    EXPECT_EQ(to->resIDC, 5);
    EXPECT_EQ(to->guid, "a\"1");
    // Text that isn't a JSON object leaves the ids alone. An object whose values have the wrong
    // types is still read, and resets them to 0 and "".
    for (const char* broken : {"{", "[1]", ""}) to->objectWithString(broken);
    EXPECT_EQ(to->resIDC, 5);
    to->objectWithString(R"({"resIDC": "seven", "guid": [1]})");
    EXPECT_EQ(to->resIDC, 0);
    EXPECT_EQ(to->guid, "");
}

TEST(BaseUserData, KnowsItsRegisteredBaseClass) {
    static const RZTypeInfo derived("TestRecord", "RZBaseUserData", nullptr);
    EXPECT_TRUE(record(1)->IsKindOf(RZBaseUserData::GetTypeInfo()));
    EXPECT_FALSE(record(1)->IsKindOf(derived));
    EXPECT_EQ(derived.GetBaseClass(), &RZBaseUserData::GetTypeInfo());
    EXPECT_EQ(RZBaseUserData::GetTypeInfo().GetBaseClass(), nullptr);
}

TEST(Records, ARemovedRecordLivesAsLongAsAPageUsesIt) {
    RZ::Records<SampleRecord> list{record(3, "a"), record(1, "b"), record(2, "a")};
    // Two records share the guid "a"; the first one, 3, is removed and handed back, and the second
    // can still be found.
    const auto taken = RZ::eraseInVector(list, "a");
    ASSERT_TRUE(taken);
    EXPECT_EQ(taken->resIDC, 3);
    EXPECT_EQ(taken->referenceCount(), 1u);
    EXPECT_EQ(RZ::findByGUID(list, "a")->resIDC, 2);
    EXPECT_FALSE(RZ::eraseInVector(list, "c"));

    list.push_back(taken);
    RZ::sortInVector(list, &RZBaseUserData::sortComp);
    EXPECT_EQ(list.front()->resIDC, 1);
    EXPECT_EQ(list.back(), taken);
    RZ::deleteInVector(list);
    EXPECT_EQ(taken->referenceCount(), 1u);
}
