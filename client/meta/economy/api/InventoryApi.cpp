#include "client/meta/economy/api/InventoryApi.h"

#include "client/meta/economy/api/InventoryParsers.h"
#include "client/meta/economy/offers/OfferDataSource.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/calls/ApiErrorCodeSets.h"

namespace Tallow {
namespace {

class GetInventoryServerCall final : public GameServerCall<NullServerRequest, InventoryResponse> {
    GameServerCallFlags Flags() const override {
        using enum GameServerCallFlags;
        return RequiresAuthentication | RequiresCurrentConfig | RequiresSessionToken;
    }
};
using GetOffersServerCall = GameServerCall<NullServerRequest, OffersResponse>;

}  // namespace

INJECT_FIELDS(InventoryApi, BaseServerApi, _inventoryResponseParser, _offerDataSource)

void InventoryApi::FetchInventory() {
    Send<GetInventoryServerCall>(
        HttpMethod::Get, UriFor(NamedStrings::GetInventoryUrl), {},
        [this](const GetInventoryServerCall::Response& response) {
            if (!response) return;
            _inventoryResponseParser->ParseInventoryResponse(*response);
            EnqueuePostPropagationEvent([this, response] { OnGetInventory(*response); });
        });
}

void InventoryApi::FetchOffers() {
    Send<GetOffersServerCall>(HttpMethod::Get, UriFor(NamedStrings::GetOffersUrl), {},
                              [this](const GetOffersServerCall::Response& response) {
                                  if (!response) return;
                                  _offerDataSource->Override(response->Offers());
                                  EnqueuePostPropagationEvent([this, response] { OnGetOffers(*response); });
                              });
}

void InventoryApi::OnFail(const TallowError& error) {
    constexpr int HttpBadRequest = 400;
    const bool isIgnorable = error.IsDomain(ErrorDomain::ServerApi) &&
                             IsInSet(ApiErrorCodeSet::StoreAndInventoryIgnorable, error.ErrorCode()) &&
                             error.IsInnerErrorOfType(ErrorDomain::Http, HttpBadRequest);
    BaseServerApi::OnFail(
        isIgnorable ? error.ToBuilder().SetIgnorableObject(DoNothingIgnorableObject::Instance).Build()
                    : error);
}

}  // namespace Tallow
