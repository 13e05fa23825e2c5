#include "client/network/calls/GameServerCall.h"

#include <stdexcept>
#include "ApiError.proto.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/foundation/util/GuidGenerator.h"
#include "client/GameServerNetworkRequest.proto.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/calls/ApiErrorCodeSets.h"
#include "client/network/calls/GameServerNetworkRequestPersister.h"
#include "client/network/calls/GameServerRequestHeaderGenerator.h"
#include "client/network/calls/NetworkErrors.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/http/NetworkRequestFactory.h"
#include "client/network/session/NetworkRequestDependencyCoordinator.h"
#include "client/network/session/PlayerSessionDataModel.h"
#include "shared/dto/BannedPlayer.proto.h"

namespace Tallow {

namespace {

bool HasBodyOfType(const NetworkResponse& response, const google::protobuf::MessageLite& type) {
    const auto named = response.Headers.find("x-protobuf-message");
    return named != response.Headers.end() && named->second == std::vector{type.GetTypeName()};
}

void TakeDate(const NetworkResponse& response, IServerClock& clock) {
    if (const auto date = response.Headers.find("date");
        date != response.Headers.end() && !date->second.empty())
        if (const auto time = TimeConversion::TryParseUtc(date->second.front()))
            clock.SetServerTimeAtLastServerCall(*time);
}

}  // namespace

INJECT_FIELDS(GameServerCallBase, Larkhill::Object, _httpRequestCoordinator, _requestFactory,
              _headerGenerator, _dependencies, _session, _queuer, _persister, _serverClock, _guidGenerator,
              _namedValues)

void GameServerCallBase::Initialize(const Uri& uri, GameServerCallContext context) {
    Larkhill::Inject(*this);
    _context = context;
    if (_namedValues->BoolValue(NamedBools::ShouldForceParallelizeGameServerCalls))
        _context.CallType = GameServerCallType::Parallel;
    _maxUserRetries = _namedValues->IntValue(NamedInts::MaxPlayerInitiatedNetworkRequestRetries);
    _requestId = _guidGenerator->NewGuid();

    _networkRequest = _requestFactory->CreateNewNetworkRequest(uri, HttpMethod::Get);
    _networkRequest->RedirectLimit = 0;  // a redirect would take the token to another address
    _networkRequest->NeedsBody = NeedsBody();
    _networkRequest->OnRequestFinished = {this, &GameServerCallBase::OnNetworkRequestFinished};
    _networkRequest->OnGenerateRequestHeaders = [this] { return OnGenerateRequestHeaders(); };
    _networkRequest->OnRetryRequested = [this](const NetworkResponse& response) {
        return OnRetryRequested(response);
    };
    _networkRequest->OnDelayUntilReadyToSend = [this](Larkhill::Callback<> send) {
        OnDelayUntilReadyToSend(std::move(send));
    };
}

void GameServerCallBase::SetNetworkRequestTimeoutOverrideSeconds(float seconds) {
    _networkRequest->RequestTimeout = TimeSpan::FromSeconds(seconds);
}

void GameServerCallBase::AddHeaders(const RequestHeaders& headers) {
    for (const auto& [name, value] : headers)
        _headersToAdd.emplace(name, value);
}

void GameServerCallBase::OverrideGeneratedHeaders(const RequestHeaders& headers) {
    for (const auto& [name, value] : headers)
        _headersToOverride[name] = value;
}

void GameServerCallBase::StartCall(std::optional<std::string> payload,
                                   const google::protobuf::MessageLite* responseType, OnMessage onSuccess,
                                   OnFail onFail, HttpMethod method,
                                   GameServerRetryPersistenceStrategy strategy) {
    using enum GameServerRetryPersistenceStrategy;
    Larkhill::Metrics::Start(TimerName("Send"));
    _networkRequest->Method = method;
    _networkRequest->Payload = std::move(payload);
    _responseType = responseType;
    _onSuccess = std::move(onSuccess);
    _onFail = std::move(onFail);
    _isPersisted = strategy == Persist || (strategy == PersistIfNotGet && method != HttpMethod::Get);
    // The queue may drop this call if the same call is already in progress. A dropped call must not be
    // stored, or else the next boot would send it, and the player would pay twice.
    if (_isPersisted && !_queuer->WouldDrop(*this)) PersistCall();
    _queuer->Queue(shared_from_this());
}

void GameServerCallBase::PersistCall() {
    GameServerNetworkRequest record;
    record.SetId(_requestId);
    record.SetUri(UriText());
    record.SetHttpMethod(Larkhill::EnumUtil::ToString(_networkRequest->Method));
    record.SetClientVersion(std::string(BuildInfo::MajorMinorVersion));
    record.SetRequestBody(_networkRequest->Payload.value_or(""));
    _persister->Save(record);
}

void GameServerCallBase::Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) {
    if (!_isStarted) throw std::logic_error("Cannot retry a network call before it has been started.");
    if (_isWithdrawn) return onRetryComplete();
    _onRetryComplete = std::move(onRetryComplete);
    const bool isDropped = _queuer->WouldDrop(*this);
    _queuer->Queue(shared_from_this());
    if (isDropped) _onRetryComplete();
}

