/*
 * Builds fixture battles, plays them with a scripted player and replays them from their recorded
 * inputs. CreateFixtureBattle merges protobuf text for the units and the player's state, then adds
 * the mode and the waves of one fixture. PlayFixtureBattle steps the battle tick by tick:
 * ScriptedPlayer answers events with inputs, while Chronicler logs the events and takes the result
 * at the end. Replay feeds the recorded inputs to a new battle without a player. The listeners
 * must exist before a battle gets its first message.
 */
#include "sim/core/battle/PlayedBattles_testing.h"

#include <google/protobuf/text_format.h>

#include <stdexcept>
#include <utility>
#include <vector>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/battle/Battle_testing.h"
#include "sim/core/battle/InputMessageAggregator.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MessageFactory.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/database/GameModeConfigFactory.h"
#include "simcore/messages/ActivateOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/ActivateOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/CollectSunMessage.proto.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"
#include "simcore/messages/PlaceLoadoutUnitMessage.proto.h"
#include "simcore/messages/PromoteUnitMessage.proto.h"
#include "simcore/messages/ReclaimPlantMessage.proto.h"
#include "simcore/messages/RemovePreviewZombiesMessage.proto.h"
#include "simcore/messages/SpawnInstantUsePlantMessage.proto.h"
#include "simcore/messages/SpawnUnitMessage.proto.h"
#include "simcore/messages/SpendPlantFoodMessage.proto.h"
#include "simcore/messages/SpendPlantFoodOnLoadoutMessage.proto.h"
#include "simcore/messages/SpendPlantFoodOnSunMeterMessage.proto.h"
#include "simcore/messages/SpendPromotionUseOnLoadoutMessage.proto.h"
#include "simcore/messages/SpendPromotionUseOnSunMeterMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// These must match the unit ids in kRoster. The shooter and the wall are also the two plants of
// the loadout in kPlayersState, and the bomb is its instant-use plant.
constexpr int32_t kShooter = 1, kWall = 2, kBomb = 5;
// Stops a played battle that does not end by itself. Replay runs for the same number of ticks.
constexpr int32_t kLongestBattle = 3000;  // in ticks

