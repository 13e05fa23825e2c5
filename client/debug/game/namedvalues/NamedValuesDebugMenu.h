#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/namedvalues/NamedValueProvider.h"

namespace Tallow {

class DebugMenuNamedValueLayer;
class DebugPath;
class LocalNamedValueLayer;
class NamedValueLayers;

// Shows each named value in every layer, and has the commands "Add" and "Update" to override it.
class NamedValuesDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void RefreshDebugMenuOptions();
    template <class T, class Input>
    void RegisterKind(const NamedValueProviderList<T>& providers, const DebugPath& pages,
                      const DebugPath& overrides,
                      void (DebugMenuNamedValueLayer::*override)(std::string_view, Input));

    const NamedValueLayers* _layers = nullptr;
    DebugMenuNamedValueLayer* _debugLayer = nullptr;
    LocalNamedValueLayer* _localLayer = nullptr;
    // The value that the commands "Add" and "Update" offer for each named value. The key is the address of
    // the named value's default, which identifies the named value.
    std::map<const void*, Brindle::DebugMenu::DebugValue> _offeredValues;
};

// The only text that a page may show for a secret.
inline std::string DescribeSecret(std::string_view secret) { return secret.empty() ? "<empty>" : "<hidden>"; }

}  // namespace Tallow