void GameServerCallBase::Withdraw() {
    _isWithdrawn = true;
    if (std::exchange(_isPersisted, false)) _persister->Delete(_requestId);
}

void GameServerCallBase::ActionToInvoke() {
    _isStarted = true;
    // This pointer to the request also keeps the call alive.
    _httpRequestCoordinator->Process({shared_from_this(), _networkRequest.get()});
}

RequestHeaders GameServerCallBase::OnGenerateRequestHeaders() {
    _tokenOfLastSend = _session->GetSessionToken();
    _isDeferred = false;
    const auto contentType =
        _networkRequest->Payload ? GameServerContentType::Proto : GameServerContentType::None;
    RequestHeaders headers = _headerGenerator->GenerateRequestHeaders(contentType, _requestId, Flags());
    for (const auto& [name, value] : _headersToAdd)
        headers.emplace(name, value);
    for (const auto& [name, value] : _headersToOverride)
        headers[name] = value;
    return headers;
}

void GameServerCallBase::OnDelayUntilReadyToSend(Larkhill::Callback<> send) {
    if (!HasFlags(Flags(), GameServerCallFlags::RequiresAuthentication)) return send();
    if (!HasFlags(Flags(), GameServerCallFlags::RequiresSessionToken))
        return _dependencies->InvokeOnBackendAuthenticated(std::move(send));
    if (_dependencies->IsSessionAuthenticated()) return send();

    // Waits for the session without a slot, because the call that opens the session may need the slot.
    _dependencies->InvokeOnSessionAuthenticated({this, [this, send = std::move(send)]() mutable {
                                                     _queuer->TakeSlot(shared_from_this(), std::move(send));
                                                 }});
    _queuer->ReleaseSlot(*this);
    // If the player has retried this call, reports the retry as ended, although the call still waits for the
    // session. The player may have to retry the call that opens the session, and the error dialog offers no
    // retry while another one is running.
    _onRetryComplete();
}

bool GameServerCallBase::ShouldDeferCall(int32_t apiErrorCode) const {
    return IsInSet(ApiErrorCodeSet::DeferredUntilSession, apiErrorCode) && _dependencies->ShouldDefer();
}

bool GameServerCallBase::IsApiErrorCodeRetryable(const NetworkResponse& response,
                                                 int32_t apiErrorCode) const {
    if (response.HttpResponseCode == 401 && IsInSet(ApiErrorCodeSet::SessionInvalidated, apiErrorCode))
        return false;
    return NetworkErrors::IsRetryableResponseCode(response.HttpResponseCode);
}

// Decides whether a refused call is sent again. Only called for HTTP codes that may be retried.
bool GameServerCallBase::OnRetryRequested(const NetworkResponse& response) {
    grovenova::ApiErrorResponse error;
    if (!HasBodyOfType(response, error) || !error.ParseFromString(response.Body))
        return !HasBodyOfType(response, BannedPlayer());
    // Set the server's clock first. The code below needs it to find out whether the session has expired.
    TakeDate(response, *_serverClock);
    if (IsApiErrorCodeRetryable(response, error.ErrorCode())) return true;
    // If the session's token has changed since this call was sent, there is nothing to wait for: the call can
    // be sent again at once.
    const bool hasNewSession = IsInSet(ApiErrorCodeSet::DeferredUntilSession, error.ErrorCode()) &&
                               _tokenOfLastSend != _session->GetSessionToken();
    // After the last retry, OnNetworkRequestFinished is called. If _isDeferred is true, it reports no failure,
    // but sends the call again.
    _isDeferred = hasNewSession || ShouldDeferCall(error.ErrorCode());
    return hasNewSession || (_isDeferred && Parallelize());
}

