#pragma once

#include "UserData/RZBaseUserData.h"

#include <string>

/// What a dialog asks or tells.
enum WarningDialogTypeEnum {
    kWarningPlain = 0,
    kWarningNoEnergy = 1,         ///< offers the item that gives some back
    kWarningCostWithBalance = 2,  ///< a price, and what the player has
    kWarningCost = 3,             ///< only asks
    kWarningFormation = 4,        ///< a new formation
    kWarningUseKnightCard = 5,    ///< uses the item itself
    kWarningBuyKnightCard = 6,    ///< sells him the same item
    kWarningRewardItem = 7,
    kWarningNoUnionDoller = 8,  ///< leads to the recharge
};

/// What a warning dialog says and asks:
///
///     {.title = getLanguageText(Tip::Hint), .message = …, .cancelButton = ""}
struct RZWaingUIData {
    WarningDialogTypeEnum kind = kWarningPlain;
    std::string title = "";
    std::string message = "";
    std::string question = "";
    engine::Ref<RZBaseUserData> data = {};  ///< what it is about
    int payCoin = 0;                        ///< the price, shown when there is one
    bool isIncome = false;                  ///< the player gets it, and pays nothing
    int payType = 0;                        ///< its currency; 1 the paid one
    // Without a title there is no such button.
    std::string okButton = "是";
    std::string cancelButton = "否";
};
