#pragma once

#include "tools/pack-assets/Files.h"

namespace PackAssets {

// The translation files of each language, of the authored ones (content/README.md tells their form). Throws
// for a repeated id, a missing language and differing parameters.
FilesByName CompileTexts(const FilesByName& authored);

}  // namespace PackAssets
