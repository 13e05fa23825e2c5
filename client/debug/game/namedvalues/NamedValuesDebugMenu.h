#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/namedvalues/NamedValueProvider.h"

namespace Tallow {

class DebugMenuNamedValueLayer;
class DebugPath;
class LocalNamedValueLayer;
class NamedValueLayers;

// For each named value a page of what every layer says, and the commands "Add" and "Update" that override it.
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
    // By the address of a value's default. Only commands whose value has changed are registered again.
    std::map<const void*, Brindle::DebugMenu::DebugValue> _offeredValues;
};

// All that a page may say of a secret.
inline std::string DescribeSecret(std::string_view secret) { return secret.empty() ? "<empty>" : "<hidden>"; }

}  // namespace Tallow
