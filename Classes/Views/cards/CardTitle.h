#pragma once

#include "Component/Layout.h"
#include "UserData/RZCardUserData.h"

/// The two names of a card, in the head of the popups that show one.
class CardTitle {
public:
    /// Takes the popup's title for the first name.
    CardTitle(engine::Node* panel, engine::Label* title);
    void show(const RZCardUserData& card);

private:
    engine::Label* name_;
    engine::Label* secondName_;
};

/// What the card fights as, left of its name.
void addProfession(const Layout& panel, const engine::Label* title, const RZCardUserData& card);
