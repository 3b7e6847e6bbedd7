#pragma once

#include "Component/GridList.h"
#include "Protocol/ErrorOperationUnit.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZWaingUIData.h"
#include "Views/forge/ForgeChoice.h"
#include "Views/forge/ForgePage.h"
#include "Views/forge/ForgePlaces.h"
#include "Views/forge/GemPanel.h"

/// The forge for cards: the player chooses some from the list, sees what the work would cost and bring, and agrees. All
/// that shows is derived from the choice, in `refresh`.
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

    // --- The choice.
    void changeChoice(const std::function<void()>& change);
    void refresh();
    /// Nothing can be chosen or taken back.
    bool isLocked() const;
    /// The work is under way: its price and its gain stay as they were agreed on, whatever it changes.
    bool isAgreed() const;

    // --- The work.
    void confirm();
    /// Only with what differs from question to question.
    void askToGoOn(RZWaingUIData question, std::function<void()> agreed);
    void send();
    template <class Response>
    void orderWork(const RZ::RZClientRequest& request);
    template <class Response>
    void takeAnswer(const Response& response);
    /// All that are chosen leave, but for the card that came out of the work.
    void loseCards(const std::string& kept);
    /// Plays how the card came to be, and then shows it.
    void takeResult(RZCardUserData* result, CardViewTypeEnum view);
    void refuse(const RZ::ErrorOperationUnit& reason);
    void beginAnew();
    void showReincarnated(int kind);
    void pointBack();

    ForgeChoice choice_;
    engine::Ref<ForgePlaces> places_;
    engine::Ref<GridList> list_;
    RZ::Records<RZCardUserData> listed_;
    engine::Ref<GemPanel> gems_;  ///< only where gems are set
    engine::Ref<RZControlButton> confirm_, cancel_;
};
