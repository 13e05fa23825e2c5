#pragma once

#include <vector>

#include "client/combat/presentation/Names.h"

namespace Engine {
class ParticleEmitter;
}

namespace Tallow {

// Drives all emitters on and below an object together.
class ParticleSystemController {
  public:
    void Initialize(const SceneObject& object);  // finds the active emitters

    float GetMaxDuration() const;  // the longest life of a particle; delays do not count
    void Pause();
    void Resume();
    // The particles' speed is the product of these two speeds.
    void SetSpeed(float speed);
    void SetGlobalSpeed(float speed);
    void SetCustomDataPosition(Vector3 position);
    void AddToSpawnDelay(float delay);
    void ApplySubEmitterHackFix();

  private:
    void UpdateSpeed();

    std::vector<Ref<Engine::ParticleEmitter>> _particleSystems;
    float _globalSpeed = 1, _localSpeed = 1;
    bool _isPaused = false;
};

}  // namespace Tallow
