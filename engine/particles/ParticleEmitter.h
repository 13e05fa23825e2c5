#pragma once

#include <span>

#include "engine/core/Ref.h"
#include "engine/particles/ParticleValues.h"
#include "engine/render/Renderer.h"

namespace Engine {

// Emits copies of its sprite, which always face the camera. At first, they fly along the x-y plane of the
// emitter's object. If PlaysOnEnable is true, the emitter restarts whenever it is enabled, but emits nothing
// before its OnLateFrame, so that an effect from a pool can still be placed, coloured and delayed.
class ParticleEmitter final : public Renderer {
  public:
    // When the emitter emits
    bool PlaysOnEnable = true;
    float StartDelay = 0;
    float Duration = 1;  // how many seconds a cycle takes
    bool Loops = false;
    float Rate = 0;  // particles per second
    std::vector<ParticleBurst> Bursts;
    int MaxParticles = 200;
    float SimulationSpeed = 1;

    // How each particle begins. Angles are degrees, anticlockwise.
    Vector3 Area;         // the size of the box around the object in which particles appear
    float Direction = 0;  // 0 is upwards
    float Spread = 0;     // the whole angle of the fan around Direction
    ParticleValue StartLifetime = 1, StartSpeed = 0, StartAngle = 0;
    ParticleValue StartSize = 1;  // multiplies the sprite's own size and the object's scale
    Vector3 StartSizeMultiplier{1, 1, 1};
    Engine::Color StartColor;

    // How each particle moves and changes after it was emitted
    bool FollowsObject = false;  // if false, particles stay behind when the object moves
    float Gravity = 0;           // how fast particles accelerate downwards in the world
    float Drag = 0;              // how fast particles slow down
    ParticleValue Spin = 0;      // degrees per second
    Curve SizeOverLife;          // if it has no keys, the size doesn't change
    ColorGradient ColorOverLife;
    // Whenever a particle of this emitter dies, these emitters emit their bursts at its position. Usually
    // their own PlaysOnEnable is false.
    std::vector<Ref<ParticleEmitter>> SubEmitters;

    // If UsesCustomDepth is true, the emitter is sorted as if its object's z in the world were CustomDepth.
    bool UsesCustomDepth = false;
    float CustomDepth = 0;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Renderer::Fields(f);
        f("playsOnEnable", &T::PlaysOnEnable)("startDelay", &T::StartDelay)("duration", &T::Duration);
        f("loops", &T::Loops)("rate", &T::Rate)("bursts", &T::Bursts)("maxParticles", &T::MaxParticles);
        f("area", &T::Area)("direction", &T::Direction)("spread", &T::Spread);
        f("lifetime", &T::StartLifetime)("speed", &T::StartSpeed)("angle", &T::StartAngle);
        f("size", &T::StartSize)("sizeMultiplier", &T::StartSizeMultiplier)("startColor", &T::StartColor);
        f("followsObject", &T::FollowsObject)("gravity", &T::Gravity)("drag", &T::Drag)("spin", &T::Spin);
        f("sizeOverLife", &T::SizeOverLife)("colorOverLife", &T::ColorOverLife);
        f("subEmitters", &T::SubEmitters)("usesCustomDepth", &T::UsesCustomDepth);
        f("Play", &T::Play)("Stop", &T::Stop);
    }

    struct Particle {
        Vector3 position, velocity;  // in the world, or relative to the object if FollowsObject is true
        Vector2 size;
        float angle, spin;
        float age, lifetime;
        Engine::Color color;
    };
    std::span<const Particle> Particles() const { return _particles; }

    // Goes on after a pause. Otherwise begins the first cycle, unless the emitter is already emitting.
    void Play();
    void Pause() { _isPaused = true; }
    void Stop() { _isEmitting = false; }  // existing particles live on
    // Lets the sub-emitters emit as if each particle died now.
    void TriggerSubEmitters();

    void OnEnabled() override;
    void OnLateFrame() override;
    void Draw(DrawList& list, const Camera& camera) const override;

  private:
    void Move(Particle& particle, float dt) const;
    void EmitOver(float dt);
    void EmitWithinCycle(float from, float to);
    void Emit(int count, Vector3 origin, float partOfCycle);
    void TriggerSubEmitters(const Particle& particle);
    Vector3 PositionOf(const Particle& particle) const;

    std::vector<Particle> _particles;
    bool _isEmitting = false, _isPaused = false;
    float _waited = 0;  // how much of StartDelay has passed
    float _cycleTime = 0;
    float _owed = 0;  // the part of the next particle that is due already; at 1, the particle is emitted
};

}  // namespace Engine
