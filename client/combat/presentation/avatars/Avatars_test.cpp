#include "client/combat/presentation/avatars/UnitPuppetAvatarView.h"
#include "client/combat/presentation/Presentation_testing.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/fields/Template.h"
#include "engine/render/Renderer.h"

namespace Tallow {
namespace {

using Avatars = PresentationTest;

// If the environment variable PICTURES names a folder, saves pictures of all units: four of each action.
TEST_F(Avatars, EveryShippedUnitPlaysAllActionsAndFinishesItsDeath) {
    objects.Create("prefab.Board_LawnDemo");
    for (const std::string& figure : Engine::Assets::Addresses()) {
        if (!figure.starts_with("figure.")) continue;
        const std::string address = "prefab" + figure.substr(figure.find('.'));
        if (!Engine::Assets::Exists(address)) continue;
        if (!Engine::Assets::Load<Engine::Template>(address)->Root().Get<UnitPuppetAvatarView>()) continue;
        const int place = static_cast<int>(puppets.GetAllUnits().size());
        Spawn(address, PLANTS, {0, 0}).MoveTo({-7.2f + place % 10 * 1.4f, 0, 2.7f - place / 10 * 2.5f});
    }
    ASSERT_GT(puppets.GetAllUnits().size(), 25u);

    using View = IUnitPuppetAvatarView;
    const std::pair<std::string, void (*)(View&)> deeds[] = {
        {"spawn", [](View&) {}},
        {"walk", [](View& unit) { unit.Walk(); }},
        {"attack", [](View& unit) { unit.Attack(DEFAULT_ABILITY, unit.GetPosition(), {934, 0}); }},
        {"special", [](View& unit) { unit.Attack(SPECIAL_ABILITY, {934, 0}); }},
        {"fed", [](View& unit) { unit.Attack(PLANT_FOOD_ABILITY, {934, 0}); }},
        {"transform", [](View& unit) { unit.Transform(1); }},
        {"cheer", [](View& unit) { unit.Celebrate(); }},
    };
    auto watch = [&](const std::string& deed) {
        for (int picture = 0; picture < 4; ++picture) {
            Run(0.2f);
            KeepPicture("units-" + deed + "-" + std::to_string(picture));
        }
    };
    for (const auto& [name, begin] : deeds) {
        for (UnitPuppet* unit : puppets.GetAllUnits())
            begin(unit->UnitAvatar());
        watch(name);
    }

    for (InstanceId id : puppets.CreateAllActivePuppetIdsList())
        lifecycle.KillPuppet(id);
    watch("die");
    Run(10);
    for (const UnitPuppet* unit : puppets.GetAllUnits())
        ADD_FAILURE() << unit->GetPrefabId() << " never ends its death";
    EXPECT_EQ(effects.Count(), 0u);
}

// The plant lunges at a target in the next lane, at an uneven frame rate.
TEST_F(Avatars, ALungingPlantReturnsToItsCellEvenIfTheLungeIsInterrupted) {
    UnitPuppet& plant = Spawn("prefab.gourdling", PLANTS, {2, 3});
    IUnitPuppetAvatarView& body = plant.UnitAvatar();
    body.Transform(1);
    Run(1);
    Vector3 home = body.GetPosition();
    auto lunge = [&] { body.Attack(DEFAULT_ABILITY, home + Vector3{2, 0, 1}, {2500, 0}); };
    auto stutter = [&](float seconds) {
        for (int frame = 0; seconds > 0; ++frame) {
            const float duration = frame % 3 ? 0.01f : 0.07f;
            puppets.UpdateFromGameTimer(duration);
            seconds -= duration;
        }
    };
    const std::pair<const char*, std::function<void()>> breaks[] = {
        {"nothing", [] {}},
        {"the next lunge", lunge},
        {"a rest", [&] { body.Idle(); }},
        {"plant food", [&] { body.Attack(PLANT_FOOD_ABILITY, {1200, 0}); }},
        {"a move to another cell", [&] { plant.MoveTo(home += Vector3{0, 0, 1}); }},
    };
    for (const auto& [name, happens] : breaks)
        for (float after = 0.1f; after < 1.5f; after += 0.1f) {
            lunge();
            stutter(after);
            happens();
            EXPECT_EQ(body.GetPosition(), home) << name << " after " << after;
            stutter(2);
            EXPECT_EQ(body.Object().Position() - body.GetVisualOffset(), home) << name << " after " << after;
        }
}

TEST_F(Avatars, TheBarsStayOverTheCellOfALungingPlantAndFollowItToAnotherCell) {
    UnitPuppet& plant = Spawn("prefab.gourdling", PLANTS, {2, 3});
    IUnitPuppetAvatarView& body = plant.UnitAvatar();
    body.Transform(1);
    Run(1);
    const SceneObject& bars = *plant.UiView()->GetSceneNode();
    const Vector3 home = body.Object().Position(), overHome = bars.Position();
    body.Attack(DEFAULT_ABILITY, body.GetPosition() + Vector3{2, 0, 1}, {2500, 0});
    float farthest = 0;
    for (int step = 0; step < 40; ++step) {
        Run(0.1f);
        farthest = std::max(farthest, Distance(home, body.Object().Position()));
        EXPECT_EQ(bars.Position(), overHome) << step;
    }
    EXPECT_GT(farthest, 1);

    plant.MoveTo(body.GetPosition() + Vector3{0, 0, 1});
    EXPECT_LT(Distance(bars.Position(), overHome + Vector3{0, 0, 1}), 0.001f);
}

TEST_F(Avatars, AFlatUnitSwapsItsSpriteDropsItsEffectAndIsRemovedAtOnce) {
    Engine::Assets::AddJson("test.flat", R"({"components": [
        {"type": "UnitPuppet2DAvatarView", "_armedSprite": "atlas.battle_effects.ring",
         "_states": [{"_stateId": "CoreSimChangeState1", "_sprite": "atlas.battle_effects.star"}]}],
        "children": [{"components": [{"type": "SpriteRenderer", "sprite": "atlas.battle_effects.disc"}]}]})");
    UnitPuppet& flat = Spawn("test.flat", ZOMBIES, {2, 4}, {.StateId = 1});
    IUnitPuppetAvatarView& avatar = flat.UnitAvatar();
    const auto& renderer = *avatar.Object().GetBelow<Engine::SpriteRenderer>();
    auto shows = [&](const std::string& name) {
        return renderer.Sprite == Engine::Assets::Load<Engine::Sprite>("atlas.battle_effects." + name);
    };
    EXPECT_TRUE(shows("star"));
    avatar.TriggerVisualEvent(EventIdOfState(0));
    EXPECT_TRUE(shows("disc"));
    avatar.Arm();
    avatar.TriggerVisualEvent(EventIdOfState(4));
    EXPECT_TRUE(shows("ring"));

