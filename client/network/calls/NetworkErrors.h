#pragma once

#include "client/diagnostics/errors/TallowError.h"
#include "client/network/http/NetworkResponse.h"

// What the calls to the game server and the downloads of game data say alike about a failure.
namespace Tallow::NetworkErrors {

bool IsRetryableResponseCode(int32_t httpCode);

TallowError::ErrorBuilder NoResponse(const NetworkResponse& response);
// After the last retry that a player may ask for.
TallowError::ErrorBuilder GaveUp(const NetworkResponse& response);
TallowError::ErrorBuilder FailedToParse(const std::string& typeName);

}  // namespace Tallow::NetworkErrors
