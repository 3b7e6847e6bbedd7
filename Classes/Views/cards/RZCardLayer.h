#pragma once

#include "Component/Layout.h"
#include "Views/cards/Openers.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/controls/ScrollView.h"

#include <optional>
#include <vector>

/// The popup about one card: its values, skill and unions. The opener decides which buttons it has. `closeFunc` gets 1
/// after the close button, 21 after the confirm button, 24 if the card was removed, and 25 if it was replaced.
class RZCardLayer : public RZBaseLayer {
public:
    RZCardLayer(engine::Ref<RZCardUserData> card, CardViewTypeEnum type, engine::Ref<RZQueueUserData> team,
                std::optional<LoadingCardData::PlaceActions> actions)
        : card_(std::move(card)), type_(type), team_(std::move(team)), actions_(std::move(actions)) {}
    bool init() override;
    void build() override;

    /// Closes the panel for training, and shows again what it has replaced. No button does this yet: the player closes
    /// the popup.
    void removePotentialityPanel() { setPotentialityPanelStatus(false); }

private:
    // --- The parts of the view.
    void buildCompact(const Layout& panel);
    void addContent();
    void addValues(const Layout& values);
    engine::Node* addSkill(const Layout& values);
    /// Null if the card has no unions.
    engine::Node* createUnions();
    engine::Color colorOf(const RZCardUnitedData& united) const;
    void addButtons();
    void addServantsButton();

    void showServants();
    void replaceCard();

    // --- Training, in RZCardTraining.cpp. Its panel replaces the skill, the unions and the buttons.
    /// Opens the panel for training. If the player still has to keep or drop the result of the last training, shows
    /// that result.
    void showTraining();
    void showPotentialityPanel();
    void showPotentialityResultPanel();
    /// Shows either the panel for training or what it replaces.
    void setPotentialityPanelStatus(bool isShown);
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
