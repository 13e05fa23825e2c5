#include <vector>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/battle/Rules_testing.h"
#include "sim/core/board/GridCellCollection.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/GridCellTagsComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/messages/CheatRemoveUnitMessage.proto.h"
#include "simcore/messages/RemovePreviewZombiesMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Companions : public RulesTest {
  protected:
    std::string Pushes(UnitId obstacle) {
        return " Attributes { ObstaclePusher { DistanceXFromUnitInCg: 60  ObstacleId: " +
               std::to_string(obstacle) + " } } ";
    }
    std::string Leads(UnitId member, const std::string& more = "") {
        return " Attributes { UnitFormation { NumUnits { Base: 4 }  DistanceXFromUnitInCg: 100  "
               "DistanceZFromUnitInCg: 100  UnitId: " +
               std::to_string(member) + " " + more + " } } ";
    }
    static std::string SpawnUnits(UnitId id, int32_t count, const std::string& more = "") {
        const std::string number = "{ Base: " + std::to_string(count) + " }";
        return "SpawnUnits { UnitId: " + std::to_string(id) + " NumUnits { Min " + number + " Max " + number +
               " } " + more + " }";
    }
    GameEntity& PusheeOf(const GameEntity& pusher) { return Find(pusher.Get<PusherComponent>().PusheeId()); }
    GameEntity& Member(const GameEntity& parent, int slot) {
        return Find(parent.Get<FormationParentComponent>().ChildInstanceIds()[slot]);
    }

    const UnitId crate = DefineUnit(
        "Faction: ZOMBIES  Type: UNIT_TYPE_OBSTACLE  UnitProperties { Obstacle { OccupiesCell: true } }");
    const UnitId walker = DefineZombie(kWalks);
    const std::vector<UnitSpawnedEventArgs>& spawned = Record<UnitSpawnedEventArgs>();
};

TEST_F(Companions, APusherComesWithItsObstacleAndCanSwapItForAnother) {
    const GameEntity& pusher = AddZombie({2, 5}, kWalks + Pushes(crate));
    const GameEntity& first = PusheeOf(pusher);
    EXPECT_EQ(spawned.at(0).UnitState.InstanceId, first.Id());
    Run(10);
    EXPECT_EQ(PositionOf(first), (Position{55000 - 1000 - 6000, 0, 25000}));
    EXPECT_TRUE(context.GridCells.OccupiedCells().IsEmpty());

    const UnitId wide = DefineUnit("UnitProperties { Obstacle {} }  Hitbox { BreadthInCentigrids: 200 }");
    const std::string another =
        "SpawnPushedObstacle { DistanceFromUnitInCentigrids: 40  ObstacleId: " + std::to_string(wide) + " }";
    Apply(pusher, pusher, {another, SpawnUnits(crate, 1, "AttachFirstUnit: true")});
    EXPECT_EQ(spawned.size(), 2u) << "the pusher has a pushee already";

    Apply(pusher, pusher, {"DetachAttachedUnit {}"});
    EXPECT_FALSE(first.Has<PusheeComponent>());
    Apply(pusher, pusher, {another});
    EXPECT_EQ(PositionOf(PusheeOf(pusher)), (Position{50000, 0, 20000}));
    EXPECT_FALSE(pusher.Has<UnitAttachmentTracker>());
}

TEST_F(Companions, AFormationWalksAndStopsTogetherAndCanBeRefilled) {
    const GameEntity& parent = AddZombie({0, 5}, kWalks + Leads(walker));
    const auto& formation = parent.Get<FormationParentComponent>();
    EXPECT_EQ(formation.CurrentChildCount(), 3) << "the fourth member would stand below the first lane";
    EXPECT_TRUE(Member(parent, 0).Has<GeneratesNoScoreComponent>());
    Run(10);
    EXPECT_EQ(PositionOf(Member(parent, 0)), (Position{44000, 0, 5000}));
    EXPECT_EQ(PositionOf(Member(parent, 2)), (Position{54000, 0, 15000}));

    Give(Member(parent, 1), {.Targeting = kSelf, .Actions = ""});
    Run(10);
    EXPECT_EQ(PositionOf(parent).X, 54000);
    EXPECT_EQ(PositionOf(Member(parent, 0)).X, 44000);

    Apply(parent, Member(parent, 1), {"Destroy {}"});
    Run(2);
    EXPECT_EQ(formation.CurrentChildCount(), 2);
    Apply(parent, parent, {"RepopulateUnitFormation {}"});
    EXPECT_EQ(formation.CurrentChildCount(), 3);
    EXPECT_EQ(PositionOf(Member(parent, 1)).X, 53900 + 10000);
    EXPECT_FALSE(parent.Has<UnitAttachmentTracker>());
}

