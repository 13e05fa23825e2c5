#pragma once

#include "client/content/assets/ResourceHandle.h"

namespace Tallow {

// The assets of one game state, and those that it inherits from its parents. Inherited assets come first.
class GameStateResources {
  public:
    explicit GameStateResources(ResourceCollection own) : _managedStateResources(std::move(own)) {}
    static GameStateResources InheritedFrom(const GameStateResources& parent);

    void SetManagedResources(ResourceCollection collection) {
        _managedStateResources = std::move(collection);
    }
    const std::vector<ResourceHandle>* GetList(std::string_view resourceName) const;  // may be null
    ResourceHandle GetFirst(std::string_view resourceName) const;                     // may be empty
    void ReleaseManagedResources() { _managedStateResources.ReleaseAll(); }

  private:
    ResourceCollection _managedStateResources;
    std::vector<ResourceCollection> _immutableStateResources;  // the nearest parent's first
};

}  // namespace Tallow
