#include "Component/Layout.h"
#include "Component/cards/RZCardBoxSprite.h"
#include "Data/Tips.h"
#include "Utils/Resources.h"
#include "Views/cards/Openers.h"
#include "Views/framework/RZBaseLayer.h"

#include <algorithm>

namespace {

constexpr int kTitle = 502045;
constexpr int kInRow = 5;

/// The team of another player, in a small panel.
class CardsOfOthersLayer : public RZBaseLayer {
public:
    explicit CardsOfOthersLayer(RZ::Records<RZCardUserData> cards) : cards_(std::move(cards)) {}
    bool init() override {
        return RZBaseLayer::init(engine::Sprite::create(getResourcePath("scardbg.png")), getLanguageText(kTitle), true);
    }
    void build() override;

private:
    RZ::Records<RZCardUserData> cards_;
};

void CardsOfOthersLayer::build() {
    Layout(this).add(background_.get(), {0.5f, 0.5f});
    const Layout panel(background_.get());
    panel.add(titleLabel_.get(), {0.5f, 0.85f});
    const int count = static_cast<int>(cards_.size()), rows = (count + kInRow - 1) / kInRow;
    for (int i = 0; i < count; ++i) {
        const int inRow = std::min(count - i / kInRow * kInRow, kInRow);
        const float x = 0.5f + 0.165f * (static_cast<float>(i % kInRow) - static_cast<float>(inRow - 1) / 2);
        const float y = 0.52f + 0.19f * (static_cast<float>(rows - 1) / 2 - static_cast<float>(i / kInRow));
        auto* box = panel.add(RZCardBoxSprite::create(cards_[i].get()), {x, y});
        box->setScale(0.64f);
    }
    panel.add(createCloseButton({.title = getLanguageText(Tip::Confirm), .stretch = 5}), {0.5f, 0.2f});
}

}  // namespace

LoadingData* LoadingRecruitCardData::create(RZ::Records<RZCardUserData> cards) {
    return LoadingData::create({.name = "LoadingRecruitCardData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<CardsOfOthersLayer>(cards)});
}
