#pragma once

#include <optional>

#include "engine/content/Catalog.h"

// The content that this device has: the catalog that came with the program or a newer one, and the bundles
// that came with it or were downloaded. Engine::Assets reads from here.
namespace Engine::Content {

// For the program's start, and for tests. Throws if the game's folder or its catalog is missing.
void OpenShipped();
void OpenShipped(const std::string& folder);  // the same from another folder than the game's

// Adds all assets of a further catalog to Engine::Assets, for the rest of the process. Throws if it is
// missing.
void AddFurther(const std::string& folder);

// For each boot: takes the catalog that was stored in `cacheFolder` last, unless it is damaged or was fetched
// by another build, and deletes the bundles there that it doesn't name.
void OpenInstalled(const std::string& cacheFolder);

void DeleteStoredBundles(const std::string& cacheFolder);  // before that; the stored catalog stays

const Catalog& CurrentCatalog();

// By an address or a label, also of what was added to Engine::Assets; none if it is neither.
std::optional<Locations> Locate(std::string_view key);

bool IsOnDevice(const Bundle& bundle);
std::vector<std::shared_ptr<Bundle>> MissingBundles(const Locations& locations);  // each once
int64_t DownloadSize(const Locations& locations);

// Both write whole or not at all, and throw if they can't.
void StoreBundle(const Bundle& bundle, std::string_view bytes);  // also throws if they are not the bundle's
void StoreCatalog(const Catalog& catalog);                       // it holds from the next OpenInstalled on

bool IsCatalogInstalled(std::string_view hash);  // it is the one that the next OpenInstalled takes

}  // namespace Engine::Content
