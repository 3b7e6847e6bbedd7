/*
 * Keeps the card orders in one table, from which the title, the comparison and the chooser all
 * read through the index in the preferences, so the three agree.
 */
#include "Views/forge/CardSorting.h"

#include "UserData/Preferences.h"

namespace {

int levelOf(const RZCardUserData* card) {
    return card->level;
}
int qualityOf(const RZCardUserData* card) {
    return card->quality;
}
int priceOf(const RZCardUserData* card) {
    return card->getCfgdata()->getPrice();
}

/// `Preferences::sortType` is an index into this list.
constexpr struct {
    const char* title;
    int (*valueOf)(const RZCardUserData* card);
    bool isDescending;
} kOrders[] = {
    {"等级（升序）", levelOf, false},  {"等级（降序）", levelOf, true},  {"品质（升序）", qualityOf, false},
    {"品质（降序）", qualityOf, true}, {"价格（升序）", priceOf, false}, {"价格（降序）", priceOf, true},
};

}  // namespace

const char* getCardOrder() {
    return kOrders[RZ::preferences().sortType].title;
}

void sortInCardOrder(RZ::Records<RZCardUserData>& cards) {
    // Looks the order up at each call, so a newly chosen one counts from the next sort.
    const auto& order = kOrders[RZ::preferences().sortType];
    RZ::sortInVector(cards, [&order](const RZCardUserData* a, const RZCardUserData* b) {
        return order.isDescending ? order.valueOf(a) > order.valueOf(b) : order.valueOf(a) < order.valueOf(b);
    });
}

RZChooseSprite* createCardOrderChooser(std::function<void()> onChosen) {
    RZChooseSprite::Options options;
    for (const auto& order : kOrders) {
        // The size before the push is the row's index: the third row gets 2, which sorts by
        // quality upwards.
        const int index = static_cast<int>(options.size());
        options.push_back(engine::Ref<RZChooseData>::adopt(
            new RZChooseData(index, order.title, index == RZ::preferences().sortType)));
    }
    return RZChooseSprite::createWithChooseData(std::move(options),
                                                [onChosen = std::move(onChosen)](const RZChooseData* order) {
                                                    // Stored before the callback, so that a list sorted
                                                    // again inside it already gets the new order.
                                                    RZ::preferences().sortType = order->value;
                                                    onChosen();
                                                });
}
