#pragma once

#include "Component/Layout.h"
#include "Views/forge/Openers.h"
#include "Views/forge/RZCardMenuPanelBar.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/framework/RZGMessageMarkLayer.h"

#include <functional>

/// Base of the forge's pages, with what all modes share: the frame around the list in the lower half, the hint above
/// the list, the bar with the other modes, and the waiting for the server's answer.
class ForgePage : public RZBaseScene {
public:
    explicit ForgePage(CardMakeTypeEnum mode) : mode_(mode) {}
    /// Clears the cache of effects, since the forge's effects take much memory.
    ~ForgePage() override;
    bool init() override;
    void build() override;

    /// Whether the server is working on a request, or its result is still being shown.
    bool isBusy() const override { return isAsked(kWork) || isShowing(); }

protected:
    // --- The list shows four boxes in a row. Everything below the hint is measured in the size of such a box. All
    // sizes and positions are fractions of the page's size.
    engine::Size boxSize() const;
    float listLeft() const { return 0.5f - 2 * boxSize().width; }
    /// The lower edge of the list, on top of the bottom bar.
    float listBottom() const;
    /// Where the price stands, above the list.
    float priceY() const { return listBottom() + 3 * boxSize().height; }

    // --- One request at a time. Nothing can be chosen until its answer has come and the result has been shown.
    static constexpr auto kWork = "forge";
    /// Sends the request for the work. After a refusal, `lookAgain` reloads the data that the page shows. If the player
    /// has left the page when the answer comes, a refusal is shown on his current page, and `elsewhere` handles a
    /// success.
    void order(const RZ::RZClientRequest& request, std::vector<RZ::MessageHandler> answers,
               std::vector<RZ::RZClientRequest> lookAgain = {}, RZ::MessageHandler elsewhere = {});
    /// Whether the result of the work is being shown.
    bool isShowing() const { return veil_ != nullptr; }

    /// Plays an animation on a transparent layer that takes all touches. `show` starts the animation, and must call
    /// `next` once when it ends. Then `onEnd` runs.
    void playShow(const std::function<void(engine::ColorLayer* veil, std::function<void()> next)>& show,
                  std::function<void()> onEnd);

    /// The action of a button that makes no click sound.
    PressAction silently(std::function<void()> onPressed);

    /// Shows what the player should do next. `read` returns the id of a tip, or 0 for none.
    void addHint(std::function<int()> read);

    const CardMakeTypeEnum mode_;
    /// The centre of the ring of cards, as fractions of the page's size.
    static constexpr engine::Point kRingCenter{0.5f, 0.62f};

private:
    void addGround(const Layout& page);
    void openMode(CardMakeTypeEnum mode);

    engine::Ref<RZGMessageMarkLayer> veil_;
    engine::Ref<RZCardMenuPanelBar> bar_;
};
