#pragma once

#include <cstdint>

namespace Tallow {

enum class DamageTypePreviewMode : int32_t;

// Tells whether the chosen plant is strong or weak against a zombie, by the zombie's damage type.
class DamageTypePreviewGuiData {
  public:
    void SetDamageTypePreview(int32_t damageTypeId, int32_t effectiveDamageTypeId,
                              int32_t ineffectiveDamageTypeId);
    DamageTypePreviewMode GetPreviewMode(int32_t damageTypeId) const;
    void Clear() { *this = {}; }

    bool IsShowingDamageTypePreview = false;
    int32_t DamageTypeId = -1;

  private:
    int32_t _effectiveDamageTypeId = -1, _ineffectiveDamageTypeId = -1;
};

}  // namespace Tallow
