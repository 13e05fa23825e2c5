/*
 * Tests that a battle can be saved and continued, and that bad saves are refused. Most tests begin
 * a battle from the small definition in kStart, take a full save or one for the next stage, change
 * some components in it and begin another battle with the result. The helpers of the fixture do
 * these steps: Begin runs a battle, ContinueFrom turns a save into a start message, and Find,
 * Drop, Put and Edit change the components of a saved object. Where a start must fail, the tests
 * also check that the battle stays empty.
 */
#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/AllComponents.h"
#include "sim/core/runtime/GameComponentsLookup.h"
#include "sim/core/runtime/GameEntity.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "simcore/components/ArmorComponent.proto.h"
#include "simcore/components/CascadeMeterComponent.proto.h"
#include "simcore/components/ConsumedProjectileComponent.proto.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/PredictedDamageComponent.proto.h"
#include "simcore/components/States.proto.h"
#include "simcore/components/TargetsComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

// A plant whose ability begins with a cooldown of a second, and the slope that it stands on.
constexpr const char* kStart = R"(
    GameDefinition {
      GameModeConfig { DisableWinByAllZombiesKilled: true }
      GlobalParameters { Board { ElevationInclineUnitId: 2 ElevationFlatUnitId: 2 } }
      Units {
        Id: 1  Faction: PLANTS  DamageTypeId: 7  UnitProperties { Plant {} }
        Hitbox { WidthInCentigrids: 100 BreadthInCentigrids: 100 }
        CustomData { key: "Health" value { Values: [100, 200, 300, 400] } }
        Behaviors { Abilities { Id: 10 Type: DEFAULT_ABILITY_TYPE BehaviorType: PRIMARY_ABILITY_TYPE } }
      }
      Units { Id: 2  UnitProperties { Obstacle {} } }
      Abilities {
        Id: 10
        TriggerData { Trigger: ON_ACTION }
        TargetDefinition { Targeting: TARGET_TYPE_SELF }
        Cooldown { ScalableInitialCooldownInMs { Base: 1000 } }
        TimelineGroups { Timelines {
          InheritTriggerTargeting: true
          ActionType { Instant {} }
          ActionCycle { ScalableIntervalInMs { Base: 1000 } }
        } }
      }
    }
    GameState {
      SimState { seed: 5 }
      PreSpawnData { Units { UnitId: 1 Row: 2 Column: 1 } }
      BoardDefinition { InclinesByColumn { key: 1 value: SLOPE_DOWN_RIGHT_TO_LEFT } }
    })";

constexpr int32_t kActingTick = 40;  // in this tick, the ability is in the middle of an action

