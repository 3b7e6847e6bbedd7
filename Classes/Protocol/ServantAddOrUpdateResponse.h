#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the servant was set.
struct ServantAddOrUpdateResponse : Registered<ServantAddOrUpdateResponse, ResultResponse> {};

}  // namespace RZ
