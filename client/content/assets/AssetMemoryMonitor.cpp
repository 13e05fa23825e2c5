#include "client/content/assets/AssetMemoryMonitor.h"

#include "engine/content/Installation.h"

namespace Vantor::LocatablesAssets {

namespace {

// Returns the asset's size in the catalog. A clone counts as much as the original.
int64_t GetRuntimeMemorySize(const std::string& assetName) {
    const Engine::Content::Location* location = Engine::Content::CurrentCatalog().Find(assetName);
    return location ? location->size : 0;
}

}  // namespace

void AssetMemoryMonitor::ReportMemoryAllocated(const std::string& assetName, bool) {
    _currentMemoryUsage += GetRuntimeMemorySize(assetName);
}

void AssetMemoryMonitor::ReportMemoryFreed(const std::string& assetName, bool) {
    _currentMemoryUsage -= GetRuntimeMemorySize(assetName);
}

}  // namespace Vantor::LocatablesAssets
