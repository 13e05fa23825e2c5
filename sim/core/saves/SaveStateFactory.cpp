/*
 * Builds the GameInitState from which a battle can be started again. Both public functions go
 * through Create, which fills an empty state with the battle data, loadouts, resources and units.
 * The save for the next stage stops there and leaves out the components of running actions. The
 * full save keeps these and adds the tick, the random numbers, the waves and the projectiles. The
 * functions read the context and write into the new state, so their order matters little, except
 * that the empty state must come first.
 */
#include "sim/core/saves/SaveStateFactory.h"

#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/loadout/LoadoutDatabases.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/saves/ComponentSerializer.h"
#include "sim/core/scoring/ScoreModel.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/waves/WaveDatabase.h"
#include "sim/database/GameInitStateFactory.h"
#include "sim/database/SharedRecords.h"
#include "simcore/components/LoadoutItemComponent.proto.h"
#include "simcore/components/LossAversionComponent.proto.h"
#include "simcore/components/ShovelComponent.proto.h"
#include "simcore/components/SunGeneratorComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/WaveGeneratorComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

constexpr int32_t kVersion = 2;

// These are left out of units and abilities in the save for the next stage. ActionCycleComponent
// and AbilityTimelineTrackerComponent have to go together, because SavedBoardCheck refuses an
// object that has the first without the second.
constexpr ComponentMask kActionInProgress =
    MaskOf<OrbitingParentBodyComponent, AttackingComponent, ActionCycleComponent,
           AbilityTimelineTrackerComponent, WaitingToStartComponent, AbilityStartedComponent>();

void SaveBattle(GameContext& context, GameInitState& state) {
    BattleData& battle = *state.MutableBattleData();
    battle.SetVersion(kVersion);
    battle.SetBattleId(context.Waves.BattleId);
    battle.SetCurrentTownLevel(context.Parameters.CurrentTownLevel);
    *battle.MutableScoringRecords() = ScoreModel::GetRecords(context);
    state.MutableSimState()->SetTotalRunningTicks(context.TotalRunningTicks());

    for (int32_t column = 0; column <= BoardUtil::NumCols; ++column) {
        const BoardIncline incline = context.BoardElevation.GetColumnIncline(column);
        // Flat columns get no entry, so the map stays empty for a flat board.
        if (incline != FLAT) (*state.MutableBoardDefinition()->MutableInclinesByColumn())[column] = incline;
    }
}

// Copies the loadout first and then adds the changing state of the packets. The states are keyed
// by unit id, and a packet without a LoadoutItemSpecialChargeComponent is not in the group and
// gets no entry.
void SavePlantLoadout(GameContext& context, PlantLoadoutData& loadout) {
    context.PlayerLoadoutDatabase.CopyTo(loadout);
    for (const GameEntity& packet :
         context.GetGroup(AllOf<LoadoutItemComponent, LoadoutItemSpecialChargeComponent>())) {
        const auto& item = packet.Get<LoadoutItemComponent>();
        const auto& charge = packet.Get<LoadoutItemSpecialChargeComponent>();
        LoadoutState saved;
        saved.MutableCooldown()->SetTicksRemaining(item.CooldownTicksRemaining());
        saved.MutableCooldown()->SetTicksTotal(item.CooldownTicksTotal());
        saved.MutableCooldown()->SetCountdownDisabled(item.CountdownDisabled());
        saved.SetIsSuperCharged(charge.IsSupercharged());
        saved.SetIsTacoCharged(charge.IsTacoCharged());
        (*loadout.MutableLoadoutStates())[item.UnitId()] = saved;
    }
}

void SaveOtherLoadouts(GameContext& context, GameInitState& state) {
    *state.MutableInstantUseLoadoutData() = context.InstantUsePlantLoadoutDatabase.GetLoadout();
    InstantUsePlantData& defense = *state.MutableInstantDefensePlant();
    *defense.MutableCurrentInstantUsePlant() = context.InstantDefensePlantLoadoutDatabase.GetConfig();
    // If no such item exists, the loop does not run and the charges are not set.
    for (const GameEntity& item : context.GetGroup(AllOf<InstantDefensePlantLoadoutItem>()))
        defense.SetCurrentCharges(item.Get<LoadoutItemUsesComponent>().UsesRemaining());

    // A battle may have no shovel, and then the shovel of the state is not touched.
    if (const auto* shovel = context.FindUnique<ShovelComponent>()) {
        *state.MutableShovel()->MutableConfig() = shovel->Config();
        CooldownState& cooldown = *state.MutableShovel()->MutableCooldown();
        cooldown.SetTicksRemaining(shovel->CooldownTicksRemaining());
        cooldown.SetTicksTotal(shovel->TotalCooldownTicks());
        cooldown.SetCountdownDisabled(shovel->CooldownDisabled());
    }
}

