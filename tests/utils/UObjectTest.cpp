#include "Utils/UObject.h"

#include <gtest/gtest.h>

#include <memory>

namespace sample {
/// No code creates this class with `new`: the registry creates it by its name.
class MadeByName : public Registered<MadeByName> {
public:
    int answer = 42;
};
class Impostor : public UObject {};
}  // namespace sample

TEST(ClassRegistry, ObjectsAreCreatedByTheirClassName) {
    std::unique_ptr<UObject> object(UObject::CreateObject("MadeByName"));
    auto* made = dynamic_cast<sample::MadeByName*>(object.get());
    ASSERT_NE(made, nullptr);
    EXPECT_EQ(made->answer, 42);
    EXPECT_EQ(made->GetClassInfo().name(), "MadeByName");
    EXPECT_EQ(UObject::CreateObject("madebyname"), nullptr);
}

TEST(ClassRegistry, ASecondClassWithTheSameNameIsIgnored) {
    static const ClassInfo second("MadeByName", []() -> UObject* { return new sample::Impostor; });
    std::unique_ptr<UObject> object(UObject::CreateObject("MadeByName"));
    EXPECT_NE(dynamic_cast<sample::MadeByName*>(object.get()), nullptr);
}
