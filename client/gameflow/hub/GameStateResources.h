#pragma once

#include "client/content/assets/ResourceHandle.h"

namespace Tallow {

// The assets of one game state, and those that it inherits from its parents. If both have assets with the
// same name, the inherited ones are returned.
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
    std::vector<ResourceCollection> _immutableStateResources;  // the assets of the nearest parent come first
};

}  // namespace Tallow
