#include "client/meta/progression/features/FeatureUnlockDataManager.h"

#include <algorithm>

#include "client/meta/progression/features/FeatureUnlockDataSource.h"

namespace Tallow {

INJECT_FIELDS(FeatureUnlockDataManager, DataPropagator, _dataSource)

FeatureUnlockInfo FeatureUnlockDataManager::GetFeatureUnlockInfo(UnlockableFeature feature) const {
    const FeatureUnlockInfo* info = IsInitialized() ? _dataSource->Find(feature) : nullptr;
    return info ? *info : FeatureUnlockInfo{feature};
}

void FeatureUnlockDataManager::OnInitialize() {
    AnnounceAll();
    Subscribe<&FeatureUnlockDataManager::AnnounceAll>(_dataSource->FeatureUnlocksUpdated, this);
}

void FeatureUnlockDataManager::AnnounceAll() { AddUpdatedItemRange(_dataSource->AllUnlockableFeatures()); }

INJECT_FIELDS(FeatureUnlockDomainController, Larkhill::Object, _dataSource)

FeatureUnlockStatus FeatureUnlockDomainController::FeatureUnlockStatusByEnum(
    UnlockableFeature feature) const {
    const FeatureUnlockInfo* info = TryGetFeatureUnlockInfo(feature);
    return info ? info->Status() : FeatureUnlockStatus::Unknown;
}

const FeatureUnlockInfo* FeatureUnlockDomainController::TryGetFeatureUnlockInfo(
    UnlockableFeature feature) const {
    const auto info = std::ranges::find(_infos, feature, &FeatureUnlockInfo::Type);
    return info == _infos.end() ? nullptr : &*info;
}

void FeatureUnlockDomainController::OnInitialize() {
    Subscribe<&FeatureUnlockDomainController::Rebuild>(_dataSource->FeatureUnlocksUpdated, this);
    Rebuild();
}

void FeatureUnlockDomainController::Rebuild() {
    _infos = _dataSource->AllUnlockableFeatures();
    FeatureUnlocksUpdated();
}

}  // namespace Tallow
