#pragma once

#include <stdexcept>

#include "client/namedvalues/NamedValueProvider.h"

// Finds the layers that have a value for a key. The value in the first of these layers is the effective one.
namespace Tallow::NamedValueLayerUtils {

template <class T>
const INamedValueProvider<T>& GetEffectiveProvider(std::string_view key,
                                                   const NamedValueProviderList<T>& providers) {
    for (const auto* provider : providers)
        if (provider->HasValueFor(key)) return *provider;
    throw std::out_of_range("Value named " + std::string(key) + " is not registered");
}

template <class T>
NamedValueLayerType GetEffectiveLayerType(std::string_view key, const NamedValueProviderList<T>& providers) {
    return GetEffectiveProvider(key, providers).Type();
}

template <class T>
bool IsEffectiveLayerForKey(std::string_view key, const NamedValueProviderList<T>& providers,
                            NamedValueLayerType layerType) {
    return GetEffectiveLayerType(key, providers) == layerType;
}

template <class T>
std::vector<NamedValueLayerType> GetAllLayerTypes(std::string_view key,
                                                  const NamedValueProviderList<T>& providers) {
    std::vector<NamedValueLayerType> types;
    for (const auto* provider : providers)
        if (provider->HasValueFor(key)) types.push_back(provider->Type());
    return types;
}

template <class T>
const T& GetValueForLayerType(std::string_view key, NamedValueLayerType layerType,
                              const NamedValueProviderList<T>& providers) {
    for (const auto* provider : providers)
        if (provider->Type() == layerType && provider->HasValueFor(key)) return *provider->TryGetValue(key);
    throw std::out_of_range("Value named " + std::string(key) + " is not registered for layerType " +
                            NamesOf(layerType).NameOf(static_cast<int64_t>(layerType)));
}

}  // namespace Tallow::NamedValueLayerUtils
