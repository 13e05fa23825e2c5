#pragma once

#include "client/content/assets/ResourceHandle.h"

namespace Tallow {

// The assets of one game state, behind those that it has from the states above it.
class GameStateResources {
  public:
    explicit GameStateResources(ResourceCollection own) : _managedStateResources(std::move(own)) {}
    static GameStateResources InheritedFrom(const GameStateResources& parent);

    void SetManagedResources(ResourceCollection collection) {
        _managedStateResources = std::move(collection);
    }
    const std::vector<ResourceHandle>* GetList(std::string_view resourceName) const;  // may be none
    ResourceHandle GetFirst(std::string_view resourceName) const;                     // may be empty
    void ReleaseManagedResources() { _managedStateResources.ReleaseAll(); }

  private:
    ResourceCollection _managedStateResources;
    std::vector<ResourceCollection> _immutableStateResources;  // the parent's first
};

}  // namespace Tallow
