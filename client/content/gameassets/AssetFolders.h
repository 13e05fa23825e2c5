#pragma once

#include <string>

// The asset system's folders below the data path.
namespace Tallow::AssetFolders {

std::string Downloads();

// A file in the folder for what is taken out of bundles: fonts and streamed sound. Throws for a name that is
// more than that of a file, since names come with downloaded data.
std::string ExtractedFile(std::string_view name);
// Writes that file unless it is so already, and gives its path.
std::string Extract(std::string_view name, std::string_view bytes);

// Takes what is of use out of the folders of older versions, and deletes the one for raw files.
void MigrateDeprecatedCache();
void OnFinishAssetBundleCacheDeprecation();  // deletes their bundles

}  // namespace Tallow::AssetFolders
