#include "engine/particles/ParticleEmitter.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"
#include "engine/render/Camera.h"

namespace Engine {

AUTHORED(ParticleEmitter);

namespace {

// The shortest cycle, and the shortest interval between bursts. With 0, a step might never end.
constexpr float kShortestInterval = 0.01f;

// Returns how often the burst has been emitted before this time of the cycle.
int TimesBefore(const ParticleBurst& burst, float time) {
    if (time <= burst.time) return 0;
    int times = std::ceil((time - burst.time) / std::max(burst.repeatInterval, kShortestInterval));
    return burst.cycleCount > 0 ? std::min(times, burst.cycleCount) : times;
}

bool Happens(const ParticleBurst& burst) {
    return burst.probability >= 1 || Random::Range(0.0f, 1.0f) < burst.probability;
}

}  // namespace

void ParticleEmitter::OnEnabled() {
    _particles.clear();
    _isEmitting = _isPaused = false;
    if (PlaysOnEnable) Play();
}

void ParticleEmitter::Play() {
    if (std::exchange(_isPaused, false) || std::exchange(_isEmitting, true)) return;
    _waited = _cycleTime = _owed = 0;
}

void ParticleEmitter::OnLateFrame() {
    float dt = Time::Delta() * SimulationSpeed;
    if (_isPaused || dt <= 0) return;

    auto isDead = [](const Particle& particle) { return particle.age >= particle.lifetime; };
    for (Particle& particle : _particles) {
        Move(particle, dt);
        if (isDead(particle)) TriggerSubEmitters(particle);
    }
    std::erase_if(_particles, isDead);
    EmitOver(dt);
}

void ParticleEmitter::Move(Particle& particle, float dt) const {
    Vector3 before = particle.velocity;
    particle.velocity.y -= Gravity * dt;
    if (Drag != 0) particle.velocity *= std::exp(-Drag * dt);
    particle.position += (before + particle.velocity) * (dt / 2);
    particle.angle += particle.spin * dt;
    particle.age += dt;
}

void ParticleEmitter::EmitOver(float dt) {
    float wait = std::clamp(StartDelay - _waited, 0.0f, dt);
    _waited += wait;
    float duration = std::max(Duration, kShortestInterval);
    for (float left = dt - wait; _isEmitting && left > 0;) {
        float from = _cycleTime;
        _cycleTime = std::min(from + left, duration);
        EmitWithinCycle(from, _cycleTime);
        if (_cycleTime < duration) return;
        left -= duration - from;
        _cycleTime = 0;
        _isEmitting = Loops;
    }
}

void ParticleEmitter::EmitWithinCycle(float from, float to) {
    _owed += Rate * (to - from);
    int count = _owed;
    _owed -= count;
    for (const ParticleBurst& burst : Bursts)
        for (int times = TimesBefore(burst, to) - TimesBefore(burst, from); times > 0; --times)
            if (Happens(burst)) count += burst.count;
    Emit(count, Object().Position(), from / std::max(Duration, kShortestInterval));
}

void ParticleEmitter::Emit(int count, Vector3 origin, float partOfCycle) {
    const Matrix4& place = Object().WorldMatrix();
    if (FollowsObject) origin -= place.Position();
    Vector2 scale{place.Column(0).XYZ().Length(), place.Column(1).XYZ().Length()};
    auto within = [](float width) { return Random::Range(-width / 2, width / 2); };

    for (; count > 0 && std::ssize(_particles) < MaxParticles; --count) {
        float direction = (Direction + within(Spread)) * kRadiansPerDegree;
        Vector3 velocity = Vector3{-std::sin(direction), std::cos(direction)} * StartSpeed.Draw(partOfCycle);
        _particles.push_back(
            {.position = origin + place.TransformDirection({within(Area.x), within(Area.y), within(Area.z)}),
             .velocity = place.TransformDirection(velocity),
             .size = scale * StartSizeMultiplier.XY() * StartSize.Draw(partOfCycle),
             .angle = StartAngle.Draw(partOfCycle),
             .spin = Spin.Draw(partOfCycle),
             .age = 0,
             .lifetime = std::max(StartLifetime.Draw(partOfCycle), kShortestInterval),
             .color = StartColor});
    }
}

void ParticleEmitter::TriggerSubEmitters() {
    for (const Particle& particle : _particles)
        TriggerSubEmitters(particle);
}

void ParticleEmitter::TriggerSubEmitters(const Particle& particle) {
    for (ParticleEmitter* other : SubEmitters) {
        if (!other || other == this || !other->IsActive()) continue;
        for (const ParticleBurst& burst : other->Bursts)
            if (Happens(burst)) other->Emit(burst.count, PositionOf(particle), 0);
    }
}

Vector3 ParticleEmitter::PositionOf(const Particle& particle) const {
    return FollowsObject ? Object().Position() + particle.position : particle.position;
}

void ParticleEmitter::Draw(DrawList& list, const Camera& camera) const {
    if (!Sprite || _particles.empty()) return;
    Vector3 place = Object().Position();
    uint64_t key = SortingKey(list, {place.XY(), UsesCustomDepth ? CustomDepth : place.z});
    Quaternion facing = camera.Object().Rotation();
    Vector3 right = facing * Vector3{1, 0, 0}, up = facing * Vector3{0, 1, 0};

    for (const Particle& particle : _particles) {
        float life = particle.age / particle.lifetime;
        Vector2 size =
            Sprite->Size() * particle.size * (SizeOverLife.keys.empty() ? 1 : SizeOverLife.At(life));
        float sine = std::sin(particle.angle * kRadiansPerDegree),
              cosine = std::cos(particle.angle * kRadiansPerDegree);
        Vector3 across = (right * cosine + up * sine) * size.x,
                upwards = (up * cosine - right * sine) * size.y;
        Vector3 lowerLeft = PositionOf(particle) - across * Sprite->pivot.x - upwards * Sprite->pivot.y;
        Engine::Color color = Color * particle.color * ColorOverLife.At(life);
        auto corner = [&](Vector2 uv) {
            Vertex vertex = MakeVertex(lowerLeft + across * uv.x + upwards * uv.y, uv);
            vertex.color = color;
            return vertex;
        };
        list.AddQuad(key, Style(), {corner({0, 0}), corner({1, 0}), corner({0, 1}), corner({1, 1})});
    }
}

}  // namespace Engine
