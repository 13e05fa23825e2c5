#pragma once

#include "server/Call.h"

// A club's seeds. Who is in which club, the server learns from the SDK's stand-in at each call.
namespace GameServer::DonationCalls {

Response Synchronize(Call& call);
Response Ask(Call& call);
Response Donate(Call& call);
Response ConsumeMailbox(Call& call);
Response SetCooldown(Call& call);  // a cheat

}  // namespace GameServer::DonationCalls
