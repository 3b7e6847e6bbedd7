#pragma once

#include "Component/Buttons.h"
#include "Socket/RZClientRequest.h"
#include "Socket/RZMessageDelegate.h"
#include "Views/framework/Closing.h"
#include "Views/framework/LoadingData.h"
#include "Views/framework/Questions.h"
#include "Views/framework/RZBaseLayerInterface.h"
#include "engine/drawing/Sprite.h"

#include <string>
#include <vector>

class Layout;
class RZTableView;

/// Base of all popups, and through RZBaseScene of all pages: dims what lies below, shows a panel with a title and a
/// close button, hands touches to the controls on it, and leaves with a small animation. LoadingLayer sets it up.
///
/// A popup gets what it is to show in its constructor, and builds itself in `build`. Its content stands on
/// `background_`, its buttons come from `createButton`, and what follows the player's state is tied to it by `follow`:
///
///     void RZShopLayer::build() {
///         const Layout panel(background_.get());
///         follow(panel.text("", {0.5f, 0.8f}, {}), [] { return RZ::player().coin; });
///         panel.add(createButton({.title = getLanguageText(Tip::Buy), .stretch = 2.5f}, [this] { buy(); }),
///                   {0.5f, 0.2f});
///     }
///
/// What it wants from the server it gets by `ask`, which waits for the answer; see Questions.h.
class RZBaseLayer : public engine::ColorLayer, public RZBaseLayerInterface, public RZ::RZMessageDelegate {
public:
    ~RZBaseLayer() override;

    // --- One of these, from the popup's own `init`. The background lies in the resource directory; an empty title
    // shows none.
    bool init() override;
    bool init(const std::string& title);
    bool init(const std::string& backgroundFile, const std::string& title, bool withTitleAndClose);
    /// With a panel of the popup's own.
    bool init(engine::Sprite* background, const std::string& title, bool withTitleAndClose);
    /// With the small panel, in the middle of the window, and without a close button.
    bool initSmall(const std::string& title, engine::Color titleColor);
    /// Without a panel: the background is invisible, and as large as the content of a page.
    bool initnone();

    // --- For the loader.
    void setShowViewType(ShowViewTypeEnum type) override;
    void setCloseFunc(std::function<void(int result)> function) override { closeFunc_ = std::move(function); }
    void setLoadingData(LoadingData* opener) override { loadingData_ = opener; }
    LoadingData* getLoadingData() const { return loadingData_.get(); }

    /// Closes the screen, and tells whoever opened it. The first call counts: from then on, touches go to the page
    /// below.
    void doLeave(int result) override;

    // --- A touch goes to the button under the finger and to the lists that it stands in, and to nothing below the
    // screen.
    /// For what is neither a button nor a list. Asked after the buttons, in the order in which they came. It gets one
    /// finger at a time, unless it can tell them apart: a new one takes the place of one that only rests there, without
    /// another word. TouchedItem.h finds the picture that was touched.
    void addTouchable(engine::TouchDelegate* touchable, bool takesSeveralFingers = false);
    /// What screens call that have touch call-backs of their own.
    bool handleTouchBegan(engine::Touch& touch);
    void handleTouchMoved(engine::Touch& touch);
    void handleTouchEnded(engine::Touch& touch);
    /// The fingers that are down now press nothing any more, because something has opened under them.
    void cleanupEvent();

    /// Hands a message on to those who `hear` it.
    void process(RZ::RZServerResponse* response) override;
    bool isProcesssMsgCode(int) override { return true; }

    /// What has opened above this screen is in the player's way, even when it listens later.
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override { handleTouchMoved(touch); }
    void onTouchEnded(engine::Touch& touch) override { handleTouchEnded(touch); }
    void onTouchCancelled(engine::Touch& touch) override;
    /// Nobody aims at what stands on a popup that shrinks away.
    bool showsChildrenAt(engine::Point) const override { return isTouchEnabled(); }
    void onEnter() override;
    void onExit() override;
    void cleanup() override;

protected:
    enum class Leaving { AtOnce, Shrinks, Tumbles };
    static constexpr float kShrinkSeconds = 0.4f;

    /// A button for the caller to place. `pressed` takes nothing, or the button.
    template <class Pressed>
    RZControlButton* createButton(const ButtonStyle& style, Pressed pressed) {
        return createStrokeButton(style, whenPressed(std::move(pressed)));
    }
    /// One below what the player has read, which ends it. `title` is a tip.
    RZControlButton* createLeaveButton(int title, float stretch, int result);
    /// One that closes the screen by its `close`.
    RZControlButton* createCloseButton(const ButtonStyle& style);
    /// The cross in the panel's corner.
    void addCloseButton(engine::Point at = {0.87f, 0.9f});
    /// Arrows on both sides of something with pages, to turn them. The left one stands at `left`, the other one across
    /// the panel. There are two `kind`s of pictures: "" and "2".
    void addPageArrows(const Layout& panel, RZTableView* pages, engine::Point left, const std::string& kind = "",
                       float scale = 1);
    /// For anything else that can be pressed: clicks first, and does nothing while the screen leaves or another one
    /// takes its place.
    template <class Pressed>
    PressAction whenPressed(Pressed pressed) {
        return {this, [this, pressed = std::move(pressed)](engine::Control* sender) mutable {
                    if (!takePress()) return;
                    if constexpr (std::is_invocable_v<Pressed&, RZControlButton*>) {
                        pressed(static_cast<RZControlButton*>(sender));
                    } else {
                        pressed();
                    }
                }};
    }
    /// Asks the server for something, and waits for the answer: see Questions.h, which is how all pages do it.
    void ask(const RZ::RZClientRequest& request, Question question) { askServer(request, std::move(question), this); }
    /// What an empty list says: the tip, or that the server was silent when the screen was loaded.
    std::string nothingText(int tip) const;
    /// The player closes the screen by its button.
    virtual void close() { doLeave(Closing::Cancelled); }
    virtual void onBeforeLeave() {}

    /// Hears one class of the server's messages from now on, also while another page covers this one:
    ///
    ///     hear([this](const RZ::PurchaseItemResponse& purchase) { showBought(purchase); });
    void hear(RZ::MessageHandler handler);
    void runCloseFunc(int result);

    /// Hangs from the middle of the window's upper edge.
    engine::Ref<engine::Node> background_;
    engine::Ref<engine::Label> titleLabel_;
    engine::Ref<RZControlButton> closeButton_;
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
    /// A finger on the screen. Each keeps what it has pressed, whatever the others do.
    struct Press {
        engine::Touch touch;
        std::vector<Taker> takers;
    };
    struct Touchable {
        engine::TouchDelegate* delegate = nullptr;
        engine::WeakRef<engine::Node> node;  ///< goes with it
        bool takesSeveralFingers = false;
    };

    bool initBackdrop(engine::Node* background);
    void writeTitle(const std::string& title, int size, float height);
    void runLeaveAnimation();
    void fadeOut(float seconds);
    bool takePress();
    /// Those who take a touch that begins now.
    std::vector<Taker> offer(engine::Touch& touch);
    /// By a finger that doesn't give way to the new one.
    bool isPressed(const engine::TouchDelegate* delegate, const engine::Touch& next) const;
    /// Whom the finger has pressed. They are no longer the screen's to tell.
    std::vector<Taker> takeTakers(const engine::Touch& touch);

    std::vector<Touchable> touchables_;
    std::vector<Press> presses_;
    std::vector<RZ::MessageHandler> handlers_;
    std::function<void(int result)> closeFunc_;
    engine::Ref<LoadingData> loadingData_;
};
