#pragma once

#include "UserData/Money.h"
#include "UserData/RZBaseUserData.h"

#include <string>

/// The kinds of dialogs, each with a layout of its own.
enum WarningDialogTypeEnum {
    kWarningPlain = 0,
    kWarningNoEnergy = 1,         ///< offers an item that restores stamina
    kWarningCostWithBalance = 2,  ///< a price, and the player's balance
    kWarningCost = 3,             ///< a price
    kWarningFormation = 4,        ///< shows a new formation
    kWarningUseKnightCard = 5,    ///< asks whether to use a knight's order, and uses it
    kWarningBuyKnightCard = 6,    ///< offers a knight's order, and opens its purchase
    kWarningRewardItem = 7,
    kWarningNoUnionDoller = 8,  ///< leads to the recharge
    kWarningInviteAward = 9,    ///< shows the reward of an invitation, under a title of its own
};

/// The content of a dialog:
///
///     {.title = getLanguageText(Tip::Hint), .message = …, .cancelButton = ""}
struct RZWaingUIData {
    WarningDialogTypeEnum kind = kWarningPlain;
    std::string title = "";
    std::string message = "";
    std::string question = "";
    engine::Ref<RZBaseUserData> data = {};  ///< the item, formation or reward that the dialog is about
    int payCoin = 0;                        ///< the price; hidden if it is 0
    bool isIncome = false;                  ///< the player gets `payCoin` instead of paying it
    Money payType = Money::Gold;            ///< the currency of `payCoin`
    // A button with an empty title is left out.
    std::string okButton = "是";
    std::string cancelButton = "否";
};