// clang-format off
constexpr const char* kRoster = R"(
  Units { Id: 1  Faction: PLANTS  DamageTypeId: 1  UnitProperties { Plant { SunCost: 3  CooldownInMs: 500  PlantFoodPercent: 20 } }
          Behaviors { Abilities { Id: 1  Type: DEFAULT_ABILITY_TYPE }  Abilities { Id: 3  Type: PLANT_FOOD_ABILITY_TYPE }
                      Abilities { Id: 4  Type: PROMOTION_ABILITY_TYPE } } }
  Units { Id: 2  Faction: PLANTS  UnitProperties { Plant { SunCost: 1  CooldownInMs: 1000  PlantFoodPercent: 20 } } }
  Units { Id: 3  Name: "Mower"  Faction: PLANTS  UnitProperties { Plant { DoesNotOccupyEntireCell: true } }
          Behaviors { Abilities { Id: 5  Type: DEFAULT_ABILITY_TYPE } } }
  Units { Id: 4  Name: "Rescue"  Faction: PLANTS  UnitProperties { Plant {} }
          Behaviors { Abilities { Id: 6  Type: DEFAULT_ABILITY_TYPE }  Abilities { Id: 7  Type: DEFAULT_ABILITY_TYPE } } }
  Units { Id: 5  Faction: PLANTS  UnitProperties { Plant {} }
          Behaviors { Abilities { Id: 3  Type: DEFAULT_ABILITY_TYPE }  Abilities { Id: 7  Type: DEFAULT_ABILITY_TYPE } } }
  Units { Id: 10  Name: "Walker"  Faction: ZOMBIES  DamageTypeId: 2  UnitProperties { Zombie { Score: 100 } }
          Behaviors { Abilities { Id: 2  Type: DEFAULT_ABILITY_TYPE } } }
  Units { Id: 11  Name: "Pusher"  Faction: ZOMBIES  UnitProperties { Zombie { Score: 150 } }
          Attributes { ObstaclePusher { ObstacleId: 20  DistanceXFromUnitInCg: 70 } } }
  Units { Id: 12  Name: "Leader"  Faction: ZOMBIES  UnitProperties { Zombie { Score: 200 } }
          Attributes { UnitFormation { UnitId: 10  NumUnits { Base: 3 }  DistanceXFromUnitInCg: 50  DistanceZFromUnitInCg: 100 } } }
  Units { Id: 13  Name: "Swallower"  Faction: ZOMBIES  UnitProperties { Zombie { Score: 150 } }
          Behaviors { Abilities { Id: 8  Type: DEFAULT_ABILITY_TYPE } } }
  Units { Id: 14  Name: "Boss"  Faction: ZOMBIES  UnitProperties { Zombie { Score: 1000  IsBoss: true } }
          CustomData { key: "Health" value { Values: 500 } }
          MovementType { Linear { ScalableSpeedInCGpS { Base: 10 } } }
          Behaviors { Abilities { Id: 9  Type: DEFAULT_ABILITY_TYPE } } }
  Units { Id: 20  Name: "Crate"  Faction: ZOMBIES  Type: UNIT_TYPE_OBSTACLE  UnitProperties { Obstacle { OccupiesCell: true } } }
  Units { Id: 21  Name: "Floor"  Type: UNIT_TYPE_OBSTACLE  UnitProperties { Obstacle {} }  Hitbox { IgnoresCollisions: true } }

  Resources { SunGenerationRateInMs: 1000  SunGenerationAmount: 2  PlantFoodUsesMax: 3  PromotionUsesMax: 3
              PlantFoodGenerationRateInMs: 2000  PlantFoodGenerationAmount: 30 }
  DamageTypes { StrongAgainstPercentModifier: 150  WeakAgainstPercentModifier: 50
                DamageTypes { Id: 1  StrongAgainstDamageTypeId: 2 }  DamageTypes { Id: 2 } }
  CascadeUnits { Id: 1  FillAmount: 40  HasUnitToSpawn: true  UnitToSpawn { UnitDefinitionId: 5  Row: 2  Column: 4 }
                 FillMethods { HasFromKills: true  HasOverTime: true  OverTime { PointsToGrant: 1  IntervalMs: 1000 } } }
  BossConfig { BossParameters { BossUnitId: 14  RestrictedAreaObstacleId: 21  RestrictedAreaObstaclePositionInCg { X: 850  Z: 50 }
               RestrictedAreas { PositionInCentigrids { X: 750  Z: -250 }  SizeInCentigrids { X: 100  Z: 500 } } } }
  GeneratedStageData { ZombieLevel: 1
                       DropTables { Id: 1  Drops { OnBoardPlantFoodBoost {} }  Drops { OnBoardInstantUsePlantBoost { UnitId: 5 } } } }
  ScoringDefinition {
    Bonuses { Bonus { ColumnBonus { Multipliers { Column: 7  MultiplierPercent: 100 }  Multipliers { Column: 8  MultiplierPercent: 150 } } } }
    Symmetry { PercentScoreModifier: 25 }  EveryLoadoutUnitUsed { PercentScoreModifier: 50 }
    EndOfLevel { QuickWinTimeInMs: 200000  QuickWinPercentModifier: 2 }
    EnduranceBonus { StartingCounter: 10  CounterScoreMultiplierPercentMille: 500  DamagePointsBaseForCounterBonus: 10
                     HealthPointsForCounterPenalty: 50 } }
  GlobalParameters {
    ZombieSpawnOffsetInCentigrids: 50  LeftSideOutOfBoundsOffsetInCentigrids: -200  RightSideOutOfBoundsOffsetInCentigrids: 250
    BouncedOutOfBoundsExtraDistanceCentigrids: 100  BouncedFromStorageTimeInMs: 500  BouncedFromStorageMaxHeightInCg: 200
    GameEndGoalInCentigrids: -40  InstantDefenseLineInCentigrids: 20  EndOfGameTimeoutInMs: 2000
    SpawnUnitAbilitySpawnOffsetInCentigrids { Min: -20  Max: 20 }  StandardWaveStallHealthThresholdPercent: 100
    FullHealUnitsOnPlantFood: true  SunGeneratedFromPlantFood: 2  SunGeneratedFromPromotionUse: 3
    OnBoardBoostLifespanInMs: 3000  OnBoardBoostExpirationWarningTimeInMs: 1000
    HasDefaultLossAversionUnit: true  DefaultLossAversionUnitId: 4
    AntiStallingZombieId: 10  TimeAfterLastWaveToStartAntiStallingCountdownInMs: 1000
    AntiStallingZombieCountdownTimeInMs: 2000  AntiStallingZombieWarningTimeInMs: 1000
    Cascade { PointsPerZombie: 5 }
    Board { ElevationInclineUnitId: 21  ElevationFlatUnitId: 21  HeightPerElevationInCentigrids: 10 }
    SunGenerationParameters { LastWaveHealthThresholdPercent: 50  GenerationTimeAfterLastWaveInMs: 3000
                              GenerationEndingWarningTimeInMs: 1000  BossGenerationTimeInMs: 12000
                              BossGenerationEndingWarningTimeInMs: 2000  SunObjectLifespanInMs: 900
                              SunObjectExpirationWarningTimeInMs: 300 } })";

