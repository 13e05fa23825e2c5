#pragma once

#include <memory>

#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"

namespace Tallow {

class PuppetAnimationConfig;

// Plays the clips of a projectile.
class IProjectileAnimationController {
  public:
    // Creates the controller for a projectile. If `config` has clips for the type Projectile, the controller
    // fits these clips to the flight time. Otherwise the first clip player on or below the object plays by
    // itself.
    static std::unique_ptr<IProjectileAnimationController> Create(
        std::shared_ptr<const PuppetAnimationConfig> config, SceneObject* model, SceneObject& object);
    virtual ~IProjectileAnimationController() = default;

    virtual void Start([[maybe_unused]] AttackCycleDuration flightTime) {}
    virtual void Stop() {}
    virtual void SetSpeed(float speed) = 0;
    virtual void SetPaused(bool isPaused) = 0;
};

}  // namespace Tallow
