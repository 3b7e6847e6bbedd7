#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Base of the answers that say whether a request has succeeded. A derived class overrides `successFields` to read the
/// fields that are sent only after a success. For fields that are sent in both cases, it overrides `fields`, reads them
/// there, and calls `ResultResponse::fields` for the other fields.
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
