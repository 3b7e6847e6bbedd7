#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Base of the answers that grant a request or refuse it. A class reads in `successFields` what is sent with a success.
/// If it has fields that are sent in both cases, it overrides `fields`, and calls this `fields` for the rest.
struct ResultResponse : RZServerResponse {
    bool isSuccess = false;
    ErrorOperationUnit errorUnit;  // only on failure

    void fields(FieldReader& in) override {
        in(isSuccess);
        if (isSuccess) {
            successFields(in);
        } else {
            in(errorUnit);
        }
    }
    virtual void successFields(FieldReader&) {}
};

}  // namespace RZ