    avatar.AttachPermanentVfx("vfx.Ripples", VisualModifierType::TerrainEffect);
    EXPECT_EQ(effects.Count(), 1u);
    avatar.RemovePermanentVfx(VisualModifierType::TerrainEffect);
    EXPECT_EQ(effects.Count(), 0u);

    lifecycle.KillPuppet(flat.InstanceId);
    lifecycle.CleanupDeadPuppets();
    EXPECT_EQ(objects.CountOut("test.flat"), 0);
    EXPECT_TRUE(shows("disc"));
}

TEST_F(Avatars, AHostFollowsTheBattlesTimePauseAndTurboUntilItIsDestroyed) {
    auto& battle = Get<CombatGuiModel>();
    battle.CombatGuiData = std::make_shared<CombatSceneGuiData>();
    auto& host = *objects.Create("unit.Hosts_mabel").Get<UnitPuppetAvatarView>();
    host.Initialize(PuppetAvatarContext{}, false);
    PuppetAnimationController& animation = host.AnimationController();

    host.PlayMood(HostMood::Scared);
    battle.SetTurboSpeed(2, true);
    battle.SetIsPaused(true);
    battle.Update(10);
    EXPECT_TRUE(animation.IsInState(PuppetAnimationType::Scared));
    EXPECT_EQ(animation.Context().Player.Speed, 0);
    battle.SetIsPaused(false);
    battle.Update(10);
    EXPECT_TRUE(animation.IsInState(PuppetAnimationType::Idle));
    EXPECT_EQ(animation.Context().Player.Speed, 2);

    objects.Destroy(host.Object());
    battle.SetTurboSpeed(3, true);
    EXPECT_EQ(animation.Context().Player.Speed, 1);
}

}  // namespace
}  // namespace Tallow
