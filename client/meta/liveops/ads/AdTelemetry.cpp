#include "client/meta/liveops/ads/AdTelemetry.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/liveops/ads/VideoAdCacheStatus.h"
#include "client/meta/liveops/triggers/LagoonDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/telemetry/beacon/BeaconEvents.h"

namespace Tallow {

namespace {

constexpr char kLiveOpsService[] = "lagoon";

std::string IdOfThisMoment() {
    return std::to_string(TimeConversion::ToMutableLocalTime(DateTime::UtcNow()).Ticks);
}

}  // namespace

INJECT_FIELDS(SharedAdsSystemTelemetryProvider, Larkhill::Object, _inventoryDataSource)

void SharedAdsSystemTelemetryProvider::GenerateCurrentActionTelemetryMessageId(
    const std::string& offerAlias) {
    _telemetryMessageId =
        StoreDataManagerUtils::GenerateTelemetryMessageId(offerAlias, *_inventoryDataSource);
    if (_telemetryMessageId.empty()) _telemetryMessageId = IdOfThisMoment();
}

std::string ThirdPartyVideoAdRequestTelemetryProvider::GetAdRequestMessageId(
    const std::string& adUnitId) const {
    const auto found = _adRequestMessageIds.find(adUnitId);
    return found == _adRequestMessageIds.end() ? "" : found->second;
}

void ThirdPartyVideoAdRequestTelemetryProvider::GenerateAdRequestMessageId(const std::string& adUnitId) {
    _adRequestMessageIds[adUnitId] = IdOfThisMoment();
}

INJECT_FIELDS(FirstPartyAdTelemetryDispatcher, BaseTelemetryDispatcher, _sharedAdsSystemTelemetryProvider)

void FirstPartyAdTelemetryDispatcher::LogFirstPartyAdEvent(const FirstPartyAdTelemetryData& data) {
    Tracking::BeaconMessageEvent event("first_party", kLiveOpsService, data.Status);
    event.setContent(data.Content);
    event.setContentType(data.ContentType);
    event.setMedia(data.Media);
    event.setFormat(data.Format);
    event.setMessageId(_sharedAdsSystemTelemetryProvider->TelemetryMessageId());
    LogEvent(event);
}

INJECT_FIELDS(OneClickPurchaseTelemetryDispatcher, BaseTelemetryDispatcher, _sharedAdsSystemTelemetryProvider)

void OneClickPurchaseTelemetryDispatcher::LogOneClickPurchaseTelemetryEvent(const LagoonOfferData& offer) {
    Tracking::BeaconMessageEvent event(Larkhill::EnumUtil::ToString(offer.ServiceType), kLiveOpsService,
                                       "received");
    event.setContent(offer.OfferAlias);
    event.setFormat("dig_asset");
    event.setMessageId(_sharedAdsSystemTelemetryProvider->TelemetryMessageId());
    event.setPlace(offer.TriggerId);
    LogEvent(event);
}

INJECT_FIELDS(ThirdPartyAdTelemetryDispatcher, BaseTelemetryDispatcher, _sharedAdsSystemTelemetryProvider,
              _requestTelemetryProvider, _lagoonDataManager, _gameEventManager)

void ThirdPartyAdTelemetryDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&ThirdPartyAdTelemetryDispatcher::OnCacheStatusChanged>(
        _gameEventManager, GameEvents::VideoAd::CacheStatusChanged, this);
    onInitialized();
}

// Sends one event for each live-ops action that uses this ad unit.
void ThirdPartyAdTelemetryDispatcher::OnCacheStatusChanged(const VideoAdCacheStatusEventParams& params) {
    constexpr const char* kStatusTexts[] = {"requested", "failed", "filled"};
    const auto index = static_cast<size_t>(params.Status);
    const char* status = index < std::size(kStatusTexts) ? kStatusTexts[index] : "";
    const std::string id = _requestTelemetryProvider->GetAdRequestMessageId(params.AdUnitId);
    for (const LagoonTriggerInfo& trigger : _lagoonDataManager->LagoonTriggers()) {
        for (const LagoonAction& action : trigger.Actions) {
            if (action.Offer.AdUnitData != params.AdUnitId) continue;
            const ThirdPartyAdTelemetryData data{
                .Status = status, .Content = action.Offer.TriggerId, .RequestId = id, .MessageId = id};
            if (action.Offer.ServiceType == ServiceType::ThirdPartyRewardedAutoPlay)
                LogThirdPartyRewardedAutoPlayEvent(data);
            else
                LogThirdPartyVideoAdEvent(data);
        }
    }
}

void ThirdPartyAdTelemetryDispatcher::LogThirdPartyAdEvent(const ThirdPartyAdTelemetryData& data,
                                                           const char* media, const char* format,
                                                           const char* contentType) {
    Tracking::BeaconMessageEvent event("third_party", kLiveOpsService, data.Status);
    event.setContent(data.Content);
    event.setContentType(contentType);
    event.setFormat(format);
    event.setMessageId(data.MessageId.empty() ? _sharedAdsSystemTelemetryProvider->TelemetryMessageId()
                                              : data.MessageId);
    event.setMedia(media);
    event.setOption(data.Option);
    event.addParameterAsString("request_id", data.RequestId);
    LogEvent(event);
}

}  // namespace Tallow
