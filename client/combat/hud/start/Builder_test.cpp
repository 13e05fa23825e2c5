#include <gtest/gtest.h>

#include <limits>

#include "client/combat/hud/start/StartCombatConfigBuilder.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace Tallow {

namespace {

struct StartOfCombat : testing::Test {
    StartOfCombat() {
        battle.SetHasStartingSunOverride(true);
        database.MutableGlobalParameters()->MutableCascade()->SetCascadeUnitId(1);
    }
    GameInitState Build() {
        StartCombatConfig::Builder builder("7", 0, database);
        builder.AddTrackBattle(battle, extras);
        return builder.BuildGameModeConfig()->GameInitState;
    }

    CompositeGameplayDatabase database;
    BattleElementaryDefinition battle;
    GroveNovaBattleGen::TrackBattleExtras extras;
};

TEST_F(StartOfCombat, ABoostHasTheUsesOnHandPlusTheUsesOfItsFirstFreeSlot) {
    for (int32_t unitId : {120, 121, 122})
        database.MutableGlobalParameters()->MutableDefaultInCombatBoosts()->Add(unitId);
    for (auto [unitId, uses] : {std::pair{120, 1}, {120, 5}, {122, 1}}) {
        auto& slot = *battle.MutablePreselectedInstantUseTeam()->Add();
        slot.SetUnitId(unitId);
        slot.SetUses(uses);
    }
    extras.BoostsOnHand = {{120, 2}, {122, std::numeric_limits<int64_t>::max()}};

    const GameInitState state = Build();
    std::vector<int32_t> uses;
    for (const LoadoutPlantData& boost : state.InstantUseLoadoutData().Plants())
        uses.push_back(boost.Uses());
    EXPECT_EQ(uses, (std::vector{3, 0, std::numeric_limits<int32_t>::max()}));
}

TEST_F(StartOfCombat, TheBattlesCascadeUnitOverridesThatOfTheTrack) {
    EXPECT_EQ(Build().CascadeMeterData().CascadeUnitId(), 1);
    extras.CascadeUnitId = 2;
    EXPECT_EQ(Build().CascadeMeterData().CascadeUnitId(), 2);
    battle.SetHasCascadeUnitIdOverride(true);
    battle.SetCascadeUnitIdOverride(3);
    EXPECT_EQ(Build().CascadeMeterData().CascadeUnitId(), 3);
}

TEST_F(StartOfCombat, ASavedStateKeepsItsScoreButNotItsTeam) {
    battle.MutablePreselectedTeam()->Add()->SetUnitId(2);
    GameInitState saved = Build();
    saved.MutableBattleData()->MutableScoringRecords()->SetTotalScore(900);

    const auto config = StartCombatConfig::Builder("7", 1, database, &saved).BuildGameModeConfig();
    EXPECT_TRUE(config->Loadout().empty());
    EXPECT_FALSE(config->HasNextStage());
    EXPECT_EQ(config->GameInitState.BattleData().ScoringRecords().TotalScore(), 900);
}

}  // namespace

}  // namespace Tallow
