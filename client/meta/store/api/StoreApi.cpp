#include "client/meta/store/api/StoreApi.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/store/api/StoreRefusal.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/calls/NetworkErrors.h"
#include "client/network/responses/GameApiResponseParser.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/Inventory.proto.h"
#include "shared/dto/OfferTrackingRequestDTO.proto.h"
#include "shared/dto/TosPetition.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

namespace {

template <class Request>
auto NewStoreCall(const Uri& uri) {
    return GameServerCallFactory::Instance<GameServerCall<Request, ::GameApiResponse>>(uri);
}

// True if the server has refused a purchase because the game's offers, prices or balances are out of date. The
// player may have bought something on another device.
bool IsStoreOutdated(const TallowError& error) {
    using enum StoreRefusal;
    return IsRefusal(error, {InvalidOffer, OfferExpired, InsufficientPayment, OfferPurchaseLimitReached});
}

}  // namespace

INJECT_FIELDS(StoreApi, BaseServerApi, _gameEventManager, _gameApiResponseParser)

void StoreApi::GetStoreOffers(OnComplete onComplete) {
    NewStoreCall<NullServerRequest>(UriFor(NamedStrings::GetStoreOffersUrl))
        ->Start({}, ApplyAndReport(onComplete), RouteAsIgnorable(onComplete), HttpMethod::Get);
}

void StoreApi::GrantOffers(const OfferTrackingRequest& offerTrackingRequest, OnComplete onComplete) {
    NewStoreCall<OfferTrackingRequest>(UriFor(NamedStrings::GrantOffersUrl))
        ->Start(offerTrackingRequest, ApplyAndReport(onComplete), RouteAsIgnorable(onComplete),
                HttpMethod::Post);
}

void StoreApi::PurchaseOffer(const std::string& offerAlias, const std::vector<InventoryResource>& payment,
                             const PurchaseOptionalParams& optionalParams, OnPurchaseComplete onComplete) {
    ::PurchaseRequest request;
    request.SetOfferAlias(offerAlias);
    request.MutablePayment()->Add(payment.begin(), payment.end());
    request.SetUpgradeItemId(optionalParams.UpgradeItemId);
    request.SetTelemetryMsgId(optionalParams.TelemetryMsgId);
    request.SetPurchaseSource(static_cast<::PurchaseSource>(optionalParams.Source));

    const OnComplete report = [request, onComplete](const TallowError& error) { onComplete(request, error); };
    const auto onSuccess =
        [this, apply = ApplyAndReport(report)](const std::shared_ptr<const ::GameApiResponse>& response) {
            apply(response);
            _gameEventManager->Broadcast(GameEvents::Application::SyncClientVariables);
        };
    const auto onFail = [this, fail = RouteAndReport(report)](const TallowError& error) {
        fail(error);
        if (IsStoreOutdated(error)) _gameEventManager->Broadcast(GameEvents::Store::RefreshStore);
    };
    GameServerCallFactory::Instance<PurchaseServerCall<::PurchaseRequest, ::GameApiResponse>>(
        UriFor(NamedStrings::PurchaseOfferUrl))
        ->Start(request, onSuccess, onFail, HttpMethod::Post,
                GameServerRetryPersistenceStrategy::DoNotPersist);
}

Larkhill::Action<const std::shared_ptr<const ::GameApiResponse>&> StoreApi::ApplyAndReport(
    OnComplete onComplete) {
    return [this, onComplete](const std::shared_ptr<const ::GameApiResponse>& response) {
        _gameApiResponseParser->ParseResponse(response);
        EnqueuePostPropagationEvent([onComplete] { onComplete(TallowError::Ok); });
    };
}

StoreApi::OnComplete StoreApi::RouteAndReport(OnComplete onComplete) {
    return [this, onComplete](const TallowError& error) {
        OnFail(error);
        EnqueuePostPropagationEvent([onComplete, error] { onComplete(error); });
    };
}

StoreApi::OnComplete StoreApi::RouteAsIgnorable(OnComplete onComplete) {
    return [report = RouteAndReport(onComplete)](const TallowError& error) {
        report(NetworkErrors::MakeIgnorable(error));
    };
}

void StoreApi::OnFail(const TallowError& error) {
    using enum StoreRefusal;
    constexpr int kHttpBadRequest = 400;
    if (!IsStoreOutdated(error) || !error.IsInnerErrorOfType(ErrorDomain::Http, kHttpBadRequest))
        return BaseServerApi::OnFail(error);

    auto refusal = error.ToBuilder().SetIgnorableObject(DoNothingIgnorableObject::Instance);
    if (IsRefusal(error, {OfferPurchaseLimitReached}))
        refusal.SetUserErrorTitleOverride("GENERIC_PURCHASE_LIMIT_REACHED_ERROR_HEADER")
            .SetUserErrorMessageOverride("GENERIC_PURCHASE_LIMIT_REACHED_ERROR_MESSAGE");
    else if (IsRefusal(error, {InsufficientPayment}))
        refusal.SetUserErrorTitleOverride("GENERIC_PURCHASE_FAILURE_IGNORE_HEADER")
            .SetUserErrorMessageOverride("STORE_PRICE_OR_BALANCE_CHANGED");
    else  // the offer has left the store while the player was being asked to confirm the purchase
        refusal.SetUserErrorTitleOverride("STORE_NOT_TODAY").SetUserErrorMessageOverride("STORE_OFFER_GONE");
    BaseServerApi::OnFail(refusal);
}

}  // namespace Tallow