// Holds the start message that the tests share. GoogleTest creates a new fixture for each test, so
// a test may change `start` without affecting the others.
class SaveStates : public testing::Test {
  protected:
    // This is EXPECT_TRUE because ASSERT_TRUE returns from the function on failure, which a
    // constructor does not permit.
    SaveStates() { EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(kStart, &start)); }

    // With the default of 0 ticks, the battle is updated by a time span of zero, so it stays at
    // the tick at which it started.
    static std::unique_ptr<ITallowSimContext> Begin(const GameInitMessage& init, int32_t ticks = 0) {
        auto battle = TallowSim::CreateTallowContext();
        battle->Send(init);
        battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan * ticks);
        return battle;
    }

    // Keeps the definition of `start` but replaces its whole game state. The seed, the slope and
    // the units to spawn therefore come from the save and not from kStart.
    GameInitMessage ContinueFrom(const GameInitState& saved) const {
        GameInitMessage init = start;
        *init.MutableGameState() = saved;
        return init;
    }

    // Compares save ids, because a saved object does not know the index of a component. Returns
    // null if the component is missing. The pointer leads into the object, so it must not be used
    // after the component was removed.
    template <class Component, class Object>
    static SerializedComponent* Find(Object& object) {
        const int32_t id = GameComponentsLookup::Get(GameComponentsLookup::IndexOf<Component>).SaveId;
        for (SerializedComponent& component : *object.MutableComponents())
            if (component.ComponentId() == id) return &component;
        return nullptr;
    }

    // Swaps the component with the last one, because RemoveLast can only remove at the end. This
    // changes the order of the components. The component must be there, since the result of Find
    // is not checked.
    template <class Component, class Object>
    static void Drop(Object& object) {
        auto& components = *object.MutableComponents();
        Find<Component>(object)->Swap(&components[components.size() - 1]);
        components.RemoveLast();
    }

    // Appends without looking for an existing component of the same type. Adding a type that the
    // object already has would make Deserialize refuse it as present twice.
    template <class Component, class Object>
    static void Put(Object& object, const Component& component) {
        SerializedComponent& saved = *object.MutableComponents()->Add();
        saved.SetComponentId(GameComponentsLookup::Get(GameComponentsLookup::IndexOf<Component>).SaveId);
        saved.SetData(component.SerializeAsString());
    }

    // Parses the saved bytes, lets `change` modify the component and writes it back in the same
    // place. The component must be there. The InstanceId of the saved object itself is a separate
    // field, which this does not touch.
    template <class Component, class Object, class Change>
    static void Edit(Object& object, Change change) {
        Component component;
        component.ParseFromString(Find<Component>(object)->Data());
        change(component);
        Find<Component>(object)->SetData(component.SerializeAsString());
    }

    // Returns the first entity with a PlantComponent. It throws instead of returning null, so that
    // a test without a plant fails with a clear message.
    static const GameEntity& ThePlant(ITallowSimContext& battle) {
        for (const GameEntity* entity : battle.GetEntities())
            if (entity->Has<PlantComponent>()) return *entity;
        throw std::logic_error("no plant");
    }

    GameInitMessage start;
};

TEST_F(SaveStates, ContinueLikeTheBattleThatWasSaved) {
    const auto battle = Begin(start, kActingTick);
    const GameInitState saved = *battle->CreateFullSaveState();
    EXPECT_EQ(saved.BoardState().Units().size(), 1) << "the slope is not saved, but created at every start";
    const auto restored = Begin(ContinueFrom(saved));
    // Compares before each step, so the first round checks the state right after loading. The 50
    // rounds cover the ticks 40 to 89. Because the whole text of the full save is compared, a
    // difference in the random numbers or a cooldown also shows up.
    for (int i = 0; i < 50; ++i) {
        ASSERT_EQ(restored->CreateFullSaveState()->DebugString(),
                  battle->CreateFullSaveState()->DebugString());
        battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan);
        restored->RunUpdate(TallowSimTime::TickIntervalTimeSpan);
    }
}

TEST_F(SaveStates, OfTheNextStageHoldNoActionInProgress) {
    const auto battle = Begin(start, kActingTick);
    // Both saves are taken in the same tick, so the full save proves that there was an action to
    // leave out.
    GameInitState full = *battle->CreateFullSaveState(), next = *battle->CreateTacoTimeSaveState();
    AbilityBoardInstance& before = full.MutableBoardState()->MutableAbilities()->at(0);
    AbilityBoardInstance& after = next.MutableBoardState()->MutableAbilities()->at(0);
    EXPECT_NE(Find<ActionCycleComponent>(before), nullptr);
    EXPECT_EQ(Find<ActionCycleComponent>(after), nullptr);
    EXPECT_EQ(Find<AbilityTimelineTrackerComponent>(after), nullptr);
    // The text must match completely, so this also proves that the tick, the seed, the number of
    // random calls and the wave are absent.
    EXPECT_EQ(next.SimState().ShortDebugString(), "TotalRunningTicks: 40");

    // The next stage counts its own ticks from 0, while the total goes on: after one tick, the
    // stage is at 1 and the total at 40 + 1 = 41.
    const auto nextStage = Begin(ContinueFrom(next), 1);
    EXPECT_EQ(nextStage->CurrentTick(), 1);
    EXPECT_EQ(nextStage->CreateFullSaveState()->SimState().TotalRunningTicks(), 41);
}

