#pragma once

#include <array>
#include <complex>
#include <vector>

#include "client/combat/definition/SimTypes.h"

namespace Tallow {

// Who moved in the simulation's last ticks. When the battle is won it moves nobody any more, but the lawn is
// seen for a while yet: until a window hides it, all of them go on as they went, straight ahead, in their circle
// or, if thrown, down to the lawn.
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
    const std::vector<Move>& Advance(float seconds);  // those who do

  private:
    using Ground = std::complex<double>;  // x and z

    struct Course {
        Ground Place, Step;
        double Turn = 0;                         // in each tick
        double Height = 0, Climb = 0, Fall = 0;  // only what was thrown has the last two
    };

    const Move* Find(size_t ticksAgo, InstanceId id) const;

    std::array<std::vector<Move>, 3> _ticks;  // the latest first; kept, since filling them must not allocate
    std::vector<Move> _alone;
    std::vector<Course> _courses;  // of each of them
};

}  // namespace Tallow
