#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/presentation/effects/LightningVfxView.h"
#include "client/combat/presentation/effects/VFXController.h"
#include "client/combat/presentation/Presentation_testing.h"
#include "client/combat/presentation/text/CombatSceneTextEffects.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"

namespace Tallow {
namespace {

struct Effects : PresentationTest {
    static void SetUpTestSuite() {
        Engine::Assets::AddJson(
            "vfx.test",
            R"({"components": [{"type": "ParticleEmitter", "bursts": [{"count": 1}], "lifetime": [0.5, 1.25]}]})");
    }
    static Engine::ParticleEmitter& EmitterOf(const VfxHandle& vfx) {
        return *vfx->GetSceneNode()->Get<Engine::ParticleEmitter>();
    }
};

TEST_F(Effects, LastAsLongAsTheirParticlesAndMayStartLater) {
    effects.SpawnVfx({"vfx.test", {}});
    effects.SpawnVfxWithDelay({"vfx.test", {}}, 1.5f);
    for (auto [seconds, count] : {std::pair{1.25f, 1}, {0.125f, 0}, {0.125f, 1}}) {
        effects.UpdateFromGameTimer(seconds);
        EXPECT_EQ(objects.CountOut("vfx.test"), count);
    }
}

TEST_F(Effects, TiledCopiesStayOnTheBoardAndLoseTheirDelayInThePool) {
    VFXSpawnParameters lane{"vfx.test", {1.5f, 0, 0}};
    lane.Tiling = {.TileLeft = true,
                   .TileRight = true,
                   .TileStep = 1,
                   .MaxTileDistance = 4,
                   .SpawnDelayIncrement = 0.25f};
    effects.SpawnVfx(lane);

    std::vector<std::pair<float, float>> tiles;
    for (const auto* emitter : Engine::Scene::GetAll<Engine::ParticleEmitter>())
        tiles.emplace_back(emitter->Object().Position().x, emitter->StartDelay);
    using Tile = std::pair<float, float>;
    EXPECT_THAT(tiles,
                testing::UnorderedElementsAre(Tile(1.5f, 0), Tile(2.5f, 0.25f), Tile(3.5f, 0.5f),
                                              Tile(0.5f, 0.25f), Tile(-0.5f, 0.5f), Tile(-1.5f, 0.75f)));

    effects.DestroyAllVfx();
    EXPECT_EQ(EmitterOf(effects.SpawnVfx({"vfx.test", {}})).StartDelay, 0);
}

TEST_F(Effects, TilesFollowTheGroundOfAHill) {
    RaiseHill();
    constexpr float kAboveGround = 0.25f;
    VFXSpawnParameters lane{"vfx.test", BoardPositionUtils::GridCellToWorldPosition({2, 3})};
    lane.SpawnRoot.y = cameraUtils.GetFloorHeight(lane.SpawnRoot) + kAboveGround;
    lane.Tiling = {.TileLeft = true, .TileRight = true, .TileStep = 1, .MaxTileDistance = 9};
    effects.SpawnVfx(lane);

    float highest = 0;
    for (const auto* emitter : Engine::Scene::GetAll<Engine::ParticleEmitter>()) {
        const Vector3 tile = emitter->Object().Position();
        EXPECT_NEAR(tile.y - cameraUtils.GetFloorHeight(tile), kAboveGround, 1e-4f) << tile.x;
        highest = std::max(highest, tile.y);
    }
    EXPECT_GT(highest, lane.SpawnRoot.y);
}

TEST_F(Effects, AnOldHandleCannotMoveOrDestroyAReusedEffect) {
    IUnitPuppetAvatarView& unit = Spawn("prefab.nodder", ZOMBIES, {}).UnitAvatar();
    unit.AttachPermanentVfx("vfx.test", VisualModifierType::TerrainEffect);
    effects.DestroyAllVfx();
    const VfxHandle next = effects.SpawnPermanentVfx({"vfx.test", {1, 2, 3}});

    unit.MoveTo({});
    unit.RemovePermanentVfx(VisualModifierType::TerrainEffect);
    EXPECT_EQ(objects.CountOut("vfx.test"), 1);
    EXPECT_EQ(next->GetSceneNode()->Position(), Vector3(1, 2, 3));
}

TEST_F(Effects, PauseHoldsParticlesAndTurboDoublesThem) {
    effects.SetGlobalSpeed(2);
    const Engine::ParticleEmitter& emitter = EmitterOf(effects.SpawnPermanentVfx({"vfx.test", {}}));
    Settle(4);
    ASSERT_EQ(emitter.Particles().size(), 1u);
    const float age = emitter.Particles()[0].age;
    effects.Pause();
    Settle(4);
    effects.Resume();
    Settle(2);
    ASSERT_EQ(emitter.Particles().size(), 1u);
    EXPECT_NEAR(emitter.Particles()[0].age - age, 4 * kFrame, 1e-4f);
}

TEST_F(Effects, LightningJoinsItsEndsAndFades) {
    SceneObject& bolt = *effects.SpawnPermanentVfx({"vfx.Lightning", {}})->GetSceneNode();
    bolt.Get<LightningVfxView>()->Show({0, 0, 0}, {2, 0, 1});
    Settle(3);
    for (const auto* line : bolt.GetAllBelow<Engine::LineRenderer>()) {
        EXPECT_TRUE(line->Enabled());
        EXPECT_NEAR(Distance(line->Points.back() - line->Points.front(), {2, 0, 1}), 0, 1e-4f);
        EXPECT_EQ(line->Color.a, 1);
    }
    Settle(15);
    EXPECT_EQ(bolt.GetBelow<Engine::LineRenderer>()->Color.a, 0);
}

TEST_F(Effects, LightningFadesBeforeItEndsEvenInTurbo) {
    const float speed = config->TurboSpeedScalar;
    effects.SetGlobalSpeed(speed);
    SceneObject& bolt = *effects.SpawnVfx({"vfx.Lightning", {}})->GetSceneNode();
    bolt.Get<LightningVfxView>()->Show({0, 0, 0}, {2, 0, 1});
    float alpha = 1;
    while (objects.CountOut("vfx.Lightning") == 1) {
        alpha = bolt.GetBelow<Engine::LineRenderer>()->Color.a;
        effects.UpdateFromGameTimer(speed * kFrame);
        Settle(1);
    }
    EXPECT_EQ(alpha, 0);
}

TEST_F(Effects, ScoreBonusesComeOneAfterAnother) {
    Engine::Assets::AddJson("data.test", R"({"type": "GenericVisualConfig",
        "_scoreBonusStrings": [{"BonusType": "ScoreBonusTypeSymmetry", "LocString": "GENERIC_YES"}]})");
    const auto named = Engine::Assets::Load<GenericVisualConfig>("data.test");
    CombatSceneTextEffects texts(objects, *named);
    texts.SpawnScoreBonus(ScoreBonusTypeSymmetry, 10, {2, 3});
    texts.SpawnScoreBonus(ScoreBonusTypeSymmetry, 20, {2, 4});

