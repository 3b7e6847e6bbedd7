#pragma once

#include "Component/Layout.h"
#include "Views/cards/Openers.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/controls/ScrollView.h"

#include <optional>
#include <vector>

/// One card with all that there is to know of it: its values, its skill and its unions. What the player can do with it
/// depends on where it was opened. Closes with 1 by the close button, 21 when the player has seen enough, 24 and 25
/// after the actions for its place.
class RZCardLayer : public RZBaseLayer {
public:
    RZCardLayer(engine::Ref<RZCardUserData> card, CardViewTypeEnum type, engine::Ref<RZQueueUserData> team,
                std::optional<LoadingCardData::PlaceActions> actions)
        : card_(std::move(card)), type_(type), team_(std::move(team)), actions_(std::move(actions)) {}
    bool init() override;
    void build() override;

private:
    // --- The parts of the view.
    void buildCompact(const Layout& panel);
    void addContent();
    void addValues(const Layout& values);
    engine::Node* addSkill(const Layout& values);
    /// Null without unions.
    engine::Node* createUnions();
    engine::Color colorOf(const RZCardUnitedData& united) const;
    void addButtons();
    void addServantsButton();

    void showServants();
    void replaceCard();

    // --- Training; in RZCardTraining.cpp. It takes the place of the skill, the unions and the buttons.
    /// What there is to decide comes first.
    void showTraining();
    void showPotentialityPanel();
    void showPotentialityResultPanel();
    Layout useTrainingPanel();
    void addOption(const Layout& box, int option);
    void train();
    void settleTraining(bool keep);
    std::function<void(const RZ::ErrorOperationUnit& reason)> whenRefused();

    engine::Ref<RZCardUserData> card_;
    CardViewTypeEnum type_;
    engine::Ref<RZQueueUserData> team_;
    std::optional<LoadingCardData::PlaceActions> actions_;

    engine::Ref<engine::ScrollView> scrollView_;
    std::vector<engine::Ref<engine::Node>> hiddenByTraining_;
    engine::Ref<engine::Node> trainingPanel_;
    int trainingOption_ = 0;
};
