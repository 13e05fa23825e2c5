#pragma once

#include <google/protobuf/text_format.h>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/board/Board_testing.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitSpawner.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

// An empty board, and units that the test defines. The id of a unit is its index in the list of definitions.
class UnitTest : public BoardTest {
  protected:
    // Defines units. Each definition is protobuf text, such as Faction: ZOMBIES UnitProperties { Zombie {} }.
    void Define(std::initializer_list<std::string> units) {
        for (const std::string& text : units) {
            UnitDefinition& unit = *_definitions.Add();
            EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &unit));
            unit.SetId(_definitions.size() - 1);
            if (!unit.HasHitbox()) {
                unit.MutableHitbox()->SetWidthInCentigrids(100);
                unit.MutableHitbox()->SetBreadthInCentigrids(100);
            }
        }
        context.UnitDatabase.SetDefinitions(_definitions);
    }

    GameEntity& Spawn(const UnitSpawnArgs& args) {
        return UnitSpawner::SpawnUnitWithoutCellOccupancy(context, args);
    }

    static InstanceId IdOf(const GameEntity& entity) { return entity.Id(); }

  private:
    google::protobuf::RepeatedPtrField<UnitDefinition> _definitions;
};

}  // namespace TallowSimCoreLib::Game
