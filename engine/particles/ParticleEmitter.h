#pragma once

#include <span>

#include "engine/core/Ref.h"
#include "engine/particles/ParticleValues.h"
#include "engine/render/Renderer.h"

namespace Engine {

// Throws copies of its sprite, which face the camera, in the x-y plane of its object. It starts afresh
// whenever it is enabled, and emits nothing before its step in the late frame: so an effect from a pool can
// still be placed, coloured and delayed.
class ParticleEmitter final : public Renderer {
  public:
    // When it emits
    bool PlaysOnEnable = true;
    float StartDelay = 0;
    float Duration = 1;  // of a cycle
    bool Loops = false;
    float Rate = 0;  // particles a second
    std::vector<ParticleBurst> Bursts;
    int MaxParticles = 200;
    float SimulationSpeed = 1;

    // How each particle begins. Angles are degrees, anticlockwise.
    Vector3 Area;         // the size of the box around the object in which it appears
    float Direction = 0;  // 0 is upwards
    float Spread = 0;     // the whole fan around that
    ParticleValue StartLifetime = 1, StartSpeed = 0, StartAngle = 0;
    ParticleValue StartSize = 1;  // times the sprite's own, and the object's scale
    Vector3 StartSizeMultiplier{1, 1, 1};
    Engine::Color StartColor;

    // What becomes of it
    bool FollowsObject = false;  // otherwise it stays behind in the world when the object moves
    float Gravity = 0;           // downwards in the world
    float Drag = 0;              // how fast it slows down
    ParticleValue Spin = 0;      // degrees a second
    Curve SizeOverLife;          // 1 without keys
    ColorGradient ColorOverLife;
    // They throw their bursts where it dies. Most do not play by themselves.
    std::vector<Ref<ParticleEmitter>> SubEmitters;

    // With it, the emitter is sorted as if it stood at the z of the world that is given here.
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
        Vector3 position, velocity;  // in the world, or from the object if they follow it
        Vector2 size;
        float angle, spin;
        float age, lifetime;
        Engine::Color color;
    };
    std::span<const Particle> Particles() const { return _particles; }

    // Goes on after a pause; otherwise begins its first cycle, unless it is emitting.
    void Play();
    void Pause() { _isPaused = true; }
    void Stop() { _isEmitting = false; }  // those in the air live on
    // As if each of its particles died now.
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
    float _waited = 0;  // of the start delay
    float _cycleTime = 0;
    float _owed = 0;  // the part of a particle that its rate has not yet brought
};

}  // namespace Engine
