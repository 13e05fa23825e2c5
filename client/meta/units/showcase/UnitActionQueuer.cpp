#include "client/meta/units/showcase/UnitActionQueuer.h"

#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"

namespace Tallow {

namespace {

using Animation = UnitAnimationType;
using Puppet = IUnitPuppetAvatarView;

const std::pair<Animation, void (Puppet::*)()> kPlainActions[] = {
    {Animation::ResetVisuals, &Puppet::ResetVisuals},
    {Animation::Promote, &Puppet::TriggerPromotionMoment},
    {Animation::Celebrate, &Puppet::Celebrate},
    {Animation::ActivatePlantFood, &Puppet::ActivatePlantFood},
    {Animation::Idle, &Puppet::Idle},
    {Animation::Stopped, &Puppet::Idle},
    {Animation::Walk, &Puppet::Walk},
    {Animation::StartArming, &Puppet::StartArming},
    {Animation::Arm, &Puppet::Arm},
    {Animation::Die, &Puppet::Die},
};

constexpr std::pair<Animation, AbilityAnimationType> kAttacks[] = {
    {Animation::DefaultAttack, DEFAULT_ABILITY},
    {Animation::PromotedAttack, PROMOTED_ABILITY},
    {Animation::PlantFoodAttack, PLANT_FOOD_ABILITY},
    {Animation::PromotedPlantFoodAttack, PROMOTED_PLANT_FOOD_ABILITY},
    {Animation::SpecialAbility, SPECIAL_ABILITY},
    {Animation::SpecialAbility2, SPECIAL_ABILITY_2},
    {Animation::SpecialAbility3, SPECIAL_ABILITY_3},
    {Animation::SpecialAbility4, SPECIAL_ABILITY_4},
    {Animation::SpecialAbility5, SPECIAL_ABILITY_5},
};

constexpr std::pair<Animation, void (Puppet::*)(int32_t)> kNumberedActions[] = {
    {Animation::Transform, &Puppet::Transform},
    {Animation::TriggerVisualEvent, &Puppet::TriggerVisualEvent},
};

void PerformAction(Puppet& puppet, Animation animation, const std::vector<int32_t>& params) {
    if (animation != Animation::Stopped) puppet.SetGlobalAnimationSpeed(1);
    for (const auto& [type, action] : kPlainActions)
        if (type == animation) (puppet.*action)();
    for (const auto& [type, attack] : kAttacks)
        if (type == animation) puppet.Attack(attack, AttackCycleDuration{});
    for (const auto& [type, action] : kNumberedActions)
        if (type == animation && !params.empty()) (puppet.*action)(params.front());
    if (animation == Animation::BossIntro) puppet.TriggerBossIntro({});
    if (animation == Animation::Stopped) puppet.SetGlobalAnimationSpeed(0);
}

}  // namespace

void UnitActionQueuer::PerformQueuedActions(IUnitPuppetAvatarView& puppet) {
    if (_animation == Animation::None) return;
    puppet.StopAudio();
    PerformAction(puppet, std::exchange(_animation, Animation::None), _params);
}

}  // namespace Tallow
