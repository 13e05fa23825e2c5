#pragma once

#include <cstdint>

class TrackDefinition;
class TrackLevelIntroNarrative;

namespace Tallow {

// Starts the battle of a level. This is an interface, because the code for tracks must not depend on the code
// for battles, which implements it.
class ICombatStarter {
  public:
    // `track` and `introNarrative` may be null.
    virtual void EnterCombat(int32_t battleId, const TrackDefinition* track,
                             const TrackLevelIntroNarrative* introNarrative) = 0;
};

}  // namespace Tallow
