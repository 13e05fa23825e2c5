#include "client/combat/presentation/effects/ParticleSystemController.h"

#include "engine/core/SceneObject.h"
#include "engine/particles/ParticleEmitter.h"

namespace Tallow {

void ParticleSystemController::Initialize(const SceneObject& object) {
    const auto emitters = object.GetAllBelow<Engine::ParticleEmitter>();
    _particleSystems.assign(emitters.begin(), emitters.end());
}

float ParticleSystemController::GetMaxDuration() const {
    float duration = 0;
    for (const auto& emitter : _particleSystems)
        duration = std::max(duration, emitter->StartLifetime.LastMax());
    return duration;
}

// Sets the speed to 0 instead of stopping the emitters: an emitter that is played again would repeat its
// burst.
void ParticleSystemController::Pause() {
    _isPaused = true;
    UpdateSpeed();
}

void ParticleSystemController::Resume() {
    _isPaused = false;
    UpdateSpeed();
}

void ParticleSystemController::SetSpeed(float speed) {
    _localSpeed = speed;
    UpdateSpeed();
}

void ParticleSystemController::SetGlobalSpeed(float speed) {
    _globalSpeed = speed;
    UpdateSpeed();
}

void ParticleSystemController::UpdateSpeed() {
    for (const auto& emitter : _particleSystems)
        emitter->SimulationSpeed = _isPaused ? 0 : _globalSpeed * _localSpeed;
}

void ParticleSystemController::SetCustomDataPosition(Vector3 position) {
    for (const auto& emitter : _particleSystems)
        emitter->CustomDepth = position.z;
}

void ParticleSystemController::AddToSpawnDelay(float delay) {
    for (const auto& emitter : _particleSystems)
        emitter->StartDelay += delay;
}

void ParticleSystemController::ApplySubEmitterHackFix() {
    for (const auto& emitter : _particleSystems)
        emitter->TriggerSubEmitters();
}

}  // namespace Tallow
