#include "sim/core/board/GridCellTags.h"

#include <algorithm>

#include "combat/schemas/shared/UnitAttributeDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/targeting/TagsUtility.h"
#include "simcore/components/GridCellTagsComponent.proto.h"

namespace TallowSimCoreLib::Game::GridCellTags {

namespace {

using TagsUtility::TagList;

void ChangeRestriction(OccupancyRestrictionComponent& restriction,
                       const OccupancyRestrictionApplierComponent& applier, bool isAdded) {
    auto change = [isAdded](TagList& tags, TagList& counters, const TagList& added, const TagList& removed) {
        TagsUtility::IncrementTagCounters(tags, counters, isAdded ? added : removed);
        TagsUtility::DecrementTagCounters(tags, counters, isAdded ? removed : added);
    };
    change(*restriction.MutableAllowListedTags(), *restriction.MutableAllowListedTagCounters(),
           applier.AddAllowListedTags(), applier.RemoveAllowListedTags());
    change(*restriction.MutableDenyListedTags(), *restriction.MutableDenyListedTagCounters(),
           applier.AddDenyListedTags(), applier.RemoveDenyListedTags());
}

// Removes each tag only once, even if the cell has it several times.
void RemoveEachOnce(TagList& tags, const TagList& removed) {
    for (int32_t tag : removed) {
        const auto found = std::find(tags.begin(), tags.end(), tag);
        if (found != tags.end()) tags.erase(found);
    }
}

// True if the cell has all tags that the unit requires.
bool HasTagsFor(const GameEntity& cell, const UnitDefinition& unit) {
    const auto* tags = cell.Find<GridCellTagsComponent>();
    for (const UnitAttributeDefinition& attribute : unit.Attributes()) {
        const TagList& required = attribute.OccupancyTags().AllowListedTags();
        if (tags == nullptr ? !required.empty() : !TagsUtility::HasAllTags(tags->Tags(), required))
            return false;
    }
    return true;
}

}  // namespace

void ChangeByUnit(GameEntity& cell, const GameEntity& unit, bool isAdded) {
    if (const auto* applier = unit.Find<OccupancyRestrictionApplierComponent>())
        ChangeRestriction(cell.GetOrAdd<OccupancyRestrictionComponent>(), *applier, isAdded);

    if (const auto* applier = unit.Find<GridCellTagApplierComponent>()) {
        TagList& tags = *cell.GetOrAdd<GridCellTagsComponent>().MutableTags();
        if (isAdded) {
            tags.MergeFrom(applier->AddTags());
            RemoveEachOnce(tags, applier->RemoveTags());
        } else {
            RemoveEachOnce(tags, applier->AddTags());
            tags.MergeFrom(applier->RemoveTags());
        }
    }
}

bool IsRestrictedFor(const GameEntity& cell, const UnitDefinition& unit) {
    if (const auto* restriction = cell.Find<OccupancyRestrictionComponent>())
        if (!TagsUtility::HasAllActiveTags(restriction->AllowListedTags(),
                                           restriction->AllowListedTagCounters(), unit.Tags()) ||
            TagsUtility::HasAnyActiveTags(restriction->DenyListedTags(), restriction->DenyListedTagCounters(),
                                          unit.Tags()))
            return true;
    return !HasTagsFor(cell, unit);
}

}  // namespace TallowSimCoreLib::Game::GridCellTags
