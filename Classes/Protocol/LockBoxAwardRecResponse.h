#pragma once

#include "Protocol/ItemUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// What the lock box held.
struct LockBoxAwardRecResponse : Registered<LockBoxAwardRecResponse, ResultResponse> {
    List16<ItemUnit> itemUnits;

    void successFields(FieldReader& in) override { in(itemUnits); }
};

}  // namespace RZ
