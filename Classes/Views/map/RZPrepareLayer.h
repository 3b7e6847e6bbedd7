#pragma once

#include "Component/RZLabelTTF.h"
#include "UserData/Teams.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/map/Openers.h"

#include <functional>
#include <vector>

/// A team before it sets out, with the ways to make it stronger. Where it goes, and by which button, is up to the pages
/// that derive from this: StagePreparation.cpp and ErrandPreparation.cpp.
class RZPrepareLayer : public RZBaseScene {
public:
    static LoadingData* openerOf(std::function<engine::Node*()> view);

    RZPrepareLayer(int titleTip, PrepareTypeEnum type) : titleTip_(titleTip), type_(type) {}
    bool init() override;
    void build() override;

protected:
    /// All that is asked for a team, before it goes and while it is out.
    static constexpr auto kOuting = "outing";

    /// Each way has a team of its own.
    RZQueueUserData* team() const { return RZ::teams().getQueue(static_cast<int>(type_) + 1); }
    /// A line across the page.
    RZLabelTTF* addCaption(float height);
    /// The button beside the one to the team.
    RZControlButton* addChoiceButton(const std::string& title, std::function<void()> pressed);
    /// The one that the page is for.
    RZControlButton* addMainButton(int titleTip, std::function<void()> pressed);
    /// Lets the server say whether the team can go.
    void checkTeam(std::function<void()> go);

    engine::Ref<RZControlButton> teamButton_;

private:
    /// Where a card stands, and all of it that shows.
    struct Place {
        int column, row;
        int card, level, rank;
        bool operator==(const Place&) const = default;
    };

    void goHome() override;
    RZControlButton* addButton(const ButtonStyle& style, engine::Point at, std::function<void()> pressed);
    void addCombatPower();
    std::vector<Place> lineUp() const;
    void refushQueueData();

    const int titleTip_;
    const PrepareTypeEnum type_;
    engine::Ref<engine::Node> cards_;
};
