#pragma once

#include <memory>
#include <type_traits>
#include "client/diagnostics/errors/TallowError.h"
#include "client/network/calls/NetworkCallQueuer.h"
#include "client/network/http/NetworkRequest.h"

namespace google::protobuf {
class MessageLite;
}

namespace Tallow {

class GameServerNetworkRequestPersister;
class GameServerRequestHeaderGenerator;
class IGuidGenerator;
class IHttpRequestCoordinator;
class INamedValueService;
class INetworkRequestFactory;
class IServerClock;
class NetworkRequestDependencyCoordinator;
class PlayerSessionDataModel;

enum class GameServerRetryPersistenceStrategy { PersistIfNotGet, Persist, DoNotPersist };

struct NullServerRequest {};   // for a call without a body
struct NullServerResponse {};  // for a call whose response is not read

// One call to the game server, from the queue to a response or an error. If the player may retry after an
// error, the error keeps the call alive. So onFail can be called several times, and onSuccess afterwards.
class GameServerCallBase : public Larkhill::Object,
                           public IQueueable,
                           public IRetryableObject,
                           public std::enable_shared_from_this<GameServerCallBase> {
    INJECTABLE();

  public:
    using OnFail = Larkhill::Action<const TallowError&>;

    void Initialize(const Uri& uri, GameServerCallContext context);  // called by the factory

    // Call these three functions before Start.
    void SetNetworkRequestTimeoutOverrideSeconds(float seconds);
    // Adds headers to the request. They do not replace headers that the client generates itself.
    void AddHeaders(const RequestHeaders& headers);
    void OverrideGeneratedHeaders(const RequestHeaders& headers);

    bool IsStarted() const { return _isStarted; }
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) final;
    // Call this when a newer call replaces this one. If this call fails, the caller isn't notified, and
    // neither the player's retry nor the next boot sends it again.
    void Withdraw();

  protected:
    using Message = std::shared_ptr<const google::protobuf::MessageLite>;
    using OnMessage = Larkhill::Action<const Message&, const NetworkResponse&>;

    // If `responseType` is null, the body of the response is not read.
    void StartCall(std::optional<std::string> payload, const google::protobuf::MessageLite* responseType,
                   OnMessage onSuccess, OnFail onFail, HttpMethod method,
                   GameServerRetryPersistenceStrategy strategy);
    void SetRequestGuid(std::string id) { _requestId = std::move(id); }

    virtual GameServerCallFlags Flags() const { return GameServerCallFlags::RequiresSessionToken; }
    virtual bool ShouldDeferCall(int32_t apiErrorCode) const;
    virtual void MarkupError(TallowError::ErrorBuilder&) const {}
    virtual bool IsApiErrorCodeRetryable(const NetworkResponse& response, int32_t apiErrorCode) const;
    virtual bool NeedsBody() const { return false; }  // see NetworkRequest::NeedsBody

  private:
    const GameServerCallContext& Context() const final { return _context; }
    const std::string& UriText() const final { return _networkRequest->Uri.ToString(); }
    void ActionToInvoke() final;

    void PersistCall();
    RequestHeaders OnGenerateRequestHeaders();
    void OnDelayUntilReadyToSend(Larkhill::Callback<> send);
    bool OnRetryRequested(const NetworkResponse& response);
    void OnNetworkRequestFinished(const NetworkResponse& response);
    void HandleResponse(const NetworkResponse& response);
    void HandleSuccessfulResponse(const NetworkResponse& response);
    void HandleFailedRequest(const NetworkResponse& response);
    void HandleApiErrorResponse(const NetworkResponse& response);
    void HandleHttpErrorResponse(const NetworkResponse& response);
    void InvokeOnFail(TallowError::ErrorBuilder error, bool isRetryable = false);
    std::string MethodAndUri() const;
    std::string TimerName(const char* stage) const { return "GameServerCall - " + UriText() + " - " + stage; }

