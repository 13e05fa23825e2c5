#include "sim/core/units/UnitDatabase.h"

#include <gtest/gtest.h>

#include <initializer_list>

#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

google::protobuf::RepeatedPtrField<UnitDefinition> DefinitionsWithIds(std::initializer_list<int32_t> ids) {
    google::protobuf::RepeatedPtrField<UnitDefinition> definitions;
    for (int32_t id : ids)
        definitions.Add()->SetId(id);
    return definitions;
}

TEST(UnitDatabase, HoldsTheDefinitionsThatWereSetLast) {
    const auto first = DefinitionsWithIds({1, 2}), second = DefinitionsWithIds({2, 3});
    UnitDatabase database;
    database.SetDefinitions(first);
    database.SetDefinitions(second);

    EXPECT_EQ(&database.GetUnitDefinition(2), &second[0]);
    EXPECT_EQ(&database.GetUnitDefinition(3), &second[1]);
    EXPECT_THROW(database.GetUnitDefinition(1), MissingUnitDefinitionException);
}

TEST(UnitDatabase, RefusesTwoDefinitionsWithTheSameId) {
    UnitDatabase database;
    EXPECT_THROW(database.SetDefinitions(DefinitionsWithIds({1, 1})), std::invalid_argument);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
