#include "Views/cards/CardTitle.h"

#include "Component/Layout.h"

CardTitle::CardTitle(engine::Node* panel, engine::Label* title)
    : name_(title), secondName_(Layout(panel).text("", {0.5f, 0.804f}, {.size = 25, .width = 0.58f})) {}

void CardTitle::show(const RZCardUserData& card) {
    name_->setString(card.getName());
    secondName_->setString(card.getEName());
}
