/*
 * Shows the player's main card on the board and lets it hop along the road while the camera
 * follows. tile_ is the tile where the walker stands or, during a walk, the one where it will end.
 */
#include "Views/map/MapWalker.h"

#include "UserData/RZRoleUserData.h"
#include "Utils/Resources.h"
#include "engine/actions/Actions.h"

using engine::DelayTime;
using engine::FiniteAction;

MapWalker* MapWalker::create(MapBoard* board, const RZ::RZFootPoint& location) {
    auto* walker = engine::createObject<MapWalker>();
    const RZCardUserData* hero = RZ::player().getMainCard();
    walker->initWithFile(hero ? hero->getResName() : getDefaultCardPicture());
    walker->setAnchorPoint(0.5f, 0.15f);
    walker->setScale(0.4f);
    walker->board_ = board;
    board->addChildToMap(walker, MapBoard::kWalker);
    // Needs board_, which is why it is set before.
    walker->standAt(location);
    return walker;
}

void MapWalker::walk(const std::vector<RZ::RZFootPoint*>& way, std::function<void()> onEnd) {
    constexpr float kHop = 0.22f, kPause = kHop / 6;
    constexpr int kStep = RZ::RZGameBattleMapInfo::kStep, kCameraFrames = 12;
    const float height = getContentSize().height * getScaleY() / 5;
    std::vector<FiniteAction*> hops;
    for (const RZ::RZFootPoint* point : way) {
        // The way to the next point is cut into kStep equal hops, each followed by a short pause.
        const engine::Point tile = (point->tileCoord - tile_) * (1.0f / kStep);
        for (int hop = 1; hop <= kStep; ++hop) {
            const engine::Point goal = board_->positionForTileCoord(tile_ + tile * static_cast<float>(hop));
            hops.push_back(engine::EaseIn::create(engine::JumpTo::create(kHop, goal, height, 1), 3 * kHop));
            hops.push_back(DelayTime::create(kPause));
        }
        hops.push_back(DelayTime::create(kHop));
        // Changes while the walk is being planned, not when the walker arrives: the next point is
        // measured from here.
        tile_ = point->tileCoord;
    }
    // Runs after the last hop, and also when `way` is empty.
    hops.push_back(engine::CallFunc::create(std::move(onEnd)));
    runAction(engine::Sequence::create(hops));
    // The camera gets 12 frames, or 0.2 s, for each hop. Hop and pause take about 0.26 s, so it
    // arrives before the walker.
    board_->updateMapCenterFromUnitTileCoord(tile_, static_cast<int>(way.size()) * kStep * kCameraFrames);
}

void MapWalker::standAt(const RZ::RZFootPoint& location) {
    // Drops the rest of a walk, including its onEnd. Otherwise the next hop would move the walker
    // away again.
    stopAllActions();
    tile_ = location.tileCoord;
    setPosition(board_->positionForTileCoord(tile_));
    board_->setMapCenter(tile_);
}
