/*
 * Keeps the card pools and the gallery of owned cards. A full list replaces the pools but reuses
 * the records of those already known, while a single update changes only the offer of a known
 * pool.
 */
#include "UserData/Recruiting.h"

#include "Protocol/DrawableCardListResponse.h"
#include "Protocol/LoadCardImagesResultResponse.h"
#include "Protocol/UpdateDrawableCardDataResponse.h"
#include "UserData/Bag.h"
#include "UserData/Filing.h"
#include "Utils/Containers.h"
#include "Utils/Text.h"

#include <utility>

namespace RZ {

namespace {

// Pools that the response doesn't contain drop out of the list.
void loadPools(const DrawableCardListResponse& response) {
    auto pools = RZDrawoffUserData::putDatasWithMessage(response);
    for (auto& pool : pools) {
        // An open pool keeps its record, and so shows the new price.
        if (RZDrawoffUserData* known = findByIDC(recruiting().drawoffDatas, pool->resIDC)) {
            // The offer has to be copied before the next line, which lets go of the new record.
            known->offer = pool->offer;
            pool = known;
        }
        // An id of 0 or less means that the pool costs no item.
        const int id = pool->getCfgdata()->getCostItem();
        pool->item = id > 0 ? bag().getItemUserDataById(id) : nullptr;
    }
    recruiting().drawoffDatas = std::move(pools);
}

void updatePool(const UpdateDrawableCardDataResponse& response) {
    // An update for an unknown pool is ignored.
    if (RZDrawoffUserData* pool = findByIDC(recruiting().drawoffDatas, response.drawTypeUnit.type)) {
        pool->offer = response.drawTypeUnit;
    }
}

void loadGallery(const LoadCardImagesResultResponse& response) {
    recruiting().cardImages = splitToNumbers(response.imageCards, ',');
}

}  // namespace

bool Recruiting::containsOfCardImagesDataWithCardId(int cardId) const {
    return isContainsInVector(cardImages, cardId);
}

Filing fileRecruiting() {
    return {on(loadPools), on(updatePool), on(loadGallery)};
}

}  // namespace RZ
