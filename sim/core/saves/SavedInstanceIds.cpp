/*
 * Computes the highest object id that occurs in a saved board, whether as an object's own id or
 * inside its saved components. FindHighest runs the same scan over units, abilities and
 * projectiles. Each scan turns the saved bytes back into protobuf messages with the prototypes of
 * GameComponentsLookup, then searches those messages recursively by reflection. Only integer
 * fields listed in kFields count as ids, so a field missing from that list has no effect on the
 * result.
 */
#include "sim/core/saves/SavedInstanceIds.h"

#include <algorithm>
#include <unordered_set>
#include <vector>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/runtime/GameComponentsLookup.h"

namespace TallowSimCoreLib::Game::SavedInstanceIds {

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

// The fields of components that hold the id of an object.
constexpr const char* kFields[] = {
    "AbilityComponent.SourceId",
    "AbilityEntry.EntityId",
    "AttackedComponent.AttackerId",
    "CollidingComponent.CollidingEntities",
    "DamagePredictorComponent.TargetId",
    "FormationChildComponent.ParentId",
    "FormationParentComponent.ChildInstanceIds",
    "KilledComponent.KillerIds",
    "LastActionComponent.ActionId",
    "OrbiterComponent.ParentBodyId",
    "OrbitingParentBodyComponent.OrbiterIds",
    "PassThroughComponent.CollidedTargets",
    "PayloadComponent.SourceId",
    "PredictedGridCellOccupancyComponent.GridCellInstanceIds",
    "ProjectileConsumerComponent.ProjectileId",
    "PusheeComponent.PusherId",
    "PusherComponent.PusheeId",
    "RicochetComponent.LastCollisionId",
    "SimObjectComponent.InstanceId",
    "StoredComponent.StorerId",
    "SunComponent.SourceId",
    "TargetsComponent.Targets",
    "UnitStorageComponent.UnitIds",
};

// The set is built once, at the first call, and later calls only compare descriptor pointers.
// Entries of kFields must match the full protobuf names exactly, because FindFieldByName returns
// null for an unknown name and null matches no field.
bool HoldsIds(const FieldDescriptor* field) {
    static const auto fields = [] {
        std::unordered_set<const FieldDescriptor*> found;
        for (const char* name : kFields)
            found.insert(google::protobuf::DescriptorPool::generated_pool()->FindFieldByName(name));
        return found;
    }();
    return fields.contains(field);
}

int32_t FindHighestIn(const Message& message) {
    const auto& reflection = *message.GetReflection();
    std::vector<const FieldDescriptor*> fields;
    // ListFields returns only fields that are set, so absent submessages are not entered and an
    // empty message gives 0.
    reflection.ListFields(message, &fields);

    int32_t highest = 0;
    for (const FieldDescriptor* field : fields) {
        const int count = field->is_repeated() ? reflection.FieldSize(message, field) : 1;
        for (int i = 0; i < count; ++i) {
            int32_t id = 0;
            // Submessages are entered whether or not kFields names them. That is how an id in a
            // nested message such as AbilityEntry is found, whatever component holds it.
            if (field->message_type() != nullptr)
                id = FindHighestIn(field->is_repeated() ? reflection.GetRepeatedMessage(message, field, i)
                                                        : reflection.GetMessage(message, field));
            else if (HoldsIds(field))
                id = field->is_repeated() ? reflection.GetRepeatedInt32(message, field, i)
                                          : reflection.GetInt32(message, field);
            highest = std::max(highest, id);
        }
    }
    return highest;
}

template <class Instances>
int32_t FindHighestOf(const Instances& instances) {
    int32_t highest = 0;
    for (const auto& instance : instances) {
        highest = std::max(highest, instance.InstanceId());
        for (const SerializedComponent& saved : instance.Components()) {
            const int index = GameComponentsLookup::FindBySaveId(saved.ComponentId());
            // Without a known save id there is no prototype to parse the data with, so such a
            // component adds nothing to the result.
            if (index < 0) continue;
            const std::unique_ptr<Message> component(GameComponentsLookup::Get(index).Prototype->New());
            component->ParseFromString(saved.Data());
            highest = std::max(highest, FindHighestIn(*component));
        }
    }
    return highest;
}

}  // namespace

// If the highest ids are 40 among units, 57 among abilities and 12 among projectiles, the result
// is 57. Each group starts from 0, so an empty group never raises the result.
int32_t FindHighest(const BoardState& board) {
    return std::max(
        {FindHighestOf(board.Units()), FindHighestOf(board.Abilities()), FindHighestOf(board.Projectiles())});
}

}  // namespace TallowSimCoreLib::Game::SavedInstanceIds
