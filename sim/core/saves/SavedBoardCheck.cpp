/*
 * Checks a saved board before a battle uses it, and throws at the first problem. Check reads the
 * objects into temporary entities: units first, then abilities, then projectiles. Reading an
 * object tests its components, and adding it tests its id and what it needs from the definitions.
 * When all are known, CheckTies tests how they refer to each other. The order matters, because an
 * ability looks for its unit among those already added. The temporary entities belong to
 * ObjectCheck and go away with it, so a refused save leaves no trace in the battle.
 */
#include "sim/core/saves/SavedBoardCheck.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>
#include <unordered_set>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/GameComponentsLookup.h"
#include "sim/core/saves/ComponentSerializer.h"
#include "sim/core/saves/SavedInstanceIds.h"
#include "sim/core/saves/SavedReferences.h"
#include "sim/core/saves/SaveStateFactory.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/values/Multitudes.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/ActionCycleComponent.proto.h"
#include "simcore/components/ArmorComponent.proto.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game::SavedBoardCheck {

namespace {

enum class Kind { Unit, Ability, Projectile };

// Tells what an object of one kind must have and what is reserved for it. A component that is in
// no Own mask, such as LevelsComponent, is allowed for the other kinds too, even if they do not
// require it.
struct KindRule {
    ComponentMask Required;
    ComponentMask Own;  // no other kind of object has these components
};

// The rules for each Kind, in the order of that enumeration.
constexpr KindRule kKindRules[] = {
    {.Required = MaskOf<SimObjectComponent, UnitComponent, LevelsComponent, PositionComponent,
                        PreviousPositionComponent, HitboxComponent, OrientationComponent, AbilitiesComponent,
                        LastActionComponent>(),
     .Own = MaskOf<UnitComponent, AbilitiesComponent, PusherComponent, PusheeComponent,
                   FormationParentComponent, FormationChildComponent, StoredComponent, DoPlantFoodComponent,
                   WillChangeBehaviorComponent, TriggersOnDeathComponent, InstantDefenseUnitComponent,
                   BounceMovementComponent, KnockbackMovementComponent, PulledTowardLocationMovementComponent,
                   MoveToAdjacentLaneMovementComponent, RemovedComponent, PreviewZombie, InclineComponent,
                   BossComponent, BossObstacleComponent, WaveUnitComponent, SummoningInComponent,
                   ArmingComponent, CantReachGoalComponent, UnitStorageComponent>()},
    {.Required = MaskOf<SimObjectComponent, AbilityComponent, TargetsComponent>(),
     .Own = MaskOf<AbilityComponent, AbilityTimelineTrackerComponent, GenerateActionsComponent,
                   ActionCycleComponent, ActionCooldownComponent, EnabledAbilityComponent,
                   AbilityStartedComponent, WaitingToStartComponent>()},
    {.Required =
         MaskOf<SimObjectComponent, ProjectileComponent, PayloadComponent, TargetsComponent, LevelsComponent,
                PositionComponent, PreviousPositionComponent, OrientationComponent>(),
     .Own = MaskOf<ProjectileComponent, PayloadComponent, OrbiterComponent, MaxTravelDistanceComponent,
                   MaxTravelDistanceXComponent, DamagePredictorComponent>()},
};

// Components of objects that are never saved. A saved object with one of them is refused. So is a saved
// object with a unique component, which only a single entity in a battle can have.
constexpr ComponentMask kNeverSaved =
    MaskOf<GridCellComponent, OccupiedComponent, BoardEdgeComponent, SunComponent, OnBoardBoostComponent,
           OnBoardPlantFoodBoostComponent, OnBoardInstantUsePlantBoostComponent, LoadoutItemComponent,
           InstantDefensePlantLoadoutItem>();

// An object that has Component must also have Needed. The rule does not work the other way: an
// ability may have a timeline tracker without an action cycle.
struct Need {
    int Component, Needed;
};

constexpr Need kNeeds[] = {
    {GameComponentsLookup::kActionCycleComponent, GameComponentsLookup::kAbilityTimelineTrackerComponent},
    {GameComponentsLookup::kOrbiterComponent, GameComponentsLookup::kPassThroughComponent},
};

// Compares the addresses of the rules, so `rule` must be an element of kKindRules itself. With a
// copy, the components that its own kind owns would count as forbidden.
bool IsForbidden(int component, const KindRule& rule) {
    if (kNeverSaved.Test(component) || GameComponentsLookup::Get(component).Role.IsUnique) return true;
    return std::ranges::any_of(
        kKindRules, [&](const KindRule& other) { return &other != &rule && other.Own.Test(component); });
}

// Begins with the same words as the errors of Deserialize. Because it does not return, callers can
// use a pointer right after a null check that ends here.
[[noreturn]] void Refuse(InstanceId id, const std::string& problem) {
    throw std::invalid_argument("The saved object " + std::to_string(id) + " " + problem);
}

// Takes the id from the saved instance, because SimObjectComponent, which holds the id of the
// object, may be the one that is missing. The later checks read required components without
// testing for them, so this has to run first.
void CheckComponents(const GameEntity& object, InstanceId id, Kind kind) {
    const KindRule& rule = kKindRules[static_cast<int>(kind)];
    for (int component = 0; component < GameComponentsLookup::TotalComponents; ++component) {
        const std::string_view name = GameComponentsLookup::Get(component).Name;
        if (!object.HasAt(component) && rule.Required.Test(component))
            Refuse(id, "lacks " + std::string(name));
        if (object.HasAt(component) && IsForbidden(component, rule))
            Refuse(id, "can't have " + std::string(name));
    }
    // Runs after the loop, so an object that breaks both kinds of rules is reported for the
    // missing or forbidden component.
    for (const auto [component, needed] : kNeeds)
        if (object.HasAt(component) && !object.HasAt(needed))
            Refuse(id, "lacks " + std::string(GameComponentsLookup::Get(needed).Name));
}

// Needs the Definition of the unit, so AddUnit sets it before the call.
void CheckValues(const GameEntity& unit) {
    // This is about the number of tiles whose world units fit into an int32_t. Lanes beyond it
    // can't be converted to world units without an overflow.
    constexpr int32_t kFarthestLane = std::numeric_limits<int32_t>::max() / BoardUtil::WorldUnitsPerTile + 1;
    const auto& position = unit.Get<PositionComponent>();
    // The difference needs 64 bits: a top of 2147483647 and a bottom of -1 are 2147483648 apart,
    // which is more than an int32_t can hold.
    const int64_t bottom = position.BottomLaneBounds(), top = position.TopLaneBounds();
    if (top > kFarthestLane || top - bottom > kWidestArea) Refuse(unit.Id(), "is in absurd lanes");
    if (const auto* armor = unit.Find<ArmorComponent>(); armor != nullptr && armor->Stacks().empty())
        Refuse(unit.Id(), "has armor without stacks");
    if (unit.Has<ZombieComponent>() && unit.Has<FighterComponent>() &&
        !unit.Definition->UnitProperties().HasZombie())
        Refuse(unit.Id(), "is a zombie, which its definition is not");
}

// Checks that the definition still has the timeline that the ability had reached when the battle was saved.
// The definition may have changed since then.
template <class Component>
void CheckTimeline(const GameEntity& ability, const AbilityDefinition& definition) {
    const auto* place = ability.Find<Component>();
    // Without this component, the ability is at no timeline, so there is nothing to compare.
    if (place == nullptr) return;
    const auto& groups = definition.TimelineGroups();
    const int32_t group = place->TimelineGroupIndex(), timeline = place->TimelineIndex();
    // The group is tested before it is used as an index, so the order of these conditions matters.
    // With one group of one timeline, group 0 and timeline 0 pass, while timeline 1 is refused.
    if (group < 0 || group >= groups.size() || timeline < 0 || timeline >= groups[group].Timelines().size())
        Refuse(ability.Id(), "is at a timeline that its definition does not have");
}

// Reads the objects into temporary entities, and checks whether they fit together.
class ObjectCheck {
  public:
    // Keeps references to both databases, so they must live as long as this object.
    ObjectCheck(const UnitDatabase& units, const AbilityDatabase& abilities, int32_t firstFreeId)
        : _units(units), _abilities(abilities), _firstFreeId(firstFreeId) {}

