#pragma once

#include "server/Call.h"

namespace GameServer {

// Finds a request's row and does what stands around every one: the session, the version of the overrides,
// the player's file, and the first answer again for a request id that is known.
Response Dispatch(const Request& request, const std::vector<Route>& routes, World& world);

}  // namespace GameServer
