#include "sdk/backend/auth/IdToken.h"

#include <google/protobuf/stubs/strutil.h>
#include <openssl/crypto.h>
#include <openssl/hmac.h>

#include <nlohmann/json.hpp>

namespace Backend::IdToken {
namespace {

std::string ToBase64Url(const std::string& bytes) {
    std::string text;
    google::protobuf::WebSafeBase64Escape(bytes, &text);
    return text;
}

std::string SignatureOf(const std::string& text, const std::string& key) {
    unsigned char signature[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()),
         reinterpret_cast<const unsigned char*>(text.data()), text.size(), signature, &length);
    return ToBase64Url({signature, signature + length});
}

}  // namespace

std::string Issue(const std::string& userId, int64_t signedInAt, int64_t now, const std::string& key) {
    const nlohmann::json claims{{"iss", "https://signin.grovesiege.example"},
                                {"aud", "grove-siege"},
                                {"sub", userId},
                                {"auth_time", signedInAt},
                                {"iat", now},
                                {"exp", now + kLifetime}};
    const std::string text = ToBase64Url(R"({"alg":"HS256","typ":"JWT"})") + "." + ToBase64Url(claims.dump());
    return text + "." + SignatureOf(text, key);
}

// Checks the signature before it reads anything else from the token.
std::optional<std::string> Verify(const std::string& token, int64_t now, const std::string& key) {
    const std::string text = token.substr(0, token.rfind('.'));
    const std::string genuine = text + "." + SignatureOf(text, key);
    if (genuine.size() != token.size() || CRYPTO_memcmp(genuine.data(), token.data(), token.size()) != 0)
        return std::nullopt;

    std::string payload;
    google::protobuf::WebSafeBase64Unescape(text.substr(text.find('.') + 1), &payload);
    const nlohmann::json claims = nlohmann::json::parse(payload);
    if (claims.at("exp").get<int64_t>() <= now) return std::nullopt;
    return claims.at("sub").get<std::string>();
}

}  // namespace Backend::IdToken
