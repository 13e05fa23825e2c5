#pragma once

#include "client/ui/animation/ProgrammaticAnimation.h"
#include "engine/math/Quaternion.h"

namespace Tallow {

// The base of endless animations that swing a value around its initial value, on the chosen axes.
class Oscillator : public ProgrammaticAnimation {
  public:
    float FrequencyScalar = 1, MagnitudeScalar = 1;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_xAxis", &T::_xAxis)("_yAxis", &T::_yAxis)("_zAxis", &T::_zAxis);
        f("_frequency", &T::_frequency)("_magnitude", &T::_magnitude);
    }

    void OnStart() override { _base = Read(); }

  protected:
    virtual Engine::Vector3 Read() const = 0;
    virtual void Write(Engine::Vector3 value) = 0;

  private:
    void UpdateAnimation(float) override;

    bool _xAxis = false, _yAxis = false, _zAxis = false;
    Engine::Vector3 _frequency;  // radians in a second
    Engine::Vector3 _magnitude, _base;
};

// Swings the x, y and z of the rotation's quaternion, so a magnitude of 0.1 is about 11 degrees.
class RotationOscillator final : public Oscillator {
    Engine::Vector3 Read() const override;
    void Write(Engine::Vector3 value) override;
};

}  // namespace Tallow
