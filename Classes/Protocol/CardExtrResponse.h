#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// How the training would change the card's values. The player then accepts or discards the changes with a
/// CardExtrSaveRequest.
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
