#pragma once

#include <map>

#include "client/foundation/steps/IInitializable.h"
#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class GameEventManager;
class InventoryDataSource;
class LagoonDataManager;
class VideoAdCacheStatusEventParams;
struct LagoonOfferData;

// Keeps the message id for the telemetry events of the current live-ops action. Until that action has been
// loaded, this is still the id of the previous action.
class SharedAdsSystemTelemetryProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    const std::string& TelemetryMessageId() const { return _telemetryMessageId; }
    void GenerateCurrentActionTelemetryMessageId(const std::string& offerAlias);

  private:
    const InventoryDataSource* _inventoryDataSource = nullptr;
    std::string _telemetryMessageId;
};

// Keeps the id of the last request to the ad network, for each ad unit.
class ThirdPartyVideoAdRequestTelemetryProvider final : public Larkhill::Object {
  public:
    std::string GetAdRequestMessageId(const std::string& adUnitId) const;  // empty if there was no request
    void GenerateAdRequestMessageId(const std::string& adUnitId);

  private:
    std::map<std::string, std::string> _adRequestMessageIds;
};

struct FirstPartyAdTelemetryData {
    std::string ContentType, Content, Status, Media, Format;
};

// Reports what happens to the images that the live-ops service shows.
class FirstPartyAdTelemetryDispatcher final : public BaseTelemetryDispatcher {
    INJECTABLE();

  public:
    void LogFirstPartyAdEvent(const FirstPartyAdTelemetryData& data);

  private:
    const SharedAdsSystemTelemetryProvider* _sharedAdsSystemTelemetryProvider = nullptr;
};

// Reports that an offer to buy with one click was shown.
class OneClickPurchaseTelemetryDispatcher final : public BaseTelemetryDispatcher {
    INJECTABLE();

  public:
    void LogOneClickPurchaseTelemetryEvent(const LagoonOfferData& offer);

  private:
    const SharedAdsSystemTelemetryProvider* _sharedAdsSystemTelemetryProvider = nullptr;
};

struct ThirdPartyAdTelemetryData {
    std::string Status, Content, Option, RequestId;
    std::string MessageId;  // if empty, the id of the current action is sent
};

// Reports what happens to the ad network's videos. After Initialize it also reports the requests for videos.
class ThirdPartyAdTelemetryDispatcher final : public BaseTelemetryDispatcher, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    void LogThirdPartyRewardedAutoPlayEvent(const ThirdPartyAdTelemetryData& data) {
        LogThirdPartyAdEvent(data, "video", "video", "rewarded_autoplay");
    }
    void LogThirdPartyVideoAdEvent(const ThirdPartyAdTelemetryData& data) {
        LogThirdPartyAdEvent(data, "video", "video", "incentivized_ad");
    }
    void LogThirdPartyInterstitialAdEvent(const ThirdPartyAdTelemetryData& data) {
        LogThirdPartyAdEvent(data, "image", "interstitial", "interstitial");
    }

  private:
    void OnCacheStatusChanged(const VideoAdCacheStatusEventParams& params);
    void LogThirdPartyAdEvent(const ThirdPartyAdTelemetryData& data, const char* media, const char* format,
                              const char* contentType);

    const SharedAdsSystemTelemetryProvider* _sharedAdsSystemTelemetryProvider = nullptr;
    const ThirdPartyVideoAdRequestTelemetryProvider* _requestTelemetryProvider = nullptr;
    const LagoonDataManager* _lagoonDataManager = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
