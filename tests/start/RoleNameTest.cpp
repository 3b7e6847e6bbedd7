/*
 * Checks which role names the game accepts.
 */
#include "Views/start/RoleName.h"

#include <gtest/gtest.h>

TEST(RoleNames, MustBeLongEnoughAndNotBlank) {
    // Three Chinese characters suffice but three Latin letters don't, and blanks fail at any
    // length tried here.
    const std::pair<const char*, bool> names[] = {
        {"龙之子", true}, {"         ", false}, {"\u3000\u3000\u3000", false}, {"  A  B  C", true}, {"Ada", false}};
    for (const auto& [name, isValid] : names) EXPECT_EQ(isRoleNameValid(name), isValid) << '"' << name << '"';
}
