#include "Component/Layout.h"
#include "Component/RowList.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Protocol/LoadCardImagesRequest.h"
#include "Protocol/LoadCardImagesResultResponse.h"
#include "UserData/Recruiting.h"
#include "Utils/Resources.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "engine/controls/ControlButton.h"

#include <algorithm>
#include <vector>

namespace {

constexpr int kSceneTag = 610;
constexpr int kUnknownCard = 12010100;

constexpr std::size_t kColumns = 4;
constexpr float kSpacing = 1.1f;
/// There is more to find than what is known to exist.
constexpr std::size_t kSpareCells = 10;
/// Of a cell's width.
constexpr float kPictureShare = 0.82f;
constexpr std::size_t kSkillCells = 32;

bool isListed(const RZCardPropInfoData* kind) {
    return kind->getFID() != kUnknownCard && kind->getRank() != 2 && kind->getRank() != 3 && kind->getFeed() > 0;
}

bool isCounted(const RZCardPropInfoData* kind) {
    return kind->getFID() != kUnknownCard && kind->getImage() == kind->getFID();
}

/// All cards of the game. Those that the player has ever had show their pictures, and can be looked at.
class RZImageLayer : public RZBaseScene {
public:
    bool init() override { return initNoneBottom(getLanguageText(500022)); }
    void build() override;

private:
    enum class Tab { Cards, Skills };

    void show(Tab tab);
    void fillRow(const Layout& row, std::size_t first);
    void addCard(const Layout& cell, const RZCardPropInfoData* kind);

    std::vector<RZCardPropInfoData*> kinds_;
    std::size_t cells_ = 0;
    engine::Ref<RZControlButton> cardsTab_, skillsTab_;
    engine::Ref<RowList> list_;
};

}  // namespace

LoadingData* LoadingImageData::create() {
    return LoadingData::create({.name = "LoadingImageData",
                                .units = {spriteSheet("ui-cardform"), spriteSheet("ui-common"),
                                          serverRequest<RZ::LoadCardImagesResultResponse>(RZ::LoadCardImagesRequest{})},
                                .view = makeScreen<RZImageLayer>(),
                                .sceneTag = kSceneTag});
}

void RZImageLayer::build() {
    const Layout page(background_.get());
    const auto addTab = [&](const char* frame, float x, Tab tab) {
        return page.add(createButton({.frame = frame}, [this, tab] { show(tab); }), {x, 0.835f});
    };
    cardsTab_ = addTab("btn_maincard.png", 0.3f, Tab::Cards);
    skillsTab_ = addTab("btn_skillcard.png", 0.7f, Tab::Skills);

    const engine::Size cell =
        engine::Sprite::createWithSpriteFrameName("card_unknown.png")->getContentSize() * kSpacing;
    const engine::Size size = background_->getContentSize();
    list_ = RowList::create(
        {cell.width * kColumns, size.height * 0.77f}, cell.height,
        [this](const Layout& row, int index) { fillRow(row, static_cast<std::size_t>(index) * kColumns); });
    page.add(list_.get(), {0.5f, 0.015f}, {0.5f, 0});
    show(Tab::Cards);
}

void RZImageLayer::show(Tab tab) {
    cardsTab_->setEnabled(tab != Tab::Cards);
    skillsTab_->setEnabled(tab != Tab::Skills);
    kinds_.clear();
    cells_ = kSkillCells;
    if (tab == Tab::Cards) {
        const auto kinds = RZDataCache::sharedRZDataCache()->rows<RZCardPropInfoData>();
        std::ranges::copy_if(kinds, std::back_inserter(kinds_), isListed);
        cells_ = std::max<std::size_t>(std::ranges::count_if(kinds, isCounted) + kSpareCells, kinds_.size());
    }
    list_->show((cells_ + kColumns - 1) / kColumns);
    list_->setContentOffset(list_->minContainerOffset());
}

void RZImageLayer::fillRow(const Layout& row, std::size_t first) {
    for (std::size_t i = first; i < std::min(first + kColumns, cells_); ++i) {
        const float x = (static_cast<float>(i - first) + 0.5f) / kColumns;
        const Layout cell(row.picture("card_unknown.png", {x, 0.5f}));
        if (i < kinds_.size() && RZ::recruiting().containsOfCardImagesDataWithCardId(kinds_[i]->getFID())) {
            addCard(cell, kinds_[i]);
        }
        cell.picture("card_unknownbox.png", {0.5f, 0.5f});
    }
}

void RZImageLayer::addCard(const Layout& cell, const RZCardPropInfoData* kind) {
    auto* picture = engine::Sprite::create(getResourcePath("ico/" + kind->getResName()));
    auto* button = engine::ControlButton::create();
    button->setPreferredSize(picture->getContentSize());
    whenPressed([this, kind] { LoadingLayer::showLayer(LoadingCardData::create(kind), this); }).addTo(button);
    Layout(button).add(picture, {0.5f, 0.5f});
    cell.add(button, {0.5f, 0.5f})->setScale(kPictureShare / cell.widthOf(button));
}
