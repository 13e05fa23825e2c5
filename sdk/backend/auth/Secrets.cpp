#include "sdk/backend/auth/Secrets.h"

#include <openssl/rand.h>
#include <openssl/sha.h>

#include <span>
#include <stdexcept>
#include <vector>

namespace Backend::Secrets {
namespace {

std::string ToHex(std::span<const unsigned char> bytes) {
    constexpr char kDigits[] = "0123456789abcdef";
    std::string text;
    for (const unsigned char byte : bytes)
        text += {kDigits[byte >> 4], kDigits[byte & 15]};
    return text;
}

}  // namespace

std::string RandomHex(size_t bytes) {
    std::vector<unsigned char> drawn(bytes);
    if (RAND_bytes(drawn.data(), static_cast<int>(bytes)) != 1)
        throw std::runtime_error("The system has no random bytes");
    return ToHex(drawn);
}

std::string Sha256Hex(std::string_view bytes) {
    unsigned char hash[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), hash);
    return ToHex(hash);
}

}  // namespace Backend::Secrets
