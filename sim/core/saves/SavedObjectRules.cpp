/*
 * Decides whether a restored object has a valid set of components and whether its links to other
 * units hold in both directions. FindProblem compares the components of one object with the rule
 * for its kind, using component masks. FindBrokenTie looks up the partner units in the context, so
 * all units must already be there when it is called. Both return the text of the first problem
 * they meet, worded to follow the name of an object, or an empty string.
 */
#include "sim/core/saves/SavedObjectRules.h"

#include <algorithm>

#include "sim/core/runtime/GameComponentsLookup.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/FormationComponent.pb.h"
#include "simcore/components/UnitComponent.pb.h"

namespace TallowSimCoreLib::Game::SavedObjectRules {

namespace {

// A component that is in neither mask of a kind is optional, unless another kind owns it or it is
// never saved. LevelsComponent, for example, is required for units and projectiles but owned by no
// kind, so an ability may have it too.
struct KindRule {
    ComponentMask Required;
    ComponentMask Own;  // no other kind has these
};

// In the order of Kind.
constexpr KindRule kKindRules[] = {
    {.Required = MaskOf<SimObjectComponent, UnitComponent, LevelsComponent, PositionComponent,
                        PreviousPositionComponent, HitboxComponent, OrientationComponent, AbilitiesComponent,
                        LastActionComponent>(),
     .Own = MaskOf<UnitComponent, AbilitiesComponent, PusherComponent, PusheeComponent,
                   FormationParentComponent, FormationChildComponent, StoredComponent, DoPlantFoodComponent,
                   WillChangeBehaviorComponent, TriggersOnDeathComponent, InstantDefenseUnitComponent,
                   BounceMovementComponent, KnockbackMovementComponent>()},
    {.Required = MaskOf<SimObjectComponent, AbilityComponent, TargetsComponent>(),
     .Own = MaskOf<AbilityComponent, AbilityTimelineTrackerComponent, GenerateActionsComponent,
                   ActionCycleComponent, ActionCooldownComponent>()},
    {.Required =
         MaskOf<SimObjectComponent, ProjectileComponent, PayloadComponent, TargetsComponent, LevelsComponent,
                PositionComponent, PreviousPositionComponent, OrientationComponent>(),
     .Own = MaskOf<ProjectileComponent, PayloadComponent>()},
};

// Of what is never saved as an object. Unique components belong here too.
constexpr ComponentMask kNeverSaved =
    MaskOf<GridCellComponent, OccupiedComponent, BoardEdgeComponent, SunComponent, OnBoardBoostComponent,
           OnBoardPlantFoodBoostComponent, OnBoardInstantUsePlantBoostComponent, LoadoutItemComponent,
           InstantDefensePlantLoadoutItem>();

bool IsForbidden(int component, const KindRule& rule) {
    if (kNeverSaved.Test(component) || GameComponentsLookup::Get(component).Role.IsUnique) return true;
    // The rule of the object's own kind is skipped by comparing addresses, so `rule` must refer to
    // an element of kKindRules and not to a copy. A unit with a PayloadComponent is refused here,
    // because projectiles own that component.
    return std::ranges::any_of(
        kKindRules, [&](const KindRule& other) { return &other != &rule && other.Own.Test(component); });
}

// Null means either that there is no such unit or that the unit lacks the component. Callers treat
// both as a broken tie.
template <class Tie>
const Tie* FindTieOf(GameContext& context, InstanceId id) {
    const GameEntity* unit = UnitFinder::FindUnit(context, id);
    return unit != nullptr ? unit->Find<Tie>() : nullptr;
}

}  // namespace

std::string FindProblem(const GameEntity& object, Kind kind) {
    // The value of Kind is the index into the table, so a new kind needs its rule at the same
    // position.
    const KindRule& rule = kKindRules[static_cast<int>(kind)];
    for (int component = 0; component < GameComponentsLookup::TotalComponents; ++component) {
        const std::string_view name = GameComponentsLookup::Get(component).Name;
        if (!object.HasAt(component) && rule.Required.Test(component)) return "lacks " + std::string(name);
        if (object.HasAt(component) && IsForbidden(component, rule)) return "can't have " + std::string(name);
    }
    return {};
}

std::string FindBrokenTie(GameContext& context, const GameEntity& unit) {
    if (const auto* pusher = unit.Find<PusherComponent>()) {
        const auto* pushee = FindTieOf<PusheeComponent>(context, pusher->PusheeId());
        // The partner must point back. If unit 30 pushes unit 31 but unit 31 names 32 as its
        // pusher, the tie is broken.
        if (pushee == nullptr || pushee->PusherId() != unit.Id()) return "pushes nobody";
    }
    if (const auto* pushee = unit.Find<PusheeComponent>()) {
        const auto* pusher = FindTieOf<PusherComponent>(context, pushee->PusherId());
        if (pusher == nullptr || pusher->PusheeId() != unit.Id()) return "is pushed by nobody";
    }
    if (const auto* child = unit.Find<FormationChildComponent>()) {
        const auto* parent = FindTieOf<FormationParentComponent>(context, child->ParentId());
        // The parent must list the child exactly once, so a duplicate entry is refused as well as
        // a missing one.
        if (parent == nullptr || std::ranges::count(parent->ChildInstanceIds(), unit.Id().IntValue) != 1)
            return "is in the formation of nobody";
    }
    if (const auto* parent = unit.Find<FormationParentComponent>()) {
        for (InstanceId id : parent->ChildInstanceIds()) {
            // An invalid id marks a place without a member, which is allowed and needs no partner.
            if (id == InstanceId::InvalidId) continue;
            const auto* child = FindTieOf<FormationChildComponent>(context, id);
            if (child == nullptr || child->ParentId() != unit.Id()) return "lacks a member of its formation";
        }
    }
    return {};
}

}  // namespace TallowSimCoreLib::Game::SavedObjectRules