TEST_F(Companions, AMemberWithAFormationOfItsOwnLeavesItsSlotWhenItDies) {
    const GameEntity& parent = AddZombie({2, 5}, Leads(DefineZombie(Leads(walker))));
    Apply(parent, Member(parent, 0), {"Destroy {}"});
    Run();
    EXPECT_EQ(parent.Get<FormationParentComponent>().CurrentChildCount(), 3);
    EXPECT_EQ(InstanceId(parent.Get<FormationParentComponent>().ChildInstanceIds()[0]),
              InstanceId::InvalidId);
}

TEST_F(Companions, OfAPreviewArePreviewsThatNeitherMoveNorChangeCells) {
    const UnitId tagger = DefineUnit(
        "Faction: ZOMBIES  UnitProperties { Obstacle {} }  Attributes { ChangeCellTags { RemoveTags: 7 } }");
    const UnitId kind = DefineZombie(kWalks + Pushes(tagger) + Leads(walker) + Has({}));
    SetState("PreviewZombies { XMin: 55000  XMax: 55000  ZMin: 25000  ZMax: 25000  UnitIds: " +
             std::to_string(kind) + " }");
    const auto& shown = Record<ZombiePreviewSpawnedEventArgs>();
    const auto& removed = Record<ZombiePreviewRemovedEventArgs>();
    const GameEntity& plant = AddPlant({2, 0});
    Run(40);
    ASSERT_EQ(shown.size(), 2u);
    EXPECT_EQ(PositionOf(Find(shown[0].PreviewUnit.InstanceId)).X, 55000);
    EXPECT_EQ(HealthOf(plant), 100);
    EXPECT_EQ(spawned.size(), 1u);

    EXPECT_THAT(Send<RemovePreviewZombiesMessage>(),
                testing::Not(testing::HasSubstr("CellOccupancyChanged")));
    EXPECT_EQ(removed.size(), 6u);
    EXPECT_TRUE(UnitFinder::GetZombies(context).IsEmpty());
}

TEST_F(Companions, UnitsOfOneSpawnEffectArriveOneAfterTheOther) {
    const GameEntity& source = AddZombie({2, 5});
    const auto& arrivals = TicksOf<UnitSummonedEventArgs>();
    Apply(source, source, {SpawnUnits(crate, 3, "DelayBetweenSpawns: 500")});
    EXPECT_EQ(context.Rng.CallCount(), 2u);
    ASSERT_EQ(spawned.size(), 4u);
    EXPECT_FALSE(spawned[1].UnitState.IsSummoningIn);
    EXPECT_EQ(spawned[3].UnitState.SourceId, source.Id());
    Run(31);
    EXPECT_THAT(arrivals, ElementsAre(15, 30));
}

TEST_F(Companions, APusheeOccupiesNoCellEvenIfItIsSpawnedWithADelay) {
    const GameEntity& source = AddZombie({2, 5});
    Apply(source, source,
          {SpawnUnits(
              crate, 1,
              "AttachFirstUnit: true  InitialRandomSpawnDelay { Min { Base: 500 } Max { Base: 500 } }")});
    EXPECT_TRUE(PusheeOf(source).Has<SummoningInComponent>());
    EXPECT_TRUE(context.GridCells.OccupiedCells().IsEmpty());
}

TEST_F(Companions, ACloneHasTheHealthOfItsOriginalAndBouncesWithIt) {
    const GameEntity& plant = AddPlant({0, 0});
    const GameEntity& source = AddZombie({2, 3});
    Apply(plant, source,
          {"Attack {}",
           "Bounce { DisplacementInCentigrids { Base: 200 }  TimeInMs { Base: 500 }  MaxHeightInCentigrids: "
           "100 }"});
    Run(5);
    Apply(source, source, {SpawnUnits(crate, 1, "CloneSelf: true  CopyBounceOfTarget: true")});
    const GameEntity& clone = Find(spawned.back().UnitState.InstanceId);
    EXPECT_EQ(clone.Definition, source.Definition);
    EXPECT_EQ(HealthOf(clone), 90);
    Run(20);
    EXPECT_EQ(PositionOf(clone), (Position{55000, 0, 25000}));
}

