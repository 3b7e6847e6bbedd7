/*
 * Passes each new count for a key on to the buttons listed under it. The lists hold plain pointers
 * and own nothing, so a badge's destructor has to take itself out.
 */
#include "Component/RZControlButtonNumberManager.h"

#include "Utils/Containers.h"

// A badge can be listed under several keys, so every list is searched.
RZNumberBadge::~RZNumberBadge() {
    for (auto& [key, number] : RZControlButtonNumberManager::sharedInstance()->numbers_) {
        std::erase(number.buttons, this);
    }
}

RZControlButtonNumberManager* RZControlButtonNumberManager::sharedInstance() {
    static auto* instance = new RZControlButtonNumberManager;  // outlives every button
    return instance;
}

void RZControlButtonNumberManager::setControler(const std::string& key, int count) {
    const auto found = numbers_.find(key);
    if (found == numbers_.end()) return;
    found->second.count = count;
    for (RZNumberBadge* button : found->second.buttons) button->setNewCount(count);
}

void RZControlButtonNumberManager::setControler(const std::string& key, RZNumberBadge* button, int count) {
    // The lookup creates a missing key. This has to happen before the call below, which ignores
    // unknown keys.
    auto& buttons = numbers_[key].buttons;
    if (!RZ::isContainsInVector(buttons, button)) buttons.push_back(button);
    setControler(key, count);
}

void RZControlButtonNumberManager::removeControler(const std::string& key, RZNumberBadge* button) {
    const auto found = numbers_.find(key);
    // Only a badge that was listed is reset; the key and its count remain.
    if (found != numbers_.end() && std::erase(found->second.buttons, button) > 0) button->setNewCount(0);
}
