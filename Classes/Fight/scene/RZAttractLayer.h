/*
 * Declares a layer that takes over a list of fighters and a `capture` when it is constructed. It
 * overrides its base's steps for setting up, building and coming on, and its layout helpers each
 * take a height.
 */
#pragma once

#include "Fight/script/RZFightUnitData.h"
#include "UserData/RZItemUserData.h"
#include "Views/battle/Openers.h"
#include "Views/framework/RZBaseLayer.h"

#include <functional>

class RZAttractLayer : public RZBaseLayer {
public:
    RZAttractLayer(RZ::Records<RZFightUnitData> fighters, LoadingAttractData::Capture capture)
        : fighters_(std::move(fighters)), capture_(std::move(capture)) {}
    bool init() override;
    void build() override;
    void doComeOn(engine::Node* parent) override;

private:
    void addCards(float height);
    void addItemInfoPanel(int itemId, float height);
    void addLeaveButton(float height);
    void use(const RZItemUserData& tool);

    RZ::Records<RZFightUnitData> fighters_;
    LoadingAttractData::Capture capture_;
};
