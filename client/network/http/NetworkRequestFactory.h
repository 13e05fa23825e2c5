#pragma once

#include <memory>

#include "client/network/http/NetworkRequest.h"

namespace Tallow {

class INamedValueService;

// Creates requests. Takes their retries and time-outs from the named values, which are the client's settings.
class INetworkRequestFactory {
  public:
    virtual std::shared_ptr<NetworkRequest> CreateNewNetworkRequest(
        const Uri& uri, HttpMethod method, std::optional<std::string> payload = std::nullopt) const = 0;
    virtual std::shared_ptr<NetworkRequest> CreateNewDownloadNetworkRequest(
        const Uri& uri, std::string fullDestinationPath) const = 0;
};

class NetworkRequestFactory final : public Larkhill::Object, public INetworkRequestFactory {
    INJECTABLE();

  public:
    std::shared_ptr<NetworkRequest> CreateNewNetworkRequest(
        const Uri& uri, HttpMethod method, std::optional<std::string> payload) const override;
    std::shared_ptr<NetworkRequest> CreateNewDownloadNetworkRequest(
        const Uri& uri, std::string fullDestinationPath) const override;

  private:
    const INamedValueService* _namedValues = nullptr;
};

}  // namespace Tallow