    // Units must be added before abilities. The steps depend on each other: Read makes sure that
    // the components exist, and the definition must be known before CheckValues uses it.
    void AddUnit(const UnitBoardInstance& saved) {
        GameEntity& unit = Read(saved, Kind::Unit);
        // Such a unit is left out instead of refused, because old saves contain slopes. This comes
        // before Register, since its id belongs to the board and would be refused there.
        if (unit.Components().ContainsAny(SaveStateFactory::UnsavedUnits)) {
            _unitsLeftOut.insert(unit.Id());
            return;
        }
        Register(unit);
        // Throws for an unknown unit id, so no null check is needed here.
        unit.Definition = &_units.GetUnitDefinition(unit.Get<UnitComponent>().UnitId());
        CheckValues(unit);
        CheckReferences<FormationParentComponent>(unit);
        // Makes one empty place for each ability that the unit lists. AddAbility fills the places,
        // and CheckTies refuses the unit if one stays null.
        unit.AbilityEntities.resize(unit.Get<AbilitiesComponent>().Abilities().size());
    }

    void AddAbility(const AbilityBoardInstance& saved) {
        GameEntity& ability = Read(saved, Kind::Ability);
        const auto& component = ability.Get<AbilityComponent>();
        // The unit of this ability was left out, so the ability is ignored too. Otherwise it would
        // be refused below as the ability of nobody.
        if (_unitsLeftOut.contains(component.SourceId())) return;
        Register(ability);
        GameEntity* unit = FindUnit(component.SourceId());
        if (unit == nullptr) Refuse(ability.Id(), "is the ability of nobody");
        const auto& entries = unit->Get<AbilitiesComponent>().Abilities();
        // Finds the place of the ability in the list of its unit. If the list names the same id
        // twice, only the first place is filled, and CheckTies then refuses the unit for the empty
        // one.
        const auto entry = std::ranges::find(entries, ability.Id().IntValue, &AbilityEntry::EntityId);
        if (entry == entries.end())
            Refuse(ability.Id(), "is no ability of its unit " + std::to_string(unit->Id()));
        unit->AbilityEntities[entry - entries.begin()] = &ability;

        const AbilityDefinition* definition = _abilities.FindAbility(component.AbilityId());
        if (definition == nullptr)
            Refuse(ability.Id(), "is the unknown ability " + std::to_string(component.AbilityId()));
        // Both components store a place in the timelines of the definition, so both can point past
        // the end if the definition has become shorter.
        CheckTimeline<AbilityTimelineTrackerComponent>(ability, *definition);
        CheckTimeline<GenerateActionsComponent>(ability, *definition);
    }

