#pragma once

#include "Fight/script/RZFightReadyUserData.h"
#include "Protocol/FightScriptResponse.h"
#include "sample/server/fights/Battle.h"

#include <memory>
#include <string>

/// Fights of the practice server, as the game gets them.
class Battles {
public:
    practice::Player& player() { return *world.findPlayer(practice::World::readyAccount); }

    static engine::Ref<RZFightReadyUserData> ready(const practice::Battle& battle) {
        const std::string body = practice::announcement(battle).frame(11314).substr(2);
        RZ::ReadyToFightResponse response;
        response.readMessage(body.data(), static_cast<std::uint32_t>(body.size()));
        const auto data = RZFightReadyUserData::create();
        data->putDataWithMessage(response);
        return data;
    }
    static std::shared_ptr<RZ::FightScriptResponse> read(const practice::Fields& fields) {
        const std::string body = fields.frame(11302).substr(2);
        auto script = std::make_shared<RZ::FightScriptResponse>();
        script->readMessage(body.data(), static_cast<std::uint32_t>(body.size()));
        return script;
    }
    std::shared_ptr<RZ::FightScriptResponse> onStage(int stage) {
        practice::Battle battle = practice::meetMonsters(world, player(), stage);
        practice::fight(world, battle);
        return read(practice::wholeScript(battle));
    }

    practice::World world{SAMPLE_WORLD};
};
