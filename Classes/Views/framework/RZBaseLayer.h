#pragma once

#include "Component/Buttons.h"
#include "Socket/RZClientRequest.h"
#include "Socket/RZMessageDelegate.h"
#include "Views/framework/LoadingData.h"
#include "Views/framework/Questions.h"
#include "Views/framework/RZBaseLayerInterface.h"
#include "engine/drawing/Sprite.h"

#include <string>
#include <vector>

class Layout;
class RZTableView;

/// Base of all popups, and through RZBaseScene of all pages: darkens the page below, shows a panel with a title and a
/// close button, and closes with an animation. Set up by LoadingLayer.
///
/// A popup gets its data in the constructor, and adds its content in `build`. The content stands on `background_`,
/// buttons come from `createButton`, and `follow` keeps a text up to date:
///
///     void RZShopLayer::build() {
///         const Layout panel(background_.get());
///         follow(panel.text("", {0.5f, 0.8f}, {}), [] { return RZ::player().coin; });
///         panel.add(createButton({.title = getLanguageText(Tip::Buy), .stretch = 2.5f}, [this] { buy(); }),
///                   {0.5f, 0.2f});
///     }
///
/// To ask the server for something, use `ask`; see Questions.h.
class RZBaseLayer : public engine::ColorLayer, public RZBaseLayerInterface, public RZ::RZMessageDelegate {
public:
    ~RZBaseLayer() override;

    // --- The popup's own `init` must call one of these. `backgroundFile` is a path in the resource directory. If the
    // title is empty, there is no title.
    bool init() override;
    bool init(const std::string& title);
    bool init(const std::string& backgroundFile, const std::string& title, bool withTitleAndClose);
    /// With a panel that the popup has created.
    bool init(engine::Sprite* background, const std::string& title, bool withTitleAndClose);
    /// With the small panel in the middle of the window, and without a close button.
    bool initSmall(const std::string& title, engine::Color titleColor);
    /// Without a panel: the background is invisible, and has the size of a page's content.
    bool initnone();

    // --- For LoadingLayer.
    void setShowViewType(ShowViewTypeEnum type) override;
    void setCloseFunc(std::function<void(int result)> function) override { closeFunc_ = std::move(function); }
    void setLoadingData(LoadingData* opener) override { loadingData_ = opener; }
    LoadingData* getLoadingData() const { return loadingData_.get(); }

    /// Closes the screen and calls the opener's `closeFunc`. Only the first call counts. From then on, touches reach
    /// the page below.
    void doLeave(int result) override;

    /// Passes a message to the handlers of `hear`.
    void process(RZ::RZServerResponse* response) override;
    bool isProcesssMsgCode(int) override { return true; }

    /// While a popup is closing, its content takes no touches.
    bool showsChildrenAt(engine::Point) const override { return isTouchEnabled(); }
    void onEnter() override;
    void onExit() override;
    void cleanup() override;

protected:
    enum class Leaving { AtOnce, Shrinks, Tumbles };
    static constexpr float kShrinkSeconds = 0.4f;

    /// Creates a button that the caller has to place. `onPressed` gets the button or no argument.
    template <class OnPressed>
    RZControlButton* createButton(const ButtonStyle& style, OnPressed onPressed) {
        return createStrokeButton(style, whenPressed(std::move(onPressed)));
    }
    /// Creates a button that closes the popup with `result`. `title` is the id of the button's text.
    RZControlButton* createLeaveButton(int title, float stretch, int result);
    /// Creates a button that calls `close`.
    RZControlButton* createCloseButton(const ButtonStyle& style);
    /// Adds the cross in the panel's corner.
    void addCloseButton(engine::Point at = {0.87f, 0.9f});
    /// Adds an arrow on both sides of a view with pages. The left one stands at `left`, the other one opposite. `kind`
    /// selects the pictures: "" or "2".
    void addPageArrows(const Layout& panel, RZTableView* pages, engine::Point left, const std::string& kind = "",
                       float scale = 1);
    /// For controls that `createButton` doesn't create: wraps the action that runs on a press. Plays the click sound
    /// first, and ignores the press while the screen is closing or being replaced.
    template <class OnPressed>
    PressAction whenPressed(OnPressed onPressed) {
        return {this, [this, onPressed = std::move(onPressed)](engine::Control* sender) mutable {
                    if (!takePress()) return;
                    if constexpr (std::is_invocable_v<OnPressed&, RZControlButton*>) {
                        onPressed(static_cast<RZControlButton*>(sender));
                    } else {
                        onPressed();
                    }
                }};
    }
    /// Sends a request and waits for the answer; see Questions.h.
    void ask(const RZ::RZClientRequest& request, Question question) { askServer(request, std::move(question), this); }
    /// What an empty list shows: the text with the id `tip`, or, if the server didn't answer while the screen was
    /// loading, a text that says so.
    std::string nothingText(int tip) const;
    /// Called when the player presses the close button.
    virtual void close() { doLeave(Closing::Cancelled); }
    virtual void onBeforeLeave() {}

    /// Calls the handler for each message of its class, even while another page covers this one:
    ///
    ///     hear([this](const RZ::PurchaseItemResponse& purchase) { showBought(purchase); });
    void hear(RZ::MessageHandler handler);
    void runCloseFunc(int result);

    /// The panel or page on which the content stands. Its upper edge is at the upper edge of the window; only the small
    /// panel stands in the middle.
    engine::Ref<engine::Node> background_;
    engine::Ref<engine::Label> titleLabel_;
    engine::Ref<RZControlButton> closeButton_;
    Leaving leaveAnimation_ = Leaving::Shrinks;
    /// Closes the popup after some seconds if the player has turned on automatic walking. Set this in the constructor
    /// or in `init`; in `build` it is too late.
    bool isAutoClose_ = false;
    ShowViewTypeEnum viewType_ = kShowViewReplaceScene;
    bool isLeaving_ = false;

private:
    bool initBackdrop(engine::Node* background);
    void writeTitle(const std::string& title, int size, float height);
    void runLeaveAnimation();
    void fadeDark();
    void fadeOut(float seconds);
    bool takePress();

    std::vector<RZ::MessageHandler> handlers_;
    std::function<void(int result)> closeFunc_;
    engine::Ref<LoadingData> loadingData_;
};
