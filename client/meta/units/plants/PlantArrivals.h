#pragma once

#include <cstdint>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class IPlayerDataManager;
class PlantDataManager;
class TrackController;

// Tells which plants the player has unlocked by reaching a level, and which of these plants the player has
// not seen in the collection yet.
class PlantArrivals final : public Larkhill::Object {
    INJECTABLE();

  public:
    bool Refresh();      // updates the infos of all plants; returns true if a plant is new
    void MarkAllSeen();  // the plants' infos change only at the next Refresh

  private:
    int32_t ReachedLevel() const;

    IPlayerDataManager* _playerData = nullptr;
    PlantDataManager* _plants = nullptr;
    const TrackController* _tracks = nullptr;
};

}  // namespace Tallow
