#pragma once

#include "client/meta/progression/features/UnlockableFeature.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// The model of a feature. "IsUnlocked" is true if the feature is available, that is, if both
// "IsJustFeatureUnlocked" and "IsEnabled" are true. "RequiredPlayerLevel" refers to no model if no level is
// required.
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
