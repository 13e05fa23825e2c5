#pragma once

#include "tools/pack-assets/Files.h"

namespace PackAssets {

// Makes the translation files of each language from the authored files (see content/README.md). Throws if an
// id is repeated, a language is missing, or the parameters of the languages differ.
FilesByName CompileTexts(const FilesByName& authored);

}  // namespace PackAssets
