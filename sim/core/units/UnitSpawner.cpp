/*
 * Turns spawn requests into units and announces each unit with a UnitSpawned event. The player's
 * inputs pass their checks first; a refusal returns an error code, and an accepted message is
 * dispatched ahead of the event of the unit that it creates. All paths meet in CreateAboveGround,
 * after which the event is sent and, depending on the path, the unit is entered in the grid and
 * plant bonuses are handled. That order matters, because the event carries a snapshot of the unit:
 * components that the client must hear about have to be set before it.
 */
#include "sim/core/units/UnitSpawner.h"

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/bonuses/BonusController.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/economy/Pickups.h"
#include "sim/core/loadout/LoadoutDatabases.h"
#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/loadout/SpawnPlantValidator.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/movement/BounceStarter.h"
#include "sim/core/powerups/PacketStrikes.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/EntityFactory.h"
#include "sim/core/units/Summoning.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitStateFactory.h"
#include "sim/core/values/UnitState.h"
#include "simcore/components/LoadoutItemComponent.proto.h"
#include "simcore/components/OnBoardBoostComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/SummoningInComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/messages/ActivateOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnUnitMessage.proto.h"
#include "simcore/messages/PlaceLoadoutUnitMessage.proto.h"
#include "simcore/messages/SpawnInstantUsePlantMessage.proto.h"
#include "simcore/messages/SpawnUnitMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Lifts a unit that would be below the floor. This is needed because many callers ignore the height of the
// floor.
GameEntity& CreateAboveGround(GameContext& context, const UnitSpawnArgs& args) {
    GameEntity& unit = EntityFactory::CreateUnit(context, args);
    auto& position = unit.Get<PositionComponent>();
    // The floor is looked up at the X of the finished unit instead of args.Position, because the
    // factory can shift a unit: a zombie requested at X 100000 with a SpawnOffsetX of 30 ends up
    // at 103000.
    const int32_t floor = context.BoardElevation.GetFloorHeightAtPosition(position.X());
    if (position.Y() < floor) {
        position.SetY(floor);
        // Both positions get the same height. Otherwise the difference between them would look
        // like an upward movement in the unit's first tick.
        unit.Get<PreviousPositionComponent>().SetY(floor);
    }
    return unit;
}

// Takes the state by value, so that it can add the facts that only the args know and then move the
// result into the event. Callers choose how the snapshot is made.
void SendSpawnedMessage(GameContext& context, const UnitSpawnArgs& args, GameEntity& unit, UnitState state) {
    // A target alone is not enough: without the flag, the field keeps InstanceId::InvalidId.
    if (args.TargetToCopy != nullptr && args.CopyPrefabOrAltChoice)
        state.CopyPrefabOrAltChoice = args.TargetToCopy->Id();
    state.SourceId = args.SourceId;
    state.SourceAbilityId = args.AbilityId;
    state.DropTableId = args.DropTableId;
    context.Output.Dispatch(UnitSpawnedEventArgs{std::move(state)});

    // The bounce starts after the dispatch, so the unit has been announced before it begins to
    // move. It continues the target's running bounce, and a target that is not bouncing leaves the
    // new unit at rest.
    if (args.TargetToCopy != nullptr && args.CopyBounceMovement &&
        args.TargetToCopy->Has<BounceMovementComponent>())
        BounceStarter::StartBounce(context, unit, BounceParams::FromRunningBounce(*args.TargetToCopy));
}

void SendSpawnedMessage(GameContext& context, const UnitSpawnArgs& args, GameEntity& unit) {
    SendSpawnedMessage(context, args, unit, UnitStateFactory::CreateFrom(unit));
}

GameEntity& CreateEntityAndSendMessage(GameContext& context, const UnitSpawnArgs& args) {
    GameEntity& unit = CreateAboveGround(context, args);
    SendSpawnedMessage(context, args, unit);
    return unit;
}

void CreateObstacle(GameContext& context, const UnitSpawnArgs& args) {
    GameEntity& obstacle = CreateAboveGround(context, args);
    // Set before the event, so that a handler that looks at the entity already finds the right
    // value.
    obstacle.Set<BossObstacleComponent>(args.IsBossObstacle);
    SendSpawnedMessage(context, args, obstacle);
    context.GridCells.AddUnitFromPosition(obstacle);
}

// Shared end of the paths that plant at once. The two flags are parameters because a plant from a
// packet is announced before its strikes are applied, when its own components do not show them
// yet.
void HandlePlantCreated(GameContext& context, const UnitSpawnArgs& args, GameEntity& plant, bool isPromoted,
                        bool isSuperCharged) {
    SendSpawnedMessage(context, args, plant, UnitStateFactory::CreateFrom(plant, isPromoted, isSuperCharged));
    context.GridCells.AddUnitFromPosition(plant);
    // Runs last, when the plant is already in the grid. Whatever it changes on the plant is not
    // part of the state sent above.
    BonusController::HandlePlantSpawned(context, plant);
}

