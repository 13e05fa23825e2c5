#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/ActionTypeDefinition.proto.h"
#include "sim/core/abilities/AbilityApplier.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/abilities/AbilityDurationSystem.h"
#include "sim/core/abilities/ActionCycleSystems.h"
#include "sim/core/abilities/BehaviorSystems.h"
#include "sim/core/abilities/CooldownSystems.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/units/Unit_testing.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"

namespace TallowSimCoreLib::Game {

// A fixture with one plant, to which tests give abilities.
class AbilityTest : public UnitTest {
  protected:
    AbilityTest() {
        AddSystems<PayloadCleanupSystem, AbilityDurationSystem, InactiveUnitBehaviorSystem,
                   ChangeUnitBehaviorSystem, ActiveUnitBehaviorSystem, RandomAbilityUnitBehaviorSystem,
                   ForceAbilityUnitBehaviorSystem, AfterSpawnActionDelaySystem, AllAbilityCooldownSystem,
                   ActionCooldownSystem, StartActionSystem, ActionCycleSystem, ActionWaitingToStartSystem,
                   ActionSystem, ResetAllAbilityCooldownSystem>();
    }

    // Defines an ability and returns its id, which is counted from 1. Takes the fields as protobuf text, such
    // as Cooldown { CooldownInMs { Max { Base: 500 } } }. The ability acts on its own unit: by default
    // at once, and again every second.
    int32_t DefineAbility(const std::string& text = "") {
        AbilityDefinition& ability = *_abilities.Add();
        Parse(text, ability);
        ability.SetId(_abilities.size());
        if (!ability.HasTriggerData()) ability.MutableTriggerData()->SetTrigger(ON_ACTION);
        ability.MutableTargetDefinition()->SetTargeting(TARGET_TYPE_SELF);
        if (ability.TimelineGroups().empty())
            Parse("Timelines { ActionCycle { ScalableIntervalInMs { Base: 1000 } } }",
                  *ability.MutableTimelineGroups()->Add());
        for (AbilityTimelineGroupDefinition& group : *ability.MutableTimelineGroups()) {
            for (AbilityTimelineDefinition& timeline : *group.MutableTimelines()) {
                timeline.SetInheritTriggerTargeting(true);
                if (!timeline.HasActionType()) timeline.MutableActionType()->MutableInstant();
            }
        }
        context.AbilityDatabase.SetAbilities(_abilities);
        return ability.Id();
    }

    // Gives the ability to the plant, and returns the entity of this ability. `entry` is text with further
    // fields of the AbilityEntry, such as Weight: 3.
    GameEntity& Give(int32_t abilityId, const std::string& entry = "") {
        AbilityEntry unitAbility;
        Parse(entry, unitAbility);
        unitAbility.SetAbilityId(abilityId);
        AbilityApplier::AddAbility(context, plant, unitAbility);
        return *plant.AbilityEntities.back();
    }

    void RunTick() {
        for (auto& system : _systems)
            system->Update();
    }

    // Returns the ids of the abilities that acted in the last tick.
    std::vector<int32_t> Actions() {
        std::vector<int32_t> abilities;
        for (const GameEntity& payload : context.GetGroup(AllOf<PayloadComponent, DoActionComponent>()))
            abilities.push_back(payload.Get<PayloadComponent>().AbilityId());
        return abilities;
    }

    template <class Message>
    static void Parse(const std::string& text, Message& message) {
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &message)) << text;
    }

    EventRecorder<AttackCycleStartedEventArgs> started{context.Output};
    EventRecorder<AttackCycleStoppedEventArgs> stopped{context.Output};

  private:
    template <class... Systems>
    void AddSystems() {
        (_systems.push_back(std::make_unique<Systems>(context)), ...);
    }

    GameEntity& SpawnPlant() {
        Define({"Faction: PLANTS  UnitProperties { Plant {} }"});
        return Spawn({.Id = 0});
    }

    google::protobuf::RepeatedPtrField<AbilityDefinition> _abilities;
    std::vector<std::unique_ptr<SimSystem>> _systems;

  protected:
    GameEntity& plant = SpawnPlant();
};

}  // namespace TallowSimCoreLib::Game
