#include "app/Player_testing.h"
#include "client/combat/presentation/avatars/UnitPuppetAvatarView.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/anim/Clip.h"
#include "engine/fields/Template.h"

namespace Tallow {
namespace {

// Returns the length of the attack's intro clip, in seconds.
std::optional<float> WindUpOf(const UnitDefinition& unit) {
    if (unit.PrefabName().empty()) return {};
    SceneObject& object = *Instantiate(Engine::Assets::Load<Engine::Template>(unit.PrefabName())->Root());
    std::optional<float> seconds;
    if (const auto* view = object.Get<UnitPuppetAvatarView>())
        for (const AnimMapping* attack :
             view->AnimationController().Context().Config->Animations(PuppetAnimationType::Attack))
            if (attack->IntroClip) seconds = attack->IntroClip->length / attack->PlaybackSpeed;
    Engine::DestroyNow(object);
    return seconds;
}

struct WindUps : PlayerTest {};

// If the attack's delay were shorter or longer than the wind-up, the projectile would start before the
// strike, or after it.
TEST_F(WindUps, LastAsLongAsTheDelayOfTheirAttack) {
    constexpr float kTwoTicks = 2 / 30.0f;
    player.ReachHub();
    const auto& database = Player::Get<GameDataModelProvider>().GameplayDatabase();
    std::map<int32_t, float> delays;
    for (const AbilityDefinition& ability : database.AbilityDefinitions().Abilities()) {
        if (ability.TriggerData().Trigger() != ON_ACTION) continue;
        const auto& group = ability.TimelineGroups()[0];
        if (group.AnimationType() == DEFAULT_ABILITY)
            delays[ability.Id()] = group.Timelines()[0].ActionCycle().ActionDelayInMs() / 1000.0f;
    }

    int windUps = 0;
    for (const UnitDefinition& unit : database.UnitDefinitions().Units()) {
        const std::optional<float> windUp = WindUpOf(unit);
        if (!windUp || unit.Behaviors().empty()) continue;
        for (const UnitAbilityDefinition& ability : unit.Behaviors()[0].Abilities()) {
            if (ability.AnimationLinkingId() != DEFAULT_ABILITY || !delays.contains(ability.Id())) continue;
            EXPECT_NEAR(*windUp, delays[ability.Id()], kTwoTicks)
                << unit.Alias() << ", ability " << ability.Id();
            ++windUps;
        }
    }
    EXPECT_GT(windUps, 15);
}

}  // namespace
}  // namespace Tallow
