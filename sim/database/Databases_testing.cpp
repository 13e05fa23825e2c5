#include "sim/database/Databases_testing.h"

#include <google/protobuf/util/json_util.h>

#include <stdexcept>

#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/AuthoredData.h"

namespace TallowSimCoreLib::Game {

CombatDatabase MakeDatabase(const std::string& json) {
    CombatDatabase database;
    const auto status = google::protobuf::util::JsonStringToMessage(json, &database);
    if (!status.ok()) throw std::invalid_argument(status.ToString());
    return database;
}

CombatDatabase MakeSoundDatabase() {
    return MakeDatabase(R"({
        "Units": [{"Id": 1, "UnitProperties": {"Zombie": {}}}],
        "Abilities": [{"Id": 10}],
        "TargetPatterns": [{"Id": 30}],
        "WaveDatabase": {},
        "CascadeDatabase": {},
        "Resources": {"Resources": [{}]},
        "GlobalParameters": {"ActionDelayTimeInMs": {}, "ZombieSpawnDelayTimeInMs": {}, "Cascade": {}, "Board": {},
                             "SpawnUnitAbilitySpawnOffsetInCentigrids": {}, "SunGenerationParameters": {}},
        "ScoringDefinition": {"Symmetry": {}, "EndOfLevel": {}, "EveryLoadoutUnitUsed": {}, "PlantInEveryColumn": {},
                              "EnduranceBonus": {}}})");
}

std::shared_ptr<const CombatData> LoadFixtureData() {
    DataFaults faults;
    return CombatData::Load(AuthoredData::Read(kFixtureFolder).SerializeAsString(), faults);
}

}  // namespace TallowSimCoreLib::Game
