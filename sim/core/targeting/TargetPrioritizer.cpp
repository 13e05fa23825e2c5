/*
 * Puts a list of target ids in the order that a TargetPriority asks for, or draws some of them at
 * random. The sorted orders share one path: Sort looks up both entities for each pair of ids and
 * hands them to a comparison, which often falls back on the plants' TargetPriority to break ties.
 * The random order draws from the context's generator. Both work in place on the caller's list.
 */
#include "sim/core/targeting/TargetPrioritizer.h"

#include <algorithm>
#include <cstdlib>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/runtime/ListSorter.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// All comparisons return a negative number if a comes before b.
int CompareNumbers(int32_t a, int32_t b) { return (a > b) - (a < b); }

int32_t XOf(const GameEntity& entity) { return entity.Get<PositionComponent>().X(); }

// An entity can lack a Definition, so this check must come before its properties are read.
bool IsPlant(const GameEntity& entity) {
    return entity.Definition != nullptr && entity.Definition->UnitProperties().HasPlant();
}

// Sorts plants by their TargetPriority. Other units have no TargetPriority, and count as equal.
int SortByTargetPriority(const GameEntity& a, const GameEntity& b) {
    // The arguments are swapped below to put the higher TargetPriority first: 5 comes before 2.
    if (!IsPlant(a) || !IsPlant(b)) return 0;
    return CompareNumbers(b.Definition->UnitProperties().Plant().TargetPriority(),
                          a.Definition->UnitProperties().Plant().TargetPriority());
}

// The larger X comes first, and an equal X is decided by TargetPriority.
int SortByXPosition(const GameEntity& a, const GameEntity& b) {
    const int order = CompareNumbers(XOf(b), XOf(a));
    return order != 0 ? order : SortByTargetPriority(a, b);
}

template <class Mark>
int SortByMark(const GameEntity& a, const GameEntity& b) {
    const bool isA = a.Has<Mark>(), isB = b.Has<Mark>();
    // Subtracting the flags puts marked entities first: if only a has the mark, 0 - 1 = -1. Two
    // unmarked entities compare as equal.
    return isA && isB ? SortByTargetPriority(a, b) : isB - isA;
}

// The lookups are dereferenced without a check, so every id in the list must belong to an existing
// object.
template <class Compare>
void Sort(const GameContext& context, TargetIds& targets, Compare compare) {
    ListSorter::Sort(targets, [&](InstanceId a, InstanceId b) {
        return compare(*context.SimObjects.FindSimObject(a), *context.SimObjects.FindSimObject(b));
    });
}

}  // namespace

void TargetPrioritizer::PrioritizeTargets(GameContext& context, TargetIds& targets, const GameEntity& source,
                                          TargetPriority priority) {
    switch (priority) {
        case TARGET_PRIORITIZE_CLOSEST:
            // Distance is measured along X only, so lanes do not matter. From x 100, a target at
            // 70 (distance 30) comes before one at 140 (distance 40).
            return Sort(context, targets, [x = XOf(source)](const GameEntity& a, const GameEntity& b) {
                const int order = CompareNumbers(std::abs(x - XOf(a)), std::abs(x - XOf(b)));
                return order != 0 ? order : SortByTargetPriority(a, b);
            });
        case TARGET_PRIORITIZE_RANDOM:
            // Choosing as many targets as there are drops none and just shuffles the list.
            return FilterForChosenTargetsInRandomOrder(context, targets, targets.size());
        case TARGET_PRIORITIZE_FURTHEST_FROM_HOUSE:
            return Sort(context, targets, SortByXPosition);
        case TARGET_PRIORITIZE_CLOSEST_TO_HOUSE:
            return Sort(context, targets,
                        [](const GameEntity& a, const GameEntity& b) { return SortByXPosition(b, a); });
        case TARGET_PRIORITIZE_OBSTACLE:
            return Sort(context, targets, SortByMark<ObstacleComponent>);
        case TARGET_PRIORITIZE_UNIT:
            return Sort(context, targets, SortByMark<FighterComponent>);
        default:
            return;
    }
}

void TargetPrioritizer::FilterForChosenTargetsInRandomOrder(GameContext& context, TargetIds& targets,
                                                            int32_t numTargets) {
    // Draws the targets to keep, and moves them to the front. The others keep their order.
    int chosen = 0;
    // Each draw picks from the part not yet chosen. With 7, 8, 9 and a first draw of 2, the list
    // becomes 9, 7, 8, and the next draw is between 7 and 8. If numTargets is above the list's
    // size, all targets stay, and if it is 0 or less, the list ends up empty.
    for (; chosen < numTargets && chosen < targets.size(); ++chosen) {
        const auto next = targets.begin() + chosen + context.Rng.Next(targets.size() - chosen);
        std::rotate(targets.begin() + chosen, next, next + 1);
    }
    targets.Truncate(chosen);
}

}  // namespace TallowSimCoreLib::Game
