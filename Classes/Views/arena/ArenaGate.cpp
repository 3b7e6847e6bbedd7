#include "Views/arena/ArenaGate.h"

#include "Component/FloatingText.h"
#include "Data/Tips.h"
#include "UserData/RZRoleUserData.h"

bool isArenaOpen(engine::Node* page) {
    constexpr int kLevel = 15, kClosed = 501544;
    if (RZ::player().level >= kLevel) return true;
    showFloatingText(getLanguageText(kClosed), page, {0, 255, 0}, {0.6f, 0.65f});
    return false;
}