TEST_F(SaveStates, IgnoreUnitsInOldSavesThatEveryStartCreates) {
    GameInitState saved = *Begin(start, 1)->CreateFullSaveState();
    // This is the result of loading the save before the slope is added. Loading it with the slope
    // must give the same text.
    const std::string expected = Begin(ContinueFrom(saved))->CreateFullSaveState()->DebugString();

    // Adds the slope of column 1 and an ability of it to the save, as in old saves. Every start creates this
    // slope with the id 1.
    BoardState& board = *saved.MutableBoardState();
    UnitBoardInstance& slope = *board.MutableUnits()->Add();
    // A copy of the plant has the components that a unit must have. This is needed because the
    // components are checked before a unit is left out.
    slope = board.Units()[0];
    slope.MutableComponents()->Add()->SetComponentId(229);
    // The id 1 belongs to the board, so the slope would be refused if it were registered like
    // other units.
    Edit<SimObjectComponent>(slope, [](auto& object) { object.SetInstanceId(1); });
    AbilityBoardInstance& ability = *board.MutableAbilities()->Add();
    ability = board.Abilities()[0];
    // The copy keeps the id of the original ability. It is accepted only because its source is
    // left out; otherwise it would be refused as being there twice.
    Edit<AbilityComponent>(ability, [](auto& component) { component.SetSourceId(1); });
    EXPECT_EQ(Begin(ContinueFrom(saved))->CreateFullSaveState()->DebugString(), expected);
}

TEST_F(SaveStates, RaiseUnitsToTheLevelOfTheirPacketBetweenStages) {
    GameInitState saved = *Begin(start)->CreateTacoTimeSaveState();
    // Raises the saved levels but not the saved health, which stays at the 100 of the first level.
    // The test can thus tell whether loading computes the health anew.
    Edit<LevelsComponent>(saved.MutableBoardState()->MutableUnits()->at(0), [](auto& levels) {
        levels.SetUnitLevel(3);
        levels.SetPlantFoodLevel(3);
    });
    UnitInstance& packet = *saved.MutableLoadoutData()->MutablePlantLoadout()->Add();
    packet.SetUnitId(1);
    // Each case has the level of the packet, the expected level of the plant and its expected
    // health. Packets of level 2 and 3 do not exceed the saved level 3, so the level and the
    // health of 100 stay. A packet of level 4 raises the plant to 4, and its health becomes 400,
    // the fourth value in the definition.
    for (auto [level, expectedLevel, expectedHealth] : {std::tuple{2, 3, 100}, {3, 3, 100}, {4, 4, 400}}) {
        packet.SetLevel(level);
        const auto battle = Begin(ContinueFrom(saved));
        const GameEntity& plant = ThePlant(*battle);
        EXPECT_EQ(plant.Get<LevelsComponent>().UnitLevel(), expectedLevel) << level;
        // The packet changes the level of the unit alone, so the plant food level stays at 3 even
        // when the unit rises to 4.
        EXPECT_EQ(plant.Get<LevelsComponent>().PlantFoodLevel(), 3) << level;
        EXPECT_EQ(plant.Get<HealthStatComponent>().Data().CurrentValue(), expectedHealth) << level;
    }
}

