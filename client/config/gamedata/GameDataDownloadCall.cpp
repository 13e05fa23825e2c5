#include "client/config/gamedata/GameDataDownloadCall.h"

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/calls/NetworkErrors.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/http/NetworkRequestFactory.h"

namespace Tallow {

INJECT_FIELDS(GameDataDownloadCall, Larkhill::Object, _httpRequestCoordinator, _networkRequestFactory,
              _namedValueService, _errorRouter)

void GameDataDownloadCall::Start(const Uri& uri, Larkhill::Action<const std::string&> onDownloaded) {
    const auto call = std::make_shared<GameDataDownloadCall>();
    Larkhill::Inject(*call);
    const INamedValueService& values = *call->_namedValueService;
    call->_onDownloaded = std::move(onDownloaded);
    call->_maxUserRetries = values.IntValue(NamedInts::MaxPlayerInitiatedNetworkRequestRetries);
    call->_networkRequest = call->_networkRequestFactory->CreateNewNetworkRequest(uri, HttpMethod::Get);
    call->_networkRequest->RequestTimeout =
        TimeSpan::FromSeconds(values.IntValue(NamedInts::GameDataTimeOutInSeconds));
    call->_networkRequest->OnRequestFinished = {call.get(), &GameDataDownloadCall::OnRequestFinished};
    Larkhill::Metrics::Start(call->TimerName("Send"));
    call->Send();
}

std::string GameDataDownloadCall::TimerName(const char* stage) const {
    return "GameDataDownloadCall - " + _networkRequest->Uri.ToString() + " - " + stage;
}

void GameDataDownloadCall::Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) {
    _onRetryComplete = std::move(onRetryComplete);
    Send();
}

// Sends the request. The shared pointer points to the request but owns this call. So the call lives as long
// as the coordinator holds the request.
void GameDataDownloadCall::Send() {
    _httpRequestCoordinator->Process({shared_from_this(), _networkRequest.get()});
}

void GameDataDownloadCall::OnRequestFinished(const NetworkResponse& response) {
    _onRetryComplete();
    if (response.Status == ResponseStatus::Aborted)
        return _errorRouter->OnError(TallowError::Builder(ClientErrorCode::RequestAborted));
    if (response.Status == ResponseStatus::Success && response.HttpResponseCode != 304)
        return HandleBody(response.Body);
    _errorRouter->OnError(FailureOf(response).SetContext(_networkRequest->Uri));
}

void GameDataDownloadCall::HandleBody(const std::string& body) {
    Larkhill::Metrics::End(TimerName("Send"));
    Larkhill::Metrics::Start(TimerName("Response Handle"));
    try {
        _onDownloaded(body);
    } catch (const std::exception& exception) {
        const std::string text = DescribeException(exception);
        TallowLog::Error(LogCategory::Network, "Unable to convert protobuf GameDataResponse : " + text, this);
        _errorRouter->OnError(TallowError::Builder(ClientErrorCode::FailedToParseResponse, text)
                                  .SetContext(_networkRequest->Uri));
    }
    Larkhill::Metrics::End(TimerName("Response Handle"));
}

TallowError::ErrorBuilder GameDataDownloadCall::FailureOf(const NetworkResponse& response) {
    const int32_t code = response.HttpResponseCode;
    if (response.Status == ResponseStatus::Success) return TallowError::HttpErrorBuilder(code);
    if (_currentNumberOfUserRetries++ == _maxUserRetries) return NetworkErrors::GaveUp(response);

    TallowError::ErrorBuilder error = code == NetworkResponse::IncompleteResponseHttpStatusCode
                                          ? NetworkErrors::NoResponse(response)
                                          : TallowError::HttpErrorBuilder(code).SetMessage(
                                                "Unknown HTTP Error from " + _networkRequest->Uri.ToString());
    if (NetworkErrors::IsRetryableResponseCode(code)) error.SetRetryableObject(shared_from_this());
    return error;
}

}  // namespace Tallow
