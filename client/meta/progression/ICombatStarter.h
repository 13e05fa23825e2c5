#pragma once

#include <cstdint>

class TrackDefinition;
class TrackLevelIntroNarrative;

namespace Tallow {

// Starts the battle of a level. An interface, because the battle is in a layer above the track.
class ICombatStarter {
  public:
    // `track` and `introNarrative` may be null.
    virtual void EnterCombat(int32_t battleId, const TrackDefinition* track,
                             const TrackLevelIntroNarrative* introNarrative) = 0;
};

}  // namespace Tallow
