/*
 * Builds battles with the practice server's model, packs them into message bytes and lets the
 * game's response classes parse those bytes. A test thereby gets the same kind of object that a
 * message would give the game. Each Battles object has its own world, and the battles change that
 * world and its player.
 */
#pragma once

#include "Protocol/FightScriptResponse.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Views/framework/RZBaseScene.h"
#include "engine/scene/Director.h"
#include "sample/server/fights/Battle.h"

#include <memory>
#include <string>

/// The page of the battle that is on the screen; null for none.
inline RZBaseScene* battlePage() {
    constexpr int kBattle = 608, kPage = 100;
    const engine::Scene* scene = engine::Director::shared().getRunningScene();
    return scene->getTag() == kBattle ? dynamic_cast<RZBaseScene*>(scene->getChildByTag(kPage)) : nullptr;
}

/// Makes fights as the practice server does, and reads their messages as the game does.
class Battles {
public:
    practice::Player& player() { return *world.findPlayer(practice::World::readyAccount); }

    static RZ::ReadyToFightResponse ready(const practice::Battle& battle) {
        // The first two bytes of a frame aren't part of what readMessage parses, so they are cut
        // off.
        const std::string body = practice::announcement(battle).frame(practice::message::ReadyToFight).substr(2);
        RZ::ReadyToFightResponse response;
        response.readMessage(body.data(), static_cast<std::uint32_t>(body.size()));
        return response;
    }
    static std::shared_ptr<RZ::FightScriptResponse> read(const practice::Fields& fields) {
        const std::string body = fields.frame(practice::message::FightScript).substr(2);
        auto script = std::make_shared<RZ::FightScriptResponse>();
        script->readMessage(body.data(), static_cast<std::uint32_t>(body.size()));
        return script;
    }
    std::shared_ptr<RZ::FightScriptResponse> onStage(int stage) {
        // The order matters: fight() works on the battle that meetMonsters made, and wholeScript()
        // then packs the outcome.
        practice::Battle battle = practice::meetMonsters(world, player(), stage);
        practice::fight(world, battle);
        return read(practice::wholeScript(battle));
    }

    practice::World world{SAMPLE_WORLD};
};
