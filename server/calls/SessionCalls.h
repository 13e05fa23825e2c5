#pragma once

#include "server/Call.h"

// Gives out session tokens: for a sign-in token, or for an earlier session's.
namespace GameServer::SessionCalls {

Response Initialize(Call& call);
Response Renew(Call& call);

}  // namespace GameServer::SessionCalls
