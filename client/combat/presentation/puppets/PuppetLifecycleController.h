#pragma once

#include <functional>

#include "client/combat/presentation/puppets/CombatScenePuppets.h"

namespace Tallow {

class GameSoundManager;
class PuppetAudioManager;
class PuppetFactory;

// Creates puppets, shows their death, and returns them to their pool, as the simulation reports.
class PuppetLifecycleController final : public Larkhill::Object {
  public:
    PuppetLifecycleController(CombatScenePuppets& puppets, PuppetFactory& puppetFactory,
                              GameSoundManager& soundManager, PuppetAudioManager& puppetAudioManager)
        : _puppets(puppets),
          _puppetFactory(puppetFactory),
          _soundManager(soundManager),
          _puppetAudioManager(puppetAudioManager) {}

    // These two functions let the battle's sound follow the units. OnUnitAudioStarting is called before a
    // unit's first sound, and OnUnitAudioStopped after its last one.
    std::function<void(UnitPuppet&, const UnitState&)> OnUnitAudioStarting;
    std::function<void(UnitPuppet&)> OnUnitAudioStopped;

    // Creates a puppet, but does not move it to the unit's position. The caller has to do that.
    UnitPuppet& CreateUnitPuppet(const UnitDefinition& unit, const UnitState& state);
    void CreateProjectilePuppet(const ProjectilePuppetCreationArgs& args);
    SunPuppet& CreateSunPuppet(InstanceId id);
    OnBoardBoostPuppet& CreateOnBoardInstantUsePlantBoost(InstanceId id, const UnitDefinition& unit);
    OnBoardBoostPuppet& CreateOnBoardPlantFoodBoost(InstanceId id);

    // Suns and boosts are destroyed at once, other puppets by CleanupDeadPuppets once their death has been
    // shown.
    void KillPuppet(InstanceId id);
    void CleanupDeadPuppets();
    // These remove puppets at once, without showing their death.
    void RemoveUnitPuppet(InstanceId id);
    void RemoveAllPuppets();

    bool IsUnitDyingOrDead(const UnitPuppet& puppet) const { return _endingPuppets.contains(&puppet); }

  private:
    struct Ending {
        InstanceId Id;
        bool IsDead = false;
    };

    void SetupUnitAudio(UnitPuppet& puppet, const UnitDefinition& unit, const UnitState& state);
    template <class Puppet>
    Puppet& Start(Puppet& puppet);
    void MarkPuppetAsDying(IPuppet& puppet, InstanceId id);
    void EndAtOnce(InstanceId id);
    void HandlePuppetDeathComplete(IPuppet& puppet);
    void Destroy(InstanceId id);

    CombatScenePuppets& _puppets;
    PuppetFactory& _puppetFactory;
    GameSoundManager& _soundManager;
    PuppetAudioManager& _puppetAudioManager;
    std::unordered_map<const IPuppet*, Ending> _endingPuppets;
    // CleanupDeadPuppets destroys these puppets later, because a puppet can die during a loop over _puppets.
    std::vector<InstanceId> _deadPuppets;
};

}  // namespace Tallow
