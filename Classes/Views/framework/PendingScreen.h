#pragma once

#include "Views/framework/RZBaseLayer.h"

#include <algorithm>
#include <cstddef>
#include <string>

/// Stands in for a screen that isn't built yet, with one line that says which one would open. A touch closes it, unless
/// there is nothing below. Goes away with its last caller; PendingScreens.h lists the openers that lead here.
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

/// `using LoadingShopData = PendingOpener<"LoadingShopData">;` is an opener that leads here. It takes what its screen
/// will be given.
template <ScreenName kName>
struct PendingOpener {
    template <class... Shown>
    static LoadingData* create(Shown&&...) {
        return PendingScreen::opener(kName.text);
    }
};
