#pragma once

#include <string>
#include <string_view>

// What tokens, keys and the ids of content are made of.
namespace Backend::Secrets {

std::string RandomHex(size_t bytes);  // that nobody can guess
std::string Sha256Hex(std::string_view bytes);

}  // namespace Backend::Secrets
