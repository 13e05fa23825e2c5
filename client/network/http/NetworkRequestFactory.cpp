#include "client/network/http/NetworkRequestFactory.h"

#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(NetworkRequestFactory, Larkhill::Object, _namedValues)

std::shared_ptr<NetworkRequest> NetworkRequestFactory::CreateNewNetworkRequest(
    const Uri& uri, HttpMethod method, std::optional<std::string> payload) const {
    auto request = std::make_shared<NetworkRequest>(uri);
    request->Method = method;
    request->Payload = std::move(payload);
    request->MaxRetries = _namedValues->IntValue(NamedInts::MaxNetworkRetriesOnFail);
    request->MaxRetriesPlayerInitiated =
        _namedValues->IntValue(NamedInts::MaxNetworkRetriesOnFailPlayerInitiated);
    request->RequestTimeout = TimeSpan::FromSeconds(_namedValues->IntValue(NamedInts::NetworkRequestTimeout));
    request->ConnectTimeout = TimeSpan::FromSeconds(_namedValues->IntValue(NamedInts::NetworkConnectTimeout));
    return request;
}

std::shared_ptr<NetworkRequest> NetworkRequestFactory::CreateNewDownloadNetworkRequest(
    const Uri& uri, std::string fullDestinationPath) const {
    auto request = std::make_shared<NetworkRequest>(uri);
    request->FullDestinationPath = std::move(fullDestinationPath);
    request->MaxRetries = _namedValues->IntValue(NamedInts::MaxDownloadRetriesOnFail);
    request->MaxRetriesPlayerInitiated =
        _namedValues->IntValue(NamedInts::MaxDownloadRetriesOnFailPlayerInitiated);
    request->RequestTimeout =
        TimeSpan::FromSeconds(_namedValues->IntValue(NamedInts::DownloadRequestTimeout));
    request->ConnectTimeout =
        TimeSpan::FromSeconds(_namedValues->IntValue(NamedInts::DownloadConnectTimeout));
    return request;
}

}  // namespace Tallow
