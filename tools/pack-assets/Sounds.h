#pragma once

#include "tools/pack-assets/Files.h"

namespace PackAssets {

// The asset aural.bnk_NAME of its recipes, and the streamed media that it names. engine/audio/Bank.h tells
// the format.
FilesByName MakeBank(const std::string& name, const FilesByName& recipes);

// The asset data.AuralRuntimeData of the recipes of all banks. Throws for a name or an id that stands twice.
std::string MakeSoundTable(const std::map<std::string, FilesByName>& banks);

}  // namespace PackAssets