    for (auto [seconds, lit] : {std::pair{0.5f, 1u}, {0.2f, 2u}, {0.8f, 1u}, {0.7f, 0u}}) {
        EXPECT_TRUE(texts.HasActiveScorePops());
        texts.UpdateFromGameTimer(seconds);
        EXPECT_EQ(Engine::Hand::FindAll("prefab.sharedCombat.ScoreBonusHighlight").size(), lit) << seconds;
    }
    EXPECT_FALSE(texts.HasActiveScorePops());
    EXPECT_EQ(objects.CountOut("prefab.sharedCombat.ScorePop"), 0);
}

// If the environment variable PICTURES names a folder, saves pictures of all effects side by side.
TEST_F(Effects, EachShippedEffectPlaysAndReturnsToItsPool) {
    objects.Create("prefab.Board_LawnDemo");
    int count = 0;
    for (const std::string& address : Engine::Assets::Addresses()) {
        if (!address.starts_with("vfx.") || address.starts_with("vfx.parts.") || address == "vfx.test")
            continue;
        const Vector3 place{-7 + count % 10 * 1.35f, 0, 2.8f - count / 10 * 1.9f};
        const VfxHandle vfx = effects.SpawnVfx({address, place});
        if (auto* bolt = vfx->GetSceneNode()->Get<LightningVfxView>())
            bolt->Show(place, place + Vector3{1, 0, 0});
        ++count;
    }
    ASSERT_GT(count, 25);
    std::vector<Engine::ParticleEmitter*> silent = Engine::Scene::GetAll<Engine::ParticleEmitter>();
    for (int picture = 0; picture < 3; ++picture) {
        Run(0.15f);
        std::erase_if(silent, [](const auto* emitter) { return !emitter->Particles().empty(); });
        KeepPicture("effects-" + std::to_string(picture));
    }
    for (const auto* emitter : silent)
        ADD_FAILURE() << emitter->Object().Path() << " throws no particle";
    Run(2);
    EXPECT_EQ(effects.Count(), 0u);
}

}  // namespace
}  // namespace Tallow
