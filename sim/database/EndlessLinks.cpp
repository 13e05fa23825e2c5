#include "sim/database/EndlessLinks.h"

#include <functional>
#include <unordered_map>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/UnitAttributeDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/UnitBehaviors.h"

namespace TallowSimCoreLib::Game::EndlessLinks {
namespace {

using google::protobuf::RepeatedField;
using google::protobuf::RepeatedPtrField;

using Group = DynamicWaveSpawnTemplateGroupDefinition;

// A link from one record to another. Cut removes the link, which changes the indices of the record's later
// links. So follow the links of a record from the last to the first.
struct Link {
    int32_t Target;
    std::string Field;
    std::function<void()> Cut;
};
using Links = std::vector<Link>;

std::string NameEntry(const char* list, int index) {
    return std::string(list) + "[" + std::to_string(index) + "]";
}

void AddAttributeLinks(UnitDefinition& unit, Links& links) {
    for (int i = 0; i < unit.Attributes().size(); ++i) {
        const UnitAttributeDefinition& attribute = unit.Attributes()[i];
        const auto add = [&](int32_t target) {
            links.push_back({target, NameEntry("Attributes", i),
                             [&unit, i] { unit.MutableAttributes()->DeleteSubrange(i, 1); }});
        };
        if (attribute.HasObstaclePusher()) add(attribute.ObstaclePusher().ObstacleId());
        if (attribute.HasUnitFormation() && !attribute.UnitFormation().OnlySpawnFormationFromAbility())
            add(attribute.UnitFormation().UnitId());
    }
}

// Adds the units that an action always creates, whatever happens in the battle.
void AddUnits(const AbilityActionDefintion& action, int32_t ownId, bool onlyClones,
              std::vector<int32_t>& units) {
    if (!action.Constraints().empty()) return;
    for (const AbilityEffectWrapper& wrapper : action.Effects()) {
        if (wrapper.ConstraintBehavior() == CONSTRAINTS_MUST_BE_FALSE || wrapper.RollProcChancePerTarget())
            continue;
        const AbilityEffect& effect = wrapper.Effect();
        if (onlyClones && !effect.SpawnUnits().CloneSelf()) continue;
        if (effect.HasSpawnPushedObstacle()) units.push_back(effect.SpawnPushedObstacle().ObstacleId());
        const ScalableValue& count = effect.SpawnUnits().NumUnits().Min();
        if (count.IsScaled() || count.Base() > 0)
            units.push_back(effect.SpawnUnits().CloneSelf() ? ownId : effect.SpawnUnits().UnitId());
    }
}

// Adds links to the units that this unit's abilities create as soon as it appears. From a promotion ability,
// adds only clones of the unit, because only they use the ability again.
void AddAbilityLinks(UnitDefinition& unit, const DatabaseTables& tables, Links& links) {
    const int behavior = UnitBehaviors::FindPlace(unit, 0);
    if (behavior < 0) return;
    auto& slots = *(*unit.MutableBehaviors())[behavior].MutableAbilities();
    for (int i = 0; i < slots.size(); ++i) {
        if (slots[i].Type() != DEFAULT_ABILITY_TYPE && slots[i].Type() != PROMOTION_ABILITY_TYPE) continue;
        const AbilityDefinition* ability = tables.Abilities.Find(slots[i].Id());
        if (!ability || ability->TriggerData().Trigger() != ON_ACTIVATE) continue;
        std::vector<int32_t> units;
        for (const AbilityTimelineGroupDefinition& group : ability->TimelineGroups())
            for (const AbilityTimelineDefinition& timeline : group.Timelines())
                for (const AbilityActionDefintion& action : timeline.Actions())
                    AddUnits(action, unit.Id(), slots[i].Type() == PROMOTION_ABILITY_TYPE, units);
        for (int32_t target : units)
            links.push_back({target, NameEntry("Behaviors", behavior) + "." + NameEntry("Abilities", i),
                             // Clears the type of the ability, because an ability without a type is never
                             // applied.
                             [&slots, i] { slots[i].ClearType(); }});
    }
}

void AddGroupLinks(const char* field, RepeatedField<int32_t>& ids, Links& links) {
    for (int i = 0; i < ids.size(); ++i)
        links.push_back({ids[i], NameEntry(field, i), [&ids, i] { ids.erase(ids.begin() + i); }});
}

// Follows the links depth first, and cuts each link that leads back to a record on the current path.
template <class Record, class GetLinks>
void Cut(RepeatedPtrField<Record>& records, const IdTable<Record>& table, GetLinks getLinks,
         const char* problem, DataFaults& faults) {
    enum class State { kNew, kOnTheWay, kDone };
    std::unordered_map<const Record*, State> states;
    struct Step {
        Record* At;
        Links Left;
    };
    std::vector<Step> way;
    const auto enter = [&](Record& record) {
        if (states[&record] != State::kNew) return;
        states[&record] = State::kOnTheWay;
        way.push_back({&record, getLinks(record)});
    };
    for (Record& first : records) {
        enter(first);
        while (!way.empty()) {
            auto& [at, left] = way.back();
            if (left.empty()) {
                states[at] = State::kDone;
                way.pop_back();
                continue;
            }
            const Link link = std::move(left.back());
            left.pop_back();
            const Record* target = table.Find(link.Target);
            if (!target) continue;
            if (states[target] == State::kOnTheWay) {
                link.Cut();
                faults.push_back({NameRecord(*at), link.Field, problem});
            }
            enter(const_cast<Record&>(*target));
        }
    }
}

}  // namespace

void CutUnits(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults) {
    const auto getLinks = [&](UnitDefinition& unit) {
        Links links;
        AddAttributeLinks(unit, links);
        AddAbilityLinks(unit, tables, links);
        return links;
    };
    Cut(*database.MutableUnits(), tables.Units, getLinks, "creates the unit again without end", faults);
}

void CutTemplateGroups(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults) {
    const auto getLinks = [](Group& group) {
        Links links;
        AddGroupLinks("SubgroupIds", *group.MutableSubgroupIds(), links);
        if (group.HasFilter()) AddGroupLinks("FilterSubgroupIds", *group.MutableFilterSubgroupIds(), links);
        return links;
    };
    Cut(*database.MutableWaveDatabase()->MutableDynamicWaveSpawnTemplateGroups(),
        tables.DynamicWaveSpawnTemplateGroups, getLinks, "includes the group again without end", faults);
}

}  // namespace TallowSimCoreLib::Game::EndlessLinks
