/*
 * Lists the player's fragments and lets him join enough of one kind into a card or an item. A
 * row's button sends the guid of its fragment; the answer comes back to the page, which plays the
 * arrival of the new thing and then opens its description. The rows keep no counts of their own:
 * icon, text and button read the count from the shared record, so they change when it does.
 */
#include "Views/forge/CompoundPage.h"

#include "Component/ItemCells.h"
#include "Component/RecordList.h"
#include "Component/cards/RZEllipseSprite.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/ItemType.h"
#include "Data/ThingKind.h"
#include "Data/Tips.h"
#include "Protocol/ItemFragmentsDataResponse.h"
#include "Protocol/ItemFragmentsRequest.h"
#include "Protocol/LoadGameFragmentsDataRequest.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Text.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/forge/ForgePage.h"
#include "Views/forge/ForgeShows.h"
#include "Views/forge/RingPlaces.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/shop/Openers.h"

#include <algorithm>

using engine::Node;

namespace {

constexpr int kHint = 501329, kHero = 501330, kMaster = 501331, kCount = 501332;

std::string kindOf(const RZItemUserData& fragment) {
    const int kind = fragment.getCfgdata()->getItemSubType();
    if (kind == ItemSubType::HeroCard) return getLanguageText(kHero);
    return kind == ItemSubType::Master || kind == ItemSubType::MasterCard ? getLanguageText(kMaster) : "";
}

// Opens nothing for a type other than item or card. It serves both the order and the end of the
// arrival show, so it takes all it needs from the response.
void showDetail(const RZ::ItemFragmentsDataResponse& made) {
    if (made.type == ThingKind::Item) {
        return LoadingLayer::pushLayer(LoadingItemInfoData::create(RZItemUserData::createWithIDC(made.cfgID)), true);
    }
    if (made.type != ThingKind::Card) return;
    // If the player has this card, shows its real values. A card made from the table row has only initial values.
    const engine::Ref<RZCardUserData> own(RZ::player().getCardUserData(made.guid));
    LoadingLayer::pushLayer(LoadingCardData::create(own ? own : RZCardUserData::createFromRow(made.cfgID)), true);
}

class CompoundPage : public ForgePage {
public:
    CompoundPage() : ForgePage(kCardMakeCompound) {}
    void build() override;

private:
    void addFragment(const Layout& row, RZItemUserData* fragment);
    static Node* addIcon(const Layout& row, const engine::Ref<RZItemUserData>& item);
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
        // Filters and reverses a copy, so the bag keeps its own list as it is.
        RZ::Records<RZItemUserData> found = RZ::bag().fragmentItemDatas;
        std::erase_if(found, [](const auto& item) { return item->getItemType() != ItemType::Fragment; });
        // The list shows the fragments in reverse order: the first one stands last.
        std::ranges::reverse(found);
        return found;
    };
    const engine::Size box = boxSize();
    // The list reaches from 0.9 boxes below `listBottom` to 2.6 above it, 3.5 boxes in all. Near
    // the page's lower edge it gets shorter instead, because `foot` stops at 0.
    const float foot = std::max(listBottom() - 0.9f * box.height, 0.0f), top = listBottom() + 2.6f * box.height;
    auto* list = createRecordList<RZItemUserData>(
        {size.width * 4 * box.width, size.height * (top - foot)}, size.height * 1.5f * box.height, fragments,
        [this](const Layout& row, RZItemUserData* fragment) { addFragment(row, fragment); });
    Layout(background_.get()).add(list, {listLeft(), foot}, {});
}

void CompoundPage::addFragment(const Layout& row, RZItemUserData* fragment) {
    row.plate("cellbg.png", {0.98f, 0.98f}, {0.5f, 0.5f});
    // The callbacks below copy this reference, which keeps the record alive while the row still
    // reads it.
    const engine::Ref<RZItemUserData> item(fragment);
    const int needed = item->getCfgdata()->getShardNum();
    const Node* icon = addIcon(row, item);
    const float beside = row.on(icon, {1.05f, 0}).x;

    auto* button = createButton({.title = kindOf(*item), .fontSize = 30, .stretch = 2.5f}, [this, item] {
        order(RZ::ItemFragmentsRequest{.itemGuid = item->guid},
              {[this](const RZ::ItemFragmentsDataResponse& response) { showMade(response); }},
              {RZ::LoadGameFragmentsDataRequest{}}, showDetail);
    });
    row.add(button, {0.9f, 0.7f}, {1, 0.5f});
    // Compares the current count with the number needed: with 10 needed, 9 fragments aren't enough
    // and 10 are. A busy page refuses as well.
    disableWhileAsked(button, kWork, [this, item, needed] { return item->count >= needed && !isBusy(); });

    // The name may only fill the gap between icon and button: a gap from 0.25 to 0.7 leaves it
    // 0.45 of the row.
    const float room = row.on(button, {0, 0}).x - beside;
    row.text(item->name, {beside, row.on(icon, {0, 1}).y}, {.width = room, .anchor = {0, 1.5f}});
    follow(row.text("", {beside, row.on(icon, {0, 0}).y}, {.width = 0.96f - beside, .anchor = {0, 0}}),
           [item, needed] { return fillFormat(getLanguageText(kCount), kindOf(*item), needed, item->count); });
}

/// The icon of a fragment, with the current count.
Node* CompoundPage::addIcon(const Layout& row, const engine::Ref<RZItemUserData>& item) {
    Node* place = Node::create();
    // This cell serves only to measure. The place keeps the size while the cell inside it is
    // replaced.
    place->setContentSize(createItemCellByType(*item)->getContentSize());
    const auto show = [item](Node* shown, int count) {
        // Without this, each change of the count would put one more cell on top of the old ones.
        shown->removeAllChildren();
        Layout(shown).add(createItemCellByType(*item, {.count = count}), {0.5f, 0.5f});
    };
    return row.add(follow(
                       place, [item] { return item->count; }, show),
                   {0.05f, 0.5f}, {0, 0.5f});
}

// A failure ends here with the response's error, and a type other than card or item ends without a
// show.
void CompoundPage::showMade(const RZ::ItemFragmentsDataResponse& response) {
    if (!response.isSuccess) return RZTipHelper::confirm(response.errorUnit);
    engine::Sprite* picture = nullptr;
    if (response.type == ThingKind::Card) {
        picture = RZTeamCardSprite::create(RZCardUserData::createFromRow(response.cfgID).get(), 1, true);
    } else if (response.type == ThingKind::Item) {
        picture = createItemCellByType(*RZItemUserData::createWithIDC(response.cfgID), {.scale = 2});
    } else {
        return;
    }
    // The description opens after the arrival, so its callback holds the response by value: the
    // reference may be gone by then.
    playShow([&](auto* veil, auto next) { playArrival(veil, picture, "effect5003", std::move(next)); },
             [response] { showDetail(response); });
}

}  // namespace

std::function<engine::Node*()> makeCompoundPage() {
    return makeScreen<CompoundPage>();
}
