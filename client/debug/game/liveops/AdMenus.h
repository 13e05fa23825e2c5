#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

class AdControllerFactory;
class LagoonDataManager;
class LagoonServiceController;
class WatchAdDataManager;
enum class PlacementLocation : int32_t;

// Switches the live-ops service, and plays videos past it.
class LagoonServiceDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;

    LagoonServiceController* _lagoonServiceController = nullptr;
    const AdControllerFactory* _adControllerFactory = nullptr;
};

// Plays the video of a placement through that service, and grants what it is worth.
class WatchAdDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void PlayVideoForPlacement(PlacementLocation location);
    void Grant(PlacementLocation location) const;

    LagoonServiceController* _lagoonServiceController = nullptr;
    const LagoonDataManager* _lagoonDataManager = nullptr;
    const WatchAdDataManager* _watchAdDataManager = nullptr;
};

}  // namespace Tallow
