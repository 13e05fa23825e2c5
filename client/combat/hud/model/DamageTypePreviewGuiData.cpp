#include "client/combat/hud/model/DamageTypePreviewGuiData.h"

namespace Tallow {

void DamageTypePreviewGuiData::SetDamageTypePreview(int32_t damageTypeId, int32_t effectiveDamageTypeId,
                                                    int32_t ineffectiveDamageTypeId) {
    DamageTypeId = damageTypeId;
    _effectiveDamageTypeId = effectiveDamageTypeId;
    _ineffectiveDamageTypeId = ineffectiveDamageTypeId;
}

DamageTypePreviewMode DamageTypePreviewGuiData::GetPreviewMode(int32_t damageTypeId) const {
    if (!IsShowingDamageTypePreview) return DamageTypePreviewMode{0};
    if (damageTypeId == _effectiveDamageTypeId) return DamageTypePreviewMode{2};
    if (damageTypeId == _ineffectiveDamageTypeId) return DamageTypePreviewMode{3};
    return DamageTypePreviewMode{1};
}

}  // namespace Tallow
