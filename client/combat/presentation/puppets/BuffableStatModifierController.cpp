#include "client/combat/presentation/puppets/BuffableStatModifierController.h"

#include "client/combat/presentation/puppets/UnitPuppet.h"

namespace Tallow {

void BuffableStatModifierController::HandleModifiersChanged(int32_t baseValue, int32_t newValue) {
    const Look* look = nullptr;
    if (newValue != baseValue) look = newValue > baseValue ? &_buff : &_debuff;
    if (look == _shown) return;

    IUnitPuppetAvatarView& avatar = _unit.UnitAvatar();
    if (_shown) avatar.RemoveStatusVisualModifier(_shown->Ring);
    _shown = look;
    if (!look) return;
    avatar.SpawnNonPermanentVfx(look->Effect);
    avatar.AddStatusVisualModifier(look->Ring);
}

}  // namespace Tallow
