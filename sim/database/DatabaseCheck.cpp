#include "sim/database/DatabaseCheck.h"

#include <algorithm>
#include <optional>
#include <set>
#include <span>
#include <sstream>
#include <unordered_set>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/BossParametersConfig.proto.h"
#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/DynamicDifficulty.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/DatabaseTables.h"
#include "sim/database/EndlessLinks.h"
#include "sim/database/RuleWalk.h"

namespace TallowSimCoreLib::Game::DatabaseCheck {
namespace {

using google::protobuf::Message;

// The database must have these fields. If a field is a list, it must have an entry.
constexpr const char* kNeeded[] = {
    "CascadeDatabase",
    "GlobalParameters.ActionDelayTimeInMs",
    "GlobalParameters.Board",
    "GlobalParameters.Cascade",
    "GlobalParameters.SpawnUnitAbilitySpawnOffsetInCentigrids",
    "GlobalParameters.SunGenerationParameters",
    "GlobalParameters.ZombieSpawnDelayTimeInMs",
    "Resources.Resources",
    "ScoringDefinition.EndOfLevel",
    "ScoringDefinition.EnduranceBonus",
    "ScoringDefinition.EveryLoadoutUnitUsed",
    "ScoringDefinition.PlantInEveryColumn",
    "ScoringDefinition.Symmetry",
    "WaveDatabase",
};

// The player's rating needs these fields. Without EloRange, the game does not start.
constexpr const char* kNeededByRating[] = {
    "DynamicDifficultyConfig.BoardStrengthFormulaConfig",
    "DynamicDifficultyConfig.DifficultyTiers",
    "DynamicDifficultyConfig.EloFormulaConfig.EloRange",
};

bool Holds(const Message& database, const std::string& path) {
    const Message* message = &database;
    std::istringstream names(path);
    for (std::string name; std::getline(names, name, '.');) {
        const auto* field = message->GetDescriptor()->FindFieldByName(name);
        if (field->is_repeated()) return message->GetReflection()->FieldSize(*message, field) > 0;
        if (!message->GetReflection()->HasField(*message, field)) return false;
        message = &message->GetReflection()->GetMessage(*message, field);
    }
    return true;
}

// Reports each missing field. The fault names the part of the database that should contain the field, or the
// database itself if that part is missing too.
void FindMissing(const CombatDatabase& database, std::span<const char* const> paths, DataFaults& faults) {
    for (const std::string path : paths) {
        if (Holds(database, path)) continue;
        const size_t end = path.find('.');
        if (end == path.npos || !Holds(database, path.substr(0, end))) {
            faults.push_back({NameRecord(database), path, "is missing"});
            continue;
        }
        const auto* part = database.GetDescriptor()->FindFieldByName(path.substr(0, end));
        faults.push_back({NameRecord(database.GetReflection()->GetMessage(database, part)),
                          path.substr(end + 1), "is missing"});
    }
}

void FindLevelsWithoutBattle(const CombatDatabase& database, DataFaults& faults) {
    const IdTable<BattleElementaryDefinition> battles(database.WaveDatabase().Battles());
    for (const TrackDefinition& track : database.TrackDatabase().Tracks())
        for (const TrackLevelEntry& level : track.Levels())
            if (!battles.Find(level.BattleId()))
                faults.push_back({NameRecord(database.TrackDatabase()), "BattleId",
                                  std::to_string(level.BattleId()) + " is not the id of a battle"});
}

// Reports battles that name a difficulty tier which does not exist. Leaves out battles whose tier is below
// the lowest one, because they simply get the lowest tier.
void FindBattlesWithoutTier(const CombatDatabase& database, DataFaults& faults) {
    std::set<int32_t> tiers;
    for (const DifficultyTierConfig& tier : database.DynamicDifficultyConfig().DifficultyTiers())
        tiers.insert(tier.DifficultyTier());
    for (const BattleElementaryDefinition& battle : database.WaveDatabase().Battles()) {
        const int32_t tier = battle.TargetPerceivedDifficulty();
        if (!tiers.empty() && tier > *tiers.begin() && !tiers.contains(tier))
            faults.push_back({NameRecord(battle), "TargetPerceivedDifficulty",
                              std::to_string(tier) + " is not a difficulty tier"});
    }
}

// Returns the highest difficulty that a battle with this TargetPerceivedDifficulty can have, whatever the
// player's rating. Call this only if the config has tiers.
int32_t FindHighestDifficulty(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty) {
    const auto& tiers = config.DifficultyTiers();
    auto tier = std::ranges::find(tiers, perceivedDifficulty, &DifficultyTierConfig::DifficultyTier);
    if (tier == tiers.end())
        tier = std::ranges::min_element(tiers, {}, &DifficultyTierConfig::DifficultyTier);
    int32_t highest = 0;
    for (const PlayerTierRatingConfig& row : tier->Values())
        highest = std::max(highest, row.ObjectiveDifficulty());
    return highest;
}

// Returns why the wave has no zombies even at the highest difficulty, or an empty text if it can have some.
// Does not look at the wave's template group.
std::string ExplainEmptyWave(const WaveDatabase& waves, const BattleElementaryDefinition& battle,
                             const WaveElementaryDefinition::DynamicWaveDefinition& wave,
                             int32_t highestDifficulty) {
    const IdTable tags(waves.DynamicWaveSpawnTags());
    const auto hasUnit = [&](const DynamicWaveUnitSpawnDefinition& spawn) {
        const DynamicWaveSpawnTagDefinition* tag = tags.Find(spawn.DynamicSpawnTagId());
        return tag && std::ranges::any_of(tag->UnitIds(), [&](int32_t id) {
                   return std::ranges::count(battle.DynamicWaveZombiePool(), id) > 0;
               });
    };
    std::optional<int32_t> cheapest;
    for (const DynamicWaveSpawnTemplateDefinition& group : waves.DynamicWaveSpawnTemplates())
        if (group.DurationInMs() <= wave.DurationInMs() && std::ranges::all_of(group.UnitSpawns(), hasUnit))
            cheapest = std::min(cheapest.value_or(group.DifficultyValue()), group.DifficultyValue());
    if (!cheapest) return "brings nobody: no template fits the DynamicWaveZombiePool and the DurationInMs";

    const int64_t budget =
        int64_t{highestDifficulty} * (100 + wave.DifficultyValueBonusMultiplierPercent()) / 100 +
        wave.DifficultyValueOffset();
    if (budget >= *cheapest) return "";
    return "brings nobody: its budget is at most " + std::to_string(budget) +
           ", and the cheapest template costs " + std::to_string(*cheapest);
}

void FindEmptyDynamicWaves(const CombatDatabase& database, DataFaults& faults) {
    if (database.DynamicDifficultyConfig().DifficultyTiers().empty()) return;
    const WaveDatabase& waves = database.WaveDatabase();
    for (const BattleElementaryDefinition& battle : waves.Battles()) {
        const int32_t difficulty =
            FindHighestDifficulty(database.DynamicDifficultyConfig(), battle.TargetPerceivedDifficulty());
        for (int i = 0; i < battle.Waves().size(); ++i) {
            if (!battle.Waves()[i].HasDynamicWave()) continue;
            const std::string problem =
                ExplainEmptyWave(waves, battle, battle.Waves()[i].DynamicWave(), difficulty);
            if (!problem.empty())
                faults.push_back(
                    {NameRecord(battle), "Waves[" + std::to_string(i) + "].DynamicWave", problem});
        }
    }
}

// Adds the keys of all scaled values that the message contains.
void CollectValueKeys(const Message& message, std::set<std::string>& keys) {
    if (const auto* value = dynamic_cast<const ScalableValue*>(&message); value && value->IsScaled())
        keys.insert(value->ValueKey());
    const auto& reflection = *message.GetReflection();
    std::vector<const google::protobuf::FieldDescriptor*> fields;
    reflection.ListFields(message, &fields);
    for (const auto* field : fields) {
        if (!field->message_type() || field->is_map()) continue;
        if (!field->is_repeated()) CollectValueKeys(reflection.GetMessage(message, field), keys);
        for (int i = 0; field->is_repeated() && i < reflection.FieldSize(message, field); ++i)
            CollectValueKeys(reflection.GetRepeatedMessage(message, field, i), keys);
    }
}

// Reports keys that a unit or its abilities use but that are missing in the unit's CustomData, because
// battles would read 0 for them. An ability that no unit has from the start can be given to any unit later,
// so for such an ability it is enough if one unit has the key.
void FindUnknownValueKeys(const CombatDatabase& database, DataFaults& faults) {
    const auto check = [&](const Message& record, std::set<std::string> keys, const UnitDefinition& unit,
                           const std::string& unitName) {
        CollectValueKeys(record, keys);
        for (const std::string& key : keys)
            if (!unit.CustomData().contains(key))
                faults.push_back(
                    {NameRecord(record), '"' + key + '"', "is not in the CustomData of " + unitName});
    };
    const IdTable abilities(database.Abilities());
    std::set<int32_t> owned;
    UnitDefinition allUnits;
    for (const UnitDefinition& unit : database.Units()) {
        allUnits.MutableCustomData()->insert(unit.CustomData().begin(), unit.CustomData().end());
        check(unit, {"Damage", "Health"}, unit, NameRecord(unit));
        for (const UnitBehaviorDefinition& behavior : unit.Behaviors())
            for (const UnitAbilityDefinition& slot : behavior.Abilities())
                if (const AbilityDefinition* ability = abilities.Find(slot.Id())) {
                    check(*ability, {}, unit, NameRecord(unit));
                    owned.insert(slot.Id());
                }
    }
    for (const AbilityDefinition& ability : database.Abilities())
        if (!owned.contains(ability.Id())) check(ability, {}, allUnits, "any unit");
}

// Reports units without a prefab, and boosts that drop but are not loaded. Obstacles may lack a
// prefab, because some of them are invisible. A boost that drops must be one of the DefaultInCombatBoosts,
// because no others are loaded.
void FindWhatCantBeShown(const CombatDatabase& database, DataFaults& faults) {
    for (const UnitDefinition& unit : database.Units())
        if (unit.PrefabName().empty() &&
            (unit.UnitProperties().HasPlant() || unit.UnitProperties().HasZombie()))
            faults.push_back({NameRecord(unit), "PrefabName", "is missing"});
    const auto& boosts = database.GlobalParameters().DefaultInCombatBoosts();
    for (const UnitDropTableDefinition& table : database.WaveDatabase().DropTables())
        for (const UnitDropItemDefinition& drop : table.Drops())
            if (const int32_t id = drop.OnBoardInstantUsePlantBoost().UnitId();
                drop.HasOnBoardInstantUsePlantBoost() && std::ranges::count(boosts, id) == 0)
                faults.push_back({NameRecord(table), "OnBoardInstantUsePlantBoost.UnitId",
                                  std::to_string(id) + " is not among the DefaultInCombatBoosts"});
}

// When an ability fires, it reads the first timeline of each of its timeline groups, and plays one of the
// groups. So this removes groups without timelines, and abilities that would fire but have no group left.
void LeaveOutAbilitiesWithoutTimelines(CombatDatabase& database, DataFaults& faults) {
    auto& abilities = *database.MutableAbilities();
    for (int i = abilities.size() - 1; i >= 0; --i) {
        auto& groups = *abilities[i].MutableTimelineGroups();
        for (int group = groups.size() - 1; group >= 0; --group) {
            if (!groups[group].Timelines().empty()) continue;
            faults.push_back({NameRecord(abilities[i]), "TimelineGroups[" + std::to_string(group) + "]",
                              "has no timelines"});
            groups.DeleteSubrange(group, 1);
        }
        const TriggerType trigger = abilities[i].TriggerData().Trigger();
        if (!groups.empty() || trigger == INVALID_TRIGGER || trigger == ON_ACTIVATE) continue;
        faults.push_back({NameRecord(abilities[i]), "TimelineGroups", "has no timelines to play"});
        abilities.DeleteSubrange(i, 1);
    }
}

void FindTwinUnits(const CombatDatabase& database, DataFaults& faults) {
    std::unordered_set<int32_t> ids;
    for (const UnitDefinition& unit : database.Units())
        if (!ids.insert(unit.Id()).second)
            faults.push_back({NameRecord(unit), "Id", "is taken by another unit"});
}

void MendRecords(CombatDatabase& database, DataFaults& faults) {
    LeaveOutAbilitiesWithoutTimelines(database, faults);
    const DatabaseTables tables(database);
    EnforceFieldRules(database, tables, faults);
    EndlessLinks::CutUnits(database, tables, faults);
    EndlessLinks::CutTemplateGroups(database, tables, faults);
}

}  // namespace

bool Mend(CombatDatabase& database, DataFaults& faults) {
    const size_t known = faults.size();
    FindMissing(database, kNeeded, faults);
    FindTwinUnits(database, faults);
    if (faults.size() > known) return false;
    MendRecords(database, faults);
    return true;
}

void FindGaps(const CombatDatabase& database, DataFaults& faults) {
    FindMissing(database, kNeededByRating, faults);
    FindBattlesWithoutTier(database, faults);
    FindLevelsWithoutBattle(database, faults);
    FindEmptyDynamicWaves(database, faults);
    FindUnknownValueKeys(database, faults);
    FindWhatCantBeShown(database, faults);
}

DataFaults FindFaults(const GameSimDefinition& definition) {
    CombatDatabase database;
    *database.MutableUnits() = definition.Units();
    *database.MutableAbilities() = definition.Abilities();
    *database.MutableTargetPatterns() = definition.TargetPatterns();
    *database.MutableGlobalParameters() = definition.GlobalParameters();
    *database.MutableBossConfig() = definition.BossConfig();
    *database.MutableCascadeDatabase()->MutableUnitConfigs() = definition.CascadeUnits();
    *database.MutableWaveDatabase()->MutableDropTables() = definition.GeneratedStageData().DropTables();
    DataFaults faults;
    FindTwinUnits(database, faults);
    if (faults.empty()) MendRecords(database, faults);
    return faults;
}

}  // namespace TallowSimCoreLib::Game::DatabaseCheck
