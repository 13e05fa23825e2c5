/*
 * Tests the score for kills and the default values of bonuses. The fixture defines one zombie
 * worth 33 points and loads a small scoring definition. The first test kills zombies at several
 * positions and compares the running total after each.
 */
#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/scoring/ScoreModel.h"
#include "sim/core/scoring/ScoreSystems.h"
#include "sim/core/scoring/ScoringParameters.h"
#include "sim/core/units/Unit_testing.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/ScoringComponent.proto.h"

namespace TallowSimCoreLib::Systems {
namespace {

// Columns count from 1 here. Column 10 lies just beyond the right edge, so its 50 percent is added
// to the 200 of the far-right bonus.
constexpr const char* kDefinition = R"(
    FirstStrike {}
    Bonuses { Bonus { ColumnBonus { Multipliers { Column: 1 MultiplierPercent: 150 }
                                    Multipliers { Column: 10 MultiplierPercent: 50 } } } }
    Bonuses { Bonus { FarRightBonus { MultiplierPercent: 200 } } })";

class Scoring : public Game::UnitTest {
  protected:
    Scoring() {
        Define({"Faction: ZOMBIES  UnitProperties { Zombie { Score: 33 } }"});
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(kDefinition, &_definition));
        context.ScoringParameters.SetData(_definition);
    }

    ScoringDefinition _definition;
};

TEST_F(Scoring, PaysForZombiesByTheColumnOfTheirDeath) {
    ZombieKilledScoreGenerationSystem system(context);
    int32_t total = 0;
    // The first column pays 150 percent of 33, so 49.5 becomes 49. Both positions on the far right
    // pay 250 percent, so 82.5 becomes 82. The second column and the left side have no bonus and
    // pay 0.
    for (auto [x, score] : {std::pair{5000, 49}, {15000, 0}, {95000, 82}, {250000, 82}, {-30000, 0}}) {
        GameEntity& zombie = Spawn({.Id = 0, .Position = {x, 0, 5000}, .UseExactPosition = true});
        zombie.Set<DeadComponent>();
        // The Update that takes a zombie hides the one without arguments, so the call goes through
        // the base class.
        static_cast<SimSystem&>(system).Update();
        // Without this, the next round would pay for the same zombie again.
        zombie.Set<DeadComponent>(false);
        total += score;
        EXPECT_EQ(ScoreModel::GetRecords(context).TotalScore(), total) << x;
    }
}

TEST_F(Scoring, TakesTheValue1FromAMissingBonusDefinitionAnd0FromAnEmptyDefinition) {
    EXPECT_EQ(context.ScoringParameters.LaneDefensePercentScoreModifier, 1);
    EXPECT_EQ(context.ScoringParameters.FirstStrikePercentScoreModifier, 0);
}

}  // namespace
}  // namespace TallowSimCoreLib::Systems
