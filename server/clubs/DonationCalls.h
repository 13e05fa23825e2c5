#pragma once

#include "server/Call.h"

// Lets the members of a club ask each other for seeds. Each call asks the SDK's stand-in who is in which
// club.
namespace GameServer::DonationCalls {

Response Synchronize(Call& call);
Response Ask(Call& call);
Response Donate(Call& call);
Response ConsumeMailbox(Call& call);
Response SetCooldown(Call& call);  // called by a cheat

}  // namespace GameServer::DonationCalls