void SaveResources(GameContext& context, CombatResources& resources) {
    // The sun that the player has now is saved as the starting sun, so the next start begins with
    // this amount.
    resources.SetStartingSun(GameResourcesModel::GetResourceValue(context, SUN));
    resources.SetCurrentPlantFood(GameResourcesModel::GetResourceValue(context, PLANT_FOOD));
    resources.SetAccumulatedSunTicks(context.Unique<SunGeneratorComponent>().Accumulator());
    // Unlike the sun generator, which is read without a check, this component may be missing.
    if (const auto* lossAversion = context.FindUnique<LossAversionComponent>())
        resources.SetNumLossAversionsUsed(lossAversion->OffersSend());
}

// Works for units, abilities and projectiles alike, because their saved forms share an instance id
// and a list of components. Fields that just one of them has, such as the unit id, are set by the
// caller.
template <class Instance>
void SaveObject(const GameEntity& object, const ComponentMask& leftOut, Instance& saved) {
    saved.SetInstanceId(object.Id());
    ComponentSerializer::SerializeComponents(object, leftOut, *saved.MutableComponents());
}

// Writes the abilities into a list of the board and not into their unit. The loader joins them
// again through the SourceId of the ability and the list in the AbilitiesComponent of the unit.
void SaveUnits(GameContext& context, const ComponentMask& leftOut, BoardState& board) {
    for (const GameEntity& unit : UnitFinder::GetAllUnits(context)) {
        // This also skips the abilities of the unit, which would otherwise have no unit in the
        // save.
        if (unit.Components().ContainsAny(SaveStateFactory::UnsavedUnits)) continue;
        UnitBoardInstance& saved = *board.MutableUnits()->Add();
        saved.SetUnitId(unit.Get<UnitComponent>().UnitId());
        SaveObject(unit, leftOut, saved);
        for (const GameEntity* ability : unit.AbilityEntities)
            SaveObject(*ability, leftOut, *board.MutableAbilities()->Add());
    }
}

// Creates the save in an arena, because a full board has thousands of components, and allocating each of them
// took longer than writing it.
std::shared_ptr<GameInitState> Create(GameContext& context, const ComponentMask& leftOut) {
    auto save = SharedRecords::Make<GameInitState>();
    GameInitState& state = *save;
    state = GameInitStateFactory::CreateEmptyGameInitState();
    // The units that were spawned before the battle are already among the saved units. If this
    // data stayed, the next start would spawn them a second time.
    state.ClearPreSpawnData();
    state.ClearCascadeMeterData();
    SaveBattle(context, state);
    SavePlantLoadout(context, *state.MutableLoadoutData());
    SaveOtherLoadouts(context, state);
    SaveResources(context, *state.MutableResources());
    SaveUnits(context, leftOut, *state.MutableBoardState());
    return save;
}

}  // namespace

std::shared_ptr<const GameInitState> SaveStateFactory::CreateTacoTimeSaveState(GameContext& context) {
    return Create(context, kActionInProgress);
}

std::shared_ptr<const GameInitState> SaveStateFactory::CreateFullSaveState(GameContext& context) {
    // The empty mask leaves out no component, so running actions continue after loading.
    const auto state = Create(context, {});
    SimStateData& sim = *state->MutableSimState();
    sim.SetCurrentTick(context.CurrentTick());
    sim.SetSeed(context.Rng.Seed());
    // The seed alone would restart the random numbers from the beginning. Together with the number
    // of calls it tells how far the battle had come in the sequence.
    sim.SetRngCallCount(context.Rng.CallCount());
    *sim.MutableCurrentWaveState() = context.Unique<WaveStateComponent>().State();
    // Projectiles are added here and not in Create, because the next stage must start without
    // them.
    for (const GameEntity& projectile : context.GetGroup(AllOf<ProjectileComponent>()))
        SaveObject(projectile, {}, *state->MutableBoardState()->MutableProjectiles()->Add());
    return state;
}

}  // namespace TallowSimCoreLib::Game
