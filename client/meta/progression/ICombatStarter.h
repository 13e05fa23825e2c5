#pragma once

#include <cstdint>

class TrackDefinition;
class TrackLevelIntroNarrative;

namespace Tallow {

// Starts the battle of a level. This is an interface, so that the code for tracks can be tested without
// battles.
class ICombatStarter {
  public:
    // `track` and `introNarrative` may be null.
    virtual void EnterCombat(int32_t battleId, const TrackDefinition* track,
                             const TrackLevelIntroNarrative* introNarrative) = 0;
};

}  // namespace Tallow
