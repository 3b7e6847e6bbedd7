#pragma once

#include "Fight/script/RZFightUnitData.h"
#include "UserData/RZItemUserData.h"
#include "Views/framework/RZBaseLayer.h"

#include <functional>

/// The end of a battle: the enemies who would come along, if the player catches them, or those who don't.
struct LoadingAttractData {
    /// What is thrown after them.
    using Capture = std::function<void(const RZItemUserData& tool)>;
    /// Without `capture` they only leave. With it, the popup closes without its closeFunc once a tool was thrown.
    static LoadingData* create(RZ::Records<RZFightUnitData> fighters, Capture capture = {});
};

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