void CreatePlant(GameContext& context, const UnitSpawnArgs& args) {
    GameEntity& plant = CreateAboveGround(context, args);
    HandlePlantCreated(context, args, plant, plant.Has<PromotedComponent>(), false);
}

// Spawns a plant that the player pays for with sun. The caller must have checked that there is enough sun.
void SpawnLoadoutPlant(GameContext& context, UnitId unitId, GridCell cell, GameEntity* packet) {
    const uint32_t cost = context.UnitDatabase.GetUnitDefinition(unitId).UnitProperties().Plant().SunCost();
    static_cast<void>(GameResourcesModel::SpendSun(context, cost));
    // A plant with a cost of 0 raises this event too, with the amount 0.
    context.Output.Dispatch(SunSpentEventArgs{cost});

    // Null if the plant is not in the player's loadout, which SpawnPlant allows. Such a plant gets
    // the default progression.
    const UnitInstance* brought = context.PlayerLoadoutDatabase.FindUnit(unitId);
    const UnitSpawnArgs args = {
        .Id = unitId,
        .Progression = brought != nullptr ? UnitProgression::FromMessage(*brought) : UnitProgression::Default,
        .Position = context.BoardElevation.GetFloorPosition(cell)};
    GameEntity& plant = CreateAboveGround(context, args);
    HandlePlantCreated(context, args, plant, PacketStrikes::IsTacoCharged(context, unitId),
                       PacketStrikes::IsSuperCharged(context, unitId));
    // PlaceLoadoutUnit always passes a packet, but SpawnPlant passes null for a plant that has
    // none. There is then no cooldown to start and no strike to apply.
    if (packet == nullptr) return;

    if (plant.Has<UniqueOnBoardComponent>()) LoadoutItems::PauseCooldownCountdown(context, unitId, true);
    // The charges are consulted for the event above and again here for their effect. Nothing in
    // between may use them up, or the event would announce something that the plant does not get.
    PacketStrikes::ApplyStrikes(context, plant);
    LoadoutItems::ResetCooldown(context, *packet);
}

void SpawnInstantUsePlant(GameContext& context, UnitId unitId, GridCell cell) {
    // This position knows nothing of slopes, since only the cell goes into it. CreateAboveGround
    // supplies the height.
    const UnitSpawnArgs args = {.Id = unitId, .Position = BoardUtil::GetPosition(cell)};
    GameEntity& plant = CreateAboveGround(context, args);
    // Must precede HandlePlantCreated, which reads this component for the event's
    // IsGridCellOccupier and then passes the plant to the grid.
    plant.Set<CellOccupierComponent>(false);
    HandlePlantCreated(context, args, plant, false, false);
}

void CreateUnit(GameContext& context, const UnitSpawnArgs& args) {
    const UnitDefinition& definition = context.UnitDatabase.GetUnitDefinition(args.Id);
    switch (definition.UnitProperties().UnitProperties_case()) {
        case UnitPropertiesDefinition::kPlant:
            return CreatePlant(context, args);
        case UnitPropertiesDefinition::kZombie:
            CreateEntityAndSendMessage(context, args);
            return;
        case UnitPropertiesDefinition::kObstacle:
            return CreateObstacle(context, args);
        // No entity is created and no event is raised.
        case UnitPropertiesDefinition::UNITPROPERTIES_NOT_SET:
            return;
    }
}

// Every kind of unit takes this one path when it has to wait, and is passed to the grid straight
// away.
GameEntity& CreateUnitWithDelay(GameContext& context, const UnitSpawnArgs& args, int32_t delayInTicks) {
    GameEntity& unit = CreateAboveGround(context, args);
    // Added before the snapshot is taken, so that the event reports IsSummoningIn.
    unit.Add<SummoningInComponent>();
    // Adds to the wait that the unit already has: 2 on a new unit gives 2 ticks, and a later call
    // with 1 makes it 3.
    DelaySummoning(unit, delayInTicks);
    SendSpawnedMessage(context, args, unit);
    context.GridCells.AddUnitFromPosition(unit);
    return unit;
}

}  // namespace

void UnitSpawner::SpawnUnit(GameContext& context, const UnitSpawnArgs& args, int32_t delayInTicks) {
    if (delayInTicks < 1)
        CreateUnit(context, args);
    else
        CreateUnitWithDelay(context, args, delayInTicks);
}

// Without a delay this bypasses CreateUnit, so a plant made here does not reach BonusController.
GameEntity& UnitSpawner::SpawnUnitWithoutCellOccupancy(GameContext& context, const UnitSpawnArgs& args,
                                                       int32_t delayInTicks) {
    return delayInTicks < 1 ? CreateEntityAndSendMessage(context, args)
                            : CreateUnitWithDelay(context, args, delayInTicks);
}

