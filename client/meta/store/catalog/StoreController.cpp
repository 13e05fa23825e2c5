#include "client/meta/store/catalog/StoreController.h"

#include "client/foundation/log/TallowLog.h"
#include "client/meta/store/catalog/KestrelCatalogProvider.h"
#include "client/namedvalues/INamedValueService.h"
#include "shared/dto/OfferTrackingRequestDTO.proto.h"

namespace Tallow {

INJECT_FIELDS(StoreController, NonPropagatingGameController, _storeApi, _kestrelCatalogService,
              _namedValueService)

void StoreController::OnInitialize() { _kestrelCatalogService->InitializeCatalog(); }

void StoreController::FetchStoreOffers(StoreApi::OnComplete onComplete) {
    if (_namedValueService->IsEnabled(NamedThrottles::StoreEnabled))
        return _storeApi->GetStoreOffers(onComplete);
    onComplete(TallowError::Builder(ClientErrorCode::StoreNotAvailable));
}

void StoreController::GrantLagoonStoreOffers(const OfferTrackingRequest& offerTrackingRequest,
                                             StoreApi::OnComplete onComplete) {
    if (_namedValueService->IsEnabled(NamedThrottles::StoreEnabled))
        return _storeApi->GrantOffers(offerTrackingRequest, onComplete);

    std::string triggers;
    for (const auto& trigger : offerTrackingRequest.Triggers())
        triggers += "{" + trigger.ShortDebugString() + "}";
    TallowLog::Error(
        LogCategory::Store,
        "StoreController Store Not Available. Couldn't grant offers for lagoon triggers: " + triggers);
    onComplete(TallowError::Builder(ClientErrorCode::StoreNotAvailable));
}

}  // namespace Tallow
