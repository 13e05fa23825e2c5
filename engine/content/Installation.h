#pragma once

#include <optional>

#include "engine/content/Catalog.h"

// The content that this device has: the catalog that came with the program or a newer one, and the bundles
// that came with the program or were downloaded. Engine::Assets reads from here.
namespace Engine::Content {

// Uses only the content that came with the program. For the program's start, and for tests. Throws if the
// game's folder or its catalog is missing.
void OpenShipped();
void OpenShipped(const std::string& folder);  // uses this folder instead of the game's

// Throws if a bundle that came with the program is missing or cut off.
void RequireShippedBundles();

// Adds all assets of a further catalog to Engine::Assets, for the rest of the process. Throws if the catalog
// is missing.
void AddFurther(const std::string& folder);

// Called at each boot. Uses the catalog that was stored last in `cacheFolder`. If that catalog is damaged, or
// was fetched by a build with another shipped catalog, uses the shipped one. Deletes all stored bundles that
// neither the catalog nor an unfinished update needs.
void OpenInstalled(const std::string& cacheFolder);

void DeleteStoredBundles(const std::string& cacheFolder);  // call before OpenInstalled; keeps the catalog

const Catalog& CurrentCatalog();

// Finds assets by an address or a label, also those that were added to Engine::Assets. Returns nullopt if the
// key is neither.
std::optional<Locations> Locate(std::string_view key);

bool IsOnDevice(const Bundle& bundle);
std::vector<std::shared_ptr<Bundle>> MissingBundles(const Locations& locations);  // lists each bundle once
int64_t DownloadSize(const Locations& locations);

// These functions write the whole file or nothing. If they can't, they throw, and the next OpenInstalled
// deletes the bundles of the next catalog.
void StoreBundle(const Bundle& bundle, std::string_view bytes);  // also throws if the hash doesn't match
void StoreNextCatalog(const Catalog& next);                      // OpenInstalled will keep its bundles
void StoreCatalog(const Catalog& catalog);                       // the next OpenInstalled will use it

bool IsCatalogInstalled(std::string_view hash);  // true if the next OpenInstalled will use it

}  // namespace Engine::Content
