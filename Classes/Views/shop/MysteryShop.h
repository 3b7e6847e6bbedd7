#pragma once

#include "Component/RowList.h"
#include "UserData/RZMysteryShopUserData.h"

class RZShopLayer;

/// The black market: a few things that the server chooses anew from time to time. It is the second tab of the shop's
/// page, which owns it, and makes its content anew whenever the tab opens.
class MysteryShop {
public:
    explicit MysteryShop(RZShopLayer& page) : page_(page) {}
    /// Once, when the page is built.
    void listen();
    /// On a node as large as the page, which goes when the tab closes.
    void show(engine::Node* tab);

private:
    void addGoods(const Layout& page);
    void fillRow(const Layout& row, const RZMysteryShopUserData& entry);
    void addRules(const Layout& page);

    void askForGoods();
    void forgetGoods();
    void buy(int uid);
    void changeGoods();

    RZShopLayer& page_;
    engine::WeakRef<engine::Node> tab_;  ///< null while another one is open
    engine::WeakRef<RowList> list_;
    bool isSilent_ = false;  ///< the server, when the goods were last asked for
};
