#pragma once

#include <array>
#include <complex>
#include <vector>

#include "client/combat/definition/SimTypes.h"

namespace Tallow {

// The objects that moved in the simulation's last ticks. After a win the simulation stops, but the lawn stays
// visible for a while. Until the next screen covers the lawn, these objects keep moving as before: straight
// ahead, in a circle or, if thrown, down to the lawn.
class LastMoves {
  public:
    struct Move {
        Tallow::InstanceId InstanceId;
        Sim::Position Place;
    };

    void BeginTick();
    void Add(InstanceId id, Sim::Position place) { _ticks[0].push_back({id, place}); }
    void Remove(InstanceId id);
    const std::vector<Move>& OfThisTick() const { return _ticks[0]; }

    void GoOnAlone();
    const std::vector<Move>& Advance(float seconds);  // moves the objects, and returns them

  private:
    using Ground = std::complex<double>;  // holds x and z

    struct Course {
        Ground Place, Step;
        double Turn = 0;  // radians per tick
        // Climb: the upward speed; Fall: its loss per tick. Both are 0 unless the object was thrown.
        double Height = 0, Climb = 0, Fall = 0;
    };

    const Move* Find(size_t ticksAgo, InstanceId id) const;

    // The moves of the last three ticks, the latest tick first. The vectors are reused, so that filling them
    // does not allocate.
    std::array<std::vector<Move>, 3> _ticks;
    std::vector<Move> _alone;      // the objects that keep moving after the simulation has stopped
    std::vector<Course> _courses;  // how each object in _alone moves
};

}  // namespace Tallow
