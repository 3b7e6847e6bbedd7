#include "Utils/WebAddress.h"

#include "Utils/Text.h"

std::string percentEncoded(std::string_view text, std::string_view kept) {
    constexpr std::string_view kPlain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    std::string encoded;
    for (const char c : text) {
        const bool isPlain = kPlain.find(c) != kPlain.npos || kept.find(c) != kept.npos;
        encoded += isPlain ? std::string(1, c) : formatString("%%%02X", static_cast<unsigned char>(c));
    }
    return encoded;
}
