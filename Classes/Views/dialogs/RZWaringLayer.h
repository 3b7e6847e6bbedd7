#pragma once

#include "Component/Layout.h"
#include "UserData/RZInviteAwardUserData.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZWaingUIData.h"
#include "Views/framework/RZBaseLayer.h"

/// What a dialog asks or tells. Any other number is a plain one.
enum WarningDialogTypeEnum {
    kWarningPlain = 0,
    kWarningNoEnergy = 1,         ///< offers the item that gives some back
    kWarningCostWithBalance = 2,  ///< a price, and what the player has
    kWarningCost = 3,             ///< a price
    kWarningFormation = 4,        ///< a new formation
    kWarningUseKnightCard = 5,    ///< uses the item itself
    kWarningBuyKnightCard = 6,    ///< leads to the shop for the same item
    kWarningRewardItem = 7,
    kWarningNoUnionDoller = 8,  ///< leads to the recharge
    kWarningInviteAward = 9,
};

/// Opens a dialog. It shows an RZWaingUIData, or for an invitation's reward an RZInviteAwardUserData. When the player
/// confirms, `actionFunc` gets the record that the dialog is about, if there is one.
struct LoadingWaringData {
    static LoadingData* create(int kind = kWarningPlain);
};

/// The one dialog of the game: warnings, questions, prices and small rewards. Closes with 10 when the player confirms,
/// else with 1.
class RZWaringLayer : public RZBaseLayer {
public:
    bool init() override;
    void setUserData(void* data) override;

protected:
    void itemPressed(engine::Node* sender) override;

private:
    static constexpr int kConfirmTag = 10, kRewardTag = 200;
    /// And the kind.
    static constexpr int kKnightCardTag = 50;

    // --- What each kind shows; in RZWaringContents.cpp.
    void initWaring();
    void initNoEnergy();
    void initInformation();
    void initFormation();
    void initUseKnightFormation();
    void initRewardItemFormation();
    void initNoUnionDoller();
    void initWithInviteData(const RZInviteAwardUserData& award);

    /// In place of the panel that popups start with, which is larger and has a close button.
    Layout useSmallPanel(const std::string& title);
    Layout useLargePanel();
    /// The button to refuse and the one to confirm, or the one of them that there is; never none.
    void initButtonPanel(const std::string& confirmTitle, float height);
    void addCloseButton();
    RZControlButton* addButton(const ButtonStyle& style, int tag, engine::Point at);
    void addPrice(const std::string& caption, int price, float height);
    /// The item that the dialog is about, with its name under it, which is given back.
    engine::Label* addItem(const RZItemUserData& item, float height);

    /// In the paid currency, and not in coins.
    bool paysUnionDollers() const { return dataSource_->payType == 1; }

    void confirm();
    void useKnightCard();
    void buyKnightCard();
    void showReward(const RZWareUserData& reward);

    int kind_ = kWarningPlain;
    engine::Ref<RZWaingUIData> dataSource_;  ///< null for an invitation's reward
};
