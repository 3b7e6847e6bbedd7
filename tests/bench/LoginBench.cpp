/*
 * Measures how long a new role takes to absorb a login message with 500 cards. The tables and the
 * message are prepared once, outside the timed loop.
 */
#include "Protocol/LoadGameRoleDataResponse.h"
#include "UserData/RZRoleUserData.h"
#include "tests/bench/Bounds.h"
#include "tests/support/Tables.h"

static void loginWithManyCards(benchmark::State& state) {
    const Tables tables;
    tables.write("CardPropInfo", "FID Feed\n1 7\n");
    std::string unions = "FID CardD\n";
    // The remainder spreads 200 rows over 40 values, five rows for each: rows 1, 41, 81, 121 and
    // 161 share the value 1.
    for (int id = 1; id <= 200; ++id) unions += std::to_string(id) + ' ' + std::to_string(id % 40) + '\n';
    tables.write("CardUnited", unions);
    RZ::LoadGameRoleDataResponse response;
    response.propUnits.resize(1);
    response.propUnits[0].name = "level";
    response.propUnits[0].value = 20;
    response.cardUnits.resize(500);
    for (std::size_t i = 0; i < response.cardUnits.size(); ++i) {
        response.cardUnits[i].guid = std::to_string(i);
        // Refers to the only row written to CardPropInfo above.
        response.cardUnits[i].resID = 1;
    }
    for (auto _ : state) RZRoleUserData::create()->putDataWithMessage(response);
    allowMilliseconds(state, 10);
}
BENCHMARK(loginWithManyCards)->Unit(benchmark::kMillisecond);
