#pragma once

#include "client/foundation/events/Event.h"
#include "client/meta/liveops/ads/AdController.h"

namespace Tallow {

class GameEventManager;
class ThirdPartyAdTelemetryDispatcher;
class ThirdPartyVideoAdPreCachedPool;
class ThirdPartyVideoAdRequestTelemetryProvider;
struct ThirdPartyAdTelemetryData;

// Plays a video of the ad network.
class ThirdPartyRewardedVideoAdController : public AdControllerBase {
    INJECTABLE();

  public:
    bool IsVideoAdsEnabled() const;
    void PreCacheAd(const std::string& adUnitId);
    void LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged) override;
    void Show(RunCallbackWrapper runCallback) override;

    // For the debug menus: a video without an action, which shows as soon as it is there; and what went last.
    void LoadAndShowAd(const std::string& adUnitId, AdStateChangedDelegate onAdStateChanged);
    const std::string& GetAdUnitId() const { return _adUnitId; }
    const std::string& GetAdStatus() const { return _adStatus; }

  protected:
    static void RefuseLoad(const LoadCallbackWrapper& loadCallback,
                           const AdStateChangedDelegate& onAdStateChanged);
    void AbandonLoad() { _load.End(); }  // nothing more is heard of it
    virtual void ProcessAdStateChanges(AdState state);
    virtual void LogThirdPartyAdEvent(ThirdPartyAdTelemetryData data);
    ThirdPartyAdTelemetryData TelemetryData(std::string status) const;

    ThirdPartyAdTelemetryDispatcher* _telemetryDispatcher = nullptr;
    ThirdPartyVideoAdPreCachedPool* _pool = nullptr;

  private:
    const ThirdPartyVideoAdRequestTelemetryProvider* _requestTelemetryProvider = nullptr;

    AdStateChangedDelegate _adStateChanged;
    std::string _adUnitId, _adStatus, _requestId;
    Larkhill::HandleSource _load;
};

// Opens a countdown while the video loads, and plays it unless the player says no: the screen answers with
// the game event "ShowRapVideo". That answer may come at any step, and is kept until the run has begun.
class ThirdPartyRewardedAutoPlayController final : public ThirdPartyRewardedVideoAdController {
    INJECTABLE();

  public:
    Larkhill::Event<AdState> RewardedAdStateChanged;

    bool AreRewardedAutoPlayVideosEnabled() const;
    // For the screen, which may open later than the load ends.
    bool IsLoadedAdUnitCached() const;
    bool HasFailed() const { return _hasFailed; }

    void LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged) override;
    void Show(RunCallbackWrapper runCallback) override;

  private:
    bool IsOfferPurchasable(const std::string& offerAlias) const override;
    void ProcessAdStateChanges(AdState state) override;
    void LogThirdPartyAdEvent(ThirdPartyAdTelemetryData data) override;
    void ShowRapVideo(bool showAutoPlayVideo);
    void ActOnAnswer();

    GameEventManager* _gameEventManager = nullptr;

    LoadCallbackWrapper _loadCallback;  // until it is answered
    RunCallbackWrapper _runCallback;    // until the player has answered
    std::optional<bool> _wantsVideo;
    bool _hasFailed = false;
};

}  // namespace Tallow