// The unit ids refer to kRoster. The fixed seed makes the random choices of a battle repeatable.
// The order of the PlantLoadout entries matters too, because Plant() picks the shooter by its
// slot, 0.
constexpr const char* kPlayersState = R"(
  SimState { seed: 77 }
  Resources { StartingSun: 8  CurrentPlantFood: 200 }
  LoadoutData { PlantLoadout { UnitId: 1  Level: 1  FirstStrikePercentMilleChance: 30000  TacoStrikePercentMilleChance: 30000 }
                PlantLoadout { UnitId: 2  Level: 1 } }
  InstantUseLoadoutData { Plants { UnitId: 5  Uses: 1 } }
  InstantDefensePlant { CurrentCharges: 1  CurrentInstantUsePlant { Enabled: true  UnitId: 3 } }
  Shovel { Config { Enabled: true  SunPercentReturned: 50  CooldownInMs: 1000 } }
  PreviewZombies { UnitIds: [11, 12]  XMin: 70000  XMax: 90000  ZMin: 10000  ZMax: 40000  ZombieLevel: 1 }
  CascadeMeterData { CascadeUnitId: 1 })";

// These strings are pieces of protobuf text for the abilities below. This one and kWithinReach
// differ only in how far ahead they look: 1000 against 50.
constexpr const char* kAheadInLane = "Targeting: TARGET_TYPE_ENEMIES  MaxTargets: 1  TargetingStrategy { Lane { Lanes { ForwardDistanceInCentrids: 1000 } } }";
constexpr const char* kWithinReach = "Targeting: TARGET_TYPE_ENEMIES  MaxTargets: 1  TargetingStrategy { Lane { Lanes { ForwardDistanceInCentrids: 50 } } }";
constexpr const char* kAllEnemies = "Targeting: TARGET_TYPE_ENEMIES  MaxTargets: 99  TargetingStrategy { AllUnits {} }";
constexpr const char* kItself = "Targeting: TARGET_TYPE_SELF";
constexpr const char* kOnSight = "Trigger: ON_ACTION  TriggerConstraints { MustHaveVisibleTarget {} }";
constexpr const char* kAtOnce = "Trigger: ON_ACTIVATE";

// Each call gives a complete Actions block, so joining two calls gives an ability two actions in
// that order, as for the one that destroys its target and then itself.
std::string Effect(const std::string& effect) { return " Actions { Effects { Effect { " + effect + " } } } "; }

