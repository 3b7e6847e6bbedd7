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

std::string addressForLog(const std::string& address) {
    const std::string path = address.substr(0, address.find_first_of("?#"));
    const std::size_t scheme = path.find("://");
    const std::size_t host = scheme == path.npos ? 0 : scheme + 3;
    const std::size_t login = path.substr(0, path.find('/', host)).rfind('@');
    return login == path.npos ? path : path.substr(0, host) + path.substr(login + 1);
}
