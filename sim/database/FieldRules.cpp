#include "sim/database/FieldRules.h"

#include <algorithm>
#include <cmath>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/ActionTypeDefinition.proto.h"
#include "combat/schemas/shared/BoardConfig.proto.h"
#include "combat/schemas/shared/BossParametersConfig.proto.h"
#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/DynamicDifficulty.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/UnitAttributeDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

using google::protobuf::Message;

bool IsUnit(const DatabaseTables& tables, const Message&, int32_t id) { return tables.Units.Find(id); }
bool IsZombie(const DatabaseTables& tables, const Message&, int32_t id) {
    const UnitDefinition* unit = tables.Units.Find(id);
    return unit && unit->UnitProperties().HasZombie();
}
bool IsAbility(const DatabaseTables& tables, const Message&, int32_t id) { return tables.Abilities.Find(id); }
bool IsPattern(const DatabaseTables& tables, const Message&, int32_t id) {
    return tables.TargetPatterns.Find(id);
}
bool IsSpawnTemplate(const DatabaseTables& tables, const Message&, int32_t id) {
    return tables.SpawnTemplates.Find(id);
}
bool IsSpawnTag(const DatabaseTables& tables, const Message&, int32_t id) {
    return tables.DynamicWaveSpawnTags.Find(id);
}
bool IsTemplateGroup(const DatabaseTables& tables, const Message&, int32_t id) {
    return tables.DynamicWaveSpawnTemplateGroups.Find(id);
}

bool IsFilterGroup(const DatabaseTables& tables, const Message& holder, int32_t id) {
    return !static_cast<const DynamicWaveSpawnTemplateGroupDefinition&>(holder).HasFilter() ||
           tables.DynamicWaveSpawnTemplateGroups.Find(id);
}

bool IsUnitOrNone(const DatabaseTables& tables, const Message&, int32_t id) {
    return id < 1 || tables.Units.Find(id);
}

// True if the id names a unit, or if the effect needs no id because it spawns only clones. With
// AttachFirstUnit, the first unit is not a clone.
bool IsUnitOrClone(const DatabaseTables& tables, const Message& holder, int32_t id) {
    const auto& spawn = static_cast<const AbilityEffect::SpawnUnitsEffect&>(holder);
    return (spawn.CloneSelf() && !spawn.AttachFirstUnit()) || tables.Units.Find(id);
}

bool IsPositive(const DatabaseTables&, const Message&, int32_t value) { return value > 0; }

bool IsFewAttempts(const DatabaseTables&, const Message&, int32_t attempts) { return attempts <= 1000; }
bool IsUnderAnHour(const DatabaseTables&, const Message&, int32_t timeInMs) { return timeInMs < 3'600'000; }

constexpr int32_t kLanes = 5;
bool IsLane(const DatabaseTables&, const Message&, int32_t lane) { return lane >= 0 && lane < kLanes; }

bool SpawnsInLanes(const DatabaseTables& tables, const Message& holder, int32_t lane) {
    const auto& spawn = static_cast<const WaveElementaryDefinition::WaveUnitSpawnDefinition&>(holder);
    const SpawnTemplateDefinition* group = tables.SpawnTemplates.Find(spawn.TemplateId());
    if (!spawn.HasTemplateId() || !group) return IsLane(tables, holder, lane);
    return std::ranges::all_of(group->UnitSpawns(), [&](const SpawnTemplateUnitDefinition& unit) {
        return IsLane(tables, holder, lane + unit.SpawnLaneOffset());
    });
}

// The units of a template are spawned in lanes relative to a base lane. True if all of them can stay on the
// board.
bool FitsLanes(const DatabaseTables& tables, const Message& holder, int32_t) {
    const auto& group = static_cast<const DynamicWaveSpawnTemplateDefinition&>(holder);
    const LaneSelectionDefinition& selection = group.LaneSelection();
    // If the lane is chosen by counting units, all offsets fit, because they then wrap around the board.
    if (selection.HasUnitCount() || selection.HasUnitTagCount()) return true;
    int32_t lowest = 0;
    int32_t highest = 0;
    for (const DynamicWaveUnitSpawnDefinition& unit : group.UnitSpawns()) {
        lowest = std::min(lowest, unit.SpawnLaneOffset());
        highest = std::max(highest, unit.SpawnLaneOffset());
    }
    if (!selection.HasSpecific()) return int64_t{highest} - lowest < kLanes;
    const int32_t lane = selection.Specific().LaneIndex();
    return IsLane(tables, holder, lane + lowest) && IsLane(tables, holder, lane + highest);
}

