/*
 * Puts a card's name into the popup's own title and its second name into a label that is created
 * once, empty, below it, so `show` can run again for another card.
 */
#include "Views/cards/CardTitle.h"

CardTitle::CardTitle(engine::Node* panel, engine::Label* title)
    : name_(title),
      secondName_(
          Layout(panel).text("", Layout(panel).under(title), {.size = 25, .width = 0.58f, .anchor = {0.5f, 1}})) {}

void addProfession(const Layout& panel, const engine::Label* title, const RZCardUserData& card) {
    const std::string frame = card.getSpriteFileName();
    if (!frame.empty()) panel.picture(frame, panel.on(title, {0, 0.5f}), {1, 0.5f});
}

void CardTitle::show(const RZCardUserData& card) {
    name_->setString(card.getName());
    secondName_->setString(card.getEName());
}
