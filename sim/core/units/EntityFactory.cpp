/*
 * Builds a unit entity from its definition and the spawn arguments. Real units and previews run
 * through the same sequence in Create, where each helper adds one group of components and relies
 * on what earlier steps have stored on the unit. A preview skips the partitions, the abilities and
 * the boss tracker. Spawn arguments can replace values from the definition, such as the health of
 * a clone, a copied orientation or the delay before the first action.
 */
#include "sim/core/units/EntityFactory.h"

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/abilities/AbilityApplier.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/board/UnitPositionUtils.h"
#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/HitboxUtils.h"
#include "sim/core/movement/MovementTypeApplier.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/AttributeApplier.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitDefinitionExtensions.h"
#include "sim/database/BossUtils.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/AfterSpawnActionDelayComponent.proto.h"
#include "simcore/components/BossTrackerComponent.proto.h"
#include "simcore/components/DamageTypeComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/States.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

void AddLevels(GameEntity& unit, const UnitProgression& progression) {
    LevelsComponent& levels = unit.Add<LevelsComponent>();
    levels.SetUnitLevel(progression.Level);
    levels.SetPlantFoodLevel(progression.PlantFoodLevel);
    levels.SetPromotionLevel(progression.PromotionLevel);
}

// Needs unit.Definition to be set. The health of a clone comes from the copied state, so a unit
// with 50 of 200 health is cloned with 50 of 200, while a new unit starts with its current health
// equal to its maximum.
void AddStats(GameContext& context, GameEntity& unit, const UnitSpawnArgs& args) {
    const UnitDefinition& definition = *unit.Definition;
    auto addStat = [&](StatType type, int32_t value) {
        StatLifecycleUtility::AddStat(context, unit, type, value);
    };
    if (args.CloneState) {
        addStat(HEALTH_STAT, args.CloneState->Health.Current);
        addStat(MAX_HEALTH_STAT, args.CloneState->Health.Max);
        ArmorExtensions::AddArmorStacks(unit, args.CloneState->ArmorStacks,
                                        args.CloneState->ArmorStopsDamage);
        unit.Add<MaterialComponent>().SetMaterial(args.CloneState->Material);
    } else {
        const int32_t health =
            UnitDefinitionExtensions::GetStatValue(definition, "Health", args.Progression.Level);
        addStat(HEALTH_STAT, health);
        addStat(MAX_HEALTH_STAT, health);
        unit.Add<MaterialComponent>().SetMaterial(definition.Material());
    }
    // Damage and the speeds are not part of the cloned state that is read here. A clone gets the
    // damage for the level in its own arguments and starts at default speed, like a new unit.
    addStat(DAMAGE_STAT,
            UnitDefinitionExtensions::GetStatValue(definition, "Damage", args.Progression.Level));
    addStat(ATTACK_SPEED_RAW_STAT, StatLifecycleUtility::DefaultSpeed);
    addStat(MOVEMENT_SPEED_RAW_STAT, StatLifecycleUtility::DefaultSpeed);
    addStat(COOLDOWN_SPEED_PERCENT_STAT, StatLifecycleUtility::DefaultSpeed);
}

void AddOrientation(GameEntity& unit, const UnitSpawnArgs& args, DirectionType defaultOrientation) {
    // The orientation is copied only if there is a target, the flag is set and the target has an
    // orientation. If one of these fails, the unit faces the default direction of its type.
    const auto* copied = args.TargetToCopy != nullptr && args.CopyOrientation
                             ? args.TargetToCopy->Find<OrientationComponent>()
                             : nullptr;
    unit.Add<OrientationComponent>().SetValue(copied != nullptr ? copied->Value() : defaultOrientation);
}

void AddTypeProperties(GameEntity& unit, const UnitSpawnArgs& args) {
    const UnitPropertiesDefinition& properties = unit.Definition->UnitProperties();
    switch (properties.UnitProperties_case()) {
        case UnitPropertiesDefinition::kPlant:
            unit.Set<FighterComponent>();
            // The definition stores the exception, so a plant that says nothing about it counts as
            // occupying its cell. Obstacles work the other way round and must ask for it.
            unit.Set<CellOccupierComponent>(!properties.Plant().DoesNotOccupyEntireCell());
            AddOrientation(unit, args, DIRECTION_TYPE_RIGHT);
            break;
        case UnitPropertiesDefinition::kZombie:
            unit.Set<FighterComponent>();
            AddOrientation(unit, args, DIRECTION_TYPE_LEFT);
            break;
        case UnitPropertiesDefinition::kObstacle:
            unit.Set<ObstacleComponent>();
            unit.Set<CellOccupierComponent>(properties.Obstacle().OccupiesCell());
            AddOrientation(unit, args, properties.Obstacle().Orientation());
            break;
        // A definition without type properties still gets an orientation, but is neither a fighter
        // nor an obstacle.
        case UnitPropertiesDefinition::UNITPROPERTIES_NOT_SET:
            AddOrientation(unit, args, DIRECTION_TYPE_LEFT);
            break;
    }
}