TEST_F(SaveStates, RestoreTheElapsedTimeOfACooldownFromTheTimeThatIsLeft) {
    GameInitState saved = *Begin(start)->CreateFullSaveState();
    // Each case has the saved elapsed time, the ticks left and the expected elapsed time. The
    // cooldown of 1000 ms takes 30 ticks. With 10 ticks left, 30 - 10 = 20 ticks have passed, and
    // with 30 left, none. In the last case, the saved 77 is not zero and is kept, although 10
    // ticks left would give another time.
    for (auto [elapsed, ticksRemaining, expected] :
         {std::tuple{0, 10, int64_t{20} * TallowSimTime::TickIntervalMs.Raw}, {0, 30, 0}, {77, 10, 77}}) {
        Edit<ActionCooldownComponent>(saved.MutableBoardState()->MutableAbilities()->at(0), [&](auto& c) {
            c.SetElapsedTimeInMs(elapsed);
            c.SetTicksRemaining(ticksRemaining);
        });
        const auto battle = Begin(ContinueFrom(saved));
        EXPECT_EQ(ThePlant(*battle).AbilityEntities[0]->Get<ActionCooldownComponent>().ElapsedTimeInMs(),
                  expected);
    }
}

TEST_F(SaveStates, NeverReuseAnIdThatASavedObjectRefersTo) {
    GameInitState saved = *Begin(start)->CreateFullSaveState();
    // No object has the id 5000; it is merely mentioned as the last action. New ids must still
    // start above it, or a new object could be mistaken for that action.
    Edit<LastActionComponent>(saved.MutableBoardState()->MutableUnits()->at(0),
                              [](auto& last) { last.SetActionId(5000); });
    *saved.MutablePreSpawnData()->MutableUnits()->Add() = start.GameState().PreSpawnData().Units()[0];
    // The save now holds the plant and also an order to spawn another, so that this start has to
    // give out a new id.
    const auto battle = Begin(ContinueFrom(saved));

    // The ids of cells and edges must be the same as in a battle without a save. The high id in
    // the save may move the ids of new units, but not those of the board.
    std::vector<int32_t> cells, fresh;
    const auto freshBattle = Begin(start);
    for (auto [from, ids] : {std::pair{battle.get(), &cells}, {freshBattle.get(), &fresh}})
        for (const GameEntity* entity : from->GetEntities())
            if (entity->Has<GridCellComponent>() || entity->Has<BoardEdgeComponent>())
                ids->push_back(entity->Id());
    EXPECT_EQ(cells, fresh);
    const auto units = battle->CreateFullSaveState()->BoardState().Units();
    // The first unit is the saved plant and the second is the one that was spawned at this start.
    ASSERT_EQ(units.size(), 2);
    EXPECT_GT(units[1].InstanceId(), 5000);
}

// Counts the events that a battle raises. It subscribes in its constructor, so it has to be
// created before the message whose events it should count.
class EventCounter final : public Subscriber {
  public:
    explicit EventCounter(IMessageListener& output) { output.Subscribe<&EventCounter::OnEvent>(*this); }
    int Count = 0;

  private:
    void OnEvent(const RaisedEvent&) { ++Count; }
};

TEST_F(SaveStates, OfTheNextStageForgetTheProjectilesOfThePreviousStage) {
    // The save for the next stage has no projectiles. The two components that are added below
    // refer to damage and a projectile of the stage before, which would never arrive.
    GameInitState saved = *Begin(start)->CreateTacoTimeSaveState();
    PredictedDamageComponent predicted;
    predicted.SetDamageAmount(100);
    Put((*saved.MutableBoardState()->MutableUnits())[0], predicted);
    ProjectileConsumerComponent consumer;
    consumer.SetProjectileId(900);
    Put((*saved.MutableBoardState()->MutableAbilities())[0], consumer);

    const auto battle = Begin(ContinueFrom(saved));
    // Looks at all entities and not just at the plant, because one component was put on the unit
    // and the other on its ability.
    for (const GameEntity* entity : battle->GetEntities())
        EXPECT_FALSE(entity->Has<PredictedDamageComponent>() || entity->Has<ProjectileConsumerComponent>());
}

// Abilities have no PositionComponent, so asking for the position of one must give the origin and
// not fail.
TEST_F(SaveStates, GiveObjectsWithoutAPositionTheOrigin) {
    const auto battle = Begin(start);
    const InstanceId ability = battle->CreateFullSaveState()->BoardState().Abilities()[0].InstanceId();
    EXPECT_EQ(battle->GetPosition(ability), Position::Origin);
}

