#include "Views/forge/CompoundPage.h"

#include "Component/ItemCells.h"
#include "Component/RecordList.h"
#include "Component/cards/RZEllipseSprite.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/ItemFragmentsDataResponse.h"
#include "Protocol/ItemFragmentsRequest.h"
#include "Protocol/LoadGameFragmentsDataRequest.h"
#include "Protocol/LoadGameFragmentsDataResponse.h"
#include "UserData/Bag.h"
#include "Utils/Text.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/forge/ForgePage.h"
#include "Views/forge/ForgeShows.h"
#include "Views/forge/RingPlaces.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/shop/Openers.h"

#include <algorithm>

namespace {

constexpr int kHint = 501329, kHero = 501330, kMaster = 501331, kCount = 501332;

std::string kindOf(const RZItemUserData& fragment) {
    const int kind = fragment.getCfgdata()->getItemSubType();
    if (kind == ItemSubType::HeroCard) return getLanguageText(kHero);
    return kind == ItemSubType::Master || kind == ItemSubType::MasterCard ? getLanguageText(kMaster) : "";
}

class CompoundPage : public ForgePage {
public:
    CompoundPage() : ForgePage(kCardMakeCompound) {}
    void build() override;

private:
    void addFragment(const Layout& row, RZItemUserData* fragment);
    void showMade(const RZ::ItemFragmentsDataResponse& response);
};

void CompoundPage::build() {
    ForgePage::build();
    bottomBar_->setVisible(false);
    addHint([] { return kHint; });
    const engine::Size size = background_->getContentSize();
    addRing(background_.get(), size, {size.width * kRingCenter.x, size.height * kRingCenter.y})
        ->getNoneCard()
        ->moveToCenter(true);

    const auto fragments = [] {
        RZ::Records<RZItemUserData> found = RZ::bag().fragmentItemDatas;
        std::erase_if(found, [](const auto& item) { return item->getItemType() != ItemType::Fragment; });
        // The first one lies at the bottom.
        std::ranges::reverse(found);
        return found;
    };
    auto* list = createRecordList<RZItemUserData>(
        {size.width * 0.94f, size.height * 0.385f}, size.height * 0.15f, fragments,
        [this](const Layout& row, RZItemUserData* fragment) { addFragment(row, fragment); });
    Layout(background_.get()).add(list, {0.5f, 0.025f}, {0.5f, 0});
}

void CompoundPage::addFragment(const Layout& row, RZItemUserData* fragment) {
    const Layout cell(row.plate("cellbg.png", {0.98f, 0.96f}, {0.5f, 0.5f}));
    const engine::Ref<RZItemUserData> item(fragment);
    const int needed = item->getCfgdata()->getShardNum();
    auto* icon = cell.add(createItemCellByType(*item), {0.03f, 0.5f}, {0, 0.5f});
    const float beside = cell.on(icon, {1, 0}).x + 0.02f;
    cell.text(item->name, {beside, 0.66f}, {.size = 28, .anchor = {0, 0.5f}});
    follow(cell.text("", {beside, 0.32f}, {.size = 22, .anchor = {0, 0.5f}}),
           [item, needed] { return fillFormat(getLanguageText(kCount), kindOf(*item), needed, item->count); });
    auto* button = createButton({.title = kindOf(*item), .fontSize = 34, .stretch = 2.5f}, [this, item] {
        order(RZ::ItemFragmentsRequest{.itemGuid = item->guid},
              {[this](const RZ::ItemFragmentsDataResponse& response) { showMade(response); }},
              {RZ::LoadGameFragmentsDataRequest{}});
    });
    cell.add(button, {0.97f, 0.5f}, {1, 0.5f});
    closeWhileAsked(button, kWork, [this, item, needed] { return item->count >= needed && !isBusy(); });
}

void CompoundPage::showMade(const RZ::ItemFragmentsDataResponse& response) {
    if (!response.isSuccess) return RZTipHelper::confirm(response.errorUnit);
    engine::Sprite* picture = nullptr;
    LoadingData* detail = nullptr;
    if (response.type == ThingKind::Card) {
        const auto card = RZCardUserData::createFromRow(response.cfgID);
        picture = RZTeamCardSprite::create(card.get(), 1, true);
        detail = LoadingCardData::create(card);
    } else if (response.type == ThingKind::Item) {
        const auto item = RZItemUserData::create();
        item->initWithIDC(response.cfgID);
        picture = createItemCellByType(*item, {.scale = 2});
        detail = LoadingItemInfoData::create(item);
    } else {
        return;
    }
    playShow([&](auto* veil, auto next) { playArrival(veil, picture, "effect5003", std::move(next)); },
             [opener = engine::Ref<LoadingData>(detail)] { LoadingLayer::pushLayer(opener.get(), true); });
}

}  // namespace

LoadingData* createCompoundPage(LoadingData::Plan forge) {
    forge.units.push_back(serverRequest<RZ::LoadGameFragmentsDataResponse>(RZ::LoadGameFragmentsDataRequest{}));
    forge.view = makeScreen<CompoundPage>();
    return LoadingData::create(std::move(forge));
}
