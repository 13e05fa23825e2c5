#pragma once

#include "server/Call.h"

// The requests that read or change a player's account, such as names, warnings and client variables.
namespace GameServer::AccountCalls {

Response GetPlayerState(Call& call);
Response GetClientVariables(Call& call);
Response UpdateAlias(Call& call);
Response RemoveWarning(Call& call);
Response TakePetition(Call& call);
Response AddWarning(Call& call);
Response VerifyRequirements(Call& call);
Response CheckNames(Call& call);

}  // namespace GameServer::AccountCalls
