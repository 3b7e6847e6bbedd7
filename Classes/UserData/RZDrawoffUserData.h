#pragma once

#include "Data/CardTables.h"
#include "Protocol/DrawTypeUnit.h"
#include "UserData/RZBaseUserData.h"
#include "UserData/RZItemUserData.h"

#include <string>

namespace RZ {
struct DrawableCardListResponse;
}

/// A pool from which new cards are drawn.
class RZDrawoffUserData : public RowUserData<RZDrawoffUserData, RZDrawoffCardStyleData> {
public:
    RZ::DrawTypeUnit offer;            // its texts and prices, as the server last said
    engine::Ref<RZItemUserData> item;  // of the bag: what a draw is paid with

    /// The pools in the order in which they are shown, the reverse of the server's.
    static RZ::Records<RZDrawoffUserData> putDatasWithMessage(const RZ::DrawableCardListResponse& response);

    /// The picture that advertises it.
    std::string getResName() const;
    /// How many of the item the player has.
    int getItemCount() const;
};
