#pragma once

#include "Component/RowList.h"
#include "UserData/RZMysteryShopUserData.h"
#include "Utils/Backoff.h"
#include "Utils/SecondsLeft.h"
#include "Views/framework/Questions.h"

class RZShopLayer;

/// The black market: a few goods, which the server replaces from time to time. The second tab of the shop's page, which
/// owns this object and calls `show` whenever the tab opens.
class MysteryShop {
public:
    explicit MysteryShop(RZShopLayer& page) : page_(page) {}
    /// Registers the message handlers; called once, when the page is built.
    void listen();
    /// `tab` is as large as the page, and is removed when the tab closes.
    void show(engine::Node* tab);

private:
    void addGoods(const Layout& page);
    void fillRow(const Layout& row, const RZMysteryShopUserData& entry);
    void addFooter(const Layout& page);

    /// Remembers the goods' time if it ends later than all before. Returns whether it does.
    bool noteTime();
    /// Whether the player has seen the goods that the server has now.
    bool areGoodsSeen() const;
    void askForGoods();
    void askForTime();
    void forgetGoods();
    void buy(int uid);
    void refreshGoods();

    RZShopLayer& page_;
    engine::WeakRef<engine::Node> tab_;  ///< null while the other tab is open
    engine::WeakRef<RowList> list_;
    bool isUnanswered_ = false;               ///< the last request for the goods got no answer
    SecondsLeft latestTime_;                  ///< the latest end that the server has told for any goods
    Backoff untilTime_{kShortPatience, 300};  ///< patience with the requests for the time
};
