#pragma once

#include "tools/pack-assets/Files.h"

namespace PackAssets {

// Makes the asset aural.bnk_NAME from its recipes, and the streamed media that it names. engine/audio/Bank.h
// describes the format.
FilesByName MakeBank(const std::string& name, const FilesByName& recipes);

// Makes the asset data.AuralRuntimeData from the recipes of all banks. Throws if two sounds have the same
// name or id, or if a recipe names a sound or an alias that does not exist. Mistakes in the sounds themselves are
// found only by MakeBank.
std::string MakeSoundTable(const std::map<std::string, FilesByName>& banks);

}  // namespace PackAssets
