#pragma once

#include <string>

// The folders below the data path in which the asset system stores its files.
namespace Tallow::AssetFolders {

std::string Downloads();

// Returns the path of a font or a streamed sound that is extracted from a bundle. Throws if the name is a
// path and not just a file's name, because names come with downloaded data.
std::string ExtractedFile(std::string_view name);
// Writes the bytes to the file ExtractedFile(name), unless that file already has these bytes. Returns the
// path of the file.
std::string Extract(std::string_view name, std::string_view bytes);

// Updates the folders of an older version of the game: moves its fonts and streamed sounds to where
// ExtractedFile finds them, and deletes the folder "NonEngine".
void MigrateDeprecatedCache();
void OnFinishAssetBundleCacheDeprecation();  // deletes the bundles of older versions

}  // namespace Tallow::AssetFolders
