#pragma once

#include <string>

// The asset system's folders below the data path.
namespace Tallow::AssetFolders {

std::string Downloads();

// Returns the path of a font or a streamed sound that is extracted from a bundle. Throws if the name is a
// path and not just a file's name, because names come with downloaded data.
std::string ExtractedFile(std::string_view name);
// Writes the bytes to ExtractedFile(name), unless the file already has these bytes, and returns its path.
std::string Extract(std::string_view name, std::string_view bytes);

// Moves useful files out of the folders of older versions, and deletes the folder for raw files.
void MigrateDeprecatedCache();
void OnFinishAssetBundleCacheDeprecation();  // deletes the bundles of older versions

}  // namespace Tallow::AssetFolders
