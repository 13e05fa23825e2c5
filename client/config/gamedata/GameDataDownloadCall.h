#pragma once

#include <memory>
#include "client/diagnostics/errors/TallowError.h"
#include "client/network/http/NetworkRequest.h"

namespace Tallow {

class IErrorRouter;
class IHttpRequestCoordinator;
class INamedValueService;
class INetworkRequestFactory;

// Gets one part of the game data, with none of the game server's headers. Its failures go to the error
// router, where the player may retry them.
class GameDataDownloadCall final : public Larkhill::Object,
                                   public IRetryableObject,
                                   public std::enable_shared_from_this<GameDataDownloadCall> {
    INJECTABLE();

  public:
    // What `onDownloaded` throws is reported as a body that cannot be parsed.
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