// Returns the abilities of the fixture's units. The id of an ability is its place in this list, counted from
// 1.
std::vector<AbilityText> ListFixtureAbilities() {
    // Add new abilities at the end. The units in kRoster refer to these by number, so an insertion
    // would shift the later ones. For example, unit 4 has abilities 6 and 7: it destroys all
    // enemies, then itself.
    return {
        {.Trigger = kOnSight, .Targeting = kAheadInLane, .ActionType = "LinearProjectile { SpeedInCentigridsPerSec: 900 }", .IntervalInMs = 700},
        {.Trigger = kOnSight, .Targeting = kWithinReach, .IntervalInMs = 400},
        {.Trigger = kAtOnce, .Targeting = kAllEnemies},
        {.Trigger = kAtOnce, .Targeting = kItself, .Actions = Effect("AddArmor { ArmorAmount { Base: 30 }  NumStacks { Base: 1 } }")},
        {.Trigger = "Trigger: ON_MANUAL_ACTIVATE", .Targeting = kAheadInLane, .Actions = Effect("Destroy {}") + Effect("DestroySelf {}"), .IntervalInMs = 0},
        {.Trigger = kAtOnce, .Targeting = kAllEnemies, .Actions = Effect("Destroy {}")},
        {.Trigger = kAtOnce, .Targeting = kItself, .Actions = Effect("DestroySelf {}")},
        {.Trigger = kOnSight, .Targeting = kWithinReach, .Actions = Effect("StoreUnit {}")},
        {.Targeting = kItself,
         .Actions = Effect("SpawnUnits { UnitId: 10  NumUnits { Min { Base: 1 } Max { Base: 2 } }  DelayBetweenSpawns: 300  HasRandomSpawnOffset: true }") +
                    Effect("SetSunGenerationRate { SunGenerationRateInMs { Base: 700 } }"),
         .IntervalInMs = 100,
         .More = "Cooldown { CooldownInMs { Min { Base: 9000 } Max { Base: 11000 } } }"},
    };
}
// clang-format on

void Merge(const std::string& text, google::protobuf::Message& message) {
    // Merging keeps what the message already holds: repeated fields grow, nested messages are
    // merged, and single values are overwritten. AddRoster depends on this when it adds to units
    // that are already filled in. Text that does not parse throws, so a typing error in a fixture
    // cannot pass unnoticed.
    if (!google::protobuf::TextFormat::MergeFromString(text, &message))
        throw std::invalid_argument("Not a " + message.GetTypeName() + ": " + text);
}

// Adds the units of kRoster, and completes their definitions.
void AddRoster(GameSimDefinition& definition) {
    Merge(kRoster, definition);
    for (UnitDefinition& unit : *definition.MutableUnits()) {
        // Obstacles get these values as well. The hitbox of unit 21 keeps its IgnoresCollisions,
        // because the merge only adds the sizes. The values are appended, so the Health list of
        // the boss becomes 500, 100, while that of the other units is just 100.
        Merge("Hitbox { WidthInCentigrids: 80  HeightInCentigrids: 150  BreadthInCentigrids: 80 }", unit);
        (*unit.MutableCustomData())["Health"].MutableValues()->Add(100);
        (*unit.MutableCustomData())["Damage"].MutableValues()->Add(10);
        // The boss keeps its own speed of 10, and the obstacles get no movement because they have
        // no Zombie properties.
        if (unit.UnitProperties().HasZombie() && !unit.HasMovementType())
            Merge("MovementType { Linear { ScalableSpeedInCGpS { Base: 90 } } }", unit);
    }
    for (const AbilityText& text : ListFixtureAbilities()) {
        AbilityDefinition& ability = *definition.MutableAbilities()->Add();
        Merge(text.ToString(), ability);
        // The size already counts the new ability, so the first one gets id 1 and the ninth, which
        // the boss uses, gets 9. This holds as long as kRoster itself defines no abilities.
        ability.SetId(definition.Abilities().size());
    }
}

// One unit that enters alone: when, which and where.
struct FixtureSpawn {
    int32_t Second, UnitId, Lane;
};