    // Needs no unit, because the unit that fired the projectile may be gone. Its payload must
    // still name units and abilities that the databases know.
    void AddProjectile(const ProjectileBoardInstance& saved) {
        GameEntity& projectile = Read(saved, Kind::Projectile);
        Register(projectile);
        CheckReferences<PayloadComponent>(projectile);
    }

    // Checks how the objects refer to each other: targets, abilities, pushers and formations. Call this after
    // all objects were added.
    void CheckTies() {
        for (const GameEntity* object : _entities.GetEntities()) {
            CheckTargets(*object);
            // Only registered units have a definition here. This skips abilities and projectiles,
            // and also units that were left out, which are still among the temporary entities.
            if (object->Definition == nullptr) continue;
            if (std::ranges::count(object->AbilityEntities, nullptr) > 0)
                Refuse(object->Id(), "lacks one of its abilities");
            CheckPushing(*object);
            CheckFormation(*object);
        }
    }

  private:
    // Creates the object in _entities and not in the battle. The id that is passed on serves for
    // the text of errors; Register later uses the id from the components.
    template <class Instance>
    GameEntity& Read(const Instance& saved, Kind kind) {
        GameEntity& object =
            SimObjectDeserializer::Deserialize(_entities, saved.InstanceId(), saved.Components());
        CheckComponents(object, saved.InstanceId(), kind);
        return object;
    }

    // Units, abilities and projectiles share one map, so an ability can't have the id of a unit
    // either. firstFreeId itself is allowed, and lower ids, including negative ones, are refused.
    void Register(GameEntity& object) {
        if (object.Id() < _firstFreeId) Refuse(object.Id(), "has an id that belongs to the board");
        if (!_objects.emplace(object.Id(), &object).second) Refuse(object.Id(), "is there twice");
    }

    template <class Component>
    void CheckReferences(const GameEntity& object) const {
        if (!object.Has<Component>()) return;
        // Returns the name and value of the first unknown reference, such as
        // "FormationParentComponent.ChildUnitId 0", or an empty text if there is none.
        const std::string unknown = SavedReferences::FindUnknown(object.Get<Component>(), _units, _abilities);
        if (!unknown.empty()) Refuse(object.Id(), "has the unknown " + unknown);
    }

    // Returns null both for an unknown id and for an object that is not a unit, so an id that
    // leads to a projectile counts as no unit.
    GameEntity* FindUnit(InstanceId id) const {
        const auto found = _objects.find(id);
        return found != _objects.end() && found->second->Has<UnitComponent>() ? found->second : nullptr;
    }

