#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

class DebugMenuNamedValueLayer;
class LocalNamedValueLayer;
class NamedValueLayers;

// For each named value a page of what every layer says, and the commands "Add" and "Update" that override it.
class NamedValuesDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void RefreshDebugMenuOptions();

    const NamedValueLayers* _layers = nullptr;
    DebugMenuNamedValueLayer* _debugLayer = nullptr;
    LocalNamedValueLayer* _localLayer = nullptr;
};

// All that a page may say of a secret.
inline std::string DescribeSecret(std::string_view secret) { return secret.empty() ? "<empty>" : "<hidden>"; }

}  // namespace Tallow
