#pragma once

#include <string_view>

#include "client/foundation/text/FastStringComparer.h"

// Reads translation files: one flat JSON object, {"id": "text", ...}, which is read where it lies in memory.
namespace Vantor::Text::ByteArrayParser {

// Adds the texts by their ids; a later one replaces an earlier one. All that stands between the quotes,
// colons and commas is skipped, and keys hold neither quotes nor nothing at all. Where the file is cut off or
// broken, this gives false, and what came before is in the dictionary.
bool FillFromJsonStringArray(std::string_view file, Tallow::StringMap<std::string>& dictionary);

}  // namespace Vantor::Text::ByteArrayParser