// True if the template uses up time or difficulty. Waves are filled until their time or difficulty is used
// up, so any other template would be added hundreds of times.
bool FillsWaves(const DatabaseTables&, const Message& holder, int32_t duration) {
    return duration > 0 ||
           (duration == 0 &&
            static_cast<const DynamicWaveSpawnTemplateDefinition&>(holder).DifficultyValue() > 0);
}

bool LeavesMeterToFill(const DatabaseTables&, const Message& holder, int32_t) {
    return static_cast<const BattleElementaryDefinition&>(holder).CascadeMeterPointsToFillMultiplier() > 0;
}

// True if the action fires a projectile. SpawnUnit needs a projectile to carry the unit: a zombie that never
// lands would keep the battle from being won.
bool Flies(const DatabaseTables&, const Message& holder, int32_t) {
    const ActionTypeDefinition& action =
        static_cast<const AbilityEffect::SpawnUnitEffect&>(holder).ActionType();
    return action.HasLinearProjectile() || action.HasLobberProjectile() || action.HasOrbitingProjectile() ||
           action.HasRicochetProjectile() || action.HasTargetedProjectile();
}

// The longest range of a projectile, in centigrids. Its square in world units must fit into 32 bits, with a
// small margin.
constexpr int32_t kLongestTravel = 453;
bool IsTravelDistance(const DatabaseTables&, const Message&, int32_t distance) {
    return distance <= kLongestTravel;
}

// The largest radius that an orbit may have, in centigrids. Its square in world units must fit into 32 bits.
constexpr double kLargestOrbit = 463;
bool IsOrbit(const DatabaseTables&, const Message& holder, int32_t) {
    const Point& start =
        static_cast<const ActionTypeDefinition::OrbitingProjectileAction&>(holder).SpawnOffsetInCentigrids();
    return std::hypot(start.X(), start.Z()) <= kLargestOrbit;
}

constexpr int32_t kShortestTimeInMs = 17;  // shorter times are rounded to 0 ticks

bool TakesTime(const DatabaseTables&, const Message& holder, int32_t) {
    const ScalableValue& time =
        static_cast<const ActionTypeDefinition::OrbitingProjectileAction&>(holder).RevolutionTimeInMs();
    return time.IsScaled() || time.Base() >= kShortestTimeInMs;
}

// True if the projectile lands at some time. A lobbed projectile without a flight time drops straight down,
// and the greater its maximum height, the faster it drops. If that height is 0 too, the projectile never
// lands, unless OnlyHitsTarget is true.
bool Lands(const DatabaseTables&, const Message& holder, int32_t timeInMs) {
    const auto& lob = static_cast<const ActionTypeDefinition::LobberProjectileAction&>(holder);
    return timeInMs >= kShortestTimeInMs || lob.MaxHeightInCentiGrids() != 0 || lob.OnlyHitsTarget();
}

// A lane strategy needs a target type that names units: a group of units, or the unit itself.
bool NamesGroup(const DatabaseTables&, const Message& holder, int32_t) {
    const auto& targeting = static_cast<const TargetingDefinition&>(holder);
    const TargetType type = targeting.Targeting();
    return !targeting.TargetingStrategy().HasLane() ||
           (type != INVALID_TARGET && type != TARGET_TYPE_ATTACKER && type != TARGET_TYPE_BOARD_LOCATION &&
            type != TARGET_TYPE_PUSHEE);
}

bool SpawnsUnit(const DatabaseTables& tables, const Message& holder, int32_t) {
    const auto& cascade = static_cast<const CascadeUnitConfig&>(holder);
    return cascade.has_unittospawn() &&  // not HasUnitToSpawn(), which reads a field of that name
           tables.Units.Find(cascade.UnitToSpawn().UnitDefinitionId()) &&
           IsLane(tables, holder, cascade.UnitToSpawn().Row());
}

bool HasSlopePieces(const DatabaseTables& tables, const Message&, int32_t) {
    const BoardConfig& board = tables.GlobalParameters.Board();
    return tables.Units.Find(board.ElevationInclineUnitId()) &&
           tables.Units.Find(board.ElevationFlatUnitId());
}

