#pragma once

#include "Protocol/ItemUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// The contents of the locked box.
struct LockBoxAwardRecResponse : Registered<LockBoxAwardRecResponse, ResultResponse> {
    List16<ItemUnit> itemUnits;

    void successFields(FieldReader& in) override { in(itemUnits); }
};

}  // namespace RZ
