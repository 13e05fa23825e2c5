#include "client/meta/progression/features/FeatureUnlockModel.h"

#include "client/ui/models/ProxyModel.h"

namespace Tallow {

FeatureUnlockModel::FeatureUnlockModel(std::string_view name, const FeatureUnlockInfo& info)
    : TallowModelBase(name) {
    const auto level = AddModel(ProxyModel::Create("RequiredPlayerLevel"));
    if (info.RequiredPlayerLevel > 0)
        level->SetReferencedModel(AddModel(IntModel::Create("Level", info.RequiredPlayerLevel)));
    _isUnlockedAndEnabled = AddModel(BoolModel::Create("IsUnlocked"));
    _isUnlocked = AddModel(BoolModel::Create("IsJustFeatureUnlocked"));
    _isEnabled = AddModel(BoolModel::Create("IsEnabled"));
    UpdateUnlockStatus(info);
}

void FeatureUnlockModel::UpdateUnlockStatus(const FeatureUnlockInfo& info) {
    _isUnlockedAndEnabled->SetValue(info.IsUnlockedAndEnabled());
    _isUnlocked->SetValue(info.IsUnlocked);
    _isEnabled->SetValue(info.IsEnabled);
}

void FeatureUnlockModel::SetUnlockStatus(bool isUnlocked) {
    UpdateUnlockStatus({.IsUnlocked = isUnlocked, .IsEnabled = isUnlocked});
}

}  // namespace Tallow
