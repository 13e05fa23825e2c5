#pragma once

#include "client/content/assets/ResourceHandle.h"

namespace Tallow {

// The assets of one game state, together with the assets that it inherits from its parent states. If both
// have an asset of the same name, the inherited asset is returned, not the state's own.
class GameStateResources {
  public:
    explicit GameStateResources(ResourceCollection own) : _managedStateResources(std::move(own)) {}
    static GameStateResources InheritedFrom(const GameStateResources& parent);

    void SetManagedResources(ResourceCollection collection) {
        _managedStateResources = std::move(collection);
    }
    const std::vector<ResourceHandle>* GetList(std::string_view resourceName) const;  // null if unknown
    ResourceHandle GetFirst(std::string_view resourceName) const;                     // empty if unknown
    void ReleaseManagedResources() { _managedStateResources.ReleaseAll(); }

  private:
    ResourceCollection _managedStateResources;
    std::vector<ResourceCollection> _immutableStateResources;  // the inherited assets, nearest parent first
};

}  // namespace Tallow