void AddPosition(GameEntity& unit, const UnitSpawnArgs& args) {
    Position position = args.Position;
    // Protobuf returns a default message for Zombie() if the unit is of another type, so the case
    // needs no check here.
    position.X +=
        unit.Definition->UnitProperties().Zombie().SpawnOffsetX() * BoardUtil::WorldUnitsPerCentiTile;
    // An exact position is kept off the cell grid, for units that appear between cells.
    if (args.UseExactPosition)
        UnitPositionUtils::AddNonCellAlignedPosition(unit, position);
    else
        UnitPositionUtils::AddPosition(unit, position);
}

void AddAbilities(GameContext& context, GameEntity& unit, bool isPromoted) {
    // The behavior id is read from UnitComponent, which must therefore be on the unit already.
    // Promotion abilities are applied after the default ones.
    AbilityApplier::ApplyDefaultAbilities(context, unit, unit.Get<UnitComponent>().BehaviorId());
    if (isPromoted) AbilityApplier::ApplyPromotionAbilities(context, unit);
    unit.Set<PromotedComponent>(isPromoted);
}

void AddBossProperty(GameContext& context, GameEntity& unit, bool isPreview) {
    if (!BossUtils::IsBoss(*unit.Definition)) return;
    unit.Set<BossComponent>();
    // A preview boss is marked as a boss too, but must not reach the tracker, which would then
    // report that the boss has spawned.
    if (!isPreview) EntityFactory::TrackBoss(context, unit);
}

// Replaces a delay that an earlier step may have added. An override of 30 leaves exactly 30 ticks,
// and an override of 0 or less leaves no delay at all.
void OverrideAfterSpawnActionDelay(GameEntity& unit, int32_t ticks) {
    unit.RemoveIfPresent<AfterSpawnActionDelayComponent>();
    if (ticks > 0) unit.Add<AfterSpawnActionDelayComponent>().SetTicksRemaining(ticks);
}

// Keep the order of these steps. The order decides which ids and random numbers the unit's abilities and
// companions get.
GameEntity& Create(GameContext& context, const UnitSpawnArgs& args, bool isPreview) {
    GameEntity& unit = context.SimObjects.CreateSimObject();
    const UnitDefinition& definition = context.UnitDatabase.GetUnitDefinition(args.Id);
    unit.Add<UnitComponent>().SetUnitId(args.Id);
    // The steps for stats, type properties, position and bosses read the definition through the
    // unit, so it has to be set before them.
    unit.Definition = &definition;
    unit.Set<PreviewZombie>(isPreview);
    AddLevels(unit, args.Progression);
    AddStats(context, unit, args);
    unit.Add<DamageTypeComponent>().SetId(definition.DamageTypeId());
    unit.Set<ZombieComponent>(definition.Faction() == ZOMBIES);
    unit.Set<PlantComponent>(definition.Faction() == PLANTS);
    AddTypeProperties(unit, args);
    HitboxUtils::SetHitbox(unit, definition.Hitbox());
    AddPosition(unit, args);
    // The unit must have its position before it is entered in the partitions.
    if (!isPreview) context.Partitions.AddSimObject(unit);
    MovementTypeApplier::AddMovement(unit);
    // Previews get this component as well, but they skip AddAbilities and so have no
    // PromotedComponent set there.
    unit.Add<AbilitiesComponent>();
    if (!isPreview) AddAbilities(context, unit, args.IsPromoted);
    AttributeApplier::AddAttributes(context, unit);
    // The unit has not acted yet, so the id starts as invalid.
    unit.Add<LastActionComponent>().SetActionId(InstanceId::InvalidId);
    unit.Add<UnitTagsComponent>().MutableTags()->CopyFrom(definition.Tags());
    AddBossProperty(context, unit, isPreview);
    unit.Set<GeneratesNoScoreComponent>(args.GeneratesNoScore);
    // Without an override, the delay from the earlier steps stays as it is. That is why an absent
    // value and zero differ.
    if (args.AfterSpawnActionDelayOverrideTicks)
        OverrideAfterSpawnActionDelay(unit, *args.AfterSpawnActionDelayOverrideTicks);
    return unit;
}

}  // namespace

GameEntity& EntityFactory::CreateUnit(GameContext& context, const UnitSpawnArgs& args) {
    return Create(context, args, false);
}

GameEntity& EntityFactory::CreatePreview(GameContext& context, const UnitSpawnArgs& args) {
    return Create(context, args, true);
}

// Does nothing in battles without a tracker. The tracker holds one id, so a boss that is tracked
// later replaces the one before it.
void EntityFactory::TrackBoss(GameContext& context, const GameEntity& boss) {
    auto* tracker = context.FindUnique<BossTrackerComponent>();
    if (tracker == nullptr) return;
    tracker->SetHasBossSpawned(true);
    tracker->SetBossInstanceId(boss.Id());
}

}  // namespace TallowSimCoreLib::Game
