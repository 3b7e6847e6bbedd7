#pragma once

#include "Socket/RZServerResponse.h"
#include "tests/support/Bytes.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>
#include <memory>
#include <string>

namespace wire {

/// An environment variable with a file's path. When it is set, `read` appends all fields to that file, as examples for
/// the fuzz test.
inline constexpr const char* kExamplesFile = "DUSKHOLD_EXAMPLES";

/// Creates the message by its class name, as the game does, and reads `fields` into it. The message must use all bytes.
template <class Message>
Message read(const std::string& fields) {
    const std::string name(bareClassName<Message>());
    SCOPED_TRACE(name);
    if (const char* file = std::getenv(kExamplesFile)) {
        std::ofstream(file, std::ios::app) << name << ' ' << str(fields);
    }
    std::unique_ptr<UObject> object(UObject::CreateObject(name));
    auto* message = dynamic_cast<Message*>(object.get());
    if (!message) {
        ADD_FAILURE() << "the message's class isn't registered";
        return {};
    }
    RZ::RZSocketBuffer buffer(fields);
    RZ::FieldReader in(buffer);
    message->fields(in);
    EXPECT_FALSE(buffer.hasFailed()) << "the message reads more than there is";
    EXPECT_EQ(buffer.position(), buffer.size()) << "the message leaves bytes unread";
    return *message;
}

}  // namespace wire
