#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/progression/features/UnlockableFeature.h"

namespace Tallow {

class FeatureUnlockDataSource;

// Tells whether a feature is available. When the server has sent a list of unlocked features, this class
// announces all features in the same frame. All features are locked until this service is started.
class FeatureUnlockDataManager final : public BaseGameDataManager<FeatureUnlockInfo> {
    INJECTABLE();

  public:
    bool IsFeatureUnlocked(UnlockableFeature feature) const {
        return GetFeatureUnlockInfo(feature).IsUnlockedAndEnabled();
    }
    FeatureUnlockStatus GetFeatureStatus(UnlockableFeature feature) const {
        return GetFeatureUnlockInfo(feature).Status();
    }
    FeatureUnlockInfo GetFeatureUnlockInfo(UnlockableFeature feature) const;

  private:
    void OnInitialize() override;
    void AnnounceAll();

    FeatureUnlockDataSource* _dataSource = nullptr;
};

// Tells whether a feature is available, like the FeatureUnlockDataManager, but with two differences. It
// raises its event as soon as the server's list has been read, not later in the frame. And for a feature that
// it doesn't know, it returns Unknown, not Locked.
class FeatureUnlockDomainController final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    Larkhill::Event<> FeatureUnlocksUpdated;

    const std::vector<FeatureUnlockInfo>& AllUnlockableFeatures() const { return _infos; }
    FeatureUnlockStatus FeatureUnlockStatusByEnum(UnlockableFeature feature) const;
    const FeatureUnlockInfo* TryGetFeatureUnlockInfo(UnlockableFeature feature) const;
    const FeatureUnlockInfo* TryGetFeatureUnlockInfoByIntId(int32_t id) const {
        return TryGetFeatureUnlockInfo(static_cast<UnlockableFeature>(id));
    }

  private:
    void OnInitialize() override;
    void Rebuild();

    FeatureUnlockDataSource* _dataSource = nullptr;
    std::vector<FeatureUnlockInfo> _infos;
};

}  // namespace Tallow
