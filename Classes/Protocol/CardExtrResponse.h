#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// The changes that the training would bring. A CardExtrSaveRequest keeps or drops them.
struct CardExtrResponse : Registered<CardExtrResponse, ResultResponse> {
    std::string extraText;  // unused
    std::int32_t HP = 0;
    std::int32_t attack = 0;
    std::int32_t defense = 0;
    std::int32_t intelligence = 0;
    std::int32_t agile = 0;
    std::int32_t potentiality = 0;

    void successFields(FieldReader& in) override {
        in(extraText, HP, attack, defense, intelligence, agile, potentiality);
    }
};

}  // namespace RZ
