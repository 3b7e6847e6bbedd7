#pragma once

#include "Component/Layout.h"
#include "UserData/RZInviteAwardUserData.h"
#include "UserData/RZItemUserData.h"
#include "Views/dialogs/RZWaingUIData.h"
#include "Views/framework/RZBaseLayer.h"

/// Opens a dialog. `onConfirm` runs when the player confirms, before the dialog closes.
struct LoadingWaringData {
    static LoadingData* create(RZWaingUIData content, std::function<void()> onConfirm = {});
    /// For the reward of an invitation.
    static LoadingData* create(engine::Ref<RZInviteAwardUserData> award, std::function<void()> onConfirm);
};

/// The one dialog of the game: warnings, questions, prices and small rewards. Closes with Closing::Confirmed
/// when the player confirms.
class RZWaringLayer : public RZBaseLayer {
public:
    /// With an award, the dialog shows that.
    RZWaringLayer(RZWaingUIData content, engine::Ref<RZInviteAwardUserData> award, std::function<void()> onConfirm)
        : content_(std::move(content)), award_(std::move(award)), onConfirm_(std::move(onConfirm)) {}
    bool init() override;
    void build() override;
    /// The next question is another one, whatever its buttons say.
    std::string subject() const override {
        return content_.message + content_.question + std::to_string(content_.payCoin);
    }

private:
    // --- What each kind shows; in RZWaringContents.cpp.
    void initWaring();
    void initNoEnergy();
    void initInformation();
    void initFormation();
    void initUseKnightFormation();
    void initRewardItemFormation();
    void initNoUnionDoller();
    void initWithInviteData(const RZInviteAwardUserData& award);

    /// The button to refuse and the one to confirm, or the one of them that there is; never none.
    void initButtonPanel(const std::string& confirmTitle, float height);
    void addRefuseButton(const ButtonStyle& style, engine::Point at);
    void addConfirmButton(const ButtonStyle& style, engine::Point at);
    /// A row with a coin, for an amount beside it.
    Layout addPrice(int caption, const char* font, float height);
    /// The item that the dialog is about, with its name under it, which is given back.
    engine::Label* addItem(const RZItemUserData& item, float height);

    /// In the paid currency, and not in coins.
    bool paysUnionDollers() const { return content_.payType == 1; }
    const char* coinFrame() const { return paysUnionDollers() ? "ico_lmb.png" : "ico_g.png"; }

    void confirm();
    void useKnightCard();
    void buyKnightCard();

    RZWaingUIData content_;
    engine::Ref<RZInviteAwardUserData> award_;
    std::function<void()> onConfirm_;
};
