#include "sim/core/saves/SavedInstanceIds.h"

#include <gtest/gtest.h>

#include <set>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/runtime/GameComponentsLookup.h"

namespace TallowSimCoreLib::Game {
namespace {

// Names of fields that contain the id of a definition, not of an object in the battle. If a new component has
// a field for an object's id, add that field to the list in SavedInstanceIds.cpp instead.
const std::set<std::string> kDefinitionIds = {
    "AbilityId",          "BehaviorId",   "ChildUnitId", "DropTableId",      "Id",    "Ids", "NewBehaviorId",
    "PreviousBehaviorId", "SourceUnitId", "StateId",     "TransformationId", "UnitId"};

TEST(SavedInstanceIds, AreFoundInEveryComponentThatRefersToAnObject) {
    for (const ComponentInfo& info : GameComponentsLookup::All()) {
        if (info.Role.IsUnique) continue;  // unique components are never saved with an object
        const auto* type = info.Prototype->GetDescriptor();
        for (int i = 0; i < type->field_count(); ++i) {
            const auto* field = type->field(i);
            if (!field->name().ends_with("Id") && !field->name().ends_with("Ids")) continue;
            const std::unique_ptr<google::protobuf::Message> component(info.Prototype->New());
            if (field->is_repeated())
                component->GetReflection()->AddInt32(component.get(), field, 777);
            else
                component->GetReflection()->SetInt32(component.get(), field, 777);

            BoardState board;
            SerializedComponent& saved = *board.MutableProjectiles()->Add()->MutableComponents()->Add();
            saved.SetComponentId(info.SaveId);
            saved.SetData(component->SerializeAsString());
            EXPECT_EQ(SavedInstanceIds::FindHighest(board), kDefinitionIds.contains(field->name()) ? 0 : 777)
                << field->full_name();
        }
    }
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
