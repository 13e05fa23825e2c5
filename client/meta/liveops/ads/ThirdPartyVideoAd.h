#pragma once

#include <map>

#include "client/foundation/injection/New.h"
#include "client/meta/liveops/ads/AdController.h"
#include "client/meta/liveops/ads/VideoAdCacheStatus.h"

namespace Tallow {

class GameEventManager;
class TestAdNetwork;
class ThirdPartyVideoAdRequestTelemetryProvider;

// Loads and shows the videos of one ad unit of the ad network. It holds at most one video at a time, which
// can be shown once.
class ThirdPartyVideoAd final : public Larkhill::Object {
    INJECTABLE();

  public:
    explicit ThirdPartyVideoAd(std::string adUnitId) : _adUnitId(std::move(adUnitId)) {}

    bool AdAvailable() const { return _adAvailable; }
    bool PreCacheRunning() const { return _preCacheRunning; }

    void PreCacheAd();  // does nothing if the switch "VideoAdsPreCachingEnabled" is off
    void LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged);
    void Show(RunCallbackWrapper runCallback);  // call only if AdAvailable() is true

  private:
    void Fetch();
    void OnFetched(bool isLoaded);
    void AnswerLoad();
    void OnClosed(const RunCallbackWrapper& runCallback, bool wasWatched);
    void Announce(VideoAdCacheStatus status);

    TestAdNetwork* _network = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    ThirdPartyVideoAdRequestTelemetryProvider* _requestTelemetryProvider = nullptr;

    const std::string _adUnitId;
    LoadCallbackWrapper _loadCallback;  // null unless a LoadAd is waiting for the video
    AdStateChangedDelegate _adStateChanged;
    bool _adAvailable = false, _preCacheRunning = false;
};

// Keeps the ad units that have been asked for, and which of them was loaded last.
class ThirdPartyVideoAdPreCachedPool final : public Larkhill::Object {
  public:
    void PreCacheAd(const std::string& adUnitId) { AdOf(adUnitId).PreCacheAd(); }
    void LoadAd(const std::string& adUnitId, LoadCallbackWrapper loadCallback,
                AdStateChangedDelegate onAdStateChanged);
    bool IsLoadedAdUnitCached() const { return _loadedAd && _loadedAd->AdAvailable(); }
    // Call this only if IsLoadedAdUnitCached() is true.
    void Show(RunCallbackWrapper runCallback) { _loadedAd->Show(std::move(runCallback)); }

  private:
    ThirdPartyVideoAd& AdOf(const std::string& adUnitId);

    std::map<std::string, Larkhill::Owned<ThirdPartyVideoAd>> _ads;
    ThirdPartyVideoAd* _loadedAd = nullptr;
};

}  // namespace Tallow
