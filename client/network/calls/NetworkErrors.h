#pragma once

#include "client/diagnostics/errors/TallowError.h"
#include "client/network/http/NetworkResponse.h"

// The errors that calls to the game server and downloads of game data have in common.
namespace Tallow::NetworkErrors {

bool IsRetryableResponseCode(int32_t httpCode);  // true if the player may try again
// True if the server has refused the call because the session has ended, or because its overrides of named
// values have changed. Don't let the player dismiss such an error, because only a restart of the game helps.
bool NeedsRestart(const TallowError& error);
// Lets the player dismiss the error, unless NeedsRestart is true. Use this for calls that the game makes by
// itself, if the player can go on without the answer.
TallowError MakeIgnorable(const TallowError& error);

TallowError::ErrorBuilder NoResponse(const NetworkResponse& response);
// Creates the error for a call that has failed so often that the player can't ask for another retry.
TallowError::ErrorBuilder GaveUp(const NetworkResponse& response);
TallowError::ErrorBuilder FailedToParse(const std::string& typeName);

}  // namespace Tallow::NetworkErrors
