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

// The id that all events of the running live-ops action share.
class SharedAdsSystemTelemetryProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    const std::string& TelemetryMessageId() const { return _telemetryMessageId; }
    void GenerateCurrentActionTelemetryMessageId(const std::string& offerAlias);

  private:
    const InventoryDataSource* _inventoryDataSource = nullptr;
    std::string _telemetryMessageId;
};

// The id of the last request to the ad network, for each ad unit.
class ThirdPartyVideoAdRequestTelemetryProvider final : public Larkhill::Object {
  public:
    std::string GetAdRequestMessageId(const std::string& adUnitId) const;  // else empty
    void GenerateAdRequestMessageId(const std::string& adUnitId);

  private:
    std::map<std::string, std::string> _adRequestMessageIds;
};

struct FirstPartyAdTelemetryData {
    std::string ContentType, Content, Status, Media, Format;
};

// Of the pictures that the live-ops service shows.
class FirstPartyAdTelemetryDispatcher final : public BaseTelemetryDispatcher {
    INJECTABLE();

  public:
    void LogFirstPartyAdEvent(const FirstPartyAdTelemetryData& data);

  private:
    const SharedAdsSystemTelemetryProvider* _sharedAdsSystemTelemetryProvider = nullptr;
};

// Tells that an offer to buy with one click was shown.
class OneClickPurchaseTelemetryDispatcher final : public BaseTelemetryDispatcher {
    INJECTABLE();

  public:
    void LogOneClickPurchaseTelemetryEvent(const LagoonOfferData& offer);

  private:
    const SharedAdsSystemTelemetryProvider* _sharedAdsSystemTelemetryProvider = nullptr;
};

struct ThirdPartyAdTelemetryData {
    std::string Status, Content, Option, RequestId;
    std::string MessageId;  // empty for that of the running action
};

// Of the ad network's videos; once it is started, also of the requests for them.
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
