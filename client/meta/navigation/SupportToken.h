#pragma once

#include <string>

namespace Tallow::SupportToken {

// Encrypts the text as the support site expects it: PBEWithMD5AndDES of PKCS #5 with 20 rounds, in Base64.
std::string Encrypt(const std::string& text, const std::string& passPhrase, const std::string& salt);

}  // namespace Tallow::SupportToken
