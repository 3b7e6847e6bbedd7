#pragma once

#include "Component/RZLabelTTF.h"
#include "UserData/Teams.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/map/Openers.h"

#include <functional>
#include <initializer_list>
#include <map>
#include <vector>

/// Base of the pages on which a team is prepared: shows the team, and leads to the pages that make it stronger. The
/// derived pages in StagePreparation.cpp and ErrandPreparation.cpp add where the team goes.
class RZPrepareLayer : public RZBaseScene {
public:
    static LoadingData* openerOf(std::function<engine::Node*()> view);

    RZPrepareLayer(int titleTip, PrepareTypeEnum type) : titleTip_(titleTip), type_(type) {}
    bool init() override;
    void build() override;
    void onExit() override;

protected:
    /// `Question::key` of all requests that send teams out or call them back.
    static constexpr auto kOuting = "outing";

    /// Stages, looting and patrolling have a team each.
    RZQueueUserData* team() const { return RZ::teams().getQueue(static_cast<int>(type_) + 1); }
    /// Adds a line of text across the page.
    RZLabelTTF* addCaption(float height);
    /// Adds a button with a drop-down arrow, left of the one that opens the team.
    RZControlButton* addChoiceButton(const std::string& title, std::function<void()> onPressed);
    /// Adds the large button at the bottom, which sends the team out.
    RZControlButton* addMainButton(int titleTip, std::function<void()> onPressed);
    /// Asks the server whether the team can go. Runs `go` if it can; otherwise shows the reason.
    void checkTeam(std::function<void()> go);
    /// Whether the player has another card for the team, and can open the page to place it.
    bool canAddCard() const;
    /// Whether the tutorial points to one of these functions. Until the player has followed it, he can't send out a
    /// team. False once he has opened another page from here: he may lack what the tutorial needs, and then has to earn
    /// it with his team.
    bool isLedTo(std::initializer_list<int> functions);

    engine::Ref<RZControlButton> teamButton_;

private:
    /// A card's place in the formation, and everything about the card that is visible.
    struct Place {
        int column, row;
        int card, level, rank;
        bool operator==(const Place&) const = default;
    };

    void goHome() override;
    RZControlButton* addButton(const ButtonStyle& style, engine::Point at, std::function<void()> onPressed);
    void addCombatPower();
    std::vector<Place> lineUp() const;
    void refushQueueData();

    const int titleTip_;
    const PrepareTypeEnum type_;
    bool hasLookedElsewhere_ = false;
    /// Whether the player can follow a mission's lesson in the forge, by the mission's id. Found out once for each
    /// mission: with many cards it takes long, and the player gets what he lacks on other pages.
    std::map<int, bool> forgeLessons_;
    engine::Ref<engine::Node> cards_;
};
