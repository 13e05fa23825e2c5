#pragma once

#include "server/Call.h"

namespace Clubs {
struct InventedClubs;
}

// What players show to others.
namespace GameServer::ProfileCalls {

const Clubs::InventedClubs& Invented();

Response GetOne(Call& call);   // a bare 404 for a stranger
Response GetMany(Call& call);  // without the strangers

}  // namespace GameServer::ProfileCalls
