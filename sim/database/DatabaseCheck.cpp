#include "sim/database/DatabaseCheck.h"

#include <sstream>
#include <unordered_set>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/BossParametersConfig.proto.h"
#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/DatabaseTables.h"
#include "sim/database/EndlessLinks.h"
#include "sim/database/RuleWalk.h"

namespace TallowSimCoreLib::Game::DatabaseCheck {
namespace {

using google::protobuf::Message;

// Every battle reads these, and of a list the first entry.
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

bool Holds(const Message& database, const char* path) {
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

// An ability that fires plays one of its timeline groups, and looks at the first timeline of each.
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
        faults.push_back({NameRecord(abilities[i]), "TimelineGroups", "has nothing to play"});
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
    for (const char* path : kNeeded)
        if (!Holds(database, path)) faults.push_back({NameRecord(database), path, "is missing"});
    FindTwinUnits(database, faults);
    if (faults.size() > known) return false;
    MendRecords(database, faults);
    return true;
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
