#pragma once

#include <algorithm>
#include <cmath>

#include "client/ui/interaction/InputGate.h"
#include "engine/core/Time.h"
#include "engine/math/Vector3.h"

namespace Tallow {

// Decides which taker gets a touch: what the player holds, a sun, a pickup, or a control (a seed packet, a
// tool or a boost). A quick second touch at the same position, or on the same control, goes to the same
// taker. So an accidental tap neither uses up what the player holds, nor undoes the first tap on a control.
class Touch {
  public:
    enum class Taker { Hand, Sun, Pickup, Control };

    void GiveTo(Taker taker, Engine::Vector3 screen, int32_t control = 0) {
        _taker = taker;
        _control = control;
        _place = screen.XY();
        _until = INFINITY;
    }
    void End() { _until = std::min(_until, Engine::Time::Real() + InputGate::kTimeToSee); }

    // Returns the taker of the touch, which is now at `screen`. If a drag leaves its pickup or control, the
    // taker becomes Hand, because the player now holds something. A drag that began at a sun only collects
    // suns, so its taker stays Sun.
    Taker TakerAt(Engine::Vector3 screen) {
        const bool isSweep = _taker == Taker::Sun && _until == INFINITY;
        const bool isThere = Engine::Time::Real() < _until && InputGate::IsSamePlace(_place, screen.XY());
        if (!isSweep && !isThere) _taker = Taker::Hand;
        return _taker;
    }
    // True if the touch, or a quick second one, belongs to this control. Ignores the position, because two taps
    // on neighbouring seed packets can be closer together than two taps on the same packet.
    bool BelongsTo(int32_t control) const {
        return _taker == Taker::Control && _control == control && Engine::Time::Real() < _until;
    }

  private:
    Taker _taker = Taker::Hand;
    int32_t _control = 0;  // the id of the control if _taker is Control
    Engine::Vector2 _place;
    // The time until which a touch at _place goes to _taker. INFINITY while the touch lasts.
    double _until = 0;
};

}  // namespace Tallow
