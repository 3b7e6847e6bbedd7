#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The announcement that is shown when the main hub or an adventure map opens. If the text is empty, there is no
/// announcement.
struct AnnounceResponse : Registered<AnnounceResponse, RZServerResponse> {
    std::string title;
    std::string content;

    void fields(FieldReader& in) override { in(title, content); }
};

}  // namespace RZ
