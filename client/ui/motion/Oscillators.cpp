#include "client/ui/motion/Oscillators.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

void Oscillator::UpdateAnimation(float) {
    auto swing = [this](bool moves, float frequency, float magnitude) {
        return moves ? magnitude * MagnitudeScalar * std::sin(frequency * FrequencyScalar * ElapsedTime())
                     : 0;
    };
    Write(_base + Engine::Vector3{swing(_xAxis, _frequency.x, _magnitude.x),
                                  swing(_yAxis, _frequency.y, _magnitude.y),
                                  swing(_zAxis, _frequency.z, _magnitude.z)});
}

class PositionOscillator final : public Oscillator {
    Engine::Vector3 Read() const override { return Object().LocalPosition(); }
    void Write(Engine::Vector3 value) override { Object().SetLocalPosition(value); }
};
AUTHORED(PositionOscillator);

class ScaleOscillator final : public Oscillator {
    Engine::Vector3 Read() const override { return Object().LocalScale(); }
    void Write(Engine::Vector3 value) override { Object().SetLocalScale(value); }
};
AUTHORED(ScaleOscillator);

AUTHORED(RotationOscillator);

Engine::Vector3 RotationOscillator::Read() const {
    const Engine::Quaternion rotation = Object().LocalRotation();
    return {rotation.x, rotation.y, rotation.z};
}

void RotationOscillator::Write(Engine::Vector3 value) {
    const float length = std::sqrt(Dot(value, value) + 1);
    Object().SetLocalRotation({value.x / length, value.y / length, value.z / length, 1 / length});
}

// Turns its object about its own axes, by `_amount` degrees in a second.
class Spin final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_amount", &T::_amount);
    }

  private:
    void UpdateAnimation(float deltaTime) override {
        Object().SetLocalRotation(Object().LocalRotation() * Engine::Quaternion::Euler(_amount * deltaTime));
    }

    Engine::Vector3 _amount;
};
AUTHORED(Spin);

}  // namespace Tallow
