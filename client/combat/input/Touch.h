#pragma once

#include <algorithm>
#include <cmath>

#include "client/ui/interaction/InputGate.h"
#include "engine/core/Time.h"
#include "engine/math/Vector3.h"

namespace Tallow {

// Decides who gets a touch: what is in the hand, a sun, a pickup or a seed packet. The first taker keeps the
// touch until it ends. A touch at the same place right afterwards goes to the same taker, so that an
// accidental second tap does not use up what is in the hand.
class Touch {
  public:
    enum class Taker { Hand, Sun, Pickup, Packet };

    void GiveTo(Taker taker, Engine::Vector3 screen) {
        _taker = taker;
        _place = screen.XY();
        _until = INFINITY;
    }
    void End() { _until = std::min(_until, Engine::Time::Real() + InputGate::kTimeToSee); }

    // Returns who gets the touch at this point. A drag that begins at a sun only collects suns. A pickup or a
    // packet is in the hand as soon as it is dragged away from its place.
    Taker TakerAt(Engine::Vector3 screen) {
        const bool isSweep = _taker == Taker::Sun && _until == INFINITY;
        const bool isThere = Engine::Time::Real() < _until && InputGate::IsSamePlace(_place, screen.XY());
        if (!isSweep && !isThere) _taker = Taker::Hand;
        return _taker;
    }

  private:
    Taker _taker = Taker::Hand;
    Engine::Vector2 _place;
    double _until = 0;  // INFINITY until the touch ends
};

}  // namespace Tallow
