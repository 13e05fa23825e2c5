#include "client/meta/store/mtx/MtxOfferApi.h"

#include "ApiError.proto.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/CallWhenIgnored.h"
#include "client/meta/store/mtx/CorvaneDrmDataBuilder.h"
#include "client/meta/store/mtx/MtxErrorHandler.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/calls/NetworkErrors.h"
#include "client/network/responses/GameApiResponseParser.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/Inventory.proto.h"
#include "shared/dto/TosPetition.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

namespace {

// The player has already paid, so this call is retried after errors at which other calls give up.
class PurchaseMtxOfferServerCall final : public PurchaseServerCall<MTXPurchaseRequest, ::GameApiResponse> {
    bool IsApiErrorCodeRetryable(const NetworkResponse& response, int32_t code) const override {
        return PurchaseServerCall::IsApiErrorCodeRetryable(response, code) || code == grovenova::BadData ||
               code == grovenova::UnhandledException || code == grovenova::ExternalServiceError ||
               code == grovenova::ExternalServiceUnavailable;
    }
};

}  // namespace

INJECT_FIELDS(MtxOfferApi, BaseServerApi, _gameApiResponseParser, _corvaneDrmDataBuilder, _gameEventManager)

void MtxOfferApi::PurchaseMtxOffer(const std::string& offerAlias, const MtxTransactionRef& transaction,
                                   const std::vector<InventoryResource>& payment,
                                   const std::string& telemetryMsgId, TransactionSource source) {
    MTXPurchaseRequest request;
    request.SetPlatformSku(transaction->GetItemSku());
    request.SetTransactionId(transaction->GetTransactionId());
    request.SetReceipt(transaction->GetReceipt());
    request.SetAdditionalInfo(transaction->GetAdditionalInfoString());
    request.MutableOfferDetails()->SetOfferAlias(offerAlias);
    request.MutableOfferDetails()->MutablePayment()->Add(payment.begin(), payment.end());
    request.MutableOfferDetails()->SetTelemetryMsgId(telemetryMsgId);
    *request.MutableDrmData() = _corvaneDrmDataBuilder->BuildTransactionData(*transaction);
    request.SetPurchaseSource(static_cast<::PurchaseSource>(source));
    request.SetTimestamp(transaction->GetTimestampInMs());

    const auto onSuccess = [this, request](const PurchaseMtxOfferServerCall::Response& response) {
        const bool isGranted = _gameApiResponseParser->ParseResponse(response)
                                   .FindNotification<PurchaseCompletedServerNotification>();
        _gameEventManager->Broadcast(GameEvents::Application::SyncClientVariables);
        EnqueuePostPropagationEvent([this, request, isGranted] { OnMtxOfferPurchase(request, isGranted); });
    };
    const auto onFail = [this, transaction, source](const TallowError& error) {
        HandlePurchaseFailure(transaction, source, error);
    };
    // The request is not stored, because the SDK keeps unfinished transactions.
    GameServerCallFactory::Instance<PurchaseMtxOfferServerCall>(UriFor(NamedStrings::PurchaseMtxOfferUrl))
        ->Start(request, onSuccess, onFail, HttpMethod::Post,
                GameServerRetryPersistenceStrategy::DoNotPersist);
}

void MtxOfferApi::HandlePurchaseFailure(const MtxTransactionRef& transaction, TransactionSource source,
                                        const TallowError& error) {
    TallowLog::Error(LogCategory::Mtx,
                     "Mtx server validation failed. ErrorCode : " + std::to_string(error.ErrorCode()) +
                         ", Message : " + error.DebugMessage());
    using enum ClientErrorCode;
    TallowError::ErrorBuilder shown = error.ToBuilder();
    const auto isAnyOf = [&](auto... codes) { return (error.IsCode(codes) || ...); };
    const bool canGiveUp = isAnyOf(grovenova::BadData, grovenova::NotFound);
    const bool mayBeRefused = MtxErrorHandler::ShouldConsumeTransactionAfterError(error);
    const bool isRefused = mayBeRefused && (canGiveUp || !error.IsRetryable());
    const auto giveUp = [this, transaction, isRefused](const TallowError& ignored) {
        const TallowError final = ignored.ToBuilder().SetRetryableObject(nullptr).SetIgnorableObject(nullptr);
        EnqueuePostPropagationEvent([this, final, transaction, isRefused] {
            OnMtxOfferPurchaseFailed({final, transaction, isRefused, true});
        });
    };
    // A recovery begins by itself, so the player may dismiss its errors, and play on.
    if (canGiveUp || (source == TransactionSource::PendingTransaction && !NetworkErrors::NeedsRestart(error)))
        shown.SetIgnorableObject(std::make_shared<CallWhenIgnored>(giveUp));

    // Tell the player what happens to the payment. If the server has refused the payment for good, only the
    // support can help. Any other payment is granted later, so its message must not sound as if the payment
    // were lost.
    if (isRefused)
        shown.SetUserErrorTitleOverride("GENERIC_PURCHASE_FAILURE_IGNORE_HEADER")
            .SetUserErrorMessageOverride("GENERIC_PURCHASE_FAILURE_IGNORE_CONTACT_SUPPORT");
    else if (mayBeRefused || error.IsDomain(ErrorDomain::Http) ||
             isAnyOf(grovenova::UnhandledException, grovenova::ExternalServiceUnavailable,
                     grovenova::NotFound, HttpKitException, RequestTimedOut, MaxGameServerUserRetriesReached,
                     FailedToParseResponse))
        shown.SetUserErrorMessageOverride("PURCHASE_UNFINISHED");
    OnFail(shown);
    EnqueuePostPropagationEvent(
        [this, error, transaction, isRefused] { OnMtxOfferPurchaseFailed({error, transaction, isRefused}); });
}

}  // namespace Tallow
