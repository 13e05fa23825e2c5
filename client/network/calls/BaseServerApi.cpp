#include "client/network/calls/BaseServerApi.h"

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/network/calls/ServerApiUriProvider.h"

namespace Tallow {

INJECT_FIELDS(BaseServerApi, PostDataPropagationEventDispatcher, _errorRouter, _uriProvider)

Uri BaseServerApi::UriFor(std::string_view nameOfEndpoint) const {
    return _uriProvider->GetUri(nameOfEndpoint);
}

Uri BaseServerApi::UriFor(std::string_view nameOfEndpoint, std::string_view appendToUri) const {
    return _uriProvider->GetUri(nameOfEndpoint, appendToUri);
}

void BaseServerApi::OnFail(const TallowError& error) { _errorRouter->OnError(error); }

}  // namespace Tallow
