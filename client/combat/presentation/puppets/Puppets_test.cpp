#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/Presentation_testing.h"
#include "client/combat/presentation/puppets/ZombieSpawnDamageTypePreviewController.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/render/Renderer.h"

namespace Tallow {
namespace {

using BoardPositionUtils::GridCellToWorldPosition;
using testing::ElementsAre;

struct Puppets : PresentationTest {
    UnitPuppet& Plant(GridCell cell = {2, 2}, UnitState state = {}) {
        return Spawn("prefab.burrbow", PLANTS, cell, state);
    }
    UnitPuppet& Walker(GridCell cell = {2, 6}, UnitState state = {}) {
        return Spawn("prefab.nodder", ZOMBIES, cell, state);
    }
    static Engine::Color TintOf(const UnitPuppet& unit) {
        return unit.Avatar().Object().Find("head")->GetBelow<Engine::SpriteRenderer>()->Color;
    }
};

TEST_F(Puppets, UnitsThatAreFrozenOrStunnedWhileTheyAppearAreSeen) {
    Walker().UnitAvatar().Walk();
    Plant();
    UnitState arming;
    arming.IsArming = true;
    const SceneObject& mine =
        *Spawn("prefab.puffsnare", PLANTS, {1, 2}, arming).Avatar().Object().Find("model");
    Run(0.07f);
    auto heights = [&] {
        std::vector<float> heights;
        for (const UnitPuppet* unit : puppets.GetAllUnits())
            heights.push_back(unit->Avatar().Object().Find("model")->LocalScale().y);
        return heights;
    };
    ASSERT_THAT(heights(), ElementsAre(testing::Lt(0.6f), testing::Lt(0.6f), testing::_));
    ASSERT_GT(mine.LocalPosition().y, 0.4f);
    for (UnitPuppet* unit : puppets.GetAllUnits())
        unit->UnitAvatar().AddSpeedModifier(0, VisualModifierType::Freeze);
    Run(0.1f);
    EXPECT_THAT(heights(), testing::Each(testing::Gt(0.9f)));
    EXPECT_LT(mine.LocalPosition().y, 0.1f) << "it would hang in the air";
}

TEST_F(Puppets, AFrozenZombiePlaysItsWholeDeathAndIsThenRemoved) {
    UnitPuppet& walker = Walker();
    const InstanceId id = walker.InstanceId;
    Run(2);
    walker.UnitAvatar().AddSpeedModifier(0, VisualModifierType::Freeze);
    walker.UnitAvatar().AddGenericVisualModifier(VisualModifierType::Freeze);

    lifecycle.KillPuppet(id);
    EXPECT_EQ(objects.CountOut("prefab.sharedCombat.ZombiePuppetUi"), 0);
    EXPECT_EQ(objects.CountOut("vfx.status.frozen"), 0);
    Run(0.3f);
    EXPECT_TRUE(puppets.HasUnit(id));
    EXPECT_TRUE(lifecycle.IsUnitDyingOrDead(walker));

    Run(4);
    EXPECT_FALSE(puppets.HasPuppet(id));
    EXPECT_EQ(objects.CountOut("prefab.nodder"), 0);
    EXPECT_EQ(effects.Count(), 0u);
}

TEST_F(Puppets, RemoveAllPuppetsReturnsAllObjectsToTheirPools) {
    Plant().UnitAvatar().SetAsPromoted();
    lifecycle.KillPuppet(Walker().InstanceId);
    lifecycle.CreateSunPuppet(50).SunAvatar().FallFromSky({});
    lifecycle.CreateOnBoardPlantFoodBoost(51);
    lifecycle.CreateProjectilePuppet({52, "prefab.burr"});
    puppets.ChangeCellOccupancy(&puppets.GetUnit(1), {2, 2}, true, true);

    lifecycle.RemoveAllPuppets();
    EXPECT_THAT(puppets.CreateAllActivePuppetIdsList(), testing::IsEmpty());
    EXPECT_TRUE(puppets.OccupiedCells().CanPlaceCellOccupier({2, 2, 2, 2}));
    for (const char* asset :
         {"prefab.burrbow", "prefab.nodder", "prefab.tappableSun", "prefab.OnBoardBoost_plantfood",
          "prefab.burr", "prefab.sharedCombat.PlantPuppetUi", "vfx.status.promoted"})
        EXPECT_EQ(objects.CountOut(asset), 0) << asset;
    EXPECT_THROW(lifecycle.KillPuppet(1), std::out_of_range);
}

TEST_F(Puppets, AnAvatarFromThePoolStartsAfresh) {
    UnitPuppet& first = Walker();
    IUnitPuppetAvatarView& avatar = first.UnitAvatar();
    avatar.AddGenericVisualModifier(VisualModifierType::Chill);
    avatar.FlipMovementDirection(false);
    avatar.SetScaleImmediate(2);
    first.SpeedModifierController.HandleModifiersChanged(10, 5);
    puppets.Pause();
    lifecycle.RemoveUnitPuppet(first.InstanceId);

    UnitPuppet& second = Walker();
    ASSERT_EQ(&second.UnitAvatar(), &avatar);
    EXPECT_EQ(TintOf(second), Engine::kWhite);
    EXPECT_EQ(avatar.Object().LocalScale(), Vector3(1, 1, 1));
    second.SpeedModifierController.HandleModifiersChanged(10, 5);
    EXPECT_EQ(objects.CountOut("vfx.status.slowed"), 1);
    lifecycle.KillPuppet(second.InstanceId);
    Run(4);
    EXPECT_THAT(puppets.GetAllUnits(), testing::IsEmpty()) << "it is still paused";
}

TEST_F(Puppets, WalkersAtTheSamePlaceAreDrawnApartAndDoNotMoveWhenOneIsRemoved) {
    std::vector<const UnitPuppet*> walkers;
    for (int i = 0; i < 5; ++i) {
        walkers.push_back(&Walker({2, 6}));
        Walker({1, 6});
    }
    auto places = [&] {
        std::vector<float> places;
        for (const UnitPuppet* walker : walkers)
            places.push_back(walker->Avatar().Object().Position().x);
        return places;
    };
    std::vector<float> sorted = places();
    std::ranges::sort(sorted);
    for (size_t i = 1; i < sorted.size(); ++i)
        EXPECT_GT(sorted[i] - sorted[i - 1], 0.05f);

    lifecycle.RemoveUnitPuppet(walkers.front()->InstanceId);
    walkers.erase(walkers.begin());
    const std::vector<float> before = places();
    Run(1);
    EXPECT_EQ(places(), before);
}

TEST_F(Puppets, AWalkerThatNapsSnoresUntilItWalks) {
    UnitPuppet& walker = Walker();
    walker.UnitAvatar().Walk();
    Run(3);
    walker.UnitAvatar().Idle();
    Run(1);
    EXPECT_EQ(objects.CountOut("vfx.Doze"), 0) << "it only pauses";
    Run(1);
    EXPECT_GT(objects.CountOut("vfx.Doze"), 0);
    walker.UnitAvatar().Walk();
    Run(3);
    EXPECT_EQ(objects.CountOut("vfx.Doze"), 0);
}

TEST_F(Puppets, ACopyLooksLikeItsOriginal) {
    Walker();
    units[0].SetAlternativePrefabName("prefab.ambler");
    std::set<std::string> looks;
    for (int i = 0; i < 12; ++i) {
        const UnitPuppet& original = Walker();
        looks.insert(original.GetPrefabId());
        EXPECT_EQ(Walker({1, 1}, {.CopyPrefabOrAltChoice = original.InstanceId}).GetPrefabId(),
                  original.GetPrefabId());
    }
    EXPECT_THAT(looks, ElementsAre("prefab.ambler", "prefab.nodder"));
}

TEST_F(Puppets, AMissingTemplateThrowsAndRegistersNoPuppet) {
    EXPECT_THROW(Spawn("prefab.nobody", PLANTS, {}), MissingPuppetAvatarAssetException);
    EXPECT_THROW(lifecycle.CreateProjectilePuppet({7, "prefab.nothing"}), MissingPuppetAvatarAssetException);
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(testing::HasSubstr("prefab:prefab.nobody"),
                                                       "Missing projectile prefab prefab.nothing"));
    EXPECT_THAT(puppets.CreateAllActivePuppetIdsList(), testing::IsEmpty());
}

TEST_F(Puppets, TheStateWithTheHighestPriorityColoursAUnitUntilAHitMakesItBlink) {
    UnitPuppet& walker = Walker();
    IUnitPuppetAvatarView& avatar = walker.UnitAvatar();
    auto colorOf = [&](VisualModifierType type) {
        return config->FindColorConfigForVisualModifier(type)->GetBaseColor();
    };
    avatar.AddGenericVisualModifier(VisualModifierType::Freeze);
    avatar.AddGenericVisualModifier(VisualModifierType::Chill);
    EXPECT_EQ(TintOf(walker), colorOf(VisualModifierType::Freeze));
    avatar.RemoveGenericVisualModifier(VisualModifierType::Freeze);
    EXPECT_EQ(TintOf(walker), colorOf(VisualModifierType::Chill));

    walker.TakeHealthDamage(290, true, DamageTypeMatchup::Neutral);
    EXPECT_EQ(TintOf(walker), colorOf(VisualModifierType::Chill));
    walker.TakeHealthDamage(280, false, DamageTypeMatchup::Neutral);
    EXPECT_GT(TintOf(walker).r, colorOf(VisualModifierType::Chill).r);
    Run(0.2f);
    EXPECT_EQ(TintOf(walker), colorOf(VisualModifierType::Chill));
}

TEST_F(Puppets, ARaisedOrLoweredStatShowsOneRing) {
    UnitPuppet& walker = Walker();
    for (auto [speed, hastened, slowed] : {std::tuple{12, 1, 0}, {15, 1, 0}, {5, 0, 1}, {10, 0, 0}}) {
        walker.SpeedModifierController.HandleModifiersChanged(10, speed);
        EXPECT_EQ(objects.CountOut("vfx.status.hastened"), hastened) << speed;
        EXPECT_EQ(objects.CountOut("vfx.status.slowed"), slowed) << speed;
    }
    EXPECT_EQ(objects.CountOut("vfx.moment.speed_up"), 1);
}

TEST_F(Puppets, AFlippedUnitGrowsFlippedAndUpright) {
    IUnitPuppetAvatarView& avatar = Walker().UnitAvatar();
    avatar.FlipMovementDirection(false);
    avatar.SetScale(1.5f);
    avatar.UpdateFromGameTimer(0.25f);
    EXPECT_EQ(avatar.Object().LocalScale(), Vector3(-1.25f, 1.25f, 1.25f));
    avatar.UpdateFromGameTimer(0.3f);
    EXPECT_EQ(avatar.Object().LocalScale(), Vector3(-1.5f, 1.5f, 1.5f));
}

TEST_F(Puppets, ASunIsTappedWhereItIsSeen) {
    SunPuppet& sun = lifecycle.CreateSunPuppet(1);
    sun.MoveTo({0, 2, -1});
    const Vector3 under = cameraUtils.ScreenToWorldPosition(cameraUtils.WorldToScreenPosition({0, 2, -1}));
    EXPECT_EQ(puppets.FindClosestSun(under, 1), &sun);
    EXPECT_EQ(puppets.FindClosestSun({0, 0, -1}, 1), nullptr);
    EXPECT_EQ(puppets.GetInstanceId(sun), 1);

    lifecycle.KillPuppet(1);
    EXPECT_EQ(puppets.FindClosestSun(under, 1), nullptr);
}

TEST_F(Puppets, SunsOfOnePlantLieApartOnTheLawnAndEachIsTappedByItself) {
    RaiseHill();
    constexpr float kOffsets[] = {0.1f, -0.3f, 0.25f, -0.05f, 0.3f, -0.2f, 0, 0.15f, -0.25f, 0.2f};
    constexpr int kMoreThanALaneHolds = 18;
    for (float plant : {-6.0f, -4.6f, 0.5f, 3.5f}) {  // the first plant stands left of the lawn
        std::vector<SunPuppet*> suns;
        for (int i = 0; i < kMoreThanALaneHolds; ++i) {
            suns.push_back(&lifecycle.CreateSunPuppet(i + 1));
            const float offset = kOffsets[i % std::size(kOffsets)];
            suns.back()->SunAvatar().SpawnFromUnit({plant + offset, 0, -1}, cameraUtils);
            Run(0.2f);
        }
        Run(2);
        for (SunPuppet* sun : suns) {
            const Vector3 place = sun->Avatar().GetPosition();
            EXPECT_TRUE(BoardPositionUtils::IsWorldPositionOnBoard(place)) << plant << " " << place.x;
            EXPECT_NEAR(place.y, cameraUtils.GetFloorHeight(place), 1e-4f);
            EXPECT_EQ(puppets.FindClosestSun(place + Vector3{0.28f, 0, 0}, 1), sun) << plant;
            EXPECT_EQ(puppets.FindClosestSun(place - Vector3{0.28f, 0, 0}, 1), sun) << plant;
        }
        for (size_t id = 1; id <= suns.size(); ++id)
            lifecycle.KillPuppet(static_cast<int>(id));
    }
}

TEST_F(Puppets, AReusedSunIsOpaqueAfterAnExpiryWarning) {
    SunPuppet& sun = lifecycle.CreateSunPuppet(1);
    const auto& sprite = *sun.Avatar().Object().GetBelow<Engine::SpriteRenderer>();
    sun.SunAvatar().StartExpiryWarning();
    Run(0.25f);
    EXPECT_LT(sprite.Color.a, 0.6f);
    lifecycle.KillPuppet(1);

    lifecycle.CreateSunPuppet(2);
    puppets.Pause();
    puppets.Resume();
    Run(0.25f);
    EXPECT_EQ(sprite.Color.a, 1);
}

TEST_F(Puppets, UnitsKeepMovingInTheirCourseWhenTheBattleEnds) {
    constexpr double kCentre = 25000, kRadius = 10000, kTurn = 0.1;
    const UnitPuppet &roller = Walker(), &circler = Walker(), &stander = Walker(), &thrown = Walker();
    const UnitPuppet& tumbleburr = Walker();  // jumps into its lane, and rolls for one tick
    const Vector3 standsAt = stander.Avatar().GetPosition();
    puppets.Moves.Add(stander.InstanceId, {});
    for (int tick = 0; tick < 3; ++tick) {
        puppets.Moves.BeginTick();
        puppets.Moves.Add(roller.InstanceId, {1000 * tick, 0, 5000});
        puppets.Moves.Add(circler.InstanceId,
                          {static_cast<int32_t>(kCentre + kRadius * std::cos(kTurn * tick)), 0,
                           static_cast<int32_t>(kCentre + kRadius * std::sin(kTurn * tick))});
        puppets.Moves.Add(thrown.InstanceId, {1000 * tick, 20000 + 1000 * tick - 100 * tick * tick, 5000});
        if (tick < 2) puppets.Moves.Add(tumbleburr.InstanceId, {0, 0, 25000});
        if (tick > 0) puppets.Moves.Add(tumbleburr.InstanceId, {1000 * (tick - 1), 0, 45000});
    }
    puppets.Moves.GoOnAlone();
    Run(1);
    EXPECT_NEAR(BoardPositionUtils::WorldToSimPosition(roller.Avatar().GetPosition()).X, 31000, 500);
    const Sim::Position place = BoardPositionUtils::WorldToSimPosition(circler.Avatar().GetPosition());
    EXPECT_NEAR(std::atan2(place.Z - kCentre, place.X - kCentre), kTurn * 31, 0.1);
    EXPECT_NEAR(std::hypot(place.X - kCentre, place.Z - kCentre), kRadius, 500);
    EXPECT_EQ(stander.Avatar().GetPosition(), standsAt);
    EXPECT_EQ(thrown.Avatar().GetPosition().y, 0);
    const Sim::Position end = BoardPositionUtils::WorldToSimPosition(tumbleburr.Avatar().GetPosition());
    EXPECT_NEAR(end.X, 30000, 500);
    EXPECT_NEAR(end.Z, 45000, 500);
}

TEST_F(Puppets, ADeflectedProjectileLandsAndIsRemoved) {
    visualOnly.CreateDeflectedProjectile({.PrefabId = "prefab.sock", .InitialPosition = {0, 0.7f, 0}});
    EXPECT_THAT(puppets.CreateAllActivePuppetIdsList(), testing::IsEmpty());
    Run(config->ProjectileDeflectionConfig.BounceTime / 2);
    const Engine::SceneObject& sock = *Engine::Scene::Find("prefab.sock");
    EXPECT_NEAR(sock.Position().y, config->ProjectileDeflectionConfig.BounceHeight, 0.05f);
    Run(config->ProjectileDeflectionConfig.BounceTime);
    EXPECT_EQ(sock.Position().y, 0);
    EXPECT_EQ(objects.CountOut("prefab.sock"), 0);
}

TEST_F(Puppets, ADeflectedProjectileForgetsTheTurboOfItsLastFlight) {
    Engine::Assets::AddJson("test.smoking", R"({"components": [{"type": "ParticleEmitter"}]})");
    puppets.SetGlobalSpeed(2);
    lifecycle.CreateProjectilePuppet({.InstanceId = InstanceId(7), .PrefabId = "test.smoking"});
    const SceneObject& shot = puppets.GetPuppet(InstanceId(7)).Avatar().Object();
    EXPECT_EQ(shot.Get<Engine::ParticleEmitter>()->SimulationSpeed, 2);
    lifecycle.RemoveAllPuppets();
    puppets.SetGlobalSpeed(1);

    visualOnly.CreateDeflectedProjectile({.PrefabId = "test.smoking"});
    ASSERT_EQ(Engine::Scene::Find("test.smoking"), &shot);
    EXPECT_EQ(shot.Get<Engine::ParticleEmitter>()->SimulationSpeed, 1);
}

TEST_F(Puppets, GetPlantOnCellReturnsTheTopPlantThatIsNotStored) {
    constexpr GridCell cell{1, 1};
    UnitPuppet &high = Plant(), &low = Spawn("prefab.barrichoke", PLANTS, cell), &walker = Walker();
    units[0].MutableUnitProperties()->MutablePlant()->SetTargetPriority(2);
    for (UnitPuppet* puppet : {&high, &low, &walker})
        puppets.ChangeCellOccupancy(puppet, cell, true, true);

    EXPECT_EQ(puppets.GetPlantOnCell(cell), &high);
    high.Store();
    EXPECT_EQ(puppets.GetPlantOnCell(cell), &low);
    lifecycle.RemoveUnitPuppet(low.InstanceId);
    EXPECT_EQ(puppets.GetPlantOnCell(cell), nullptr);
    EXPECT_EQ(puppets.OccupiedCells().GetPuppet(cell), &walker);
}

TEST_F(Puppets, ACopyOfTheOccupiedCellsLeavesOutALiftedPlant) {
    UnitPuppet& plant = Plant({0, 0});
    puppets.ChangeCellOccupancy(&plant, {0, 0}, true, true);
    puppets.ChangeCellOccupancy(&plant, {5, 9}, true, true);
    puppets.SetAreaRestricted({.Left = 8, .Right = 12, .Top = 0, .Bottom = -3});
    GridCellOccupancyCollection copy(definition.UnitDatabase);
    puppets.OccupiedCells().CopyExcluding(copy, &plant);

    EXPECT_TRUE(copy.CanPlaceCellOccupier({-1, 0, 0, 0}));
    EXPECT_FALSE(puppets.OccupiedCells().CanPlaceCellOccupier({-1, 0, 0, 0}));
    EXPECT_TRUE(copy.IsRestricted({7, 8, 0, 0}));
}

TEST_F(Puppets, AZombieShowsItsBarForAWhileWhenItComesNear) {
    ZombieSpawnDamageTypePreviewController previews(*config);
    UnitPuppet& walker = Walker({2, 10});
    auto showsBar = [&] { return walker.UiView()->GetSceneNode()->Find("health") != nullptr; };
    previews.AddZombie(walker);
    previews.Update(10);
    EXPECT_FALSE(showsBar());
    walker.MoveTo(GridCellToWorldPosition({2, 7}));
    previews.Update(10);
    EXPECT_TRUE(showsBar());
    previews.Update(config->TimeToShowZombieSpawnDamageTypePreview);
    EXPECT_FALSE(showsBar());
}

TEST_F(Puppets, ABossKeepsItsBarWhenItGainsArmor) {
    auto& hud = Get<CombatGuiModel>();
    hud.CombatGuiData = std::make_shared<CombatSceneGuiData>();
    Walker();
    units[0].MutableUnitProperties()->MutableZombie()->SetIsBoss(true);
    UnitPuppet& boss = Walker({2, 8}, {.Health = {1000, 1000}});

    boss.TakeHealthDamage(400, false, DamageTypeMatchup::Neutral);
    boss.AddArmor({50, 50});
    EXPECT_FLOAT_EQ(hud.CombatGuiData->BossGuiData.BossHealthPercent, 0.4f);
}

}  // namespace
}  // namespace Tallow
