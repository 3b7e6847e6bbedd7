#pragma once

#include "Component/Layout.h"
#include "Socket/SocketHub.h"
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

    /// A touch beside the bar folds it.
    bool onTouchBegan(engine::Touch& touch) override;

protected:
    /// Where the list stands, as a part of the page.
    static constexpr engine::Point kListCorner{0.05625f, 0.115f};
    static constexpr engine::Size kListSize{0.8875f, 0.296f};

    // --- One request at a time. Until its answer has come and shown, nothing can be chosen.
    template <class Request>
    void ask(Request request) {
        RZ::sendMsg(std::move(request));
        startWaiting();
    }
    /// False for an answer that comes too late or twice, which changes nothing here any more.
    bool takeAnswer() { return isWaiting_ && (stopWaiting(), true); }
    bool isBusy() const { return isWaiting_ || veil_; }
    /// The page can be used again, or no longer.
    virtual void onBusyChanged() {}

    /// Keeps all touches away while `show` plays on the veil that it gets. It has to call `next` once.
    void playShow(const std::function<void(engine::ColorLayer* veil, std::function<void()> next)>& show,
                  std::function<void()> atEnd);

    /// What the player should do next; nothing for an empty one.
    void showHint(const std::string& text);

    const CardMakeTypeEnum mode_;
    /// Around which the cards stand, as a part of the page.
    static constexpr engine::Point kRingCenter{0.5f, 0.615f};

private:
    void startWaiting();
    void stopWaiting();
    void giveUp();
    void openMode(CardMakeTypeEnum mode);

    bool isWaiting_ = false;
    engine::Ref<engine::Label> hint_;
    engine::Ref<RZGMessageMarkLayer> veil_;
    engine::Ref<RZCardMenuPanelBar> bar_;
};
