#pragma once

#include <google/protobuf/text_format.h>
#include <gtest/gtest.h>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/payloads/ActionResolvers.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/DamageTypeComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

// A plant and a zombie, with functions that create payloads and resolve them.
class PayloadTest : public testing::Test {
  protected:
    GameEntity& AddUnit(Faction faction, int32_t health) {
        GameEntity& unit = context.SimObjects.CreateSimObject();
        unit.Definition = &_definition;
        unit.Add<UnitComponent>();
        unit.Add<LevelsComponent>().SetUnitLevel(1);
        unit.Add<PositionComponent>();
        unit.Add<OrientationComponent>();
        unit.Add<DamageTypeComponent>();
        unit.Add<AbilitiesComponent>();
        unit.Set<PlantComponent>(faction == PLANTS);
        unit.Set<ZombieComponent>(faction == ZOMBIES);
        AddStat(unit, HEALTH_STAT, health);
        AddStat(unit, MAX_HEALTH_STAT, health);
        return unit;
    }

    void AddStat(GameEntity& unit, StatType type, int32_t value) {
        StatLifecycleUtility::AddStat(context, unit, type, value);
    }

    // Creates a payload with these targets. Each effect is text: Attack { RemoveTargetIfKilled: true }.
    GameEntity& CreatePayload(GameEntity& source, const std::vector<GameEntity*>& targets,
                              std::initializer_list<const char*> effects) {
        AbilityTimelineDefinition timeline;
        AbilityActionDefintion& action = *timeline.MutableActions()->Add();
        for (const char* effect : effects)
            EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(
                effect, action.MutableEffects()->Add()->MutableEffect()));

        GameEntity& payload = PayloadFactory::CreatePayload(context, source, {}, timeline);
        for (const GameEntity* target : targets)
            payload.Get<TargetsComponent>().MutableTargets()->Add(IdOf(*target));
        return payload;
    }

    void Resolve(GameEntity& payload) {
        for (const PayloadAction& action : payload.Get<PayloadComponent>().Actions())
            ActionResolvers::Resolve(context, action, payload);
    }

    static InstanceId IdOf(const GameEntity& entity) { return entity.Id(); }

    GameContext context;

  private:
    UnitDefinition _definition;

  protected:
    GameEntity& plant = AddUnit(PLANTS, 100);
    GameEntity& zombie = AddUnit(ZOMBIES, 100);
};

}  // namespace TallowSimCoreLib::Game
