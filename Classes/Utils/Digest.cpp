/*
 * Hashes a text with OpenSSL and writes each byte as two hexadecimal digits; if hashing fails,
 * `digest` keeps its old content.
 */
#include "Utils/Digest.h"

#include "Utils/Text.h"

#include <openssl/evp.h>

void md5Hex(const std::string& text, std::string& digest) {
    if (text.empty()) return;
    unsigned char bytes[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!EVP_Digest(text.data(), text.size(), bytes, &length, EVP_md5(), nullptr)) return;
    digest.clear();
    for (unsigned i = 0; i < length; ++i) digest += formatString("%02x", bytes[i]);
}
