#pragma once

#include <cstdint>
#include <string_view>

namespace Tallow {

class IGlobalDataTransfer;
class INavigationService;

// The data with which the screen of a plant is opened. Unless IsUpgradable is true, the screen shows the
// plant at level 1, as in every battle.
struct ShowUnitDetailsConfig {
    int32_t UnitId = 2;
    bool IsUpgradable = false, CanDeeplink = false, IsLoaner = false;
    // The transition to the dialog below this screen, or empty. It reopens the dialog when the player comes back
    // from another page.
    std::string_view DialogBelow;

    void Open(IGlobalDataTransfer& dataTransfer, INavigationService& navigation) const;
};

// The data with which the screen of a zombie is opened.
struct ShowZombieDetailsConfig {
    int32_t ZombieID = -1;
    int32_t Level = 1;

    void Open(IGlobalDataTransfer& dataTransfer, INavigationService& navigation) const;
};

}  // namespace Tallow
