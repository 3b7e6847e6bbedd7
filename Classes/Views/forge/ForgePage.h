#pragma once

#include "Component/Layout.h"
#include "Views/forge/Openers.h"
#include "Views/forge/RZCardMenuPanelBar.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/framework/RZGMessageMarkLayer.h"

#include <functional>

/// What all modes of the forge share: the frame around the list below, the hint above it, the bar that leads to the
/// other modes, and the wait for the server.
class ForgePage : public RZBaseScene {
public:
    explicit ForgePage(CardMakeTypeEnum mode) : mode_(mode) {}
    /// Its large effects go with it.
    ~ForgePage() override;
    bool init() override;
    void build() override;

    /// Work is under way, or shows what has become of it.
    bool isBusy() const { return isAsked(kWork) || isShowing(); }

protected:
    // --- All below the hint is measured by the boxes of the list, four of which stand side by side. Parts of the page.
    engine::Size boxSize() const;
    float listLeft() const { return 0.5f - 2 * boxSize().width; }
    /// The upper edge of the bar below.
    float listFoot() const;
    /// Where the price stands, above the list.
    float priceHeight() const { return listFoot() + 3 * boxSize().height; }

    // --- One piece of work at a time. Until its answer has come and shown, nothing can be chosen.
    static constexpr auto kWork = "forge";
    /// `lookAgain` tells what there is to work with. When the player has left the page by then, `elsewhere` takes the
    /// answer, and tells what he has got.
    void order(const RZ::RZClientRequest& request, std::vector<RZ::MessageHandler> answers,
               std::vector<RZ::RZClientRequest> lookAgain = {}, RZ::MessageHandler elsewhere = {});
    /// What has become of the work.
    bool isShowing() const { return veil_ != nullptr; }
    /// Its answer didn't come in time.
    bool isInDoubt_ = false;

    /// Keeps all touches away while `show` plays on the veil that it gets. It has to call `next` once.
    void playShow(const std::function<void(engine::ColorLayer* veil, std::function<void()> next)>& show,
                  std::function<void()> atEnd);

    /// For the few buttons that don't click.
    PressAction silently(std::function<void()> pressed);

    /// What the player should do next: a tip, or 0 for none.
    void addHint(std::function<int()> read);

    const CardMakeTypeEnum mode_;
    /// Around which the cards stand, as a part of the page.
    static constexpr engine::Point kRingCenter{0.5f, 0.62f};

private:
    void addGround(const Layout& page);
    void openMode(CardMakeTypeEnum mode);

    engine::Ref<RZGMessageMarkLayer> veil_;
    engine::Ref<RZCardMenuPanelBar> bar_;
};
