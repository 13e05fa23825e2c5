#pragma once

#include "server/Call.h"

namespace Clubs {
struct InventedClubs;
}

// The requests for the profiles that players see of each other.
namespace GameServer::ProfileCalls {

const Clubs::InventedClubs& Invented();

Response GetOne(Call& call);   // responds with a 404 without a body if the player is unknown
Response GetMany(Call& call);  // leaves out unknown players

}  // namespace GameServer::ProfileCalls
