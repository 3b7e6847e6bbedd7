#pragma once

#include "Component/Layout.h"
#include "UserData/RZCardUserData.h"

/// The name and the second name of a card, at the top of the popups about cards.
class CardTitle {
public:
    /// `title`: the title of the popup, which shows the first name.
    CardTitle(engine::Node* panel, engine::Label* title);
    void show(const RZCardUserData& card);

private:
    engine::Label* name_;
    engine::Label* secondName_;
};

/// Adds the icon of the card's profession, left of its name.
void addProfession(const Layout& panel, const engine::Label* title, const RZCardUserData& card);
