#include "client/network/calls/NetworkErrors.h"

#include <algorithm>

#include "client/network/calls/ApiErrorCodeSets.h"
#include "client/network/http/NetworkRequest.h"

namespace Tallow::NetworkErrors {

// The server runs on the player's device. If the device is full, the player can free some space and try again.
constexpr int32_t kDiskFull = 507;

bool IsRetryableResponseCode(int32_t httpCode) {
    return httpCode == kDiskFull ||
           std::ranges::count(NetworkUtility::DefaultRetryableResponseCodes, httpCode) > 0;
}

bool NeedsRestart(const TallowError& error) {
    return error.IsCode(ClientErrorCode::ConfigOutOfDate) ||
           (error.IsInnerErrorOfType(ErrorDomain::Http, 401) &&
            IsInSet(ApiErrorCodeSet::SessionInvalidated, error.ErrorCode()));
}

TallowError MakeIgnorable(const TallowError& error) {
    if (NeedsRestart(error)) return error;
    return error.ToBuilder().SetIgnorableObject(DoNothingIgnorableObject::Instance);
}

TallowError::ErrorBuilder NoResponse(const NetworkResponse& response) {
    if (response.Exception)
        return TallowError::Builder(ClientErrorCode::HttpKitException, response.Exception->ToString());
    return TallowError::Builder(ClientErrorCode::RequestTimedOut, "Request to the server timed out.");
}

// The error's default text blames the game. If the connection or a full device is to blame, that text is
// replaced.
TallowError::ErrorBuilder GaveUp(const NetworkResponse& response) {
    auto error = TallowError::Builder(ClientErrorCode::MaxGameServerUserRetriesReached);
    if (response.HttpResponseCode == NetworkResponse::IncompleteResponseHttpStatusCode)
        error.SetUserErrorMessageOverride("ERROR_UNABLE_TO_CONNECT_MESSAGE");
    if (response.HttpResponseCode == kDiskFull)
        error.SetUserErrorTitleOverride("INSUFFICIENT_STORAGE_ERROR_HEADER")
            .SetUserErrorMessageOverride("INSUFFICIENT_STORAGE_ERROR_MESSAGE");
    return error;
}

TallowError::ErrorBuilder FailedToParse(const std::string& typeName) {
    return TallowError::Builder(ClientErrorCode::FailedToParseResponse, "The body is no valid " + typeName);
}

}  // namespace Tallow::NetworkErrors
