#pragma once

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// The animations that a model can request from a unit on a screen, or from Mabel, who stands beside the HUD's
// sun counter. UnitAnimationBinder plays them.
enum class UnitAnimationType : int32_t {
    None,
    ResetVisuals,
    DefaultAttack,
    Promote,
    Celebrate,
    ActivatePlantFood,
    PromotedAttack,
    PlantFoodAttack,
    PromotedPlantFoodAttack,
    Idle,
    Walk,
    StartArming,
    Arm,
    BossIntro,
    Die,
    SpecialAbility,
    SpecialAbility2,
    SpecialAbility3,
    SpecialAbility4,
    SpecialAbility5,
    Transform,
    TriggerVisualEvent,
    Stopped,
};
ENUM_NAMES(UnitAnimationType, None, ResetVisuals, DefaultAttack, Promote, Celebrate, ActivatePlantFood,
           PromotedAttack, PlantFoodAttack, PromotedPlantFoodAttack, Idle, Walk, StartArming, Arm, BossIntro,
           Die, SpecialAbility, SpecialAbility2, SpecialAbility3, SpecialAbility4, SpecialAbility5, Transform,
           TriggerVisualEvent, Stopped)

}  // namespace Tallow
