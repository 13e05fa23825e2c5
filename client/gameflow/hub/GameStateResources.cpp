#include "client/gameflow/hub/GameStateResources.h"

namespace Tallow {

GameStateResources GameStateResources::InheritedFrom(const GameStateResources& parent) {
    GameStateResources child{ResourceCollection()};
    child._immutableStateResources = parent._immutableStateResources;
    child._immutableStateResources.insert(child._immutableStateResources.begin(),
                                          parent._managedStateResources);
    return child;
}

const std::vector<ResourceHandle>* GameStateResources::GetList(std::string_view resourceName) const {
    for (const ResourceCollection& inherited : _immutableStateResources)
        if (const auto* handles = inherited.TryGetValue(resourceName); handles && !handles->empty())
            return handles;
    return _managedStateResources.TryGetValue(resourceName);
}

ResourceHandle GameStateResources::GetFirst(std::string_view resourceName) const {
    const std::vector<ResourceHandle>* handles = GetList(resourceName);
    return handles && !handles->empty() ? handles->front() : ResourceHandle();
}

}  // namespace Tallow
