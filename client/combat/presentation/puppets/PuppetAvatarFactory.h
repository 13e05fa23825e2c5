#pragma once

#include <stdexcept>

#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/combat/presentation/puppets/PuppetSlotController.h"
#include "client/combat/presentation/puppets/SmallPuppets.h"

namespace Tallow {

class CombatScenePuppets;
struct GenericVisualConfig;

class MissingPuppetAvatarAssetException : public std::runtime_error {
  public:
    explicit MissingPuppetAvatarAssetException(const std::string& assetKey)
        : std::runtime_error("Tried to load: '" + assetKey + "'") {}
};

// Takes the avatars of units, projectiles, suns and boosts from the battle's pools, and initializes them.
class PuppetAvatarFactory {
  public:
    PuppetAvatarFactory(const CombatScenePuppets& puppets, ICombatObjectLifeCycleManager& objectManager,
                        IVfxSystem& vfxSystem, const GenericVisualConfig& config,
                        IPuppetAudioManager& audioManager);

    // Creates a unit's avatar without initializing it. This function and the next two throw
    // MissingPuppetAvatarAssetException if there is no template for the avatar.
    static IUnitPuppetAvatarView& CreateUnitAvatarObject(const UnitDefinition& unit,
                                                         ICombatObjectLifeCycleManager& objectManager,
                                                         bool shouldUseAltPrefab = false);
    IUnitPuppetAvatarView& CreateUnitAvatar(const UnitDefinition& unit, const UnitState& state);
    ProjectilePuppetAvatarView& CreateProjectileAvatar(const ProjectilePuppetCreationArgs& args);
    SunPuppetAvatarView& CreateSunAvatar();
    OnBoardBoostPuppetAvatarView& CreateOnBoardBoostAvatar(const std::string& alias);

  private:
    bool ShouldUseAlternativePrefab(const UnitDefinition& unit, const UnitState& state) const;
    void ConfigureAvatar(IUnitPuppetAvatarView& avatar, const UnitDefinition& unit, const UnitState& state);
    template <class View>
    View& CreatePickup(const std::string& prefabId);

    const CombatScenePuppets& _puppets;
    ICombatObjectLifeCycleManager& _objectManager;
    const GenericVisualConfig& _config;
    const PuppetAvatarContext _puppetContext;
    PuppetSlotController _slots;
};

}  // namespace Tallow
