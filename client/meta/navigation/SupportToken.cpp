#include "client/meta/navigation/SupportToken.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

namespace Tallow::SupportToken {

namespace {

constexpr int kMd5Rounds = 20;
constexpr size_t kDesBlock = 8;

unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

void Require(int result) {
    if (result != 1) throw std::runtime_error("The token for the support site could not be encrypted");
}

// Returns the key, followed by the initialization vector.
std::string DeriveKeyMaterial(std::string material) {
    for (int round = 0; round < kMd5Rounds; ++round) {
        std::string digest(2 * kDesBlock, 0);
        Require(EVP_Digest(material.data(), material.size(), Bytes(digest), nullptr, EVP_md5(), nullptr));
        material = digest;
    }
    return material;
}

}  // namespace

std::string Encrypt(const std::string& text, const std::string& passPhrase, const std::string& salt) {
    std::string material = DeriveKeyMaterial(passPhrase + salt);
    // Single DES is not among the library's default ciphers; triple DES with one key gives the same bytes.
    const std::string single = material.substr(0, kDesBlock);
    std::string key = single + single + single;

    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 EVP_CIPHER_CTX_free);
    std::string plain = text;
    std::string secret(text.size() + kDesBlock, 0);
    int length = 0;
    int lastLength = 0;
    Require(EVP_EncryptInit_ex(cipher.get(), EVP_des_ede3_cbc(), nullptr, Bytes(key),
                               Bytes(material) + kDesBlock));
    Require(EVP_EncryptUpdate(cipher.get(), Bytes(secret), &length, Bytes(plain),
                              static_cast<int>(plain.size())));
    Require(EVP_EncryptFinal_ex(cipher.get(), Bytes(secret) + length, &lastLength));

    std::string base64(2 * secret.size(), 0);
    base64.resize(EVP_EncodeBlock(Bytes(base64), Bytes(secret), length + lastLength));
    return base64;
}

}  // namespace Tallow::SupportToken