// Makes a separate standard wave for each spawn, even if several share a second. For example, {3,
// 11, 4} becomes a wave at 3000 ms with one unit 11 of level 1 in lane 4.
void AddWaves(GameSimDefinition& definition, std::initializer_list<FixtureSpawn> spawns) {
    for (const FixtureSpawn& each : spawns) {
        auto& wave = *definition.MutableGeneratedStageData()->MutableWaves()->Add()->MutableStandardWave();
        wave.SetSpawnTimeInMs(each.Second * 1000);
        BattleGeneratedSpawnData& spawn = *wave.MutableSpawnGroups()->Add()->MutableSpawnData()->Add();
        spawn.SetUnitId(each.UnitId);
        spawn.SetUnitLevel(1);
        // Refers to the drop table in kRoster that holds both kinds of on-board boost, which
        // PickUp() activates when they appear.
        spawn.SetDropTableId(1);
        spawn.MutableSpawnLaneData()->MutableSpecific()->SetLaneIndex(each.Lane);
    }
}

// Records the events, the inputs and the result of a battle.
class Chronicler : public Subscriber {
  public:
    // Listens twice: the recorder takes the inputs, and OnEvent takes the raised events. Both the
    // battle and the result are held by reference, so they must outlive this object.
    Chronicler(ITallowSimContext& battle, PlayedBattle& played)
        : _battle(battle), _played(played), _recorder(battle) {
        battle.Output().Subscribe<&Chronicler::OnEvent>(*this);
    }

    // Call this once the last update is done. The events are written to the result as they happen,
    // but the inputs, the hash and the saved state are set only here.
    void Finish() {
        _played.Inputs = _recorder.ToMessageCollection();
        _played.FinalState = _battle.GetStateHash();
        _played.StageEnd = *_battle.CreateTacoTimeSaveState();
    }

  private:
    void OnEvent(const RaisedEvent& event) {
        // The scripted player often sends inputs that are refused. Refused inputs are not
        // recorded, so a replay does not raise their errors, and the two logs would differ if
        // SimError were logged.
        if (event.Info.Name == "SimError" || event.Info.Name == "GameInit") return;
        // The tick is part of the line, so comparing two logs also compares when things happened.
        // The hash test searches for the name between two spaces, so keep this layout.
        _played.Events += std::to_string(_battle.CurrentTick()) + " " + std::string(event.Info.Name) + " " +
                          event.ToString() + "\n";
    }

    ITallowSimContext& _battle;
    PlayedBattle& _played;
    InputMessageAggregator _recorder;
};

// A player that sends its inputs at fixed times, and goes on if an input is refused.
class ScriptedPlayer {
  public:
    // The recorders start to listen here, so create the player before the battle gets its first
    // message. A player that does not fight only removes the preview zombies and turns down
    // offers.
    ScriptedPlayer(ITallowSimContext& battle, bool fights)
        : _battle(battle),
          _fights(fights),
          _suns(battle.Output()),
          _foodBoosts(battle.Output()),
          _plantBoosts(battle.Output()),
          _units(battle.Output()),
          _offers(battle.Output()) {}

    // Runs before the update of each tick, so it sees the events that earlier updates raised.
    void Act() {
        const int32_t tick = _battle.CurrentTick();
        // Offers are answered on any tick, not just on every tenth. Emptying the list means that
        // an offer is answered once, and that several offers at one time get a single answer.
        if (!std::exchange(_offers.Events, {}).empty()) Send<LossAversionResponseMessage>(_fights);
        // This stands before the check of _fights because the losing player sends it too.
        if (tick == 5) Send<RemovePreviewZombiesMessage>();
        if (!_fights || tick % 10 != 0) return;

        // The order matters: sun is collected before plants that cost sun are requested, and the
        // tools come after planting because some of them need a shooter.
        PickUp();
        Plant();
        UseTools(tick);
    }

  private:
    template <class Input, class... Values>
    void Send(const Values&... values) {
        _battle.Send(MessageFactory::Create<Input>(values...));
    }

    // Returns the shooter that was planted last.
    InstanceId FindShooter() const {
        // Goes through all spawns since the start and keeps the last match. The result is
        // InvalidId if no shooter was planted yet, and it can be a shooter that has left the board
        // since. Callers send it anyway, because a refused input does not stop the player.
        InstanceId id = InstanceId::InvalidId;
        for (const UnitSpawnedEventArgs& unit : _units.Events)
            if (unit.UnitState.UnitId == kShooter) id = unit.UnitState.InstanceId;
        return id;
    }

