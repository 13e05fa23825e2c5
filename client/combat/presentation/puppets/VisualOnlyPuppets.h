#pragma once

#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/puppets/SmallPuppets.h"

namespace Tallow {

class CombatCameraUtils;
class GameSoundManager;
class PuppetFactory;

// Moves the projectiles that have bounced off a unit. The simulation does not know these projectiles, so they
// are not in CombatScenePuppets.
class VisualOnlyPuppets final : public Larkhill::Object {
  public:
    VisualOnlyPuppets(PuppetFactory& puppetFactory, GameSoundManager& soundManager,
                      ProjectileDeflectionConfig deflectionConfig, const CombatCameraUtils& cameraUtils)
        : _puppetFactory(puppetFactory),
          _soundManager(soundManager),
          _deflectionConfig(deflectionConfig),
          _cameraUtils(cameraUtils) {}

    void CreateDeflectedProjectile(const ProjectilePuppetCreationArgs& args);
    void UpdateFromGameTimer(float deltaTime);
    void ClearPuppets();

  private:
    void Destroy(IPuppet& puppet);

    PuppetFactory& _puppetFactory;
    GameSoundManager& _soundManager;
    const ProjectileDeflectionConfig _deflectionConfig;
    const CombatCameraUtils& _cameraUtils;
    std::vector<IPuppet*> _deflectedProjectiles;
};

}  // namespace Tallow
