#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Base of the answers that grant or refuse a request. A derived class reads the fields that only a success has in
/// `successFields`. If it has fields that are sent in both cases, it overrides `fields`, reads them there, and calls
/// `ResultResponse::fields` for the rest.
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
