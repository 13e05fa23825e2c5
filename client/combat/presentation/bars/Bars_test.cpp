#include "client/combat/presentation/bars/LifeBar.h"
#include "client/combat/presentation/Presentation_testing.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {
namespace {

struct BarHolder final : Engine::Component {
    LifeBar Bar;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("bar", &T::Bar);
    }
};
AUTHORED(BarHolder);

using Bars = PresentationTest;

TEST_F(Bars, MarksStandForHealth) {
    Engine::Assets::AddJson("test.bar", R"({"size": [1000, 10], "components": [{"type": "BarHolder",
        "bar": {"_root": "@", "_majorHashMarks": ["@major"], "_minorHashMarks": ["@minor"]}}], "children": [
        {"id": "major", "size": [1, 1], "components": [{"type": "UIImage"}]},
        {"id": "minor", "size": [1, 1], "components": [{"type": "UIImage"}]}]})");
    SceneObject& object = objects.Create("test.bar");
    LifeBar& bar = object.Get<BarHolder>()->Bar;

    // All cases use the same bar, so that a case fails if the previous one has left marks behind.
    const struct {
        int Health, Interval, Limit, Majors, Minors;
        float Spacing;
    } cases[] = {{1000, 5, 20, 1, 8, 100}, {500, 5, 20, 0, 4, 200},      {1050, 5, 20, 2, 8, 95.24f},
                 {5000, 5, 20, 9, 0, 100}, {3050, 1, 40, 20, 0, 47.62f}, {3000, 1, 40, 19, 0, 50},
                 {100, 5, 20, 0, 0, 1000}};
    for (const auto& wanted : cases) {
        bar.Initialize(100, wanted.Interval, 20, wanted.Limit);
        bar.AddHashMarks(wanted.Health);
        int majors = 0, minors = 0;
        float first = 1000;
        for (const auto* mark : object.GetAllBelow<Engine::UIImage>()) {
            if (!mark->Enabled()) continue;
            ++(mark->Object().Name().starts_with("major") ? majors : minors);
            first = std::min(first, mark->Object().AnchoredPosition().x);
        }
        EXPECT_EQ(std::pair(majors, minors), std::pair(wanted.Majors, wanted.Minors)) << wanted.Health;
        EXPECT_NEAR(first, wanted.Spacing, 0.01f) << wanted.Health;
    }
}

TEST_F(Bars, HealthArmorDialAndBadgeShowOnlyWhenNeeded) {
    UnitPuppet& walker = Spawn("prefab.bolster", ZOMBIES, {2, 6}, {.CombinedArmor = {200, 200}});
    auto shown = [&] {
        std::string parts;
        for (const char* part : {"health", "armor", "dial", "badge"})
            if (walker.UiView()->GetSceneNode()->Find(part)) parts += part + std::string(" ");
        return parts;
    };
    walker.ShowDamageTypeAttack(DamageTypeMatchup::Immune);
    EXPECT_EQ(shown(), "");
    walker.TakeArmorDamage(150, false, DamageTypeMatchup::Effective);
    EXPECT_EQ(shown(), "health armor ");
    walker.HealArmorDamage(200, false, 0);
    walker.SetGrowthTimerPercent(0.999f);
    EXPECT_EQ(shown(), "dial ");
    walker.UiView()->ShowPromotion();
    walker.UiView()->PermanentlyHideHealthBar();
    walker.TakeHealthDamage(10, false, DamageTypeMatchup::Neutral);
    EXPECT_EQ(shown(), "badge ");
    walker.UiView()->CheatSetHealthBarVisible(true);
    EXPECT_EQ(shown(), "health armor badge ");

    UnitPuppet& bare = Spawn("prefab.nodder", ZOMBIES, {1, 6});
    bare.TakeHealthDamage(10, false, DamageTypeMatchup::Neutral);
    EXPECT_TRUE(bare.UiView()->GetSceneNode()->Find("health"));
    EXPECT_FALSE(bare.UiView()->GetSceneNode()->Find("armor")) << "it wears none";
}

TEST_F(Bars, TheDamageTypeIconMovesDifferentlyForEachKindOfHit) {
    using enum DamageTypeMatchup;
    UnitPuppet& walker = Spawn("prefab.bolster", ZOMBIES, {2, 6});
    const SceneObject& icon = *walker.UiView()->GetSceneNode()->Find("shake");
    auto reach = [&] { return Distance(icon.ToWorld({}), icon.ToWorld({13, 0})); };
    const float reachAtRest = reach();
    const Vector3 placeAtRest = icon.Position();

    walker.ShowDamageTypeAttack(Effective);
    Run(0.1f);
    EXPECT_GT(reach(), reachAtRest * 1.2f);
    walker.ShowDamageTypeAttack(Ineffective);
    Run(0.1f);
    EXPECT_LT(reach(), reachAtRest * 0.8f);
    walker.ShowDamageTypeAttack(Immune);
    Run(0.1f);
    EXPECT_NE(icon.Position(), placeAtRest);
    Run(0.5f);
    EXPECT_FLOAT_EQ(reach(), reachAtRest);
    EXPECT_EQ(icon.Position(), placeAtRest);
}

}  // namespace
}  // namespace Tallow
