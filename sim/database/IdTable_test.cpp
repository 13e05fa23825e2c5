#include "sim/database/IdTable.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/BossParametersConfig.proto.h"
#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/StatTaggingDefinition.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

using google::protobuf::RepeatedPtrField;

// Looks for id 7 among records with the ids 7, -3, 7 and 9, and returns the index of the one that is found.
template <class Record>
int FindSeven(void (*setId)(Record&, int) = [](Record& record, int id) { record.SetId(id); }) {
    RepeatedPtrField<Record> records;
    for (int id : {7, -3, 7, 9})
        setId(*records.Add(), id);
    const Record* found = IdTable<Record>(records).Find(7);
    return found == &records[0] ? 0 : found == &records[2] ? 2 : -1;
}

TEST(IdTable, FindsRecordsByTheirIds) {
    RepeatedPtrField<AbilityDefinition> abilities;
    for (int id : {1'375'448'094, -3, 0, 12})
        abilities.Add()->SetId(id);
    const IdTable<AbilityDefinition> table(abilities);
    for (const AbilityDefinition& ability : abilities)
        EXPECT_EQ(table.Find(ability.Id()), &ability);
    for (int id : {-4, 1, 13, 2'000'000'000})
        EXPECT_EQ(table.Find(id), nullptr);
    EXPECT_EQ(IdTable<AbilityDefinition>().Find(0), nullptr);
}

TEST(IdTable, FindsTheFirstOrTheLastOfTwoRecordsWithTheSameIdAsTheirKindDemands) {
    EXPECT_EQ(FindSeven<AbilityDefinition>(), 2);
    EXPECT_EQ(FindSeven<UnitDropTableDefinition>(), 2);
    EXPECT_EQ(FindSeven<StatTaggingDefinition>([](auto& tagging, int id) { tagging.SetStat(StatType(id)); }),
              2);
    EXPECT_EQ(FindSeven<BattleElementaryDefinition>(), 0);
    EXPECT_EQ(FindSeven<BossParametersDefinition>([](auto& boss, int id) { boss.SetBossUnitId(id); }), 0);
    EXPECT_EQ(FindSeven<TrackDefinition>([](auto& track, int id) { track.SetTrackId(id); }), 0);
    EXPECT_THROW(FindSeven<UnitDefinition>(), std::invalid_argument);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