TEST_F(SaveStates, AreRefusedIfTheDefinitionLacksAUnitThatTheStartCreates) {
    // Adds a valid boss and a wave that spawns it. The case that uses this text can then fail only
    // because of its obstacle.
    const std::string bossWave =
        "Units { Id: 3 Faction: ZOMBIES UnitProperties { Zombie { IsBoss: true } } } "
        "GeneratedStageData { Waves { StandardWave { SpawnGroups { SpawnData { UnitId: 3 } } } } }";
    // Each case has a change to the definition and a part of the expected error. Unit 1 exists but
    // is a plant, so a wave can't spawn it. The other cases name units that the definition lacks.
    const std::pair<std::string, const char*> cases[] = {
        {"GlobalParameters { Board { ElevationInclineUnitId: 91 } }", "UnitId:91"},
        {"GlobalParameters { Board { ElevationFlatUnitId: 4 } }", "UnitId:4"},
        {"GeneratedStageData { Waves { StandardWave { SpawnGroups { SpawnData { UnitId: 1 } } } } }",
         "is no zombie"},
        {bossWave + "BossConfig { BossParameters { BossUnitId: 3 RestrictedAreaObstacleId: 92 } }",
         "UnitId:92"},
    };
    for (const auto& [change, problem] : cases) {
        GameInitMessage init = start;
        // Merging replaces single values such as ElevationInclineUnitId, but appends to lists such
        // as Units. The plant and the slope of kStart therefore remain.
        ASSERT_TRUE(google::protobuf::TextFormat::MergeFromString(change, init.MutableGameDefinition()));
        const auto battle = TallowSim::CreateTallowContext();
        EXPECT_THAT([&] { battle->Send(init); },
                    testing::ThrowsMessage<std::exception>(testing::HasSubstr(problem)));
        // The start must fail before it creates something, even though the missing unit belongs to
        // the board or to a wave.
        EXPECT_TRUE(battle->GetEntities().empty()) << problem;
    }
}

TEST_F(SaveStates, CanUseAllIdsAfterTheIdsOfTheBoard) {
    // Runs once with the slope and once on a flat board with a boss battle, because the start may
    // create different objects for the board in the two cases.
    for (const bool isFlatBossBattle : {false, true}) {
        start.MutableGameDefinition()->MutableGameModeConfig()->SetEnableWinByBossDeath(isFlatBossBattle);
        if (isFlatBossBattle) start.MutableGameState()->ClearBoardDefinition();
        const auto battle = Begin(start);
        GameInitState saved = *battle->CreateFullSaveState();
        // The plant has the first id after the ids of the board.
        const int32_t plantId = ThePlant(*battle).Id();
        // The id of the plant is the lowest that a saved unit may have, so the save must be
        // accepted unchanged.
        EXPECT_NO_THROW(Begin(ContinueFrom(saved)));

        // One id lower already belongs to the board. Together with the check above, this fixes the
        // limit from both sides: plantId is accepted and plantId - 1 is refused.
        Edit<SimObjectComponent>(saved.MutableBoardState()->MutableUnits()->at(0),
                                 [&](auto& object) { object.SetInstanceId(plantId - 1); });
        EXPECT_THAT([&] { Begin(ContinueFrom(saved)); },
                    testing::ThrowsMessage<std::exception>(testing::HasSubstr("belongs to the board")));
    }
}

