#pragma once

#include <algorithm>
#include <cmath>

#include "client/ui/interaction/InputGate.h"
#include "engine/core/Time.h"
#include "engine/math/Vector3.h"

namespace Tallow {

// Decides what a touch is for: what the player holds, a sun, a pickup, or a control (a seed packet, a tool or
// a boost). A quick second touch of the same place or control goes to the same taker, so that an accidental
// double tap does no harm.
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

    // Returns the taker of the touch, which is now at `screen`. A touch that has moved away belongs to Hand,
    // but one that began at a sun goes on collecting suns.
    Taker TakerAt(Engine::Vector3 screen) {
        const bool isSweep = _taker == Taker::Sun && _until == INFINITY;
        const bool isThere = Engine::Time::Real() < _until && InputGate::IsSamePlace(_place, screen.XY());
        if (!isSweep && !isThere) _taker = Taker::Hand;
        return _taker;
    }
    // True while a touch belongs to this control, and shortly afterwards.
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
