#pragma once

#include "client/meta/progression/features/UnlockableFeature.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// A feature for screens. "IsUnlocked" means available; "IsJustFeatureUnlocked" and "IsEnabled" are its two
// halves. "RequiredPlayerLevel" is an empty proxy where there is none.
class FeatureUnlockModel final : public TallowModelBase {
  public:
    FeatureUnlockModel(std::string_view name, const FeatureUnlockInfo& info);

    void UpdateUnlockStatus(const FeatureUnlockInfo& info);
    void SetUnlockStatus(bool isUnlocked);
    bool IsUnlocked() const { return _isUnlockedAndEnabled->AsBool(); }
    bool IsEnabled() const { return _isEnabled->AsBool(); }

  private:
    ModelRef<BoolModel> _isUnlockedAndEnabled, _isUnlocked, _isEnabled;
};

}  // namespace Tallow
