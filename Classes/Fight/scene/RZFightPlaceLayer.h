/*
 * Declares a layer that takes over two fighters and a callback when it is constructed. The
 * arguments come by value and are moved into the members, whose references keep both fighters
 * alive as long as the layer exists.
 */
#pragma once

#include "Fight/script/RZFightUnitData.h"
#include "Views/battle/Openers.h"
#include "Views/framework/RZBaseLayer.h"

#include <functional>

class RZFightPlaceLayer : public RZBaseLayer {
public:
    RZFightPlaceLayer(engine::Ref<RZFightUnitData> fighter, engine::Ref<RZFightUnitData> partner,
                      LoadingFightPlaceData::Choice onChosen)
        : fighter_(std::move(fighter)), partner_(std::move(partner)), onChosen_(std::move(onChosen)) {}
    bool init() override;
    void build() override;

private:
    void addFightUnit(const engine::Ref<RZFightUnitData>& fighter, float height);
    void choose(const RZFightUnitData& fighter);

    engine::Ref<RZFightUnitData> fighter_;
    engine::Ref<RZFightUnitData> partner_;
    LoadingFightPlaceData::Choice onChosen_;
};
