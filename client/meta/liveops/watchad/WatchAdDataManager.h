#pragma once

#include <map>

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/meta/liveops/ads/VideoAdCacheStatus.h"
#include "client/meta/liveops/triggers/LagoonOfferData.h"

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

// Tells whether a video ad can be watched at a PlacementLocation, and which store offer the video pays for.
struct WatchAdPlacementInfo {
    Tallow::PlacementLocation PlacementLocation = PlacementLocation::Invalid;
    PlacementStatus Status = PlacementStatus::LagoonPlacementNotAvailable;
    std::string TriggerId;        // the trigger of the video; empty if there is no video
    std::string StoreOfferAlias;  // the offer that the video pays for, if the store has it
    int32_t AdsWatchLimit = -1;
    int32_t AdsWatchedCount = 0;

    bool operator==(const WatchAdPlacementInfo&) const = default;
};

// Knows for each PlacementLocation whether the player can watch a video ad there, and keeps that up to date.
class WatchAdDataManager final : public BaseGameDataManager<PlacementLocation> {
    INJECTABLE();

  public:
    // These functions return null before Initialize. The second one also returns null if no video pays for
    // the store offer `offerAlias`.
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