TEST_F(Companions, ProjectilesBringUnitsToFreeCellsThatAreReservedForThem) {
    AddPlant({0, 0});
    const GameEntity& thrower = AddZombie({0, 0});
    Apply(thrower, thrower,
          {"SpawnUnit { UnitId: " + std::to_string(crate) +
           " TargetPatternId: " + std::to_string(DefinePattern(100)) + R"(
        NumSpawnLocations { Min { Base: 9 } Max { Base: 9 } }  NumUnitsPerSpawnLocation { Min { Base: 1 } Max { Base: 1 } }
        ActionType { LobberProjectile { FlightTimeInMs: 500  MaxHeightInCentiGrids: 100  OnlyHitsTarget: true } } })"});
    EXPECT_EQ(context.GridCells.OccupiedCells().Count(), 4);
    EXPECT_EQ(spawned.size(), 2u);
    Run(20);

    std::vector<GridCell> cells;
    for (size_t i = 2; i < spawned.size(); ++i)
        cells.push_back(BoardUtil::GetCellAt(spawned[i].UnitState.Position));
    EXPECT_THAT(cells, testing::UnorderedElementsAre(GridCell{0, 1}, GridCell{1, 0}, GridCell{1, 1}));
    EXPECT_THAT(context.GridCells.GetOccupantIdsAt({1, 1}),
                ElementsAre(testing::Field(&CellOccupant::InstanceId, testing::Ne(InstanceId::InvalidId))));
}

TEST_F(Companions, AUnitThatChangesItsSizeOccupiesAndFreesCells) {
    const GameEntity& plant = AddPlant({2, 4});
    const auto& changes = Record<HitboxChangedEventArgs>();
    auto resize = [&](int32_t size) {
        const std::string centigrids = std::to_string(size);
        Apply(plant, plant,
              {"ChangeHitbox { Hitbox { WidthInCentigrids: " + centigrids +
               " BreadthInCentigrids: " + centigrids + " } }"});
        return context.GridCells.OccupiedCells().Count();
    };
    EXPECT_EQ(resize(200), 9);
    EXPECT_TRUE(context.Partitions.GetUnits(3).Contains(plant));
    EXPECT_EQ(changes.at(0).NewHitboxSize, (Position{20000, 0, 20000}));
    EXPECT_EQ(resize(50), 1);
}

class Storage : public Companions {
  protected:
    GameEntity& Store(const GameEntity& storer, GridCell cell) {
        GameEntity& plant = AddPlant(cell);
        Apply(storer, plant, {"StoreUnit {}"});
        return plant;
    }
    void Kill(const GameEntity& storer) {
        Apply(storer, storer, {"DestroySelf {}"});
        Run();
    }
};

TEST_F(Storage, ReleasesAroundTheStorerOntoTheFloor) {
    SetParameters(
        "Board { HeightPerElevationInCentigrids: 30  ElevationInclineUnitId: 1  ElevationFlatUnitId: 1 }");
    SetState("BoardDefinition { InclinesByColumn { key: 1  value: SLOPE_DOWN_RIGHT_TO_LEFT } }");
    const GameEntity& storer = AddZombie({2, 5});
    GameEntity& lost = Store(storer, {0, 0});
    const GameEntity& first = Store(storer, {1, 0});
    const GameEntity& second = Store(storer, {2, 0});
    EXPECT_TRUE(context.GridCells.OccupiedCells().IsEmpty());
    Apply(storer, first, {"Attack {}", "StoreUnit {}"});
    EXPECT_EQ(HealthOf(first), 100);
    Send<CheatRemoveUnitMessage>(lost.Id());

    EXPECT_EQ(
        Send<CheatRemoveUnitMessage>(storer.Id()),
        "CheatRemoveUnit CellOccupancyChanged UnitUnstored CellOccupancyChanged UnitUnstored UnitRemoved");
    EXPECT_EQ(PositionOf(first), (Position{55000, 3000, 25000}));
    EXPECT_EQ(CellOf(second), (GridCell{2, 4}));
    EXPECT_FALSE(first.Has<StoredComponent>());
}

