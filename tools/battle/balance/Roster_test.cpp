#include <gmock/gmock.h>

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "content/CombatContent.h"
#include "sim/battlegen/TrackBattle.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/MessageFactory.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"
#include "simcore/messages/SpendPlantFoodMessage.proto.h"
#include "tools/battle/balance/LevelRun.h"

namespace Balance {
namespace {

using namespace TallowSimCoreLib::Game;
using namespace TallowSimCoreLib::Messaging;

struct Placed {
    std::string_view Alias;
    int32_t Column, Row = 2;
};

// A battle with some of the game's own units on the lawn of a level. The level's own units are left out.
class Stage final : public Subscriber {
  public:
    explicit Stage(const std::vector<Placed>& units, int32_t tumbleburrs = 1, int32_t battleId = 1001) {
        static const auto data = LoadCombatContent();
        const auto start =
            std::make_shared<GameInitMessage>(*GroveNovaBattleGen::CreateTrackBattle(data, battleId, {}));
        start->MutableGameDefinition()->MutableGeneratedStageData()->ClearWaves();
        start->MutableGameDefinition()->MutableGameModeConfig()->SetDisableWinByAllZombiesKilled(true);
        start->MutableGameState()->MutableResources()->SetCurrentPlantFood(100);
        start->MutableGameState()->MutableInstantDefensePlant()->SetCurrentCharges(tumbleburrs);
        start->MutableGameState()->MutablePreSpawnData()->ClearUnits();
        for (const Placed& placed : units) {
            PreSpawnUnitInstance& unit =
                *start->MutableGameState()->MutablePreSpawnData()->MutableUnits()->Add();
            for (const UnitDefinition& definition : start->GameDefinition().Units())
                if (definition.Alias() == placed.Alias) unit.SetUnitId(definition.Id());
            unit.SetRow(placed.Row);
            unit.SetColumn(placed.Column);
        }
        _battle->Output().Subscribe<&Stage::OnEvent>(*this);
        _battle->SendMessage(start);
    }

    void Feed(std::string_view alias) {
        for (const GameEntity* entity : _battle->GetEntities())
            if (entity->Has<UnitComponent>() && entity->Definition->Alias() == alias)
                return _battle->Send(MessageFactory::Create<SpendPlantFoodMessage>(entity->Id()));
    }

    void AcceptRescue() { _battle->Send(MessageFactory::Create<LossAversionResponseMessage>(true)); }

    void Run(int32_t seconds) {
        _battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan * TallowSimTime::TickRateHertz * seconds);
    }

    int32_t CountEvents(std::string_view text) const {
        return std::ranges::count_if(
            _events, [&](const std::string& event) { return event.find(text) != event.npos; });
    }

    std::string ListEvents() const {
        std::string list;
        for (const std::string& event : _events)
            list += event + '\n';
        return list;
    }

    int32_t ColumnOf(std::string_view alias) const {
        for (const GameEntity* entity : _battle->GetEntities())
            if (entity->Has<UnitComponent>() && entity->Definition->Alias() == alias)
                return BoardUtil::GetCellAt(Position::FromComponent(entity->Get<PositionComponent>())).Column;
        return -1;
    }

    int32_t CountUnits(std::string_view alias) const {
        return std::ranges::count_if(_battle->GetEntities(), [&](const GameEntity* entity) {
            return entity->Has<UnitComponent>() && entity->Definition->Alias() == alias;
        });
    }

  private:
    void OnEvent(const RaisedEvent& event) {
        constexpr std::string_view kLeftOut[] = {"GameInit", "SimObjectMoved", "CurrentTickChanged",
                                                 "WaveTickChanged"};
        if (std::ranges::count(kLeftOut, event.Info.Name)) return;
        _events.push_back(std::string(event.Info.Name) + " " + event.ToString());
    }

