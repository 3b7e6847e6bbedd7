#include "Protocol/CreateRoleRequest.h"
#include "Protocol/GMRequest.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoginServerRequest.h"
#include "Protocol/LogoutServerRequest.h"
#include "Protocol/SynchroGameRoleRequest.h"
#include "Socket/RZClientRequest.h"
#include "tests/protocol/Wire.h"

using namespace RZ;
using namespace wire;

TEST(Requests, AreTheirCodeAndTheirFields) {
    const struct {
        RZClientRequest request;
        int code;
        std::string fields;
    } cases[] = {
        {GMRequest{"go"}, 1001, str("go")},
        {LoginServerRequest{"id", "key", 5'000'000'000, "push"}, 10001,
         str("id") + str("key") + i64(5'000'000'000) + str("push")},
        {CreateRoleRequest{3, "Ana", "push"}, 10003, i32(3) + str("Ana") + str("push")},
        {LogoutServerRequest{}, 10005, ""},
        {LoadGameRoleDataRequest{}, 11001, ""},
        {SynchroGameRoleRequest{14}, 11063, i16(14)},
    };
    for (const auto& [request, code, fields] : cases) {
        const RZSocketBuffer frame = request.toMessage();
        EXPECT_EQ(std::string(frame.bodyData(), frame.size()), i16(6 + fields.size()) + i32(code) + fields) << code;
    }
}
