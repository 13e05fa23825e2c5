#include "client/combat/hud/model/DamageTypePreviewGuiData.h"

#include "client/combat/presentation/config/PuppetEvent.h"

namespace Tallow {

void DamageTypePreviewGuiData::SetDamageTypePreview(int32_t damageTypeId, int32_t effectiveDamageTypeId,
                                                    int32_t ineffectiveDamageTypeId) {
    IsShowingDamageTypePreview = true;
    DamageTypeId = damageTypeId;
    _effectiveDamageTypeId = effectiveDamageTypeId;
    _ineffectiveDamageTypeId = ineffectiveDamageTypeId;
}

DamageTypePreviewMode DamageTypePreviewGuiData::GetPreviewMode(int32_t damageTypeId) const {
    if (!IsShowingDamageTypePreview) return DamageTypePreviewMode::None;
    if (damageTypeId == _effectiveDamageTypeId) return DamageTypePreviewMode::Effective;
    if (damageTypeId == _ineffectiveDamageTypeId) return DamageTypePreviewMode::Ineffective;
    return DamageTypePreviewMode::Neutral;
}

}  // namespace Tallow
