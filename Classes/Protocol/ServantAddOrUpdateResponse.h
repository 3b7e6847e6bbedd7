#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the servant was put into the place or removed from it.
struct ServantAddOrUpdateResponse : Registered<ServantAddOrUpdateResponse, ResultResponse> {};

}  // namespace RZ
