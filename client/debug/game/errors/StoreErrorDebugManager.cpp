/*
 * Lets a developer pick a store error and then put it in place of the answer of one purchase
 * endpoint. SetUp registers the selection and one command per endpoint; both work on the same
 * _forceServerError. Selecting alone changes no request: ForceErrorOn must run afterwards to hand
 * the response to the proxy.
 */
#include "client/debug/game/errors/ErrorManagers.h"
#include "client/debug/game/network/DebugHttpRequestCoordinatorProxy.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/calls/ServerApiUriProvider.h"

namespace Tallow {

namespace {

constexpr ::ApiErrorCode kStoreApiErrorCodes[] = {::InsufficientPayment,
                                                  ::OfferExpired,
                                                  ::OfferPurchaseLimitReached,
                                                  ::InvalidOffer,
                                                  ::AlreadyGranted,
                                                  ::ExternalServiceError,
                                                  ::BadData,
                                                  ::NotFound,
                                                  ::MTXReceiptValidationFailure,
                                                  ::UnhandledException,
                                                  ::MarketplaceUnavailable,
                                                  ::ExternalServiceUnavailable,
                                                  ::InvalidInventoryServiceRequest};
constexpr int32_t kStoreHttpErrorCodes[] = {400, 500};

// Adds a mark to the menu label only; the code that is sent stays the same. AlreadyGranted, for
// example, is listed as "AlreadyGranted[MTX Only]".
std::string GetOptionName(::ApiErrorCode code) {
    return Larkhill::EnumUtil::ToString(code) +
           (code == ::AlreadyGranted || code == ::ExternalServiceError ? "[MTX Only]" : "");
}

}  // namespace

INJECT_FIELDS(StoreErrorDebugManager, Larkhill::Object, _proxy, _serverApiUriProvider)

void StoreErrorDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Store;
    // Until something is selected, the defaults of the field apply: status 400 with OfferExpired.
    _forceServerError.RegisterSelection(this, Paths::StoreErrors, kStoreApiErrorCodes, GetOptionName,
                                        kStoreHttpErrorCodes);
    Register(this, Paths::ForceApiErrorOnPurchaseOfferCall,
             [this] { ForceErrorOn(NamedStrings::PurchaseOfferUrl); });
    Register(this, Paths::ForceApiErrorOnPurchaseMtxOfferCall,
             [this] { ForceErrorOn(NamedStrings::PurchaseMtxOfferUrl); });
}

void StoreErrorDebugManager::ForceErrorOn(std::string_view nameOfEndpoint) {
    // The response is built when the command runs. A selection made later has no effect on it
    // until the command runs again.
    _proxy->SetNetworkResponseOverrideForUri(_forceServerError.CreateApiErrorNetworkResponse(),
                                             _serverApiUriProvider->GetUri(nameOfEndpoint));
}

}  // namespace Tallow
