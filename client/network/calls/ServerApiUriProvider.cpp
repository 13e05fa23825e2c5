#include "client/network/calls/ServerApiUriProvider.h"

#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(ServerApiUriProvider, Larkhill::Object, _namedValueService)

Uri ServerApiUriProvider::GetBaseUri() const {
    if (_namedValueService->IsEnabled(NamedThrottles::UseLocalServerUrl))
        return Uri("http://localhost:8080/");
    return Uri(_namedValueService->StringValue(NamedStrings::DefaultServerUrl));
}

Uri ServerApiUriProvider::GetUri(std::string_view nameOfEndpoint) {
    if (const auto known = _lazilyCreatedUris.find(nameOfEndpoint); known != _lazilyCreatedUris.end())
        return known->second;
    const Uri uri = GetBaseUri().Resolve(_namedValueService->StringValue(nameOfEndpoint));
    _lazilyCreatedUris.emplace(nameOfEndpoint, uri);
    return uri;
}

Uri ServerApiUriProvider::GetUri(std::string_view nameOfEndpoint, std::string_view paramToAppend) {
    // "." and ".." would lead to another endpoint. The percent sign is escaped as well, because newer versions
    // of libcurl take "%2E" for a dot.
    const bool isDots = paramToAppend == "." || paramToAppend == "..";
    const std::string segment =
        isDots ? "%252E" + std::string(paramToAppend.substr(1)) : Uri::Escape(paramToAppend);
    return GetUri(nameOfEndpoint).Resolve(segment);
}

}  // namespace Tallow
