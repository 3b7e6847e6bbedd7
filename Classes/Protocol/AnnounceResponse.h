#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// What the main hub announces when it opens; nothing when the text is empty.
struct AnnounceResponse : Registered<AnnounceResponse, RZServerResponse> {
    std::string title;
    std::string content;

    void fields(FieldReader& in) override { in(title, content); }
};

}  // namespace RZ