TEST_F(Storage, RemovesTheCellTagsOfAPlantUntilThePlantIsReleased) {
    const auto tags = [&] {
        std::vector<GridCell> cells;
        for (const GameEntity& cell : context.GetGroup(AllOf<GridCellTagsComponent>()))
            cells.insert(cells.end(), cell.Get<GridCellTagsComponent>().Tags().size(), CellOf(cell));
        return cells;
    };
    GameEntity& pad = AddPlant({2, 4},
                               "UnitProperties { Plant { DoesNotOccupyEntireCell: true } }"
                               "Attributes { ChangeCellTags { AddTags: 7 } }");
    Apply(pad, pad, {SpawnUnits(crate, 1, "AttachFirstUnit: true  StayAttachedWhenBounced: true")});
    for (int32_t ticksInTheAir : {0, 5, 50})
        for (GridCell cell : {GridCell{2, 4}, GridCell{1, 1}}) {
            const GameEntity& storer = AddPlant(cell);
            Apply(storer, pad, {"StoreUnit {}"});
            if (ticksInTheAir > 0)  // throws the unit that the pad pushes, and the pad with it
                Apply(pad, PusheeOf(pad),
                      {"Bounce { DisplacementInCentigrids { Base: 100 }  TimeInMs { Base: 1000 } }"});
            Run(ticksInTheAir);
            EXPECT_THAT(tags(), IsEmpty());
            Kill(storer);
            EXPECT_THAT(tags(), ElementsAre(cell)) << ticksInTheAir;
        }

    Apply(pad, pad, {"ChangeHitbox { Hitbox { WidthInCentigrids: 200  BreadthInCentigrids: 50 } }"});
    EXPECT_THAT(tags(), testing::UnorderedElementsAre(GridCell{1, 0}, GridCell{1, 1}, GridCell{1, 2}));
    Send<CheatRemoveUnitMessage>(pad.Id());
    EXPECT_THAT(tags(), IsEmpty());
}

TEST_F(Storage, ThrowsAUnitThatFindsNoFreeCellOffTheBoard) {
    SetParameters("BouncedFromStorageTimeInMs: 500  BouncedFromStorageMaxHeightInCg: 200");
    for (GridCell cell : UnitGridCellArea{.Left = 0, .Right = 1, .Top = 1, .Bottom = 0})
        AddPlant(cell);
    for (bool isInTheAir : {false, true}) {
        const GameEntity& storer = AddZombie({0, 0});
        GameEntity& plant = AddPlant({4, 4});
        Apply(plant, plant, {SpawnUnits(crate, 1, "AttachFirstUnit: true  StayAttachedWhenBounced: true")});
        GameEntity& pushee = PusheeOf(plant);
        Apply(storer, plant, {"StoreUnit {}"});
        if (isInTheAir) {  // throws the unit that the plant pushes, and the plant with it
            Apply(plant, pushee,
                  {"Bounce { DisplacementInCentigrids { Base: 100 }  TimeInMs { Base: 1000 } }"});
            Run(5);
        }
        Kill(storer);
        EXPECT_TRUE(plant.Has<BounceMovementComponent>());
        Apply(pushee, pushee, {"Destroy {}"});
        Run(30);
        EXPECT_FALSE(plant.IsAlive());
        EXPECT_EQ(context.GridCells.OccupiedCells().Count(), 4);
        EXPECT_EQ(context.GridCells.GetOccupantIdsAt({0, 0}).size(), 1u) << isInTheAir;
    }
}

TEST_F(Storage, FreesAllCellsOfAUnitThatIsChangingLanes) {
    GameEntity& plant = AddPlant({1, 1});
    Apply(plant, plant, {"ShiftPosition { DisplacementInCentigrids { Base: 100 } TimeInMs { Base: 1000 } }"});
    Run(5);
    Apply(AddZombie({2, 5}), plant, {"StoreUnit {}"});
    EXPECT_TRUE(context.GridCells.OccupiedCells().IsEmpty());
    Run(30);
    EXPECT_TRUE(context.GridCells.OccupiedCells().IsEmpty());
}

TEST_F(Storage, DestroysItsUnitsIfTheStorerDiesOffTheBoardAndNeverHoldsTheStorer) {
    const GameEntity& storer = AddZombie({2, 9});
    const GameEntity& plant = Store(storer, {4, 4});
    Apply(plant, storer, {"StoreUnit {}"});
    Apply(storer, storer, {"StoreUnit {}"});
    const auto& removed = Record<UnitRemovedEventArgs>();
    Kill(storer);
    EXPECT_FALSE(plant.IsAlive() || storer.IsAlive());
    EXPECT_EQ(removed.size(), 1u);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
