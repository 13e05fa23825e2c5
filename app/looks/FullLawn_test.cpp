#include <chrono>
#include <ctime>

#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/avatars/UnitPuppetAvatarView.h"
#include "client/combat/presentation/effects/CombatSceneVisualEffects.h"
#include "client/combat/presentation/puppets/PuppetLifecycleController.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/DeviceClock.h"
#include "engine/core/Scene.h"
#include "engine/math/Random.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/render/Offscreen.h"
#include "simcore/messages/CheatSpawnOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/SpendPlantFoodMessage.proto.h"

namespace Tallow {
namespace {

constexpr int32_t kPlants[] = {2, 2009201556, 104, 105, 106, 107, 109, 111, 112, 113, 114, 110, 3, 108};
constexpr int32_t kGust = 240;
constexpr int32_t kWalkers[] = {201, 203, 204, 205, 206, 207, 208, 209, 211, 212};

// Puts units of most kinds on the lawn of the real program. If an effect was not loaded with its unit, an
// error is logged, and the test fails.
struct FullLawn : PlayedBattleTest {
    FullLawn() {
        player.SetThrottle("EstablishingShots", false);
        // A battle's seed is the current time, so a fixed time gives the same pictures in all runs.
        player.ReachHub();
        const int64_t start = (Engine::VirtualClock::kDefaultStart + 60) * 1'000'000;
        Engine::VirtualClock::Advance((start - Engine::DeviceClock::UnixMicroseconds()) / 1e6);
        Engine::Random::Seed(1);
        EnterPractice([](StartCombatConfig& config) {
            config.GameInitState.MutableResources()->SetCurrentPlantFood(300);
            config.GameInitState.MutableResources()->SetFirstFallingSunDelayInMs(1000);
        });
    }

    // Spawns `count` units column by column, repeating `unitIds`.
    void Fill(std::span<const int32_t> unitIds, int32_t firstColumn, int count) {
        for (int i = 0; i < count; ++i)
            SpawnZombie(unitIds[i % unitIds.size()], {i % 5, std::min(firstColumn + i / 5, 8)});
    }