    void PickUp() {
        // Each list is moved out before its loop. So each object is requested once, and an event
        // that Send() raises goes into the fresh list instead of changing the one being walked
        // through. Objects may have waited here for up to ten ticks.
        for (const auto& sun : std::exchange(_suns.Events, {}))
            Send<CollectSunMessage>(sun.InstanceId);
        for (const auto& boost : std::exchange(_foodBoosts.Events, {}))
            Send<ActivateOnBoardPlantFoodBoostMessage>(boost.InstanceId, FindShooter());
        // The plant goes into the cell right in front of the wall at row 2, column 5.
        for (const auto& boost : std::exchange(_plantBoosts.Events, {}))
            Send<ActivateOnBoardInstantUsePlantBoostMessage>(boost.InstanceId, GridCell{2, 6});
    }

    // Plants a column of shooters, from the middle outwards. In front of it come another shooter and a wall.
    void Plant() {
        // The same requests go out every ten ticks. Those for occupied cells, or without enough
        // sun, are expected to be refused, and repeating them fills the gaps later. The starting
        // sun of 8 pays for at most two shooters at 3 each, so the order of the requests decides
        // which cells are filled first.
        Send<SpawnUnitMessage>(kWall, GridCell{2, 5});
        // The 0 is the place in the loadout, not a unit id. The wall above is requested by its
        // unit id instead.
        for (int32_t row : {2, 1, 3, 0, 4})
            Send<PlaceLoadoutUnitMessage>(0, GridCell{row, 1});
        Send<PlaceLoadoutUnitMessage>(0, GridCell{2, 2});
    }

    void UseTools(int32_t tick) {
        // Each tool is used at one exact tick. The ticks must be multiples of 10, because Act()
        // returns early on others: a case 155 would not run. Plant food is requested at ticks 10,
        // 120 and 250, and promotions at 20, 30 and 200. That makes three of each, which equals
        // PlantFoodUsesMax and PromotionUsesMax in kRoster.
        switch (tick) {
            case 10:
                return Send<SpendPlantFoodOnLoadoutMessage>(kShooter);
            case 20:
                return Send<SpendPromotionUseOnLoadoutMessage>(kShooter);
            case 30:
                return Send<SpendPromotionUseOnSunMeterMessage>();
            // The reclaimed shooter stays in the list of spawns, so FindShooter() returns its id
            // until a newer shooter is planted.
            case 60:
                return Send<ReclaimPlantMessage>(FindShooter());
            case 120:
                return Send<SpendPlantFoodMessage>(FindShooter());
            // The loadout holds a single use of this plant. Its abilities target all enemies and
            // then destroy the plant itself.
            case 150:
                return Send<SpawnInstantUsePlantMessage>(kBomb, GridCell{2, 7});
            case 200:
                return Send<PromoteUnitMessage>(FindShooter());
            case 250:
                return Send<SpendPlantFoodOnSunMeterMessage>();
        }
    }

    ITallowSimContext& _battle;
    bool _fights;
    // This list and the next two are emptied by PickUp(), and the offers by Act().
    EventRecorder<SunSpawnedEventArgs> _suns;
    EventRecorder<OnBoardPlantFoodBoostSpawnedEventArgs> _foodBoosts;
    EventRecorder<OnBoardInstantUsePlantBoostSpawnedEventArgs> _plantBoosts;
    // Not emptied, because FindShooter() needs the whole history.
    EventRecorder<UnitSpawnedEventArgs> _units;
    EventRecorder<PointOfLossEventArgs> _offers;
};

}  // namespace

