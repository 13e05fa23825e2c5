#include "sim/core/saves/SavedReferences.h"

#include <algorithm>

#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/runtime/GameComponentsLookup.h"
#include "sim/core/units/UnitDatabase.h"

namespace TallowSimCoreLib::Game::SavedReferences {

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

enum class Record { Unit, Ability, Stat };

struct Reference {
    std::string_view Field;
    Record Names;
};

constexpr Reference kReferences[] = {
    {"FormationParentComponent.ChildUnitId", Record::Unit},
    {"PayloadComponent.SourceUnitId", Record::Unit},
    {"PayloadAction.MakeSpawnUnitAction.UnitId", Record::Unit},
    {"PayloadAction.SpawnPushedObstacleAction.ObstacleId", Record::Unit},
    {"PayloadAction.SpawnUnitAction.UnitId", Record::Unit},
    {"AbilityEntry.AbilityId", Record::Ability},
    {"StatModifier.Type", Record::Stat},
    // These fields belong to effects. The action GenerateImpactActions contains effects, so saves can contain
    // these fields too.
    {"AbilityEffect.SpawnPushedObstacleEffect.ObstacleId", Record::Unit},
    {"AbilityEffect.SpawnUnitEffect.UnitId", Record::Unit},
    {"AbilityEffect.SpawnUnitsEffect.UnitId", Record::Unit},
    {"AbilityEffect.ApplyAbilityEffect.AbilityId", Record::Ability},
    {"ModifierData.Stat", Record::Stat},
};

// True for an action that spawns only clones. It needs no valid UnitId, because a clone is of the same kind
// as its source. An action with AttachFirstUnit does need the UnitId, because an attached unit is never a
// clone.
bool IsClone(const Message& spawn) {
    const auto isSet = [&](const char* name) {
        const FieldDescriptor* flag = spawn.GetDescriptor()->FindFieldByName(name);
        return flag != nullptr && spawn.GetReflection()->GetBool(spawn, flag);
    };
    return isSet("CloneSelf") && !isSet("AttachFirstUnit");
}

// True if the battle will read this part of the message. Usually, the battle does not read absent parts. But
// it reads the two parts below even if they are absent: all their fields are 0 then.
bool IsRead(const Message& holder, const FieldDescriptor* part) {
    return holder.GetReflection()->HasField(holder, part) ||
           part->full_name() == "PayloadAction.ApplyAbilityAction.Entry" ||
           part->full_name() == "PayloadAction.StatModifierAction.Modifier";
}

}  // namespace

std::string FindUnknown(const Message& component, const UnitDatabase& units,
                        const AbilityDatabase& abilities) {
    const auto& reflection = *component.GetReflection();
    for (int index = 0; index < component.GetDescriptor()->field_count(); ++index) {
        const FieldDescriptor* field = component.GetDescriptor()->field(index);
        if (field->message_type() != nullptr) {
            const int count =
                field->is_repeated() ? reflection.FieldSize(component, field) : IsRead(component, field);
            for (int i = 0; i < count && !field->is_map(); ++i) {
                const Message& part = field->is_repeated()
                                          ? reflection.GetRepeatedMessage(component, field, i)
                                          : reflection.GetMessage(component, field);
                if (std::string unknown = FindUnknown(part, units, abilities); !unknown.empty())
                    return unknown;
            }
            continue;
        }
        const Reference* reference = std::ranges::find(kReferences, field->full_name(), &Reference::Field);
        if (reference == std::end(kReferences)) continue;
        const bool isStat = reference->Names == Record::Stat;
        const int32_t id =
            isStat ? reflection.GetEnumValue(component, field) : reflection.GetInt32(component, field);
        bool isKnown = false;
        switch (reference->Names) {
            case Record::Unit:
                isKnown = units.FindUnitDefinition(id) != nullptr || IsClone(component);
                break;
            case Record::Ability:
                isKnown = abilities.FindAbility(id) != nullptr;
                break;
            case Record::Stat:
                isKnown = GameComponentsLookup::FindByStat(static_cast<StatType>(id)) >= 0;
                break;
        }
        if (!isKnown) return field->full_name() + " " + std::to_string(id);
    }
    return {};
}

}  // namespace TallowSimCoreLib::Game::SavedReferences
