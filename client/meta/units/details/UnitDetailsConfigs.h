#pragma once

#include <cstdint>

namespace Tallow {

class IGlobalDataTransfer;
class INavigationService;

// What the screen of a plant is opened with. Without upgrades it shows the plant as it fights.
struct ShowUnitDetailsConfig {
    int32_t UnitId = 2;
    bool IsUpgradable = false, CanDeeplink = false, IsLoaner = false;

    void Open(IGlobalDataTransfer& dataTransfer, INavigationService& navigation) const;
};

// The same for a sleepwalker.
struct ShowZombieDetailsConfig {
    int32_t ZombieID = -1;
    int32_t Level = 1;

    void Open(IGlobalDataTransfer& dataTransfer, INavigationService& navigation) const;
};

}  // namespace Tallow
