#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A compact file format for texts and their ids. If several ids have the same text, the file contains it only
// once. Lengths (in bytes) and counts have 16 bits, the low byte first.
namespace Fennel::UI::Localization::BinaryLocFileSerializer {

using Table = std::vector<std::pair<std::string, std::string>>;  // ids and their texts

std::string SerializeDictionary(const Table& table);  // throws if a length or a count is above 32,767
Table DeserializeDictionary(std::string_view bytes);  // throws if the bytes are cut off

}  // namespace Fennel::UI::Localization::BinaryLocFileSerializer
