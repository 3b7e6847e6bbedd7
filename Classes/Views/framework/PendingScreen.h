#pragma once

#include "Views/framework/RZBaseLayer.h"

#include <algorithm>
#include <cstddef>
#include <string>

/// Stands in for a screen that isn't built yet, with one line that says which one would open. A touch closes it, and
/// leads home when there is nothing below. Goes away with its last opener; they stand in the Openers.h of each area.
class PendingScreen : public RZBaseLayer {
public:
    static LoadingData* opener(const std::string& screen);

    explicit PendingScreen(std::string screen) : screen_(std::move(screen)) {}
    bool init() override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    std::string screen_;
};

template <std::size_t kLength>
struct ScreenName {
    constexpr ScreenName(const char (&name)[kLength]) { std::copy_n(name, kLength, text); }
    char text[kLength];
};

/// `using LoadingShopData = PendingOpener<"LoadingShopData">;` is an opener that leads here. It takes whatever its
/// screen will be given. Who builds the screen puts the real opener in place of this line.
template <ScreenName kName>
struct PendingOpener {
    template <class... Shown>
    static LoadingData* create(Shown&&...) {
        return PendingScreen::opener(kName.text);
    }
};
