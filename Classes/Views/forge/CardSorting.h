#pragma once

#include "Component/RZChooseSprite.h"
#include "UserData/RZCardUserData.h"

#include <functional>

// The order in which the forge lists the player's cards. The player chooses one of six. The order stays when he opens
// another mode.

/// Title of the chosen order.
const char* getCardOrder();
/// Cards that are equal in the chosen order stay as they are.
void sortInCardOrder(RZ::Records<RZCardUserData>& cards);
/// `onChosen` runs after the player has confirmed an order.
RZChooseSprite* createCardOrderChooser(std::function<void()> onChosen);
