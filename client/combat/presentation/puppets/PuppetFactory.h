#pragma once

#include "client/combat/presentation/bars/PuppetUiFactory.h"
#include "client/combat/presentation/puppets/PuppetAvatarFactory.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"

namespace Tallow {

struct CombatDefinitionData;

// Creates and destroys puppets, with their avatars and bars. Owns all puppets.
class PuppetFactory {
  public:
    PuppetFactory(const CombatScenePuppets& puppets, ICombatObjectLifeCycleManager& objectManager,
                  IVfxSystem& vfxSystem, const GenericVisualConfig& config, IPuppetAudioManager& audioManager,
                  const CombatDefinitionData& definitionData);

    Larkhill::Event<UnitPuppet&> OnUnitCreated;

    UnitPuppet& CreateUnitPuppet(const UnitDefinition& unit, const UnitState& state);
    ProjectilePuppet& CreateProjectilePuppet(const ProjectilePuppetCreationArgs& args);
    SunPuppet& CreateSunPuppet();
    OnBoardBoostPuppet& CreateOnBoardInstantUsePlantBoostPuppet(InstanceId id, const UnitDefinition& unit);
    OnBoardBoostPuppet& CreateOnBoardPlantFoodPuppet(InstanceId id);

    void DestroyUiView(IPuppet& puppet);
    void DestroyPuppet(IPuppet& puppet);

  private:
    template <class Puppet>
    Puppet& Fetch();
    OnBoardBoostPuppet& CreateBoost(InstanceId id, UnitId unitId, const std::string& alias);
    const DamageTypeDefinition& DamageTypeOf(const UnitDefinition& unit) const;

    ICombatObjectLifeCycleManager& _objectManager;
    const CombatDefinitionData& _definitionData;
    PuppetAvatarFactory _avatarFactory;
    PuppetUiFactory _puppetUiFactory;
    std::vector<std::unique_ptr<IPuppet>> _puppets;
    std::vector<IPuppet*> _waitingPuppets;
};

}  // namespace Tallow
