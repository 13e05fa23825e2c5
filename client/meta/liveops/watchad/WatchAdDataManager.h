#pragma once

#include <map>

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/meta/liveops/ads/VideoAdCacheStatus.h"
#include "client/meta/liveops/lagoon/LagoonOfferData.h"

namespace Tallow {

class GameEventManager;
class INamedValueService;
class LagoonDataManager;
class LagoonServiceController;
class NetworkConnectivityMonitor;
class StoreDataManager;

enum class PlacementStatus : int32_t {
    Available,
    LagoonPlacementNotAvailable,
    LagoonVideoAdOfferNotAvailable,
    StoreOfferNotAvailable,
    AdsWatchLimitReached,
    AdCacheInProgress,
    AdsNotAvailable,
    LagoonServiceNotAcceptingRequests
};
ENUM_NAMES(PlacementStatus, Available, LagoonPlacementNotAvailable, LagoonVideoAdOfferNotAvailable,
           StoreOfferNotAvailable, AdsWatchLimitReached, AdCacheInProgress, AdsNotAvailable,
           LagoonServiceNotAcceptingRequests)

// Whether a video can be watched at a place, and what for.
struct WatchAdPlacementInfo {
    Tallow::PlacementLocation PlacementLocation = PlacementLocation::Invalid;
    PlacementStatus Status = PlacementStatus::LagoonPlacementNotAvailable;
    std::string TriggerId;        // of its video; empty if it has none
    std::string StoreOfferAlias;  // what pays for the video; empty if the store has no such offer
    int32_t AdsWatchLimit = -1;
    int32_t AdsWatchedCount = 0;

    bool operator==(const WatchAdPlacementInfo&) const = default;
};

// Works that out for every place, whenever anything that it hangs on has changed.
class WatchAdDataManager final : public BaseGameDataManager<PlacementLocation> {
    INJECTABLE();

  public:
    // None before its start, and none for an alias that no place has.
    const WatchAdPlacementInfo* GetWatchAdPlacementInfo(PlacementLocation location) const;
    const WatchAdPlacementInfo* GetWatchAdPlacementInfoForOfferAlias(std::string_view offerAlias) const;

  private:
    void OnInitialize() override;
    template <class Change>
    void OnChange(Change) {
        EvaluateAll();
    }
    void OnCacheStatusChanged(const VideoAdCacheStatusEventParams& params);
    void EvaluateAll();
    WatchAdPlacementInfo Evaluate(PlacementLocation location) const;
    PlacementStatus EvaluateOffer(WatchAdPlacementInfo& info) const;

    LagoonDataManager* _lagoonDataManager = nullptr;
    LagoonServiceController* _lagoonServiceController = nullptr;
    StoreDataManager* _storeDataManager = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    NetworkConnectivityMonitor* _connectivityMonitor = nullptr;

    std::map<PlacementLocation, WatchAdPlacementInfo> _infos;
    std::map<std::string, VideoAdCacheStatus> _cacheStatusByAdUnit;
};

}  // namespace Tallow