    const std::unique_ptr<ITallowSimContext> _battle = TallowSim::CreateTallowContext();
    std::vector<std::string> _events;
};

struct Scene {
    std::vector<Placed> Units;  // the test is about the first unit
    int32_t Seconds;
    std::string_view Event;  // a part of the event, as ListEvents prints it
    int32_t Times;           // how often the event is raised in these seconds
    int32_t BattleId = 1001;
};

TEST(Roster, EachUnitDoesWhatItIsKnownFor) {
    const Scene scenes[] = {
        {{{"lampberry", 0}}, 25, "FromSky: False", 2},
        {{{"conkersling", 0}, {"nodder", 8}, {"nodder", 8, 1}}, 3, "for 36(36) damage", 2},
        {{{"quillreed", 4}, {"bolster", 6}, {"bolster", 7}}, 2, "for 33(33) ARMOR damage", 2},
        {{{"sparkbell", 3}, {"nodder", 6}, {"nodder", 7, 1}, {"nodder", 8, 0}}, 2, "Chain action", 3},
        {{{"twirlwing", 3}, {"nodder", 4, 1}}, 2, "Impact Slice", 2},
        {{{"twirlwing", 3}, {"nodder", 4, 0}}, 2, "ProjectileSpawned", 0},
        {{{"puffsnare", 3}, {"nodder", 7}}, 20, "for 220(600) damage", 1},
        {{{"puffsnare", 3}, {"sheephopper", 8}}, 20, "for 320(600) damage", 1},
        {{{"boingfern", 3}, {"nodder", 4}}, 19, "Impact Melee", 3},
        {{{"chamomend", 2}, {"barrichoke", 3}, {"nodder", 4}}, 3, "UnitHealed", 2},
        {{{"marshmug", 2}, {"nodder", 6}}, 2, "UnitId:130,", 3},
        {{{"moonpenny", 3}, {"sockslinger", 7}}, 20, "DeflectConsumedProjectile", 8},
        {{{"gourdling", 3}, {"nodder", 8}}, 25, "Impact Melee", 3},
        {{{"berryburst", 5}, {"nodder", 6, 1}, {"nodder", 5}, {"nodder", 8}}, 2, "for 220(1200) damage", 2},
        {{{"firepepper", 5}, {"nodder", 1}, {"nodder", 8}, {"nodder", 5, 1}}, 2, "for 220(1200) damage", 2},
        {{{"chillypepper", 0, 0}, {"nodder", 8, 4}}, 2, "Added Modifier of FreezeStat", 1},
        {{{"earlybud", 0, 0}}, 2, "Delta: 5", 1},
        {{{"dandelight", 4}, {"nodder", 1, 0}, {"nodder", 8, 4}}, 3, "for 60(60) damage", 2},
        {{{"sheephopper", 6}, {"barrichoke", 4}, {"barrichoke", 1}}, 15, "Bounce started", 1},
        {{{"sockslinger", 7}, {"puffsnare", 4}}, 5, "(42) damage", 2},
        {{{"sockslinger", 7}, {"burrbow", 1}}, 7, "(42) damage", 2, 1010},
        {{{"trundler", 6}, {"barrichoke", 3}}, 10, "for 60(60) damage", 4},
        {{{"partyhost", 7}}, 1, "UnitId:210,", 4},
        {{{"lullabard", 8}}, 10, "UnitId:201,", 2},
        {{{"snugbug", 8}, {"burrbow", 0}, {"burrbow", 1}}, 20, "Transforming", 1},
        {{{"gust", 9}, {"nodder", 8}, {"nodder", 5, 0}}, 2, "Bounce started", 2},
        {{{"surge", 9}}, 2, "UnitId:201,", 2},
    };
    for (const Scene& scene : scenes) {
        Stage stage(scene.Units, 1, scene.BattleId);
        stage.Run(scene.Seconds);
        EXPECT_EQ(stage.CountEvents(scene.Event), scene.Times)
            << scene.Units[0].Alias << " in " << scene.Seconds << " seconds. All events:\n"
            << stage.ListEvents();
    }
}

TEST(Roster, EachPlantReactsToPlantFood) {
    const std::tuple<std::string_view, std::string_view, int32_t> cases[] = {
        {"burrbow", "ProjectileSpawned", 30},
        {"barrichoke", "armor", 1},
        {"lampberry", "FromSky: False", 5},
        {"conkersling", "tag conker", 2},
        {"quillreed", "ProjectileSpawned", 8},
        {"sparkbell", "Chain action", 3},
        {"twirlwing", "ProjectileSpawned", 4},
        {"puffsnare", "UnitId:108,", 3},
        {"mintwhiff", "Added Modifier of FreezeStat", 1},
        {"boingfern", "RestoredCharges", 1},
        {"chamomend", "Added Modifier of AttackSpeedRawStat", 1},
        {"marshmug", "UnitId:131,", 9},
        {"moonpenny", "Added Modifier of StunStat", 1},
        {"gourdling", "Transforming", 1},
    };
    for (const auto& [alias, event, atLeast] : cases) {
        Stage stage({{alias, 2}, {"duveteer", 8}});
        stage.Feed(alias);
        stage.Run(3);
        EXPECT_GE(stage.CountEvents(event), atLeast) << alias;
        EXPECT_EQ(stage.CountEvents("RemovedAbility"), 1) << alias << " does not calm down";
    }
}

TEST(Roster, OneBottleOfPlantFoodWakesAtMostHalfOfAHugeWave) {
    constexpr int32_t kNodders = 2 * BoardUtil::NumRows;
    for (const std::string_view alias :
         {"burrbow", "conkersling", "quillreed", "sparkbell", "twirlwing", "puffsnare"}) {
        std::vector<Placed> units{{alias, 4}};
        for (int32_t row = 0; row < BoardUtil::NumRows; ++row)
            units.insert(units.end(), {{"nodder", 6, row}, {"nodder", 7, row}});
        Stage stage(units);
        stage.Feed(alias);
        stage.Run(7);
        const int32_t woken = kNodders - stage.CountUnits("nodder");
        EXPECT_GE(woken, 2) << alias << " does not clear its lane";
        EXPECT_LE(woken, kNodders / 2) << alias;
    }
}

TEST(Roster, AMintwhiffStopsLatecomersAndSnugbugsWhoGetPastABurrbow) {
    const std::vector<Placed> attacks[] = {
        {{"burrbow", 0}, {"latecomer", 8}, {"latecomer", 8}, {"latecomer", 8}},
        {{"snugbug", 8}},
    };
    for (std::vector<Placed> units : attacks)
        for (const std::string_view plant : {"burrbow", "mintwhiff"}) {
            const std::string_view sleepwalker = units.back().Alias;
            units.insert(units.begin(), {plant, 1});
            Stage stage(units, 0);
            stage.Run(60);
            EXPECT_EQ(stage.CountUnits(sleepwalker) == 0, plant == "mintwhiff") << sleepwalker;
            units.erase(units.begin());
        }
}

TEST(Roster, TheTumbleburrClearsOneLaneAndTheCockscombAllLanes) {
    Stage stage({{"nodder", 0, 1}, {"duveteer", 7, 1}, {"nodder", 2, 3}, {"bolster", 8, 4}});
    stage.Run(8);
    EXPECT_EQ(stage.CountUnits("duveteer") + stage.CountUnits("tumbleburr"), 0);
    EXPECT_EQ(stage.CountUnits("nodder"), 1);

    stage.Run(8);
    ASSERT_EQ(stage.CountEvents("PointOfLoss"), 1);
    stage.AcceptRescue();
    stage.Run(4);
    EXPECT_EQ(stage.CountUnits("nodder") + stage.CountUnits("bolster") + stage.CountUnits("cockscomb"), 0);
    EXPECT_EQ(stage.CountEvents("GoalReached"), 0);
    constexpr int32_t kBurrbowCost = 4;
    EXPECT_EQ(stage.CountEvents("Delta: " + std::to_string(BoardUtil::NumRows * kBurrbowCost)), 1)
        << "The next wave comes soon: the player needs an attacker in each lane at once";
}

// Tumbleburrs guard the house: when a zombie gets there, a tumbleburr starts. It has to remove the zombie at
// once. Otherwise, the next tumbleburr starts for the same zombie.
TEST(Roster, ASleepwalkerAtTheHouseCostsOneTumbleburr) {
    Stage stage({{"duveteer", 0, 1}, {"nodder", 4, 3}}, 3);
    stage.Run(30);
    EXPECT_EQ(stage.CountUnits("duveteer") + stage.CountUnits("nodder"), 0);
    EXPECT_EQ(stage.CountUnits("tumbleburr"), 1);
    EXPECT_EQ(stage.CountEvents("PointOfLoss"), 0);
}

// Each blow of the boingfern must throw the duveteer less far than the blow before. Otherwise, the boingfern
// could hold the duveteer for thirteen minutes, with the help of the marshmug, which slows the duveteer down.
TEST(Roster, BoingfernAndMarshmugDoNotHoldADuveteerForEver) {
    Stage stage({{"boingfern", 5}, {"marshmug", 3}, {"duveteer", 8}});
    stage.Run(60);
    EXPECT_EQ(stage.CountUnits("boingfern"), 1);
    stage.Run(240);
    EXPECT_EQ(stage.CountUnits("boingfern"), 0);
}

TEST(Roster, ABoingfernsPlantFoodAlwaysFlingsAtFullDistance) {
    Stage stage({{"boingfern", 3}, {"boingfern", 2}, {"boingfern", 1}, {"bolster", 8}});
    stage.Run(80);
    ASSERT_EQ(stage.ColumnOf("bolster"), 3) << "blows hardly move him any more";
    stage.Feed("boingfern");
    stage.Run(2);
    EXPECT_EQ(stage.ColumnOf("bolster"), 7);
}

// Nothing may destroy the fort of the boss Count Snorington. Saves do not store whether the fort still
// stands, so a loaded battle always has it.
TEST(Roster, TheCountsFortOutlastsFrostAndCrowAndHisGuestsWakeWithHim) {
    Stage siege({{"snorington", 7, 1}, {"chillypepper", 0, 0}, {"latecomer", 0, 4}}, 0);
    siege.Run(20);
    ASSERT_EQ(siege.CountEvents("PointOfLoss"), 1);
    siege.AcceptRescue();
    siege.Run(4);
    EXPECT_EQ(siege.CountUnits("latecomer"), 0);
    EXPECT_EQ(siege.CountUnits("pillowfort"), 1);

    std::vector<Placed> units{{"snorington", 7, 1}, {"nodder", 8, 4}, {"bolster", 8, 0}};
    for (int32_t column = 0; column < 7; ++column)
        units.push_back({"firepepper", column, 1});
    Stage exit(units);
    exit.Run(3);
    EXPECT_EQ(exit.CountUnits("snorington") + exit.CountUnits("nodder") + exit.CountUnits("bolster"), 0);
}

size_t CountSleepwalkers(const std::shared_ptr<const CombatData>& data, int32_t battleId,
                         const GroveNova::DynamicDifficulty::PlayerAbility& ability) {
    Player player = kGood;
    player.Ability = ability;
    const LevelRun run(data, battleId, 1, player);
    size_t count = 0;
    for (const BattleGeneratedWave& wave : run.Start()->GameDefinition().GeneratedStageData().Waves())
        count += wave.StandardWave().SpawnGroups()[0].SpawnData().size();
    return count;
}

TEST(Roster, DynamicWavesFollowTheRatingAndGrowSmallerAtTheThirdTry) {
    const auto data = LoadCombatContent();
    for (const int32_t id : ListLevels(*data)) {
        if (std::ranges::none_of(data->Tables().Battles.Get(id).Waves(),
                                 &WaveElementaryDefinition::HasDynamicWave))
            continue;
        const size_t first = CountSleepwalkers(data, id, {.Rating = 1400});
        const size_t third = CountSleepwalkers(data, id, {.Rating = 1400, .NumLosses = 2});
        EXPECT_LT(third, first) << id;
        EXPECT_LT(CountSleepwalkers(data, id, {.Rating = 600}), third) << id;
        EXPECT_GT(CountSleepwalkers(data, id, {.Rating = 2400}), first) << id;
    }
}

TEST(Roster, WavesThatCountPlantsKnowEachPlantOfEachLevel) {
    const auto data = LoadCombatContent();
    for (const int32_t id : ListLevels(*data)) {
        const LevelRun run(data, id, 1, kGood);
        const auto& tags = run.Start()->GameDefinition().LaneSelectionTags();
        const auto plants = std::ranges::find(tags, "Plants", &LaneSelectionTagDefinition::Name);
        ASSERT_NE(plants, tags.end());
        for (const auto& plant : data->Tables().Battles.Get(id).PreselectedTeam())
            EXPECT_THAT(plants->UnitIds(), testing::Contains(plant.UnitId())) << "level " << id;
    }
}

// Returns the longest time, in seconds, during which there was no zombie on the board. Counts from the first
// zombie on.
int32_t MeasureLongestWait(LevelRun run) {
    int32_t lastTick = 0, longest = 0;
    while (run.Step()) {
        const int32_t tick = run.Battle().CurrentTick();
        if (std::ranges::none_of(run.Battle().GetEntities(), [](const GameEntity* entity) {
                return entity->Has<UnitComponent>() && entity->Definition->UnitProperties().HasZombie();
            }))
            continue;
        if (lastTick > 0) longest = std::max(longest, tick - lastTick);
        lastTick = tick;
    }
    return longest / TallowSimTime::TickRateHertz;
}

// Plays as a good player with the lowest rating, because the dynamic waves then have the fewest zombies.
TEST(Roster, NoLevelLeavesTheLawnEmptyForLong) {
    const auto data = LoadCombatContent();
    Player player = kGood;
    player.Ability.Rating = 0;
    for (const int32_t id : ListLevels(*data))
        EXPECT_LT(MeasureLongestWait({data, id, 1, player}), 20) << id;
}

TEST(Roster, NoLevelIsWonByAnIdlePlayer) {
    const auto data = LoadCombatContent();
    for (const int32_t id : ListLevels(*data)) {
        LevelRun run(data, id, 1, kIdle);
        run.Finish();
        EXPECT_FALSE(run.IsWon() || run.Battle().IsActive()) << id;
    }
}

}  // namespace
}  // namespace Balance
