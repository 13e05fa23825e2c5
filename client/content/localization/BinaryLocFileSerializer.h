#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A compact format for a table of texts, which has each text once, with all its ids. Lengths and counts have
// 16 bits, the low byte first. Lengths are in bytes.
namespace Fennel::UI::Localization::BinaryLocFileSerializer {

using Table = std::vector<std::pair<std::string, std::string>>;  // ids and their texts

std::string SerializeDictionary(const Table& table);  // throws if anything is too long
Table DeserializeDictionary(std::string_view bytes);  // throws if the bytes are cut off

}  // namespace Fennel::UI::Localization::BinaryLocFileSerializer