    // Null can mean that the unit does not exist or that it lacks the component. The callers treat
    // both as a broken tie.
    template <class Tie>
    const Tie* FindTieOf(InstanceId id) const {
        const GameEntity* unit = FindUnit(id);
        return unit != nullptr ? unit->Find<Tie>() : nullptr;
    }

    // Targets must have a position. Abilities have none, so nothing may aim at an ability. A target that does
    // not exist is allowed, because it may have been destroyed.
    void CheckTargets(const GameEntity& object) const {
        if (!object.Has<TargetsComponent>()) return;
        for (const int32_t id : object.Get<TargetsComponent>().Targets())
            if (const auto target = _objects.find(id);
                target != _objects.end() && target->second->Has<AbilityComponent>())
                Refuse(object.Id(), "aims at an ability");
    }

    // Both sides must name each other. If unit 501 pushes 502, then 502 must have a
    // PusheeComponent that names 501. Testing one side would miss a unit that is pushed by one
    // that knows nothing of it.
    void CheckPushing(const GameEntity& unit) const {
        if (const auto* pusher = unit.Find<PusherComponent>()) {
            const auto* pushee = FindTieOf<PusheeComponent>(pusher->PusheeId());
            if (pushee == nullptr || pushee->PusherId() != unit.Id()) Refuse(unit.Id(), "pushes nobody");
        }
        if (const auto* pushee = unit.Find<PusheeComponent>()) {
            const auto* pusher = FindTieOf<PusherComponent>(pushee->PusherId());
            if (pusher == nullptr || pusher->PusheeId() != unit.Id())
                Refuse(unit.Id(), "is pushed by nobody");
        }
    }

    void CheckFormation(const GameEntity& unit) const {
        if (const auto* child = unit.Find<FormationChildComponent>()) {
            const auto* parent = FindTieOf<FormationParentComponent>(child->ParentId());
            // The parent must list the child exactly once: 0 means that the parent does not know
            // it, and 2 would give it two places in the formation.
            if (parent == nullptr || std::ranges::count(parent->ChildInstanceIds(), unit.Id().IntValue) != 1)
                Refuse(unit.Id(), "is in the formation of nobody");
        }
        if (const auto* parent = unit.Find<FormationParentComponent>()) {
            for (InstanceId id : parent->ChildInstanceIds()) {
                // An invalid id stands for a place without a member, so there is no child to look
                // for.
                if (id == InstanceId::InvalidId) continue;
                const auto* child = FindTieOf<FormationChildComponent>(id);
                if (child == nullptr || child->ParentId() != unit.Id())
                    Refuse(unit.Id(), "lacks a member of its formation");
            }
        }
    }

    const UnitDatabase& _units;
    const AbilityDatabase& _abilities;
    const int32_t _firstFreeId;
    // Owns the temporary entities. _objects and the AbilityEntities of the units point into it, so
    // it must live as long as they are used.
    EntityContext _entities;
    // Holds the registered objects by id. Units that were left out and their abilities are missing
    // here, so a tie to one of them counts as broken.
    std::unordered_map<int32_t, GameEntity*> _objects;
    // Filled by AddUnit and read by AddAbility, which is another reason why the units come first.
    std::unordered_set<int32_t> _unitsLeftOut;
};

}  // namespace

// Returns normally if the board can be used and throws std::exception types otherwise.
// `firstFreeId` is the first id that the start does not use for the board.
void Check(const BoardState& board, const UnitDatabase& units, const AbilityDatabase& abilities,
           int32_t firstFreeId) {
    ObjectCheck check(units, abilities, firstFreeId);
    for (const UnitBoardInstance& unit : board.Units())
        check.AddUnit(unit);
    for (const AbilityBoardInstance& ability : board.Abilities())
        check.AddAbility(ability);
    for (const ProjectileBoardInstance& projectile : board.Projectiles())
        check.AddProjectile(projectile);
    check.CheckTies();

    constexpr int32_t kHighestId = 1'000'000'000;  // leaves enough ids for new objects
    // Register sets the lower limit for ids, and this sets the upper one. The highest id is
    // searched in the whole board, because new ids start above it: 1000000000 is still accepted,
    // while 2147483647 would leave no id for a new object.
    if (const int32_t highest = SavedInstanceIds::FindHighest(board); highest > kHighestId)
        throw std::invalid_argument("The saved battle has the absurd id " + std::to_string(highest));
}

}  // namespace TallowSimCoreLib::Game::SavedBoardCheck
