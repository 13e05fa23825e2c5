#pragma once

#include "client/foundation/events/Event.h"
#include "client/meta/liveops/ads/AdController.h"

namespace Tallow {

class GameEventManager;
class ThirdPartyAdTelemetryDispatcher;
class ThirdPartyVideoAdPreCachedPool;
class ThirdPartyVideoAdRequestTelemetryProvider;
struct ThirdPartyAdTelemetryData;

// Serves live-ops actions that play a video of the ad network.
class ThirdPartyRewardedVideoAdController : public AdControllerBase {
    INJECTABLE();

  public:
    bool IsVideoAdsEnabled() const;
    void PreCacheAd(const std::string& adUnitId);
    void LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged) override;
    void Show(RunCallbackWrapper runCallback) override;

    // These three are for the debug menus. LoadAndShowAd shows a video without a live-ops action, as soon as
    // the video is loaded. GetAdUnitId and GetAdStatus return the ad unit and the state of the last action's
    // video.
    void LoadAndShowAd(const std::string& adUnitId, AdStateChangedDelegate onAdStateChanged);
    const std::string& GetAdUnitId() const { return _adUnitId; }
    const std::string& GetAdStatus() const { return _adStatus; }

  protected:
    static void RefuseLoad(const LoadCallbackWrapper& loadCallback,
                           const AdStateChangedDelegate& onAdStateChanged);
    void AbandonLoad() { _load.End(); }  // its callbacks are no longer called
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

// Opens a countdown while the video loads, and then plays the video unless the player declines. The countdown
// screen sends the player's answer as the game event "ShowRapVideo". An answer that comes before Show is
// called is kept until then.
class ThirdPartyRewardedAutoPlayController final : public ThirdPartyRewardedVideoAdController {
    INJECTABLE();

  public:
    Larkhill::Event<AdState> RewardedAdStateChanged;

    bool AreRewardedAutoPlayVideosEnabled() const;
    // For the countdown screen. If it opens after the video was loaded, it has missed RewardedAdStateChanged,
    // so it calls these functions.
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

    LoadCallbackWrapper _loadCallback;  // null after it was called
    RunCallbackWrapper _runCallback;    // set by Show; null again once it is used
    std::optional<bool> _wantsVideo;
    bool _hasFailed = false;
};

}  // namespace Tallow
