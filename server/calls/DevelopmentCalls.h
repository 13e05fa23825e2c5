#pragma once

#include "server/Call.h"

// For trying the client's ways with answers and errors.
namespace GameServer::DevelopmentCalls {

Response ForceError(Call& call);  // the status and the code that it is asked for
Response Test(Call& call);

}  // namespace GameServer::DevelopmentCalls
