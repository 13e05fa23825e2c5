#pragma once

#include <string>
#include <string_view>

// Creates random values for tokens and keys, and hashes for the ids of content.
namespace Backend::Secrets {

std::string RandomHex(size_t bytes);  // returns random bytes that nobody can guess, in hexadecimal
std::string Sha256Hex(std::string_view bytes);

}  // namespace Backend::Secrets
