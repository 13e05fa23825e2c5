#pragma once

#include <cstdint>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class IPlayerDataManager;
class PlantDataManager;
class TrackController;

// Keeps track of the plants that the player has unlocked by reaching their levels, and of those among them
// that the player has not yet seen in the collection.
class PlantArrivals final : public Larkhill::Object {
    INJECTABLE();

  public:
    bool Refresh();      // updates the infos of all plants; returns true if a plant is new
    void MarkAllSeen();  // the infos change at the next Refresh

  private:
    int32_t ReachedLevel() const;

    IPlayerDataManager* _playerData = nullptr;
    PlantDataManager* _plants = nullptr;
    const TrackController* _tracks = nullptr;
};

}  // namespace Tallow
