#pragma once

#include "Component/Buttons.h"
#include "Socket/RZMessageDelegate.h"
#include "Views/framework/LoadingData.h"
#include "Views/framework/RZBaseLayerInterface.h"
#include "engine/drawing/Sprite.h"

#include <optional>
#include <string>
#include <vector>

/// Base of all popups, and through RZBaseScene of all pages: dims what lies below, shows a panel with a title and a
/// close button, hands touches to the controls on it, and leaves with a small animation. LoadingLayer sets it up.
///
/// A popup builds itself in `setUserData`, where `getLoadingData()` has what it is to show. Its content stands on
/// `background_`. Its buttons come from `createButton`; which one was pressed it hears in `itemPressed`.
class RZBaseLayer : public engine::ColorLayer, public RZBaseLayerInterface, public RZ::RZMessageDelegate {
public:
    ~RZBaseLayer() override;

    static constexpr int kCloseTag = 1;  ///< of every button that closes the screen

    // --- One of these, from the popup's own `init`. The background lies in the resource directory; an empty title
    // shows none.
    bool init() override;
    bool init(const std::string& title);
    bool init(const std::string& backgroundFile, const std::string& title, bool withTitleAndClose);
    /// With a panel of the popup's own.
    bool init(engine::Sprite* background, const std::string& title, bool withTitleAndClose);
    /// Without a panel: the background is invisible, and as large as the content of a page.
    bool initnone();

    // --- For the loader.
    void setShowViewType(ShowViewTypeEnum type) override;
    void setActionFunc(std::function<void(engine::Object*)> function) override { actionFunc_ = std::move(function); }
    void setCloseFunc(std::function<void(int result)> function) override { closeFunc_ = std::move(function); }
    void setLoadingData(LoadingData* opener) override { loadingData_ = opener; }
    void doComeOn(engine::Node*) override {}
    LoadingData* getLoadingData() const { return loadingData_.get(); }

    /// Closes the screen, and then tells whoever opened it. The first call counts; from then on nothing can be pressed.
    void doLeave(int result) override;

    // --- A touch goes to the button under the finger and to the lists that it stands in, and to nothing below the
    // screen.
    /// For what is neither a button nor a list. Asked after the buttons, in the order in which they came.
    /// TouchedItem.h finds the picture that was touched.
    void addTouchable(engine::TouchDelegate* touchable);
    /// What screens call that have touch call-backs of their own.
    bool handleTouchBegan(engine::Touch& touch);
    void handleTouchMoved(engine::Touch& touch);
    void handleTouchEnded(engine::Touch& touch);
    /// The finger that is down now presses nothing any more, because something has opened under it.
    void cleanupEvent();

    /// Hands a message on to those who `hear` it.
    void process(RZ::RZServerResponse* response) override;
    bool isProcesssMsgCode(int) override { return true; }

    /// What has opened above this screen is in the player's way, even when it listens later.
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override { handleTouchMoved(touch); }
    void onTouchEnded(engine::Touch& touch) override { handleTouchEnded(touch); }
    void onTouchCancelled(engine::Touch&) override { cleanupEvent(); }
    void onEnter() override;
    void onExit() override;
    void cleanup() override;

protected:
    enum class Leaving { AtOnce, Shrinks, Tumbles };

    /// A button that `itemPressed` hears of, where its tag tells it from others. The caller places it:
    ///
    ///     panel.add(createButton({.title = getLanguageText(500102), .stretch = 4}, kBuyTag), {0.5f, 0.2f});
    RZControlButton* createButton(const ButtonStyle& style, int tag);
    virtual void itemPressed(engine::Node* /*sender*/) {}
    /// The handler of all buttons: closes the screen, or clicks and passes them on.
    virtual void touchAction(engine::Control* sender, engine::ControlEvent event);
    virtual void onBeforeLeave() {}

    /// Hears one class of the server's messages from now on, also while another page covers this one:
    ///
    ///     hear([this](const RZ::PurchaseItemResponse& purchase) { showBought(purchase); });
    void hear(RZ::MessageHandler handler);
    /// Tells whoever opened the screen what the player has done in it. Only once.
    void runActionFunc(engine::Object* result);
    void runCloseFunc(int result);

    /// Hangs from the middle of the window's upper edge.
    engine::Ref<engine::Node> background_;
    engine::Ref<engine::Label> titleLabel_;
    engine::Ref<RZControlButton> closeButton_;
    /// Takes touches beside all others, and before them. Moves it gets from the screen.
    engine::Ref<engine::Layer> touchTarget_;
    Leaving leaveAnimation_ = Leaving::Shrinks;
    /// Closes by itself after a while when the player lets the game go on alone. Set in `init`.
    bool isAutoClose_ = false;
    ShowViewTypeEnum viewType_ = kShowViewReplaceScene;
    bool isLeaving_ = false;

private:
    /// Somebody who has taken the touch, and lives as long as it.
    struct Taker {
        engine::TouchDelegate* delegate = nullptr;
        engine::Ref<engine::Node> keeper;
    };
    /// The finger that the screen follows. When another comes down, it follows that one.
    struct Press {
        engine::Touch touch;
        bool isOnTarget = false;
        std::vector<Taker> takers;
    };

    bool initBackdrop(engine::Node* background);
    void addTitleAndClose(const std::string& title, int titleSize, float titleHeight, engine::Point closeAt);
    void fadeOut(float seconds);
    void onFinish(int result);
    /// Those who take a touch that begins now.
    std::vector<Taker> offer(engine::Touch& touch) const;
    bool follows(const engine::Touch& touch) const { return press_ && press_->touch.serial() == touch.serial(); }

    /// With their nodes, since they go with them.
    std::vector<std::pair<engine::TouchDelegate*, engine::WeakRef<engine::Node>>> touchables_;
    std::optional<Press> press_;
    std::vector<RZ::MessageHandler> handlers_;
    std::function<void(engine::Object*)> actionFunc_;
    std::function<void(int result)> closeFunc_;
    engine::Ref<LoadingData> loadingData_;
};
