/*
 * Plays a story as a chain of bubbles that the player's touches drive. next() takes one line, has
 * talk() build its bubble, pushes the older bubbles up and gives the new one to push(), which
 * slides it in from the right. The count of lines taken decides when the story is over, and a flag
 * blocks touches while a bubble is moving. Entering the page starts the chain; when no line is
 * left, the layer closes itself and reports the story's id to the server.
 */
#include "Component/Layout.h"
#include "Protocol/GutFinishRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/RZGutUserData.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Resources.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/map/Openers.h"
#include "engine/actions/Actions.h"

using engine::HorizontalAlignment;
using engine::Point;
using engine::Sprite;

namespace {

/// Shows a story above the current page. Its lines slide in one by one, and older lines move up. When a line has
/// arrived, a touch brings the next one. After the last line, a touch closes the story and tells the server.
class RZGutLayer : public RZBaseLayer {
public:
    explicit RZGutLayer(engine::Ref<RZGutUserData> story) : story_(std::move(story)) {}
    bool init() override;

    void doComeOn(engine::Node* parent) override;
    void doLeave(int result) override;
    bool onTouchBegan(engine::Touch& touch) override;

private:
    void next();
    engine::Sprite* talk(const RZGutData& line) const;
    void push(engine::Node* bubble);

    engine::Ref<RZGutUserData> story_;
    // How many lines have been taken, and so also the index of the next one.
    std::size_t told_ = 0;
    engine::Node* newest_ = nullptr;  // the last line's bubble
    bool isTalking_ = false;          // the last bubble is still sliding in
};

}  // namespace

// The story is created right here, with the main card index of this moment, and not when the
// screen opens.
LoadingData* LoadingGutData::create(int gutId) {
    return LoadingData::create({
        .name = "LoadingGutData",
        .units = {spriteSheet("ui-common")},
        .view = makeScreen<RZGutLayer>(RZGutUserData::create(gutId, RZ::player().getMainCardIndex())),
    });
}

bool RZGutLayer::init() {
    if (!initnone()) return false;
    setOpacity(129);
    leaveAnimation_ = Leaving::AtOnce;
    return true;
}

// Brings the first line without a touch. A story without lines closes at once, because 0 lines
// told already equals its size.
void RZGutLayer::doComeOn(Node*) {
    next();
}

void RZGutLayer::doLeave(int result) {
    // A second call while the layer is closing must not send the request again.
    if (isLeaving_) return;
    // Closing can destroy this layer and its reference to the story. The local reference keeps the
    // story alive until its id has been sent.
    const engine::Ref<RZGutUserData> story = story_;
    RZBaseLayer::doLeave(result);
    RZ::sendMsg(RZ::GutFinishRequest{story->gutID});
}

bool RZGutLayer::onTouchBegan(engine::Touch&) {
    // A touch during the slide is taken but has no effect, so lines can't overtake each other.
    if (!isTalking_ && !isLeaving_) next();
    return true;
}

void RZGutLayer::next() {
    // With three lines, the fourth call finds told_ at 3 and closes the story.
    if (told_ == story_->gutDatas.size()) return doLeave(Closing::Cancelled);
    Sprite* bubble = talk(story_->gutDatas[told_++]);
    if (newest_) {
        constexpr float kSeconds = 0.25f;
        // Half of both heights is the distance between the centres of two bubbles that touch. If
        // the last one is 200 high and the new one 100, everything moves up by 150.
        const float way = (newest_->getContentSize().height + bubble->getContentSize().height) / 2;
        // All older bubbles move by the same distance, which keeps their spacing. Children that
        // aren't sprites stay where they are.
        for (const auto& older : getChildren()) {
            auto* said = dynamic_cast<Sprite*>(older.get());
            if (!said) continue;
            said->setColor({190, 190, 190});
            said->runAction(engine::MoveBy::create(kSeconds, Point{0, way}));
        }
    }
    // Added after the loop, so that the new bubble is neither dimmed nor moved up.
    push(bubble);
}

// Builds the bubble without adding it to the layer, because next() needs its height first.
// Positions and box sizes are fractions of the bubble.
Sprite* RZGutLayer::talk(const RZGutData& line) const {
    const bool isSaid = line.viewType == GutViewType::Dialog, isShown = line.viewType == GutViewType::Picture;
    auto* bubble = Sprite::create(getResourcePath(isSaid || isShown ? "uipng/dialog_bg.png" : "uipng/dialog2_bg.png"));
    const Layout panel(bubble);
    const bool isLeft = line.direction == 1;
    Layout::TextLook look{
        .box = {0.8f, 0.7f}, .horizontal = HorizontalAlignment::Left, .vertical = engine::VerticalAlignment::Center};
    Point at{0.5f, 0.5f};
    if (line.viewType == GutViewType::Warning) look.color = {255, 0, 0};

    Sprite* figure = nullptr;
    if (!line.roleIcon.empty()) {
        // For a picture line the icon is a file name below uipng; for the other types it is used
        // as a complete path.
        figure = Sprite::create(isShown ? getResourcePath("uipng/" + line.roleIcon) : line.roleIcon);
        // The anchor is on the same side as the position, so a wide figure grows towards the
        // middle and not over the edge.
        panel.add(figure, {isLeft ? 0.07f : 0.92f, 0.5f}, {isLeft ? 0.0f : 1.0f, 0.5f});
        figure->setZOrder(1);
    }
    if (isSaid) {
        constexpr float kGap = 0.02f;
        look.box.width = 0.65f;
        if (figure) {
            look.anchor = {isLeft ? 0.0f : 1.0f, 0.5f};
            // The text begins 0.02 beyond the figure's inner edge and runs away from it. Without a
            // figure it stays centred.
            at = panel.on(figure, {isLeft ? 1.0f : 0.0f, 0.5f}) + Point{isLeft ? kGap : -kGap, 0};
        }
    }
    // A picture line brings its own text area and alignment, which replace the defaults from
    // above.
    if (isShown) {
        at = line.textRect.origin;
        look.box = line.textRect.size;
        look.horizontal = line.textAlign;
    }
    panel.text(line.message, at, look);
    return bubble;
}

// The bubble starts one window width to the right of the centre: in a window 1000 wide it slides
// from 1500 to 500. This takes 0.5 seconds, longer than the 0.25 seconds of the older bubbles, so
// those have come to rest when touches count again.
void RZGutLayer::push(Node* bubble) {
    constexpr float kSeconds = 0.5f;
    const engine::Size window = getContentSize();
    newest_ = bubble;
    isTalking_ = true;
    bubble->setPosition(window.width * 1.5f, window.height / 2);
    addChild(bubble, 1);
    bubble->runAction(engine::Sequence::create(engine::MoveBy::create(kSeconds, Point{-window.width, 0}),
                                               engine::CallFunc::create([this] { isTalking_ = false; })));
}
