#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The announcement that opens with the main hub. An empty text means that there is none.
struct AnnounceResponse : Registered<AnnounceResponse, RZServerResponse> {
    std::string title;
    std::string content;

    void fields(FieldReader& in) override { in(title, content); }
};

}  // namespace RZ
