#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/progression/features/UnlockableFeature.h"

namespace Tallow {

class FeatureUnlockDataSource;

// Says whether a feature is available, and announces all of them in the frame in which the server lists any.
// Until it is started, all are locked.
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

// The same for those who want to hear at once, and to tell an unknown feature from a locked one.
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
