/*
 * Carries a page's work from the request to the end of its animation, and draws what the modes
 * have in common. A derived page calls `order`; an answer handler then calls `playShow`, whose
 * veil keeps the page busy until the animation calls `next`. A change of mode doesn't alter this
 * page: it opens another one through a `LoadingData`. Drawing relies on `background_` and
 * `bottomBar_`, so both must exist before `build`.
 */
#include "Views/forge/ForgePage.h"

#include "Component/Follow.h"
#include "Component/effects/RZElementCache.h"
#include "Data/Tips.h"
#include "Protocol/ResultResponse.h"
#include "UserData/Preferences.h"
#include "UserData/RZRoleUserData.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "engine/scene/Director.h"

#include <algorithm>

namespace {

constexpr int kBarOrder = 53, kVeilOrder = 200;

int titleOf(CardMakeTypeEnum mode) {
    // The other ids follow the mode's number: `kCardMakeEat` is 5 and gives 500015. Renumbering
    // the modes would mix up the titles.
    return mode == kCardMakeCompound ? 500047 : 500010 + mode;
}

}  // namespace

ForgePage::~ForgePage() {
    RZElementCache::sharedInstance()->clear();
}

bool ForgePage::init() {
    return RZBaseScene::init("bg1.png", getLanguageText(titleOf(mode_)), "main_topbar.png", "main_bottombar.png");
}

void ForgePage::build() {
    RZ::player().sortCardsByPower();
    addGround(Layout(background_.get()));
    bar_ = RZCardMenuPanelBar::create(getContentSize().width, mode_, [this](CardMakeTypeEnum mode) {
        return silently([this, mode] { openMode(mode); });
    });
    // The distance from the top is measured in the background's height, not the page's. With a
    // page of 1000 and a background of 900, the bar stands at 1000 - 162 = 838.
    const float height = getContentSize().height, content = background_->getContentSize().height;
    // The bar stands below the top bar, where it doesn't cover a card.
    bar_->setPosition(bar_->getPosition().x, height - content * 0.18f);
    addChild(bar_.get(), kBarOrder);
    bar_->showMenu();
}

/// Adds the frame behind the list.
void ForgePage::addGround(const Layout& page) {
    // The bottom bar hides the frame's lower edge. The page for fragments has no bottom bar, so its frame begins at the
    // page's lower edge.
    const float foot = mode_ == kCardMakeCompound ? 0 : listBottom() / 2;
    // Subtracting `foot` keeps the upper edge in the same place with or without a bottom bar. With
    // a list bottom of 0.1 and boxes 0.15 high, the edge is at 0.05 + 0.48 = 0.53 in both cases.
    const float height = listBottom() / 2 + 3.2f * boxSize().height - foot;
    auto* frame = page.plate("cardmake_log.png", {1, height}, {0.5f, foot}, {0.5f, 0});
    // Stretches only the middle: the upper and lower edges of the frame keep their height.
    frame->setCapInsets({{0, frame->getOriginalSize().height * 0.3f}, {1, 1}});
    const engine::Size size = frame->getContentSize();
    auto* wall = Layout(frame).picture("cardmake_log1.png", {0.5f, 0.5f});
    wall->setScale(size.width / wall->getContentSize().width, size.height * 0.8f / wall->getContentSize().height);
    page.picture("trace_log.png", {0.5f, listBottom() + 2.7f * boxSize().height}, {0.5f, 0.3f});
}

engine::Size ForgePage::boxSize() const {
    return Layout(background_.get()).sizeOf("head_bg.png");
}

float ForgePage::listBottom() const {
    return bottomBar_->getContentSize().height / background_->getContentSize().height;
}

void ForgePage::addHint(std::function<int()> read) {
    engine::Node* plate = Layout(background_.get()).picture("cardform_message.png", {0.5f, 0.5f});
    follow(Layout(plate).text("", {0.5f, 0.5f}, {.color = engine::kWhite, .width = 0.96f}), std::move(read),
           [](engine::Label* hint, int tip) { hint->setString(tip > 0 ? getLanguageText(tip) : ""); });
}

void ForgePage::order(const RZ::RZClientRequest& request, std::vector<RZ::MessageHandler> answers,
                      std::vector<RZ::RZClientRequest> lookAgain, RZ::MessageHandler elsewhere) {
    // The answer may come after the page is gone, so the handler must not keep a plain pointer to
    // it.
    const engine::WeakRef page(this);
    const auto take = [page, answers = std::move(answers), elsewhere](RZ::RZServerResponse& message) {
        if (!RZ::isForAny(answers, message)) return false;
        // Keeps the page alive while its answer handler runs, even if the handler makes the page
        // leave.
        const engine::Ref<ForgePage> keeper(page.get());
        if (keeper) return std::ranges::any_of(answers, [&](const auto& answer) { return answer.handle(message); });
        const auto* result = dynamic_cast<const RZ::ResultResponse*>(&message);
        if (result && !result->isSuccess) {
            RZTipHelper::confirm(result->errorUnit);
        } else {
            elsewhere.handle(message);
        }
        return true;
    };
    askServer(request, {.key = kWork, .answers = {take}, .lookAgain = std::move(lookAgain)});
}

PressAction ForgePage::silently(std::function<void()> onPressed) {
    return {this, [this, onPressed = std::move(onPressed)] {
                if (!isLeaving_ && !engine::Director::shared().isChangingScene()) onPressed();
            }};
}

void ForgePage::openMode(CardMakeTypeEnum mode) {
    // Saves the mode that the player asked for, although `create` may open another one because of
    // a lock or a lesson.
    if (mode <= kCardMakeSell) RZ::preferences().cardMakeIndex = mode;
    LoadingData* opener = LoadingCardMakeData::create(mode);
    if (!getIsPopup()) return LoadingLayer::replaceScene(opener);
    // The forge was opened above another page. That page stays open behind it.
    doLeave();
    LoadingLayer::pushScene(opener);
}

void ForgePage::playShow(const std::function<void(engine::ColorLayer* veil, std::function<void()> next)>& show,
                         std::function<void()> onEnd) {
    // A touch that began before the veil existed would otherwise go on below it.
    engine::Director::shared().touchDispatcher().cancelTouches();
    veil_ = RZGMessageMarkLayer::create();
    veil_->setOpacity(0);
    addChild(veil_.get(), kVeilOrder);
    show(veil_.get(), whileAlive(this, [this, onEnd = std::move(onEnd)] {
             // Empties `veil_` before `onEnd` runs, so that `isShowing` is already false when
             // `onEnd` refreshes the page or begins anew.
             if (const auto veil = std::exchange(veil_, nullptr)) veil->removeFromParent();
             onEnd();
         }));
}
