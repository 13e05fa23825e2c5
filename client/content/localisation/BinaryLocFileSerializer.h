#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A table of texts in few bytes: each text once, with all its ids. Lengths and counts have 16 bits, the low
// byte first; lengths count bytes.
namespace Fennel::UI::Localization::BinaryLocFileSerializer {

using Table = std::vector<std::pair<std::string, std::string>>;  // ids and their texts

std::string SerializeDictionary(const Table& table);  // throws for what is too long
Table DeserializeDictionary(std::string_view bytes);  // throws if they are cut off

}  // namespace Fennel::UI::Localization::BinaryLocFileSerializer
