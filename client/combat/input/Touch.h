#pragma once

#include <algorithm>
#include <cmath>

#include "client/ui/interaction/InputGate.h"
#include "engine/core/Time.h"
#include "engine/math/Vector3.h"

namespace Tallow {

// Whoever takes a touch first has it to its end, and the next one in that place, too, if that comes in the moment
// after: a hurried finger taps twice, or slips, and neither must use up what is in the hand.
class Touch {
  public:
    enum class Taker { Hand, Sun, Pickup, Packet };

    void GiveTo(Taker taker, Engine::Vector3 screen) {
        _taker = taker;
        _place = screen.XY();
        _until = INFINITY;
    }
    void End() { _until = std::min(_until, Engine::Time::Real() + InputGate::kTimeToSee); }

    // A drag that begins at a sun only sweeps up suns. A pickup or a packet that is dragged away is in the hand.
    Taker TakerAt(Engine::Vector3 screen) {
        const bool isSweep = _taker == Taker::Sun && _until == INFINITY;
        const bool isThere = Engine::Time::Real() < _until && InputGate::IsSamePlace(_place, screen.XY());
        if (!isSweep && !isThere) _taker = Taker::Hand;
        return _taker;
    }

  private:
    Taker _taker = Taker::Hand;
    Engine::Vector2 _place;
    double _until = 0;  // INFINITY up to the touch's end
};

}  // namespace Tallow
