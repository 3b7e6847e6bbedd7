/*
 * Compares the sample world's message table with the response classes in both directions: each
 * response in the protocol directory needs a code, and each name in the table must be a class that
 * can be created by name. The paths are relative, so the tests must run from the project's root
 * directory.
 */
#include "Utils/UObject.h"
#include "engine/files/PropertyList.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <memory>
#include <set>
#include <string>

namespace {

/// The classes to which the sample world's table gives a code.
std::set<std::string> namedClasses() {
    std::set<std::string> names;
    const auto table =
        engine::readPropertyList(std::filesystem::absolute("sample/socket/message.plist")).asDictionary();
    // Without a readable table the set is empty, so every response is then reported as having no
    // code.
    if (!table) return names;
    for (const auto& [code, name] : *table) {
        // insert returns false in its second member if the name is already there, which reveals a
        // class listed under two codes.
        EXPECT_TRUE(names.insert(name.asText()).second) << name.asText() << " has two codes";
    }
    return names;
}

}  // namespace

TEST(MessageTable, NamesEveryResponse) {
    const std::set<std::string> names = namedClasses();
    for (const auto& file : std::filesystem::directory_iterator("Classes/Protocol")) {
        // The stem drops the extension, so a header and a source file of the same class give the
        // same name.
        const std::string name = file.path().stem();
        if (name == "ResultResponse") continue;  // only the base class of other responses
        EXPECT_TRUE(!name.ends_with("Response") || names.contains(name))
            << name << " has no code in sample/socket/message.plist";
    }
}

TEST(MessageTable, NamesOnlyExistingClasses) {
    for (const std::string& name : namedClasses()) {
        // A null pointer counts as false and fails the check. Otherwise the unique_ptr deletes the
        // new object at once.
        EXPECT_TRUE(std::unique_ptr<UObject>(UObject::CreateObject(name))) << name;
    }
}