TEST_F(SaveStates, AreRefusedAndChangeNothingIfTheyAreDamaged) {
    // Saves in the middle of an action, because some cases need an ability that has an
    // AbilityTimelineTrackerComponent and an ActionCycleComponent.
    const GameInitState saved = *Begin(start, kActingTick)->CreateFullSaveState();
    // Each case has a part of the expected error and a function that damages a good save in one
    // way. The functions capture nothing, so they convert to plain function pointers. In the last
    // case, -1 becomes 18446744073709551615, because the number of calls is unsigned and has 64
    // bits.
    struct {
        const char* Problem;
        void (*Damage)(GameInitState& state, UnitBoardInstance& unit, AbilityBoardInstance& ability);
    } const cases[] = {
        {"has the unknown component 12",
         [](auto&, auto& unit, auto&) { unit.MutableComponents()->Add()->SetComponentId(12); }},
        {"has Plant twice",
         [](auto&, auto& unit, auto&) { unit.MutableComponents()->Add()->SetComponentId(101); }},
        {"has a damaged Position",
         [](auto&, auto& unit, auto&) { Find<PositionComponent>(unit)->SetData("\xff"); }},
        {"has an id that belongs to the board",
         [](auto&, auto& unit, auto&) {
             // The id 7 is positive but lower than the first free id, so it belongs to the board.
             // The next case shows that the same check also catches negative ids.
             Edit<SimObjectComponent>(unit, [](auto& object) { object.SetInstanceId(7); });
         }},
        {"has an id that belongs to the board",
         [](auto&, auto& unit, auto&) {
             Edit<SimObjectComponent>(unit, [](auto& object) { object.SetInstanceId(-1); });
         }},
        {"lacks LastAction", [](auto&, auto& unit, auto&) { Drop<LastActionComponent>(unit); }},
        {"lacks Targets", [](auto&, auto&, auto& ability) { Drop<TargetsComponent>(ability); }},
        {"lacks Levels",
         [](GameInitState& state, auto&, auto&) { state.MutableBoardState()->MutableProjectiles()->Add(); }},
        {"can't have CascadeMeter", [](auto&, auto& unit, auto&) { Put(unit, CascadeMeterComponent()); }},
        {"can't have EnabledAbility", [](auto&, auto& unit, auto&) { Put(unit, EnabledAbilityComponent()); }},
        {"lacks AbilityTimelineTracker",
         [](auto&, auto&, auto& ability) { Drop<AbilityTimelineTrackerComponent>(ability); }},
        {"has armor without stacks", [](auto&, auto& unit, auto&) { Put(unit, ArmorComponent()); }},
        {"is a zombie, which its definition is not",
         [](auto&, auto& unit, auto&) { Put(unit, ZombieComponent()); }},
        {"is in absurd lanes",
         [](auto&, auto& unit, auto&) {
             // Uses the highest int32_t, with which computing a width or a place in world units
             // could overflow.
             Edit<PositionComponent>(unit, [](auto& place) { place.SetTopLaneBounds(2147483647); });
         }},
        {"has the unknown FormationParentComponent.ChildUnitId 0",
         [](auto&, auto& unit, auto&) { Put(unit, FormationParentComponent()); }},
        {"aims at an ability",
         [](auto&, auto&, auto& ability) {
             // Lets the ability aim at itself, which is the easiest way to name the id of an
             // existing ability.
             Edit<TargetsComponent>(ability,
                                    [&](auto& aim) { aim.MutableTargets()->Add(ability.InstanceId()); });
         }},
        {"pushes nobody", [](auto&, auto& unit, auto&) { Put(unit, PusherComponent()); }},
        {"is at the wave -1",
         [](GameInitState& state, auto&, auto&) {
             state.MutableSimState()->MutableCurrentWaveState()->SetNextWaveIndex(-1);
         }},
        {"absurd id 2147483647", [](auto&, auto& unit, auto&) { unit.SetInstanceId(2147483647); }},
        {"is there twice",
         [](GameInitState& state, auto& unit, auto&) {
             *state.MutableBoardState()->MutableUnits()->Add() = UnitBoardInstance(unit);
         }},
        {"Missing unit definition for UnitId:99",
         [](auto&, auto& unit, auto&) { Edit<UnitComponent>(unit, [](auto& u) { u.SetUnitId(99); }); }},
        {"is the unknown ability 99",
         [](auto&, auto&, auto& ability) {
             Edit<AbilityComponent>(ability, [](auto& a) { a.SetAbilityId(99); });
         }},
        {"is the ability of nobody",
         [](auto&, auto&, auto& ability) {
             // No object has the id 900, so the search for the unit of the ability finds nothing.
             Edit<AbilityComponent>(ability, [](auto& a) { a.SetSourceId(900); });
         }},
        {"is no ability of its unit",
         [](auto&, auto& unit, auto&) {
             // The ability still names its unit, but the unit no longer lists it. The opposite
             // case follows below, where the unit lists an ability that the save does not have.
             Edit<AbilitiesComponent>(unit, [](auto& abilities) { abilities.ClearAbilities(); });
         }},
        {"lacks one of its abilities",
         [](GameInitState& state, auto&, auto&) { state.MutableBoardState()->ClearAbilities(); }},
        {"is at a timeline that its definition does not have",
         [](auto&, auto&, auto& ability) {
             // The definition has a single group with a single timeline. Its only valid index is
             // 0, so 1 is just past the end.
             Edit<AbilityTimelineTrackerComponent>(ability, [](auto& place) { place.SetTimelineIndex(1); });
         }},
        {"Missing unit definition for UnitId:91",
         [](GameInitState& state, auto&, auto&) {
             // This case and the next ones name unknown units outside the board. They must be
             // refused as well, although no unit on the board is damaged.
             state.MutableLoadoutData()->MutablePlantLoadout()->Add()->SetUnitId(91);
         }},
        {"Missing unit definition for UnitId:92",
         [](GameInitState& state, auto&, auto&) {
             state.MutableInstantUseLoadoutData()->MutablePlants()->Add()->SetUnitId(92);
         }},
        {"Missing unit definition for UnitId:93",
         [](GameInitState& state, auto&, auto&) {
             state.MutablePreSpawnData()->MutableUnits()->Add()->SetUnitId(93);
         }},
        {"Missing unit definition for UnitId:94",
         [](GameInitState& state, auto&, auto&) {
             state.MutablePreviewZombies()->MutableUnitIds()->Add(94);
         }},
        {"Missing unit definition for UnitId:0",
         [](GameInitState& state, auto&, auto&) {
             // Enables the plant without setting its unit id, so the id 0 is looked up and not
             // found.
             state.MutableInstantDefensePlant()->MutableCurrentInstantUsePlant()->SetEnabled(true);
         }},
        {"absurd number of 18446744073709551615 random numbers",
         [](GameInitState& state, auto&, auto&) { state.MutableSimState()->SetRngCallCount(-1); }},
    };
    for (const auto& [problem, damage] : cases) {
        // Damages a fresh copy, so that the cases do not add up and `saved` stays good for the end
        // of the loop.
        GameInitState damaged = saved;
        damage(damaged, damaged.MutableBoardState()->MutableUnits()->at(0),
               damaged.MutableBoardState()->MutableAbilities()->at(0));
        const auto battle = TallowSim::CreateTallowContext();
        const EventCounter events(battle->Output());
        try {
            battle->Send(ContinueFrom(damaged));
            // Reached only if Send did not throw. ADD_FAILURE lets the loop go on, so one run
            // reports all cases that were wrongly accepted.
            ADD_FAILURE() << "was accepted: " << problem;
        } catch (const std::exception& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(problem));
        }
        // A refused save must not have raised an event, since a listener could not take it back.
        EXPECT_EQ(events.Count, 0) << problem;
        EXPECT_TRUE(battle->GetEntities().empty()) << problem;
        // The same battle must accept the good save afterwards. This would fail if the refused one
        // had left something behind that the checks above do not see.
        battle->Send(ContinueFrom(saved));
        EXPECT_EQ(battle->CurrentTick(), kActingTick) << problem;
    }
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
