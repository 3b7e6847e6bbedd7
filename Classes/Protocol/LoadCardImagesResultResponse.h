#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The cards that the player has ever owned.
struct LoadCardImagesResultResponse : Registered<LoadCardImagesResultResponse, RZServerResponse> {
    std::string imageCards;  // rows of the card table, separated by commas

    void fields(FieldReader& in) override { in(imageCards); }
};

}  // namespace RZ
