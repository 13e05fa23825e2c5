#pragma once

#include <cstdint>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class IPlayerDataManager;
class PlantDataManager;
class TrackController;

// Which plants the levels have brought so far, and which of them the player has not yet seen in the
// collection.
class PlantArrivals final : public Larkhill::Object {
    INJECTABLE();

  public:
    bool Refresh();      // the infos of all plants; true if one is new
    void MarkAllSeen();  // the infos say so from the next refresh on

  private:
    int32_t ReachedLevel() const;

    IPlayerDataManager* _playerData = nullptr;
    PlantDataManager* _plants = nullptr;
    const TrackController* _tracks = nullptr;
};

}  // namespace Tallow
