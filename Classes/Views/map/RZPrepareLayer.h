#pragma once

#include "Component/RZLabelTTF.h"
#include "UserData/Teams.h"
#include "Views/framework/RZBaseScene.h"

#include <array>
#include <functional>
#include <vector>

/// A team before it sets out, with the ways to make it stronger. Where it goes, and by which button, is up to the pages
/// that derive from this: StagePreparation.cpp and ErrandPreparation.cpp.
class RZPrepareLayer : public RZBaseScene {
public:
    /// What the server calls the way that the team is to go. Each way has a team of its own.
    enum FightType { ToStage = 0, ToLoot = 1, ToPatrol = 2 };

    static LoadingData* openerOf(std::function<engine::Node*()> view);

    RZPrepareLayer(int titleTip, int fightType) : titleTip_(titleTip), fightType_(fightType) {}
    bool init() override;
    void build() override;

protected:
    /// All that is asked for a team, before it goes and while it is out.
    static constexpr auto kOuting = "outing";

    RZQueueUserData* team() const { return RZ::teams().getQueue(fightType_ + 1); }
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
    void goHome() override;
    RZControlButton* addButton(const ButtonStyle& style, engine::Point at, std::function<void()> pressed);
    void addCombatPower();
    std::vector<std::array<int, 5>> lineUp() const;
    void refushQueueData();

    const int titleTip_;
    const int fightType_;
    engine::Ref<engine::Node> cards_;
};
