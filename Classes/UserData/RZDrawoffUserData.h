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
    RZ::DrawTypeUnit offer;            // the texts and prices that the server has sent last
    engine::Ref<RZItemUserData> item;  // the bag's entry for the item that a draw costs

    /// The pools in display order, which is the reverse of the server's.
    static RZ::Records<RZDrawoffUserData> putDatasWithMessage(const RZ::DrawableCardListResponse& response);

    /// The picture that advertises the pool.
    std::string getResName() const;
    /// How many of the item the player has.
    int getItemCount() const;
};
