#include "client/network/account/BootPlayerStateApi.h"

#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/responses/GameApiResponseParser.h"
#include "shared/dto/GameApiResponse.proto.h"

namespace Tallow {

INJECT_FIELDS(BootPlayerStateApi, BaseServerApi, _gameApiResponseParser)

void BootPlayerStateApi::RequestPlayerState() {
    using BootPlayerStateServerCall = GameServerCall<NullServerRequest, ::GameApiResponse>;
    Send<BootPlayerStateServerCall>(HttpMethod::Get, UriFor(NamedStrings::BootPlayerStateV3Url), {},
                                    [this](const BootPlayerStateServerCall::Response& response) {
                                        _gameApiResponseParser->ParseResponse(response);
                                        OnGetPlayerStateComplete();
                                    });
}

INJECT_FIELDS(BootPlayerStateInitializer, Larkhill::Object, _bootPlayerStateApi)

void BootPlayerStateInitializer::Initialize(Larkhill::Callback<> onInitialized) {
    _onInitialized = std::move(onInitialized);
    Subscribe<&BootPlayerStateInitializer::OnPlayerState>(_bootPlayerStateApi->OnGetPlayerStateComplete,
                                                          this);
    _bootPlayerStateApi->RequestPlayerState();
}

}  // namespace Tallow