// The shared roster and state go in first, so that a fixture can override single values, such as
// the charges of the defense plant.
std::shared_ptr<const GameInitMessage> CreateFixtureBattle(FixtureBattle fixture) {
    const auto init = std::make_shared<GameInitMessage>();
    GameSimDefinition& definition = *init->MutableGameDefinition();
    GameInitState& state = *init->MutableGameState();
    AddRoster(definition);
    Merge(kPlayersState, state);
    switch (fixture) {
        case FixtureBattle::Won:
        // Won and Lost are the same battle. Only the player differs: PlayFixtureBattle() makes one
        // that does not fight for Lost.
        case FixtureBattle::Lost:
            *definition.MutableGameModeConfig() = GameModeConfigFactory::CreateDefaultGameModeConfig();
            // Four kinds of zombie come in four different lanes: a walker, a swallower, a pusher
            // with its crate, and a leader with a formation of walkers.
            AddWaves(definition, {{1, 10, 0}, {2, 13, 2}, {3, 11, 4}, {6, 12, 1}});
            break;
        case FixtureBattle::Boss:
            *definition.MutableGameModeConfig() = GameModeConfigFactory::CreateBossGameModeConfig();
            state.MutableBattleData()->SetCurrentStageIndex(1);
            AddWaves(definition, {{1, 14, 2}, {4, 10, 1}, {90, 10, 3}});
            break;
        case FixtureBattle::ArenaFirstStage:
            *definition.MutableGameModeConfig() = GameModeConfigFactory::CreateArenaGameModeConfig();
            // Gives the board a single incline. It carries over to the second stage, where the
            // NextStage test counts it.
            Merge("BoardDefinition { InclinesByColumn { key: 8  value: SLOPE_DOWN_RIGHT_TO_LEFT } }", state);
            // Replaces the single charge from kPlayersState.
            state.MutableInstantDefensePlant()->SetCurrentCharges(3);
            AddWaves(definition, {{1, 10, 2}, {5, 10, 1}});
            break;
        case FixtureBattle::ArenaSecondStage:
            *definition.MutableGameModeConfig() = GameModeConfigFactory::CreateArenaGameModeConfig();
            // Plays the whole first stage and takes its saved end. The assignment replaces
            // everything that kPlayersState set, so the stage index must be set after it. The
            // definition is not replaced, so this stage has only its own waves.
            state = PlayFixtureBattle(FixtureBattle::ArenaFirstStage).StageEnd;
            state.MutableBattleData()->SetCurrentStageIndex(1);
            // The four equal entries make four waves, so four pushers enter lane 0 at the same
            // second.
            AddWaves(definition, {{1, 12, 3}, {2, 11, 0}, {2, 11, 0}, {2, 11, 0}, {2, 11, 0}, {3, 13, 2}});
            break;
    }
    return init;
}

PlayedBattle PlayFixtureBattle(FixtureBattle fixture) {
    PlayedBattle played{.Init = CreateFixtureBattle(fixture)};
    const auto battle = TallowSim::CreateTallowContext();
    // The chronicler must be there before Init is sent. Replay() sends no Init of its own and
    // relies on finding it among the recorded inputs.
    Chronicler chronicler(*battle, played);
    ScriptedPlayer player(*battle, fixture != FixtureBattle::Lost);
    battle->SendMessage(played.Init);
    // Each round acts and then advances by one tick interval, so the player can react between any
    // two ticks. The loop also ends as soon as the battle is no longer active.
    for (int32_t tick = 0; tick < kLongestBattle && battle->IsActive(); ++tick) {
        player.Act();
        battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan);
    }
    chronicler.Finish();
    return played;
}

// Creates no ScriptedPlayer, because its inputs would be added to the recorded ones.
PlayedBattle Replay(const PlayedBattle& played) {
    PlayedBattle replayed{.Init = played.Init};
    const auto battle = TallowSim::CreateTallowContext();
    Chronicler chronicler(*battle, replayed);
    // Each recorded entry carries its tick, so the inputs can all be queued ahead, including the
    // one that starts the battle.
    battle->QueueMessages(played.Inputs);
    // Covers the whole time in one update, while the played battle took one tick at a time. Equal
    // hashes therefore also show that the result does not depend on how the time is split, and
    // that time left over after the end changes nothing.
    battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan * kLongestBattle);
    chronicler.Finish();
    return replayed;
}

}  // namespace TallowSimCoreLib::Game
