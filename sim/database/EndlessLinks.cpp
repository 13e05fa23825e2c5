#include "sim/database/EndlessLinks.h"

#include <optional>
#include <unordered_map>

namespace TallowSimCoreLib::Game::EndlessLinks {
namespace {

using google::protobuf::RepeatedField;
using google::protobuf::RepeatedPtrField;

using Group = DynamicWaveSpawnTemplateGroupDefinition;

// How records of a kind lead to others: through the entries of one or two of their lists.
struct UnitLinks {
    static constexpr const char* kProblem = "creates the unit again without end";

    static int Count(const UnitDefinition& unit) { return unit.Attributes().size(); }

    static std::optional<int32_t> GetTarget(const UnitDefinition& unit, int link) {
        const UnitAttributeDefinition& attribute = unit.Attributes()[link];
        if (attribute.HasObstaclePusher()) return attribute.ObstaclePusher().ObstacleId();
        if (attribute.HasUnitFormation() && !attribute.UnitFormation().OnlySpawnFormationFromAbility())
            return attribute.UnitFormation().UnitId();
        return std::nullopt;
    }
    static std::string Cut(UnitDefinition& unit, int link) {
        unit.MutableAttributes()->DeleteSubrange(link, 1);
        return "Attributes[" + std::to_string(link) + "]";
    }
};

struct GroupLinks {
    static constexpr const char* kProblem = "includes the group again without end";

    static int Count(const Group& group) {
        return group.SubgroupIds().size() + group.FilterSubgroupIds().size();
    }

    static std::optional<int32_t> GetTarget(const Group& group, int link) {
        const int subgroups = group.SubgroupIds().size();
        return link < subgroups ? group.SubgroupIds()[link] : group.FilterSubgroupIds()[link - subgroups];
    }
    static std::string Cut(Group& group, int link) {
        const int subgroups = group.SubgroupIds().size();
        const bool isFilter = link >= subgroups;
        RepeatedField<int32_t>& ids =
            isFilter ? *group.MutableFilterSubgroupIds() : *group.MutableSubgroupIds();
        if (isFilter) link -= subgroups;
        ids.erase(ids.begin() + link);
        return (isFilter ? "FilterSubgroupIds[" : "SubgroupIds[") + std::to_string(link) + "]";
    }
};

// Follows the links depth first and cuts those that lead back to a record on the way.
template <class Links, class Record>
void Cut(RepeatedPtrField<Record>& records, const IdTable<Record>& table, DataFaults& faults) {
    enum class State { kNew, kOnTheWay, kDone };
    std::unordered_map<const Record*, State> states;
    struct Step {
        Record* At;
        int Link = 0;
    };
    std::vector<Step> way;
    for (Record& first : records) {
        if (states[&first] == State::kDone) continue;
        way.push_back({&first});
        while (!way.empty()) {
            auto& [at, link] = way.back();
            states[at] = State::kOnTheWay;
            if (link == Links::Count(*at)) {
                states[at] = State::kDone;
                way.pop_back();
                continue;
            }
            const std::optional<int32_t> id = Links::GetTarget(*at, link);
            const Record* target = id ? table.Find(*id) : nullptr;
            if (target && states[target] == State::kOnTheWay) {
                faults.push_back({NameRecord(*at), Links::Cut(*at, link), Links::kProblem});
                continue;
            }
            ++link;
            if (target && states[target] == State::kNew) way.push_back({const_cast<Record*>(target)});
        }
    }
}

}  // namespace

void CutUnits(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults) {
    Cut<UnitLinks>(*database.MutableUnits(), tables.Units, faults);
}

void CutTemplateGroups(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults) {
    Cut<GroupLinks>(*database.MutableWaveDatabase()->MutableDynamicWaveSpawnTemplateGroups(),
                    tables.DynamicWaveSpawnTemplateGroups, faults);
}

}  // namespace TallowSimCoreLib::Game::EndlessLinks