// False for a zombie with the properties of a plant. Such properties contain no score, but the score is read
// when the zombie dies.
bool HasScoreOfZombie(const DatabaseTables&, const Message& holder, int32_t) {
    const auto& unit = static_cast<const UnitDefinition&>(holder);
    return unit.Faction() != ZOMBIES || !unit.UnitProperties().HasPlant();
}

bool CanBeHeld(const ModifierData& modifier) {
    const StatType stat = modifier.Stat();
    return StatType_IsValid(stat) && stat != INVALID_STAT_TYPE && stat != CONTINUOUS_ATTACK_STAT;
}

bool ModifiesStat(const DatabaseTables&, const Message& holder, int32_t place) {
    return CanBeHeld(static_cast<const AbilityEffect::ModifyUnitStatsEffect&>(holder).Modifiers()[place]);
}

bool StartsWithStat(const DatabaseTables&, const Message& holder, int32_t) {
    return CanBeHeld(static_cast<const UnitAttributeDefinition&>(holder).InitialStatModifiers().Data());
}

// False if the unit has the same kind of attribute already, and can have it only once, because a single
// component holds its state.
bool IsNewToUnit(const DatabaseTables&, const Message& holder, int32_t place) {
    using Attribute = UnitAttributeDefinition;
    const auto& attributes = static_cast<const UnitDefinition&>(holder).Attributes();
    const Attribute::AttributeCase kind = attributes[place].Attribute_case();
    for (const auto once :
         {Attribute::kArmTime, Attribute::kAbilityIdlePeriod, Attribute::kLifespan,
          Attribute::kObstaclePusher, Attribute::kArmorThreshold, Attribute::kUnitFormation})
        if (kind == once)
            return std::none_of(attributes.begin(), attributes.begin() + place,
                                [&](const Attribute& earlier) { return earlier.Attribute_case() == kind; });
    return true;
}