    // Returns the positions of all parts of the units, and the ages of all particles.
    static std::vector<float> Pose() {
        std::vector<float> pose;
        for (const UnitPuppet* unit : Context().Puppets->GetAllUnits())
            for (const auto* part : unit->Avatar().Object().GetAllBelow<Engine::Renderer>())
                pose.insert(pose.end(), {part->Object().Position().x, part->Object().Position().y});
        for (const auto* emitter : Engine::Scene::GetAll<Engine::ParticleEmitter>())
            for (const auto& particle : emitter->Particles())
                pose.push_back(particle.age);
        return pose;
    }
};

TEST_F(FullLawn, AllUnitsFightAndAPauseStopsThem) {
    Fill(kPlants, 1, 15);
    Fill(kWalkers, 7, 10);
    for (int picture = 0; picture < 6; ++picture) {
        player.Wait(3.1);
        player.SavePicture("lawn-" + std::to_string(picture));
    }

    SpawnZombie(kGust, {2, 8});
    player.Wait(0.4);
    EXPECT_TRUE(player.Sees("vfx.Wind"));
    Press(GameEvents::Combat::PauseTapped);
    WaitForPhase("PausedGame");
    player.Frame();
    const std::vector<float> paused = Pose();
    player.Wait(1);
    EXPECT_EQ(Pose(), paused);
    player.PressBack();
    WaitForPhase("RunningGame");
    player.Wait(0.2);
    EXPECT_NE(Pose(), paused);
}

TEST_F(FullLawn, ShowsBoostsAndTheBoss) {
    Fill(std::array{2, 105, 106, 104, 109}, 1, 5);
    Fill(kWalkers, 6, 15);
    SpawnZombie(220, {2, 8});
    player.Wait(2);
    Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
    for (int32_t boost : {120, 121, 122})
        SpawnZombie(boost, {boost - 119, 5});
    Cheat<SpendPlantFoodMessage>(Context().Puppets->GetPlantOnCell(GridCell{0, 1})->InstanceId);
    for (int picture = 0; picture < 4; ++picture) {
        player.Wait(0.35);
        player.SavePicture("boosts-" + std::to_string(picture));
    }
    player.Wait(12);
    player.SavePicture("boss");
    EXPECT_GT(Context().VFXSystem->Count(), 0u);
}

// The Count's snore stuns plants, so it must not be shown while he only rests.
TEST_F(FullLawn, TheCountSnoresWhenHeArrivesButNotWhileHeRests) {
    const auto snores = [] { return !Engine::Hand::FindAll("vfx.Snore").empty(); };
    SpawnZombie(220, {2, 6});
    player.WaitUntil("the Count's snore", snores, 5);
    player.Wait(5);
    for (int i = 0; i < 10; ++i) {
        player.Wait(0.5);
        EXPECT_FALSE(snores());
        EXPECT_TRUE(Engine::Hand::FindAll("vfx.Doze").empty());
    }
}

TEST_F(FullLawn, TricksAreAnnouncedAndAFortShowsItsGround) {
    Fill(kWalkers, 7, 5);
    SpawnZombie(231, {2, 4});
    SpawnZombie(kGust, {2, 8});
    Context().Puppets->BossObstacles.ShowRestrictedAreaOnTimer();
    player.Wait(0.4);
    player.SavePicture("gust");
    EXPECT_EQ(Context().GuiData->CombatEventGuiData.HeaderTextLocKey, "UNIT_NAME_GUST");
    EXPECT_TRUE(player.Sees("fortGround"));
    player.Wait(2);
    EXPECT_FALSE(player.Sees("fortGround"));

    SpawnZombie(2009201540, {2, 8});
    player.Wait(0.8);
    player.SavePicture("surge");
    EXPECT_EQ(player.Read("eventName"), "Surge") << "soon after the gust, and for its whole time";
    EXPECT_EQ(Engine::Hand::FindAll("vfx.Surge").size(), 1u);
    player.Wait(2);
    EXPECT_FALSE(player.Sees("vfx.Surge"));
}

TEST_F(FullLawn, TurboDoublesClipsButNotTheFallOfASun) {
    SpawnZombie(kWall, {2, 2});
    player.Wait(2);
    const auto& wall = static_cast<UnitPuppetAvatarView&>(Context().Puppets->GetAllUnits().front()->Avatar());
    const Engine::ClipPlayer& clips = wall.AnimationController().Context().Player;
    auto fallInASecond = [&](InstanceId id) {
        SunPuppetAvatarView& sun = Context().PuppetLifecycleController->CreateSunPuppet(id).SunAvatar();
        sun.FallFromSky({});
        player.Wait(1);
        return sun.GetPosition().y;
    };

    const float usualHeight = fallInASecond(9001);
    EXPECT_EQ(clips.Speed, 1);
    Press(GameEvents::Combat::TurboTapped);
    player.Frame();
    EXPECT_NEAR(fallInASecond(9002), usualHeight, 0.01f);
    EXPECT_EQ(clips.Speed, 2);
}

TEST_F(FullLawn, AJumpLeavesItsShadowOnTheLawn) {
    SpawnZombie(kWall, {2, 4});
    SpawnZombie(206, {2, 5});
    const SceneObject& jumper = Context().Puppets->GetAllUnits().back()->Avatar().Object();
    const SceneObject& shadow = *jumper.Find("_shadow");
    float highest = 0;
    for (int frame = 0; frame < 150; ++frame) {
        player.Frame();
        highest = std::max(highest, jumper.Position().y);
        EXPECT_NEAR(shadow.Position().y, 0, 0.01f) << frame;
    }
    EXPECT_GT(highest, 1);
    EXPECT_EQ(jumper.Position().y, 0);
}

// Prints how long a frame takes on a lawn that is fuller than in any level. tools/speed runs this test.
TEST_F(FullLawn, DISABLED_TheCostOfAFrame) {
    SpawnZombie(122, {0, 0});  // also loads the effect vfx.BlastFrost, which is spawned below
    player.Wait(3);
    Fill(std::span(kPlants).first(13), 0, 45);
    Fill(std::span(kWalkers).first(5), 8, 60);
    for (int round = 0; round < 3; ++round) {
        constexpr int kFrames = 15;
        for (int blasts = 0; blasts < 10; ++blasts)
            Context().VFXSystem->SpawnVfx({"vfx.BlastFrost", {}});
        const std::clock_t before = std::clock();
        for (int frame = 0; frame < kFrames; ++frame)
            player.Frame();
        const double milliseconds = 1000.0 * (std::clock() - before) / CLOCKS_PER_SEC / kFrames;

        size_t particles = 0;
        for (const auto* emitter : Engine::Scene::GetAll<Engine::ParticleEmitter>())
            particles += emitter->Particles().size();
        std::printf("A whole frame before drawing: %.2f ms, with %zu units and %zu particles\n", milliseconds,
                    Context().Puppets->GetAllUnits().size(), particles);
    }

    const Engine::Offscreen screen;
    for (int round = 0; round < 3; ++round) {  // the first round also compiles the shaders
        constexpr int kFrames = 20;
        for (int blasts = 0; blasts < 10; ++blasts)
            Context().VFXSystem->SpawnVfx({"vfx.BlastFrost", {}});
        const std::clock_t before = std::clock();
        const auto start = std::chrono::steady_clock::now();
        for (int frame = 0; frame < kFrames; ++frame) {
            player.Frame();
            screen.Read();
        }
        const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
        std::printf("Drawn and read back: %.1f ms, which are %.1f ms of all cores together\n",
                    passed.count() / kFrames, 1000.0 * (std::clock() - before) / CLOCKS_PER_SEC / kFrames);
    }
}

}  // namespace
}  // namespace Tallow
