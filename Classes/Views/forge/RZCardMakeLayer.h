#pragma once

#include "Component/GridList.h"
#include "Protocol/ErrorOperationUnit.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZWaingUIData.h"
#include "Views/forge/ForgeChoice.h"
#include "Views/forge/ForgePage.h"
#include "Views/forge/ForgePlaces.h"
#include "Views/forge/GemPanel.h"

namespace RZ {
struct ReincarnateResultResponse;
}

/// The forge for cards: the player chooses cards from the list, sees the price and the gain, and confirms. After each
/// change of the choice, `refresh` updates everything on the page.
class RZCardMakeLayer : public ForgePage {
public:
    explicit RZCardMakeLayer(CardMakeTypeEnum mode) : ForgePage(mode), choice_(mode) {}
    void build() override;

private:
    // --- What stands on the page.
    void addList(const Layout& page);
    void addBox(const Layout& cell, int index);
    void addPrice(const Layout& page);
    engine::Node* addPriceRow(const Layout& page, float length, float buttons);
    void addGems(const Layout& page);
    void addBalance();
    void addCancel(const Layout& page);
    void addSorting();

    // --- The choice.
    void changeChoice(const std::function<void()>& change);
    void refresh();
    /// Like `refresh`, but if the list changes, it also scrolls to its top.
    void refreshFromTop();
    /// Whether the player can't change the choice now.
    bool isLocked() const;
    /// Whether the work has begun and isn't finished. Meanwhile, the page keeps showing the price and the gain to which
    /// the player has agreed.
    bool isAgreed() const;

    // --- The work.
    void confirm();
    /// Asks the player to confirm the work. Sets the kind and the title of `question`.
    void askToGoOn(RZWaingUIData question, std::function<void()> onAgreed);
    void send();
    template <class Response>
    void orderWork(const RZ::RZClientRequest& request);
    template <class Response>
    void takeAnswer(const Response& response);
    /// Removes the chosen cards from the player's state, except `kept`, the card that came out of the work.
    void loseCards(const std::string& kept);
    /// Plays the animation of the work, and then shows the resulting card.
    void takeResult(RZCardUserData* result, CardViewTypeEnum view);
    void refuse(const RZ::ErrorOperationUnit& reason);
    void beginAnew();
    void showReincarnated(const RZ::ReincarnateResultResponse& response);
    void pointBack();

    ForgeChoice choice_;
    engine::Ref<ForgePlaces> places_;
    engine::Ref<GridList> list_;
    RZ::Records<RZCardUserData> listed_;
    engine::Ref<GemPanel> gems_;  ///< null in modes without gems
    engine::Ref<RZControlButton> confirm_, cancel_;
};
