#pragma once

#include <memory>
#include "client/diagnostics/errors/TallowError.h"
#include "client/network/http/NetworkRequest.h"

namespace Tallow {

class IErrorRouter;
class IHttpRequestCoordinator;
class INamedValueService;
class INetworkRequestFactory;

// Downloads one part of the game data, without the headers that requests to the game server have. Failures go
// to the error router. If a failure may be temporary, the player can retry the download.
class GameDataDownloadCall final : public Larkhill::Object,
                                   public IRetryableObject,
                                   public std::enable_shared_from_this<GameDataDownloadCall> {
    INJECTABLE();

  public:
    // If `onDownloaded` throws, the error router gets FailedToParseResponse.
    static void Start(const Uri& uri, Larkhill::Action<const std::string&> onDownloaded);

    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) override;

  private:
    std::string TimerName(const char* stage) const;
    void Send();
    void OnRequestFinished(const NetworkResponse& response);
    void HandleBody(const std::string& body);
    TallowError::ErrorBuilder FailureOf(const NetworkResponse& response);

    IHttpRequestCoordinator* _httpRequestCoordinator = nullptr;
    const INetworkRequestFactory* _networkRequestFactory = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    IErrorRouter* _errorRouter = nullptr;

    std::shared_ptr<NetworkRequest> _networkRequest;
    Larkhill::Action<const std::string&> _onDownloaded;
    Larkhill::Callback<> _onRetryComplete;
    int32_t _maxUserRetries = 0;
    int32_t _currentNumberOfUserRetries = 0;
};

}  // namespace Tallow