constexpr FieldRule kRules[] = {
    // Ids must name records that exist.
    {"UnitAbilityDefinition.Id", IsAbility, "is not the id of an ability"},
    {"AbilityEffect.ApplyAbilityEffect.AbilityId", IsAbility, "is not the id of an ability"},
    {"AbilityEffect.SpawnUnitEffect.UnitId", IsUnit, "is not the id of a unit"},
    {"AbilityEffect.SpawnUnitEffect.TargetPatternId", IsPattern, "is not the id of a target pattern"},
    {"AbilityEffect.SpawnUnitsEffect.UnitId", IsUnitOrClone, "is not the id of a unit"},
    {"AbilityEffect.SpawnPushedObstacleEffect.ObstacleId", IsUnit, "is not the id of a unit"},
    {"TargetingStrategyDefinition.BoardLocationStrategy.TargetPatternId", IsPattern,
     "is not the id of a target pattern"},
    {"UnitAttributeDefinition.ObstaclePusherAttribute.ObstacleId", IsUnit, "is not the id of a unit"},
    {"UnitAttributeDefinition.UnitFormationAttribute.UnitId", IsUnit, "is not the id of a unit"},
    {"BattleElementaryDefinition.DynamicWaveZombiePool", IsZombie, "is not the id of a zombie"},
    {"BattleElementaryDefinition.LawnMowerUnitId", IsUnit, "is not the id of a unit", "LawnMowerCharges"},
    {"BattleElementaryDefinition.BoardInclinesByColumn", HasSlopePieces,
     "needs GlobalParameters.Board.ElevationInclineUnitId and ElevationFlatUnitId", "BoardInclinesByColumn"},
    {"TeamSlotElementaryDefinition.UnitId", IsUnit, "is not the id of a unit"},
    {"UnitPreSpawnData.UnitId", IsUnit, "is not the id of a unit"},
    {"SpawnTemplateUnitDefinition.UnitId", IsZombie, "is not the id of a zombie"},
    {"WaveElementaryDefinition.WaveUnitSpawnDefinition.UnitId", IsZombie, "is not the id of a zombie"},
    {"WaveElementaryDefinition.WaveUnitSpawnDefinition.TemplateId", IsSpawnTemplate,
     "is not the id of a spawn template"},
    {"WaveElementaryDefinition.DynamicWaveDefinition.TemplateGroupId", IsTemplateGroup,
     "is not the id of a template group"},
    {"DynamicWaveSpawnTemplateGroupDefinition.SubgroupIds", IsTemplateGroup,
     "is not the id of a template group"},
    {"DynamicWaveSpawnTemplateGroupDefinition.FilterSubgroupIds", IsFilterGroup,
     "is not the id of a template group"},
    {"DynamicWaveUnitSpawnDefinition.DynamicSpawnTagId", IsSpawnTag, "is not the id of a spawn tag"},
    {"OnBoardInstantUsePlantBoostDropDefinition.UnitId", IsUnit, "is not the id of a unit"},
    {"BossParametersDefinition.RestrictedAreaObstacleId", IsUnitOrNone, "is not the id of a unit",
     "RestrictedAreaObstacleId"},
    {"CascadeUnitConfig.UnitToSpawn", SpawnsUnit, "needs the id of a unit and a Row from 0 to 4",
     "HasUnitToSpawn"},
    {"GlobalCombatParametersDefinition.AntiStallingZombieId", IsUnitOrNone, "is not the id of a unit",
     "AntiStallingZombieId"},
    {"GlobalCombatParametersDefinition.DefaultLossAversionUnitId", IsUnit, "is not the id of a unit",
     "HasDefaultLossAversionUnit"},
    {"GlobalCombatParametersDefinition.DefaultInCombatBoosts", IsUnit, "is not the id of a unit"},
    {"PreBattleBoostParameters.UnitId", IsUnit, "is not the id of a unit"},

    // The lanes must exist. A unit outside the lanes could not be hit.
    {"EffectConstraint.SelfNotInLaneConstraint.Lane", IsLane, "is not a lane (0 to 4)"},
    {"UnitPreSpawnData.Row", IsLane, "is not a lane (0 to 4)"},
    {"WaveElementaryDefinition.WaveUnitSpawnDefinition.SpawnLaneIndex", SpawnsInLanes,
     "puts a unit outside the lanes (0 to 4)"},
    {"DynamicWaveSpawnTemplateDefinition.LaneSelection", FitsLanes, "puts a unit outside the lanes (0 to 4)"},

    // If the data broke one of these rules, a battle might never start or end, or its waves might grow far
    // too large.
    {"AbilityEffect.SpawnUnitEffect.ActionType", Flies, "is not a projectile"},
    {"ActionTypeDefinition.LobberProjectileAction.FlightTimeInMs", Lands, "is shorter than a tick"},
    {"DynamicWaveConfig.NumberOfSolutionsAttempts", IsFewAttempts, "must be at most 1000",
     "NumberOfSolutionsAttempts"},
    {"WaveElementaryDefinition.DynamicWaveDefinition.DurationInMs", IsUnderAnHour,
     "must be less than an hour"},
    {"DynamicWaveSpawnTemplateDefinition.DurationInMs", FillsWaves,
     "must be above 0, or 0 with a DifficultyValue above 0"},

    // The simulation must be able to use the values.
    {"ActionTypeDefinition.OrbitingProjectileAction.RevolutionTimeInMs", TakesTime, "is shorter than a tick"},
    {"BattleElementaryDefinition.CascadeMeterPointsToFillMultiplier", LeavesMeterToFill, "must be above 0",
     "HasCascadeMeterPointsToFillMultiplier"},
    {"CascadeUnitConfig.FillAmount", IsPositive, "must be above 0", "HasUnitToSpawn"},
    {"ActionTypeDefinition.LinearProjectileAction.MaxTravelDistanceXInCentigrids", IsTravelDistance,
     "is too far to measure", "MaxTravelDistanceXInCentigrids"},
    {"ActionTypeDefinition.TargetedProjectileAction.MaxTravelDistanceInCentigrids", IsTravelDistance,
     "is too far to measure", "MaxTravelDistanceInCentigrids"},
    {"ActionTypeDefinition.OrbitingProjectileAction.SpawnOffsetInCentigrids", IsOrbit,
     "is too far from the centre"},
    {"TargetingDefinition.TargetingStrategy", NamesGroup,
     "searches lanes, so Targeting must be a group of units", "TargetingStrategy"},
    {"AbilityEffect.ModifyUnitStatsEffect.Modifiers", ModifiesStat, "has a Stat that no unit can have"},
    {"UnitAttributeDefinition.InitialStatModifiers", StartsWithStat, "has a Stat that no unit can have"},
    {"UnitDefinition.UnitProperties", HasScoreOfZombie, "are a plant's, but the Faction is ZOMBIES",
     "UnitProperties"},
    {"UnitDefinition.Attributes", IsNewToUnit, "repeats an attribute that a unit can have only once"},
};

}  // namespace

std::span<const FieldRule> GetFieldRules() { return kRules; }

}  // namespace TallowSimCoreLib::Game
