#pragma once

#include "server/Call.h"

namespace GameServer {

// Calls the handler of the route that matches the request. Checks the version of the overrides before that.
// Unless the route is for Access::Anybody, also checks the session, and loads and saves the player's file. If
// a player's POST request comes again with the same id, the handler is not called, and the first response is
// repeated, unless that was a 401 or 412.
Response Dispatch(const Request& request, const std::vector<Route>& routes, World& world);

}  // namespace GameServer