TallowSimErrorCode UnitSpawner::PlaceLoadoutUnit(GameContext& context,
                                                 const PlaceLoadoutUnitMessage& message) {
    const GridCell cell = {message.GridCellRow(), message.GridCellColumn()};
    const TallowSimErrorCode refusal =
        SpawnPlantValidator::GetErrorCodeForLoadoutIndex(context, cell, message.LoadoutIndex());
    if (refusal != TallowSimErrorCode::None) return refusal;

    context.Output.Dispatch(message);
    // The lookup is dereferenced directly, which relies on the validator having accepted this
    // index first.
    GameEntity& packet =
        *LoadoutItems::GetLoadoutEntityByIndex(context, LoadoutItems::Packets, message.LoadoutIndex());
    SpawnLoadoutPlant(context, packet.Get<LoadoutItemComponent>().UnitId(), cell, &packet);
    return TallowSimErrorCode::None;
}

TallowSimErrorCode UnitSpawner::SpawnPlant(GameContext& context, const SpawnUnitMessage& message) {
    const GridCell cell = {message.GridCellRow(), message.GridCellColumn()};
    const TallowSimErrorCode refusal =
        SpawnPlantValidator::GetErrorCodeForUnitId(context, cell, message.UnitId());
    if (refusal != TallowSimErrorCode::None) return refusal;

    context.Output.Dispatch(message);
    // The pointer may be null here, and SpawnLoadoutPlant handles that.
    SpawnLoadoutPlant(context, message.UnitId(), cell,
                      LoadoutItems::GetLoadoutEntity(context, LoadoutItems::Packets, message.UnitId()));
    return TallowSimErrorCode::None;
}

TallowSimErrorCode UnitSpawner::SpawnInstantUsePlant(GameContext& context,
                                                     const SpawnInstantUsePlantMessage& message) {
    const GridCell cell = {message.GridCellRow(), message.GridCellColumn()};
    const TallowSimErrorCode refusal =
        SpawnInstantUsePlantValidator::GetErrorCode(context, cell, message.UnitId());
    if (refusal != TallowSimErrorCode::None) return refusal;
    GameEntity& item =
        *LoadoutItems::GetLoadoutEntity(context, LoadoutItems::InstantUsePlants, message.UnitId());
    // Checks for a charge and takes it in one call. It comes after the cell check, so a refused
    // cell costs nothing, and before the dispatch, so a failed input is not announced.
    if (!LoadoutItems::SpendUse(context, item))
        return TallowSimErrorCode::NotEnoughInstantUsePlantChargesLeft;

    context.Output.Dispatch(message);
    LoadoutItems::ResetCooldown(context, item);
    // The Game:: prefix is required. Inside this function the plain name finds UnitSpawner's own
    // function, which takes a message.
    Game::SpawnInstantUsePlant(context, message.UnitId(), cell);
    return TallowSimErrorCode::None;
}

TallowSimErrorCode UnitSpawner::SpawnInstantUsePlantFromOnBoardBoost(
    GameContext& context, const ActivateOnBoardInstantUsePlantBoostMessage& message) {
    GameEntity* boost = context.SimObjects.FindSimObject(message.BoostInstanceId());
    // Covers both an id that no longer exists and one that belongs to some other object.
    if (boost == nullptr || !boost->Has<OnBoardInstantUsePlantBoostComponent>())
        return TallowSimErrorCode::InvalidInstanceIdForOnBoardBoostActivation;

    // Copied now, because the boost is destroyed before the plant is created.
    const UnitId unitId = boost->Get<OnBoardInstantUsePlantBoostComponent>().UnitId();
    const GridCell cell = {message.GridCellRow(), message.GridCellColumn()};
    // Only the occupancy of the cell is checked, as no loadout item with charges or a cooldown is
    // involved.
    const TallowSimErrorCode refusal =
        SpawnInstantUsePlantValidator::GetOccupancyErrorCode(context, cell, unitId);
    if (refusal != TallowSimErrorCode::None) return refusal;

    // Destroyed only after every check has passed, so a refused boost stays on the board for
    // another try.
    Pickups::Destroy(context, *boost);
    context.Output.Dispatch(message);
    Game::SpawnInstantUsePlant(context, unitId, cell);
    return TallowSimErrorCode::None;
}

void UnitSpawner::CheatSpawnUnit(GameContext& context, const CheatSpawnUnitMessage& message) {
    // An unknown id is ignored silently, because this input has no error code to return.
    if (context.UnitDatabase.FindUnitDefinition(message.UnitId()) == nullptr) return;
    context.Output.Dispatch(message);
    CreateUnit(context, {.Id = message.UnitId(),
                         .Progression = UnitProgression::FromLevel(message.Level()),
                         .Position = context.BoardElevation.GetFloorPosition(
                             {message.GridCellRow(), message.GridCellColumn()})});
}

}  // namespace TallowSimCoreLib::Game
