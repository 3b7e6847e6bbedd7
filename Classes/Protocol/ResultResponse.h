#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A reply that grants a request or refuses it, with what comes along in each case. A class says in
/// `successFields` what a success brings; where more stands before or after, it reads that around `fields` of this one.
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
