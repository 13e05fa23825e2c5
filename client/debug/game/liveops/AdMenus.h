#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

class AdControllerFactory;
class LagoonDataManager;
class LagoonServiceController;
class WatchAdDataManager;
enum class PlacementLocation : int32_t;

// Debug commands that enable and disable the live-ops service, and play video ads without this service.
class LagoonServiceDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;

    LagoonServiceController* _lagoonServiceController = nullptr;
    const AdControllerFactory* _adControllerFactory = nullptr;
};

// Plays the video ad of a placement through the live-ops service, and grants the reward of some placements.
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
