/*
 * Decides whether a unit or a cell passes a targeting's list of criteria. The criteria are tested
 * in order up to the first failure, each by the one case that is set in it. Some look only at the
 * target, others compare it with the source. Tests that need a unit's id or orientation fail for
 * cells before they read a component that cells lack.
 */
#include "sim/core/targeting/TargetCriteriaEvaluator.h"

#include <algorithm>

#include "combat/schemas/shared/TargetCriterionDefinition.proto.h"
#include "sim/core/combat/DamagePredictor.h"
#include "sim/core/runtime/ValueComparisonUtil.h"
#include "sim/core/targeting/TagsUtility.h"
#include "simcore/components/GridCellTagsComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Unit tags take precedence over cell tags. An entity with neither component has no tags, which
// satisfies a criterion whose MustHaveTags is false.
bool HasAnyTag(const GameEntity& target, const TagsUtility::TagList& tags) {
    if (const auto* unitTags = target.Find<UnitTagsComponent>())
        return TagsUtility::HasAnyTags(unitTags->Tags(), tags);
    if (const auto* cellTags = target.Find<GridCellTagsComponent>())
        return TagsUtility::HasAnyTags(cellTags->Tags(), tags);
    return false;
}

// A comparison value other than these two never matches.
bool Compare(BoolComparison comparison, bool areEqual) {
    return comparison == (areEqual ? BOOL_COMPARISON_EQUAL : BOOL_COMPARISON_NOT_EQUAL);
}

DirectionType OrientationOf(const GameEntity& entity) { return entity.Get<OrientationComponent>().Value(); }

bool MatchesCriterion(const TargetCriterion& criterion, const GameEntity& target, const GameEntity& source) {
    const bool isUnit = target.Has<UnitComponent>();  // a cell has no UnitId and no orientation
    switch (criterion.Criteria_case()) {
        case TargetCriterion::kMustBeAlive:
            // Asks for a prediction instead of the present state, so a target can fail this while
            // it is still on the board.
            return !DamagePredictor::WillDieFromFutureDamage(target);
        case TargetCriterion::kTags:
            return HasAnyTag(target, criterion.Tags().Tags()) == criterion.Tags().MustHaveTags();
        case TargetCriterion::kSpecificUnit:
            return isUnit && target.Get<UnitComponent>().UnitId() == criterion.SpecificUnit().UnitId();
        case TargetCriterion::kNotSelf:
            // Compares addresses, so both references must be to the entity itself, not to a copy.
            return &target != &source;
        case TargetCriterion::kElevationCompareToSelf:
            return ValueComparisonUtil::Compare(target.Get<PositionComponent>().Y(),
                                                source.Get<PositionComponent>().Y(),
                                                criterion.ElevationCompareToSelf().Comparison());
        case TargetCriterion::kDirection:
            return isUnit && OrientationOf(target) == criterion.Direction().Direction();
        case TargetCriterion::kDirectionCompareToSelf:
            // A cell fails at isUnit, even if the comparison is BOOL_COMPARISON_NOT_EQUAL. The
            // source is read with Get, so it needs an orientation too.
            return isUnit && Compare(criterion.DirectionCompareToSelf().Comparison(),
                                     OrientationOf(target) == OrientationOf(source));
        // A criterion with nothing set rejects the target, and with it the whole list fails.
        case TargetCriterion::CRITERIA_NOT_SET:
            return false;
    }
    return false;
}

}  // namespace

bool TargetCriteriaEvaluator::MatchesCriteria(const TargetingDefinition& targeting, const GameEntity& target,
                                              const GameEntity& source) {
    // A targeting without criteria accepts every target, since all_of is true for an empty list.
    const auto& criteria = targeting.TargetCriteria();
    return std::all_of(criteria.begin(), criteria.end(), [&](const TargetCriterion& criterion) {
        return MatchesCriterion(criterion, target, source);
    });
}

}  // namespace TallowSimCoreLib::Game
