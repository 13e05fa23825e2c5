#pragma once

#include <cstdint>

class TrackDefinition;
class TrackLevelIntroNarrative;

namespace Tallow {

// The way from a level into its battle, which stands above the track.
class ICombatStarter {
  public:
    // Track and narrative may be none.
    virtual void EnterCombat(int32_t battleId, const TrackDefinition* track,
                             const TrackLevelIntroNarrative* introNarrative) = 0;
};

}  // namespace Tallow
