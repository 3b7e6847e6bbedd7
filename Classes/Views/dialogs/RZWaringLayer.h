#pragma once

#include "Component/Layout.h"
#include "UserData/RZItemUserData.h"
#include "Views/dialogs/RZWaingUIData.h"
#include "Views/framework/RZBaseLayer.h"

/// Opens a dialog. `onConfirm` runs when the player confirms, before the dialog closes. The kinds for a knight's order
/// and for missing union dollars don't call it.
struct LoadingWaringData {
    static LoadingData* create(RZWaingUIData content, std::function<void()> onConfirm = {});
};

/// The dialog for warnings, questions, prices and small rewards. Closes with `Closing::Confirmed` when the player
/// confirms, except for the kinds that don't call `onConfirm`.
class RZWaringLayer : public RZBaseLayer {
public:
    RZWaringLayer(RZWaingUIData content, std::function<void()> onConfirm)
        : content_(std::move(content)), onConfirm_(std::move(onConfirm)) {}
    bool init() override;
    void build() override;

private:
    static constexpr int kKnightCardOffer = 30020004;  ///< the shop's offer of a knight's order

    // --- The layouts of the kinds, in RZWaringContents.cpp.
    void initWaring();
    void initNoEnergy();
    void initInformation();
    void initFormation();
    void initUseKnightFormation();
    void initRewardItemFormation();
    void initNoUnionDoller();
    void initWithInviteData();

    /// Adds the buttons to confirm and to refuse. If both titles are empty, adds a cross to close the dialog.
    void initButtonPanel(const std::string& confirmTitle, float y);
    void addRefuseButton(const ButtonStyle& style, engine::Point at);
    void addConfirmButton(const ButtonStyle& style, engine::Point at);
    /// Adds a row with a caption and a coin. Returns the row, for an amount.
    Layout addCurrencyRow(int caption, const char* font, float y);
    /// Adds the item and its name. Returns the name's label.
    engine::Label* addItem(const RZItemUserData& item, float y);

    void confirm();
    void useKnightCard();
    void buyKnightCard();

    RZWaingUIData content_;
    std::function<void()> onConfirm_;
};