    IHttpRequestCoordinator* _httpRequestCoordinator = nullptr;
    const INetworkRequestFactory* _requestFactory = nullptr;
    const GameServerRequestHeaderGenerator* _headerGenerator = nullptr;
    NetworkRequestDependencyCoordinator* _dependencies = nullptr;
    const PlayerSessionDataModel* _session = nullptr;
    NetworkCallQueuer* _queuer = nullptr;
    GameServerNetworkRequestPersister* _persister = nullptr;
    IServerClock* _serverClock = nullptr;
    IGuidGenerator* _guidGenerator = nullptr;
    const INamedValueService* _namedValues = nullptr;

    GameServerCallContext _context;
    std::string _requestId;
    std::string _tokenOfLastSend;
    std::shared_ptr<NetworkRequest> _networkRequest;  // its callbacks must not keep the call alive
    RequestHeaders _headersToAdd;
    RequestHeaders _headersToOverride;
    const google::protobuf::MessageLite* _responseType = nullptr;
    OnMessage _onSuccess;
    OnFail _onFail;
    Larkhill::Callback<> _onRetryComplete;
    int32_t _maxUserRetries = 0;
    int32_t _currentNumberOfUserRetries = 0;
    bool _isPersisted = false;
    bool _isStarted = false;
    bool _isDeferred = false;
    bool _isWithdrawn = false;
};

// A call to the game server, with the types of its request and its response. Derive a class from
// GameServerCall for a call with other flags or other rules for errors.
template <class TRequest, class TResponse>
class GameServerCall : public GameServerCallBase {
  public:
    using Request = TRequest;
    using Response = std::shared_ptr<const TResponse>;  // null for HTTP 304 or a NullServerResponse
    using OnSuccess = Larkhill::Action<const Response&>;

    void Start(
        const TRequest& request, OnSuccess onSuccess, OnFail onFail, HttpMethod method,
        GameServerRetryPersistenceStrategy strategy = GameServerRetryPersistenceStrategy::PersistIfNotGet) {
        const auto onlyTheMessage = [onSuccess](const Response& response, const NetworkResponse&) {
            onSuccess(response);
        };
        StartWithHttpResponse(request, onlyTheMessage, std::move(onFail), method, strategy);
    }

    // Like Start, but also passes the HTTP response to onSuccess, for callers that need its status or
    // headers.
    template <class Function>
    void StartWithHttpResponse(
        const TRequest& request, Function onSuccess, OnFail onFail, HttpMethod method,
        GameServerRetryPersistenceStrategy strategy = GameServerRetryPersistenceStrategy::PersistIfNotGet) {
        std::optional<std::string> payload;
        if constexpr (!std::is_same_v<TRequest, NullServerRequest>) payload = request.SerializeAsString();
        const google::protobuf::MessageLite* responseType = nullptr;
        if constexpr (kReadsResponse) responseType = &TResponse::default_instance();

        const auto pass = [onSuccess](const Message& message, const NetworkResponse& http) {
            Response response;
            if constexpr (kReadsResponse) response = std::static_pointer_cast<const TResponse>(message);
            onSuccess(response, http);
        };
        StartCall(std::move(payload), responseType, pass, std::move(onFail), method, strategy);
    }

  private:
    static constexpr bool kReadsResponse = !std::is_same_v<TResponse, NullServerResponse>;
};

// A call that takes something from the player, such as gems or seeds. If the response is empty, sends the
// call again: the game server never answers such a call with an empty response, so it may not have received
// the call.
template <class TRequest, class TResponse>
class PurchaseServerCall : public GameServerCall<TRequest, TResponse> {
    bool NeedsBody() const override { return true; }
};

namespace GameServerCallFactory {

template <class Call>
std::shared_ptr<Call> Instance(const Uri& uri, const GameServerCallContext& context = {}) {
    auto call = std::make_shared<Call>();
    call->Initialize(uri, context);
    return call;
}

}  // namespace GameServerCallFactory

}  // namespace Tallow
