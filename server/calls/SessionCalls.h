#pragma once

#include "server/Call.h"

// Gives out a session token in exchange for a sign-in token (Initialize) or an earlier session token (Renew).
namespace GameServer::SessionCalls {

Response Initialize(Call& call);
Response Renew(Call& call);

}  // namespace GameServer::SessionCalls