void GameServerCallBase::OnNetworkRequestFinished(const NetworkResponse& response) {
    // A deferred call will be sent again, so the caller isn't notified that the server has refused it.
    if (std::exchange(_isDeferred, false)) {
        // If there is a new session already, the call is sent again at once. It keeps its slot, so that no newer
        // call is sent before it.
        if (_tokenOfLastSend != _session->GetSessionToken())
            ActionToInvoke();
        else
            _queuer->Defer(shared_from_this());
        // If the player has retried this call, reports the retry as ended, so that the error dialog does not
        // wait until the call is sent again.
        return _onRetryComplete();
    }
    try {
        _queuer->ActionComplete(*this);
        _onRetryComplete();
        HandleResponse(response);
    } catch (...) {
        _queuer->ReleaseSlot(*this);
        throw;
    }
    _queuer->ReleaseSlot(*this);
}

void GameServerCallBase::HandleResponse(const NetworkResponse& response) {
    if (response.Status == ResponseStatus::Success) return HandleSuccessfulResponse(response);
    if (_isWithdrawn) return;
    if (response.Status == ResponseStatus::Fail) return HandleFailedRequest(response);
    TallowError::ErrorBuilder error = TallowError::Builder(ClientErrorCode::RequestAborted);
    MarkupError(error);
    _onFail(error);
}

void GameServerCallBase::HandleSuccessfulResponse(const NetworkResponse& response) {
    Larkhill::Metrics::End(TimerName("Send"));
    Larkhill::Metrics::Start(TimerName("Response Handle"));
    TakeDate(response, *_serverClock);

    std::shared_ptr<google::protobuf::MessageLite> message;
    if (_responseType && response.HttpResponseCode != 304) {
        message.reset(_responseType->New());
        if (!message->ParseFromString(response.Body))
            return InvokeOnFail(NetworkErrors::FailedToParse(message->GetTypeName()));
    }
    if (std::exchange(_isPersisted, false)) _persister->Delete(_requestId);
    Larkhill::Metrics::End(TimerName("Response Handle"));
    _onSuccess(message, response);
}

void GameServerCallBase::HandleFailedRequest(const NetworkResponse& response) {
    if (_currentNumberOfUserRetries++ == _maxUserRetries)
        return _onFail(NetworkErrors::GaveUp(response).SetContext(_networkRequest->Uri));
    if (response.HttpResponseCode == 412)
        return InvokeOnFail(
            TallowError::Builder(ClientErrorCode::ConfigOutOfDate, "Config version is out of date!"));
    if (response.HttpResponseCode == NetworkResponse::IncompleteResponseHttpStatusCode)
        return InvokeOnFail(NetworkErrors::NoResponse(response), true);
    if (HasBodyOfType(response, grovenova::ApiErrorResponse())) return HandleApiErrorResponse(response);

    BannedPlayer ban;
    IBanEnforcement* bans = HasBodyOfType(response, ban) ? Larkhill::FindService<IBanEnforcement>() : nullptr;
    if (!bans) return HandleHttpErrorResponse(response);
    if (!ban.ParseFromString(response.Body))
        return InvokeOnFail(NetworkErrors::FailedToParse(ban.GetTypeName()));
    bans->HandleBanEnforcement(ban);
}

void GameServerCallBase::HandleApiErrorResponse(const NetworkResponse& response) {
    grovenova::ApiErrorResponse body;
    if (!body.ParseFromString(response.Body))
        return InvokeOnFail(NetworkErrors::FailedToParse(body.GetTypeName()));
    const std::string message = Larkhill::EnumUtil::ToString(body.ErrorCode()) + " Error from " +
                                MethodAndUri() + ": " + body.ErrorDetail();
    InvokeOnFail(TallowError::Builder(body.ErrorCode(), message)
                     .AddInnerError(TallowError::HttpErrorBuilder(response.HttpResponseCode).Build()),
                 IsApiErrorCodeRetryable(response, body.ErrorCode()));
}

void GameServerCallBase::HandleHttpErrorResponse(const NetworkResponse& response) {
    InvokeOnFail(TallowError::HttpErrorBuilder(response.HttpResponseCode)
                     .SetMessage("Unknown HTTP Error from " + MethodAndUri()),
                 NetworkErrors::IsRetryableResponseCode(response.HttpResponseCode));
}

void GameServerCallBase::InvokeOnFail(TallowError::ErrorBuilder error, bool isRetryable) {
    Larkhill::Metrics::End(TimerName("Response Handle"));
    error.SetContext(_networkRequest->Uri);
    if (isRetryable) error.SetRetryableObject(shared_from_this());
    MarkupError(error);
    _onFail(error);
}

std::string GameServerCallBase::MethodAndUri() const {
    return Larkhill::EnumUtil::ToString(_networkRequest->Method) + " " + UriText();
}

}  // namespace Tallow
