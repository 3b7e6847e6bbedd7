/*
 * Shows a set of cards one page at a time, with a title for the page in view, a button that opens
 * the current card's popup and a button that hands the card to a callback and leaves. The opener
 * at the end moves the records and the callback into the screen. The title and both buttons find
 * their card through the list's page index, so they agree on which card is meant. Without cards,
 * only the card count is drawn.
 */
#include "Component/Layout.h"
#include "Component/cards/RZCardListSprite.h"
#include "Data/Tips.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Text.h"
#include "Views/cards/CardTitle.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"

#include <optional>

namespace {

enum Words { CardCount = 501406 };

constexpr int kSeen = 21;

/// Several cards to leaf through.
class RZCardListLayer : public RZBaseLayer {
public:
    RZCardListLayer(RZ::Records<RZCardUserData> cards, std::function<void(RZCardUserData* card)> onConfirmed)
        : cards_(std::move(cards)), onConfirmed_(std::move(onConfirmed)) {}
    bool init() override { return RZBaseLayer::init(cards_.empty() ? "" : cards_.front()->getName()); }

    void build() override {
        const Layout panel(background_.get());
        panel.text(fillFormat(getLanguageText(CardCount), RZ::player().countCards(), RZ::player().cardCapacity),
                   {0.5f, 0.19f}, {.size = 36});
        if (cards_.empty()) return;
        title_.emplace(background_.get(), titleLabel_.get());
        list_ = panel.add(RZCardListSprite::createWithData(cards_, 1, [this](int) { showTitle(); }), {0.5f, 0.5f});

        addPageArrows(panel, list_->getContentView(), {0.08f + panel.sizeOf("arrow_l.png").width / 2, 0.5f});
        // The page callback reads both title_ and list_, so both are set before the first page is
        // requested.
        list_->pageView(0);

        panel.add(createButton({.title = getLanguageText(Tip::Look), .stretch = 4.5f}, [this] { showCard(); }),
                  {0.3f, 0.12f});
        panel.add(createButton({.title = getLanguageText(Tip::Confirm), .stretch = 4.5f}, [this] { confirm(); }),
                  {0.7f, 0.12f});
    }

private:
    // Needs a built list and at least one card. With no cards, build returns before it creates the
    // buttons that lead here.
    const engine::Ref<RZCardUserData>& current() const {
        return cards_[static_cast<std::size_t>(list_->getContentViewIndex())];
    }
    void showTitle() { title_->show(*current()); }
    void showCard() { LoadingLayer::showLayer(LoadingCardData::create(current(), kCardViewUpgraded), this); }

    void confirm() {
        // The member is emptied before the call, so a second press can't report the card twice.
        // Without a callback, the screen just closes.
        if (const auto confirmed = std::exchange(onConfirmed_, {})) confirmed(current().get());
        doLeave(kSeen);
    }

    RZ::Records<RZCardUserData> cards_;
    std::function<void(RZCardUserData* card)> onConfirmed_;
    engine::Ref<RZCardListSprite> list_;
    std::optional<CardTitle> title_;
};

}  // namespace

LoadingData* LoadingCardData::create(RZ::Records<RZCardUserData> cards,
                                     std::function<void(RZCardUserData* card)> onConfirmed) {
    return LoadingData::create(
        {.name = "LoadingCardData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay")},
         .view = makeScreen<RZCardListLayer>(std::move(cards), std::move(onConfirmed))});
}
