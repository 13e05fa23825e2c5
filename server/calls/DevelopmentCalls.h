#pragma once

#include "server/Call.h"

// Calls for trying out how the client handles responses and errors.
namespace GameServer::DevelopmentCalls {

Response ForceError(Call& call);  // responds with the status and the error code that the request names
Response Test(Call& call);

}  // namespace GameServer::DevelopmentCalls
