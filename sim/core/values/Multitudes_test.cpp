#include "sim/core/values/Multitudes.h"

#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "sim/core/battle/Rules_testing.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/units/UnitStateFactory.h"

namespace TallowSimCoreLib::Game {
namespace {

using Multitudes = RulesTest;

TEST_F(Multitudes, AreLimitedForAbsurdData) {
    const std::string all = " { Base: 2147483647 } ";
    SetDefinition("GameModeConfig { EnableTappableSun: true }");
    const std::string follower = " UnitId: " + std::to_string(DefineZombie(""));
    const UnitId leaderId =
        DefineZombie("Attributes { Armor { ArmorValue { Base: 1 } NumStacks" + all + "} }" +
                     "Attributes { UnitFormation {" + follower + " NumUnits" + all + "} }");
    const auto& suns = TicksOf<SunSpawnedEventArgs>();
    GameEntity& leader = Spawn(leaderId, {2, 5});
    Apply(leader, leader,
          {"AddArmor { ArmorAmount { Base: 1 } NumStacks" + all + "}", "ModifySun { Delta" + all + "}",
           "SpawnUnits {" + follower + " NumUnits { Min" + all + "Max" + all + "} }"});

    EXPECT_EQ(UnitStateFactory::CreateFrom(leader).CombinedArmor.Current, 2 * kMostAtOnce);
    EXPECT_EQ(std::ssize(suns), kMostAtOnce);
    int32_t units = 0;
    for ([[maybe_unused]] const GameEntity& unit : UnitFinder::GetAllUnits(context))
        ++units;
    EXPECT_GT(units, kMostAtOnce);
    EXPECT_LE(units, 1 + 2 * kMostAtOnce);
}

TEST_F(Multitudes, AreLimitedForUnitsThatSpawnCopiesOfThemselves) {
    const std::string clone = "SpawnUnits { CloneSelf: true  NumUnits { Min { Base: 3 } Max { Base: 3 } } }";
    Spawn(DefineZombie(Has({.Targeting = kSelf, .Actions = Do({clone}), .IntervalInMs = 33})), {2, 5});
    Run(20);
    EXPECT_EQ(UnitFinder::GetAllUnits(context).Count(), kMostUnits);
}

TEST_F(Multitudes, AreLimitedForFormationsWhoseMembersBringFormations) {
    UnitId leader = DefineZombie("");
    for (int depth = 0; depth < 4; ++depth)
        leader = DefineZombie(
            "Attributes { UnitFormation { NumUnits { Base: 100 } UnitId: " + std::to_string(leader) + " } }");
    Spawn(leader, {2, 5});
    EXPECT_EQ(UnitFinder::GetAllUnits(context).Count(), kMostUnits);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
